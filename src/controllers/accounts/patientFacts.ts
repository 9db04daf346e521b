/*
 * Maps an optional person and an optional membership to template values; with neither, the joined
 * texts are empty and the rest undefined.
 */
import type { Data } from '../../models';
import type { FlatMembership } from '../../models/membership/records';
import { fullNameOf, idOrDobOf } from './people';

/** What a page that stands outside the account shows of its patient. */
export function describePatientFacts(patient?: Data<'Person'>, scheme?: FlatMembership): object {
  // Missing and empty words go first, so a membership code without a dependent code has no
  // trailing slash.
  const joined = (separator: string, ...words: (string | undefined)[]) => words.filter(Boolean).join(separator);
  return {
    tmp_title: patient?.person_title,
    tmp_full_name_text: fullNameOf(patient),
    tmp_id_or_dob: patient && idOrDobOf(patient),
    tmp_scheme: joined(' ', scheme?.medical_scheme_admin, scheme?.medical_scheme_plan),
    tmp_membership: joined(' / ', scheme?.medical_scheme_membership_code, scheme?.medical_scheme_dependent_code),
  };
}

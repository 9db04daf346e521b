import type { Data } from '../../models';
import type { FlatMembership } from '../../models/membership/records';
import { controller } from '../../utils';

/** What a page that stands outside the account shows of its patient. */
export function describePatientFacts(patient?: Data<'Person'>, scheme?: FlatMembership): object {
  const joined = (separator: string, ...words: (string | undefined)[]) => words.filter(Boolean).join(separator);
  return {
    tmp_title: patient?.person_title,
    tmp_full_name_text: controller('Person').getPersonFullName(patient),
    tmp_id_or_dob: patient && controller('Person').getIdNumberOrDob(patient),
    tmp_scheme: joined(' ', scheme?.medical_scheme_admin, scheme?.medical_scheme_plan),
    tmp_membership: joined(' / ', scheme?.medical_scheme_membership_code, scheme?.medical_scheme_dependent_code),
  };
}

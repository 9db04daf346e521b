/** What is read from an account composite, and what makes one from a bill draft. */

import type { Data } from '../../models';
import type { Composite } from '../../models/accounts/account';
import type { DependantPerson, FlatMembership, NestedMembership } from '../../models/membership/records';

export const viewedPatient = (account?: Composite | null): DependantPerson | undefined =>
  account?.account_dependent?.[0];

/** As it is stored and sent. Users see it `withoutLocation`. */
export const referenceOf = (account?: Composite | null): string | undefined => account?.account_account?.account_uuid;

/** What the server answers is the whole account. The status marks it so, and keeps it from being read again. */
export const asWhole = (account: Composite): Composite => ({
  ...account,
  account_status: account.account_status || {},
});

export const isAccountInactive = (account: Pick<Composite, 'account_status'>): boolean =>
  account.account_status?.account_status_name === 'inactive';

export const isInactive = (person?: Data<'Person'>): boolean =>
  person?.person_status?.person_status_name === 'inactive';

/** No new work is started for such a patient. */
export const isAccountOrPatientInactive = (account: Composite): boolean =>
  isAccountInactive(account) || isInactive(viewedPatient(account));

/** It lacks contact details, location, doctor and status, so it will do for capture but must not be saved. */
export function compositeOfDraft(draft: Data<'BillNew'>): Composite {
  const member = draft.bill_new_medical_dependent || undefined;
  const patient = draft.bill_new_account_dependent || member;
  return {
    account_account: draft.bill_new_account || undefined,
    account_dependent: patient ? [patient] : [],
    account_medical_dependent: member && [member],
    account_medical_scheme: draft.bill_new_medical_scheme || undefined,
  };
}

export function convertMedicalSchemeFlattenCache(nested: NestedMembership): FlatMembership {
  const { medical_scheme_admin: admin, medical_scheme_plan: plan } = nested;
  return {
    medical_scheme_admin_id: admin?.medical_scheme_admin_id,
    medical_scheme_admin: admin?.medical_scheme_admin_name,
    medical_scheme_plan: plan?.medical_scheme_plan_name,
    medical_scheme_plan_id: plan?.medical_scheme_plan_id,
    medical_scheme_membership_code: nested.medical_scheme_membership_code,
    medical_scheme_dependent_code: nested.medical_scheme_dependent_code,
    medical_scheme_med_number: plan?.medical_scheme_plan_med_number || nested.medical_scheme_med_number,
  };
}

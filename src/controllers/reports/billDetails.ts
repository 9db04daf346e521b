/** What the papers of one bill or claim say of it. */

import type { Data } from '../../models';
import type { StatementBill } from '../../models/reports/papers';
import { controller, isTrue, utils } from '../../utils';
import type { Header } from '../bills/billInProgress';
import { courseOf } from '../bills/header';
import { numberOf, type StoredBill, voidNote, withoutDeleted } from '../bills/storedBill';
import { claimNumberOf } from '../claims/claimDisplay';
import type { SessionEmployer } from '../shell/Session';
import { describePatient } from './paper';

/** In place of a number that does not exist yet. */
export const TBA = 'TBA';

export function describeBillPatient(bill: StoredBill) {
  const { bill_person: person, bill_account: account, bill_medical_scheme: scheme } = bill;
  return {
    ...describePatient({ person, reference: account?.account_uuid, scheme: hasValues(scheme) ? scheme : undefined }),
    tmp_claim_number: numberOf(bill),
    tmp_bill_void_note: voidNote(bill.bill_status?.bill_status_name, bill.bill_claim?.Claim_result),
  };
}

export const hasValues = (record?: object): boolean => Object.values(record ?? {}).some(Boolean);

export function describeClaimPatient(claim: Data<'Claims'>) {
  const person = {
    person_first_name: claim.Pat_firstnames,
    person_last_name: claim.Pat_Surname,
    person_id_number: claim.Pat_id,
    person_dob: claim.Pat_DOB,
  };
  const scheme = {
    medical_scheme_admin: claim.Scheme_name,
    medical_scheme_plan: claim.Plan_name,
    medical_scheme_membership_code: claim.Member_medaid_code,
    medical_scheme_dependent_code: claim.Pat_dep_no,
  };
  return {
    ...describePatient({ person, reference: claim.account_uuid || claim.Member_PMA_acc_code, scheme }),
    tmp_claim_number: claimNumberOf(claim.claim_number),
    tmp_bill_void_note: voidNote(claim.bill_status?.bill_status_name, claim.claim_status_type_description),
  };
}

function placeOfTreatment(header: Header): string {
  if (isTrue(header.bill_meta_is_rooms)) return '%stringz_bill_isrooms%';
  return isTrue(header.bill_meta_is_hosp) ? '%stringz_bill_ishosp%' : '%stringz_bill_isclinic%';
}

/** `received` is the time of capture. */
export function describeVisit(header: Header = {}, received?: string) {
  const { setFriendly } = utils.datetime;
  return {
    tmp_report_received: setFriendly(received),
    // Capture can still hold several dates, or one half typed.
    tmp_report_dos: setFriendly(header.bill_meta_dos) || header.bill_meta_dos,
    tmp_report_preauth: header.bill_meta_pre_auth,
    tmp_report_inrooms: placeOfTreatment(header),
    tmp_report_pos: header.bill_meta_pos,
    tmp_report_isacute: courseOf(header),
    tmp_report_labref: header.bill_meta_lab_ref,
    tmp_report_refdoc: header.bill_meta_ref_doc,
  };
}

/** A sick note only says whether it was in the rooms. */
export function describeSickVisit(header: Header = {}, received?: string) {
  return { ...describeVisit(header, received), tmp_report_inrooms: isTrue(header.bill_meta_is_rooms) ? 'Y' : 'N' };
}

/** Nothing without an employer: the paper then has no block for an injury on duty. */
export function describeInjury(entry?: Data<'PatientEmployer'>) {
  const { patient_employer_employer: employer, patient_employer_employer_claim: claim } = entry ?? {};
  if (!employer) return undefined;
  return {
    tmp_employer_claim_number: claim?.employer_claim_number,
    tmp_employer_company_name: employer.employer_company_name,
    tmp_employer_claim_injury_date: utils.datetime.setFriendly(claim?.employer_claim_injury_date),
    tmp_employer_employee_number: employer.employer_employee_number,
    tmp_employer_company_reg_number: employer.employer_company_reg_number,
  };
}

/** The lines that a paper prints, each with the date to show for it. */
export function datedLines<L extends { bill_item_active?: boolean }>(
  lines: readonly L[] = [],
  tmp_bill_item_dos: string,
) {
  return withoutDeleted(lines).map((line) => ({ ...line, tmp_bill_item_dos }));
}

type Doctor = Exclude<NonNullable<StatementBill['bill_meta']>['bill_meta_att_doc'], string | undefined>;

/** The session's practice, under the attending doctor's name and numbers if `heads` says so. A typed-in one never does. */
export function letterheadOf(
  { bill_meta: header }: StatementBill,
  heads: (doctor: Doctor, practice: SessionEmployer) => unknown,
): SessionEmployer {
  const practice = controller('Session').getEmployer() ?? {};
  const doctor = header?.bill_meta_att_doc;
  if (typeof doctor !== 'object' || !hasValues(doctor) || !heads(doctor, practice)) return practice;
  return controller('Employer').handleConvertContactToEmployer(doctor, practice);
}

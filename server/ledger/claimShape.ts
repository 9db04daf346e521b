/*
 * Flattens a bill with its claim, patient and scheme membership into one record. The parts come
 * from billOf, while the claimed amount and the two credited shares are worked out here from the
 * bill's figures in cents. A missing claim, patient or membership leaves its fields undefined
 * instead of failing.
 */
import type { Data } from '../../src/models';
import { fromCents } from '../../src/models/money/rounding';
import type { Database } from '../frame/database';
import { totalOf } from './documents';
import type { LedgerBill } from './reader';
import { billOf, claimNumberOf } from './shapes';

/** A bill that has a claim, as the switch words it. Its amount leaves out whatever no longer counts. */
export function claimOf(db: Database, bill: LedgerBill): Data<'Claims'> {
  const { bill_claim: claim, bill_person: patient, bill_medical_scheme: membership, ...stored } = billOf(db, bill);
  // Both are pairs of shares in cents. For billed shares of 9000 and 1000 the claim amount is made
  // from 10000: the shares are added first and converted after.
  const { billed, journalled } = bill.figures;
  // The attending doctor may be something other than an object; an empty object then takes its
  // place and both doctor fields stay undefined.
  const attending = stored.bill_meta?.bill_meta_att_doc;
  const doctor = typeof attending === 'object' ? attending : {};
  // A null from the ledger becomes undefined, and the filter drops absent names, so a patient
  // without middle names gets no trailing space.
  return {
    Uniqueid: claim?.Uniqueid,
    datetime_received: bill.datetime_received ?? undefined,
    claim_number: claimNumberOf(bill),
    Claim_amount: fromCents(totalOf(billed)),
    med_number: membership?.medical_scheme_med_number,
    cl_status: bill.cl_status ?? undefined,
    claim_status_type_description: claim?.Claim_result,
    Scheme_name: membership?.medical_scheme_admin,
    Plan_name: membership?.medical_scheme_plan,
    Pat_firstnames: [patient?.person_first_name, patient?.person_middle_names].filter(Boolean).join(' '),
    Pat_Surname: patient?.person_last_name,
    Pat_dep_no: membership?.medical_scheme_dependent_code,
    Pat_DOB: patient?.person_dob,
    Pat_id: patient?.person_id_number,
    Member_medaid_code: membership?.medical_scheme_membership_code,
    date_of_service: bill.bill_meta_dos,
    Prescribing_doctor_number: doctor.practice_number,
    Doctor_name: doctor.practice_name,
    bill_paid_total_scheme_liable: claim?.bill_paid_total_scheme_liable,
    bill_paid_total_patient_liable: claim?.bill_paid_total_patient_liable,
    bill_paid_total: stored.bill_bill?.bill_paid_total,
    bill_credit_total_scheme_liable: fromCents(journalled.scheme),
    bill_credit_total_patient_liable: fromCents(journalled.patient),
    bill_credit_total: stored.bill_bill?.bill_credit_total,
    bill_status: stored.bill_status,
    bill_account: stored.bill_account,
    bill_person: patient,
    account_uuid: stored.bill_account?.account_uuid,
    bill_meta: stored.bill_meta,
    bill_diagnosis: stored.bill_diagnosis,
    tmp_response_items: claim?.tmp_response_items,
    bill_uuid: bill.bill_uuid,
    bill_id: bill.bill_id,
    medical_scheme_admin_id: membership?.medical_scheme_admin_id,
  };
}

/** The smallest sound records of the longer kinds, made from ids. Each id is read only where the record names it. */
import type { Data, Id } from '../../src/models';
import { day } from '../frame/clock';
import { demoEntries } from '../seed/clinical';

/**
 * A function asks for just the ids it places, so a whole `Belongings` can be passed to it.
 * Undefined is allowed because the ids come from optional fields of an answer.
 */
type Ids<Name extends string> = Record<Name, Id | undefined>;

/**
 * The shares add up to 100, the sum that the `FinancialMovementAdd` row moves wholly to the
 * patient. `openLine` repeats them, so a change here reaches both.
 */
export const LINE = { bill_item_code: '0190', bill_item_scheme_liable: 90, bill_item_patient_liable: 10 };

/**
 * Field names here carry no action yet: `entryAs` turns the same entry into a new one or an edit.
 */
export const ENTRY = demoEntries()[0]?.[1] ?? {};

/**
 * Account and person nested as the requests for bookings, documents and family checks expect them.
 */
export const compositeOf = (ids: Ids<'accountId' | 'person'>) => ({
  account_account: { account_id: ids.accountId },
  account_dependent: [{ person_id: ids.person }],
});

/** A claim of one line. */
export const billOf = (ids: Ids<'accountId' | 'person' | 'location' | 'doctor'>, diagnosis_code = 'J06.9') =>
  ({
    bill_new_type: { bill_type_id: 1 },
    bill_new_account: { account_id: ids.accountId },
    bill_new_account_dependent: { person_id: ids.person },
    bill_new_bill_meta: {
      bill_meta_dos: day(),
      bill_meta_pos_id: ids.location,
      bill_meta_att_doc: { practice_id: ids.doctor },
    },
    bill_new_diagnosis: [{ diagnosis_code }],
    bill_new_procedure: [LINE],
    bill_new_duplicate: true,
  }) satisfies Data<'BillNew'>;

/** The line of such a claim, while nothing is booked on it. */
export const openLine = (pay_item_id: Id | undefined) => ({
  pay_item_id,
  pay_item_scheme_liable: LINE.bill_item_scheme_liable,
  pay_item_patient_liable: LINE.bill_item_patient_liable,
});

/** Five rand paid and two written off. */
export const paymentOf = (ids: Ids<'line' | 'location'>, reference = 'R2'): Data<'PayNew'> => ({
  pay_new_pay: { pay_total: 5 },
  pay_new_pay_meta: { pay_meta_pay_uuid: reference, pay_meta_dos: day(), pay_meta_method: 'Cash' },
  pay_new_allocate: [{ ...openLine(ids.line), pay_item_total: 5, pay_item_total_journal: 2 }],
  pay_new_journal_type: 'Discount',
  pay_new_location_id: ids.location,
});

export const scriptOf = (ids: Ids<'accountId' | 'person'>): Data<'ScriptNew'> => ({
  script_new_script_meta: { script_meta_dos: day() },
  script_new_account: { account_id: ids.accountId },
  script_new_account_dependent: { person_id: ids.person },
  script_new_diagnosis: [{ diagnosis_code: 'J06.9' }],
  script_new_medicine: [{ script_item_name: 'Amoxicillin 500 mg' }],
});

/**
 * The hour is pasted in unpadded: 10 gives 10:00 to 10:29, while 9 would give "9:00".
 */
export const bookingOf = (
  ids: Ids<'accountId' | 'person' | 'location' | 'status'>,
  hour = 11,
): Data<'ScheduleNew'> => ({
  schedule_new_account: compositeOf(ids),
  schedule_new_date: day(),
  schedule_new_start_time: `${hour}:00`,
  schedule_new_end_time: `${hour}:29`,
  schedule_new_location_id: ids.location,
  schedule_new_schedule_status: ids.status,
});

/**
 * Takes no more than the person, so the rights table can use the function itself as a row's
 * `record`.
 */
export const employerOf = (ids: Ids<'person'>): Data<'PatientEmployerNew'> => ({
  patient_employer_new_person: { person_id: ids.person },
  patient_employer_new_employer: {
    employer_employer_name: 'Maree',
    employer_employee_number: 'E1',
    employer_company_name: 'Steel Works',
    employer_company_reg_number: '1998/01',
  },
  patient_employer_new_employer_claim: { employer_claim_number: 'C1', employer_claim_injury_date: day() },
});

/**
 * Without ids it names administrator 1 and plan 1; `furnish` passes those it looked up by the
 * scheme's habit.
 */
export const membershipOf = (medical_scheme_membership_code: string, adminId: Id = 1, planId: Id = 1) => ({
  medical_scheme_admin: { medical_scheme_admin_id: adminId },
  medical_scheme_plan: { medical_scheme_plan_id: planId },
  medical_scheme_membership_code,
});

/**
 * The number is also part of the surname, as in "Zulu 773", so doctors with different numbers
 * differ in name too.
 */
export const doctorOf = (practice_number: string): Data<'PracticeContactNew'> => ({
  practice_contact_new_type: 'attending',
  practice_contact_new_practice_new: {
    practice_doctor_first_name: 'Nandi',
    practice_doctor_last_name: `Zulu ${practice_number}`,
    practice_number,
    practice_hpcsa_number: 'MP1',
  },
});

/**
 * Account number and branch code are text, since as numbers they would lose their leading zeros.
 */
export const BANK_DETAILS: Data<'BankDetailNew'> = {
  bank_detail_new_account_name: 'Jacaranda',
  bank_detail_new_account_number: '0012345',
  bank_detail_new_bank_name: 'Protea Bank',
  bank_detail_new_branch_code: '020909',
  bank_detail_new_branch_name: 'Brooklyn',
};

/**
 * The percentage is text, and the plan is fixed at 2, so two adjustments differ in nothing but
 * their percentage.
 */
export const adjustmentOf = (tarrif_adjustment_percent: string): Data<'TarrifAdjustmentNew'> => ({
  tarrif_adjustment_new_item: [
    { tarrif_adjustment_percent, tarrif_adjustment_medical_scheme_plan: { medical_scheme_plan_id: 2 } },
  ],
});

/** The pricing number of that plan. */
export const PLAN = '1105';

/**
 * Names the scheme by its pricing number, not by a plan id, and turns off both display and
 * calculation.
 */
export const hiddenPrices = (medical_scheme_med_number: string): Data<'PracticeScriptZero'> => ({
  practice_script_zero_scheme_script_zero: [
    {
      medical_scheme_med_number,
      medical_scheme_script_zero: { script_zero_display: false, script_zero_calculate: false },
    },
  ],
});

/**
 * Sets no content type: `fetch` derives it from the form, together with the boundary that the
 * server needs to split the parts.
 */
export function uploadOf(...files: [name: string, content: BlobPart][]): RequestInit {
  const body = new FormData();
  // Fields are named by position, "0", "1" and so on. Without the third argument a part would be
  // sent under the file name "blob".
  for (const [i, [name, content]] of files.entries()) body.append(String(i), new Blob([content]), name);
  return { method: 'POST', body };
}

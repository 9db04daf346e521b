/** Makes the record that capture would post, for the demonstration data and for tests. */

import { type Data, declarations } from '../../src/models';
import { fromCents, inCents } from '../../src/models/money/rounding';
import { demoPatient } from '../accounts/accounts';
import { headerOf, peopleOf } from '../accounts/composites';
import { diagnosisOf } from '../codes/diagnoses';
import { retailPrice, tariffPrice } from '../codes/prices';
import { day, daysAgo } from '../frame/clock';
import { type Database, fromRow, preparedOnce } from '../frame/database';
import { coverOf } from '../membership/memberships';
import type { DemoBill } from './bills';
import { practiceOf } from './doctorRegister';

/**
 * Prices the codes first, then adds up the lines and splits them by type. Whether there is a
 * membership decides the tariff, who is liable and the type of the bill, so it must be known
 * before the lines are made.
 */
export function capturedBill(db: Database, bill: Omit<DemoBill, 'sequels'>): Data<'BillNew'> {
  const { practice_id, account_id, person_id, pos_id } = demoPatient(db, bill.patient);
  const patient = peopleOf(db, account_id).find((person) => person.person_id === person_id);
  // The type 'account' makes the bill private even for a patient who has cover.
  const membership = bill.type === 'account' ? undefined : coverOf(db, person_id);
  const lines = bill.codes.map((code) => lineOf(db, code, membership?.medical_scheme_med_number));
  // Adding whole cents avoids the rounding errors of fractional rand. A bill without codes totals
  // 0.
  const total = fromCents(lines.reduce((sum, line) => sum + inCents(line.bill_item_total), 0));
  const ofType = (type: string) => lines.filter((line) => line.bill_item_type === type);
  // One side owes the whole total and the other 0. The service date falls back to the day of
  // capture: with age 10 and serviceAge 14 it lies 14 days ago. The location query puts the
  // account's own place first, and otherwise takes the practice's lowest id.
  return {
    bill_new_bill: {
      bill_scheme_liable: membership ? total : 0,
      bill_patient_liable: membership ? 0 : total,
      bill_total: total,
    },
    bill_new_bill_meta: {
      bill_meta_att_doc: doctorOf(db, practice_id, bill.doctor),
      bill_meta_is_rooms: true,
      bill_meta_is_acute: true,
      bill_meta_dos: day(daysAgo(bill.serviceAge ?? bill.age)),
      ...preparedOnce<Data<'BillMeta'>>(
        db,
        `SELECT pos_id AS bill_meta_pos_id, pos_location AS bill_meta_pos FROM locations
        WHERE practice_id = ? ORDER BY pos_id IS ? DESC, pos_id`,
      ).get(practice_id, pos_id),
    },
    bill_new_type: membership
      ? { bill_type_id: 1, bill_type_name: bill.type ?? 'medical' }
      : { bill_type_id: 2, bill_type_name: 'account' },
    bill_new_account: headerOf(db, account_id),
    bill_new_account_dependent: patient,
    bill_new_medical_dependent: membership && patient,
    bill_new_medical_scheme: membership,
    bill_new_diagnosis: [diagnosisOf(db, bill.diagnosis) ?? {}],
    bill_new_procedure: ofType('procedure'),
    bill_new_material: ofType('material'),
    bill_new_medicine: ofType('medicine'),
    bill_new_patient_employer: bill.type === 'wca' ? patient?.medical_scheme_dependent_patient_employer : undefined,
  };
}

/**
 * The surname only sorts, it does not filter: a match comes first, and without one the contact
 * with the lowest id is taken.
 */
function doctorOf(db: Database, practiceId: number, surname?: string): Data<'Practice'> | undefined {
  const doctor = preparedOnce<[id: number, ...Parameters<typeof practiceOf>]>(
    db,
    `SELECT practice_contact_id, practice_contact_doctor_first_name, practice_contact_doctor_last_name,
      practice_contact_practice_number, practice_contact_practice_hpcsa_number
    FROM doctor_contacts WHERE practice_id = ? ORDER BY practice_contact_doctor_last_name IS ? DESC, practice_contact_id`,
  )
    .raw()
    .get(practiceId, surname);
  if (!doctor) return undefined;
  // Raw rows are arrays in the order of the SELECT, and practiceOf takes the rest by position, so
  // the columns must keep their order. The practice_id returned here is the contact's id.
  const [practice_id, ...names] = doctor;
  return { ...practiceOf(...names), practice_id };
}

/**
 * Table and column names cannot be bound as parameters, so the type is written into the SQL:
 * 'medicine' reads medicine_id from medicines. UNION ALL matches by position, so these seven
 * columns must follow the order of those in CODE.
 */
const products = (type: string) => `SELECT '${type}', ${type}_id, ${type}_name, ${type}_description,
  ${type}_type_description, ${type}_volume, cost_cents FROM ${type}s WHERE ${type}_code = @code`;

const CODE = `SELECT 'procedure' AS bill_item_type, procedure_id AS bill_item_id, procedure_name AS bill_item_name,
    NULL AS bill_item_description, NULL AS bill_item_type_description, NULL AS bill_item_volume, private_cents AS cents
  FROM procedures WHERE procedure_code = @code UNION ALL ${products('medicine')} UNION ALL ${products('material')}`;

function lineOf(db: Database, code: string, scheme: string | undefined): Data<'BillItem'> {
  const row = preparedOnce<{ cents: number }>(db, CODE).get({ code });
  // A mistyped code stops the run here instead of leaving a line without a price.
  if (!row) throw new Error(`No catalogue has the code ${code}.`);
  const item = fromRow(declarations.BillItem, row);
  const isProcedure = item.bill_item_type === 'procedure';
  const price = isProcedure ? tariffPrice(row.cents, { scheme, adjustment: 0 }) : retailPrice(row.cents);
  const quantity = item.bill_item_type === 'medicine' ? Number(item.bill_item_volume) : 1;
  // Multiplied in cents, since 1.15 * 100 in floating point falls just short of 115. A
  // consultation at R540.00 with quantity 1 gives 54000 cents and so 540, all owed by the patient
  // if there is no scheme.
  const total = fromCents(inCents(price) * quantity);
  // The uuid is the code padded to ten digits, 0190 becoming 0000000190, so it is the same on each
  // run, and a code used twice gives the same one twice.
  return {
    ...item,
    bill_item_code: code,
    bill_item_uuid: code.padStart(10, '0'),
    bill_item_is_acute: true,
    bill_item_cost: isProcedure ? price : fromCents(row.cents),
    bill_item_retail: price,
    bill_item_value: price,
    bill_item_qty: quantity,
    bill_item_total: total,
    bill_item_scheme_liable: scheme ? total : 0,
    bill_item_patient_liable: scheme ? 0 : total,
  };
}

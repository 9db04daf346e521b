/** Ties a bill or a draft to the appointment from which it was started. */
import type { Data } from '../../src/models';
import { type Database, preparedOnce } from '../frame/database';
import { Refusal } from '../frame/http';

/** By the bill's number, which a replacing bill inherits. */
export const LINKED_BILL = `SELECT bill_uuid FROM bills
  WHERE bills.person_id = schedules.person_id AND bills.bill_number = schedules.bill_number AND bill_active`;

export const LINKED_DRAFT = 'SELECT cache_uuid FROM drafts WHERE drafts.cache_id = schedules.cache_id AND cache_active';

/** What was made from a stored bill still names that bill's appointment. */
const settles = (bill: Data<'BillNew'>) =>
  bill.bill_new_schedule && !bill.bill_new_bill_repeat && !bill.bill_new_bill_edit;

/** Two desks may have begun a bill for the same appointment. */
export function refuseIfBilled(db: Database, bill: Data<'BillNew'>, personId: number): void {
  const sql = `SELECT bill_id FROM bills JOIN schedules USING (person_id, bill_number)
    WHERE schedule_id = ? AND person_id = ? AND bill_active`;
  const billId = settles(bill) && preparedOnce<number>(db, sql).pluck().get(bill.bill_new_schedule, personId);
  if (billId) throw new Refusal(409, `This appointment has been billed already, as claim ${billId}.`);
}

function linkBy(column: 'bill_number' | 'cache_id') {
  const sql = `UPDATE schedules SET ${column} = ? WHERE schedule_id = ? AND person_id = ? AND NOT EXISTS (${LINKED_BILL})`;
  return (db: Database, bill: Data<'BillNew'>, personId: number | undefined, link: number): void => {
    if (settles(bill)) preparedOnce(db, sql).run(link, bill.bill_new_schedule, personId);
  };
}

export const linkBill = linkBy('bill_number');
export const linkDraft = linkBy('cache_id');

/*
 * Fills the demo calendar by booking through the same function as the handlers, so the demo data
 * obeys the same rules. Two of the named appointments are then tied to a seeded bill and a seeded
 * draft.
 */
import { demoPatient } from '../accounts/accounts';
import { demoBooks, seededBill } from '../bills/demoBooks';
import { day, daysAgo } from '../frame/clock';
import { type Database, preparedOnce } from '../frame/database';
import type { Feature } from '../frame/feature';
import { type DemoAppointment, namedAppointments, routineAppointments } from '../seed/appointments';
import { book } from './appointments';
import { linkBill, linkDraft } from './billLinks';
import { scheduleStatuses } from './statuses';

/**
 * Statuses are looked up by name, and the bill and the draft must exist before they can be linked,
 * so both of these have to be seeded first.
 */
export const demoCalendar: Feature = {
  needs: [scheduleStatuses, demoBooks],
  seed(db) {
    // These two are taken out because their ids are needed for the links. Left among the others
    // they would be booked twice, and the second booking would be refused as an overlap.
    const { billed, drafted, ...others } = namedAppointments;
    const bill = seededBill(db, 'paidToday');
    // The link is set only if the appointment is for the bill's own patient; otherwise no row
    // matches and nothing is reported.
    linkBill(db, { bill_new_schedule: bookDemo(db, billed) }, bill.person_id, bill.bill_number);
    linkDemoDraft(db, bookDemo(db, drafted));
    for (const appointment of [...Object.values(others), ...routineAppointments(new Date())]) bookDemo(db, appointment);
  },
};

/** Books at the location of the patient's account, and gives the appointment's id. */
export function bookDemo(db: Database, { patient, inDays, start, end, status }: DemoAppointment): number {
  const { practice_id, account_id, person_id, pos_id } = demoPatient(db, patient);
  const statusId = preparedOnce<number>(
    db,
    'SELECT schedule_status_id FROM schedule_statuses WHERE practice_id = ? AND schedule_status_name = ?',
  );
  // The day is counted from today: an inDays of 3 becomes daysAgo(-3), three days ahead. A status
  // name that the practice does not have gives undefined, and the appointment is then booked
  // without a status.
  return book(
    { db, practiceId: practice_id },
    {
      schedule_new_account: { account_account: { account_id }, account_dependent: [{ person_id }] },
      schedule_new_date: day(daysAgo(-inDays)),
      schedule_new_start_time: start,
      schedule_new_end_time: end,
      schedule_new_schedule_status: statusId.pluck().get(practice_id, status),
      schedule_new_location_id: pos_id ?? undefined,
    },
  );
}

function linkDemoDraft(db: Database, bill_new_schedule: number): void {
  // The tie is made on both sides: the draft's JSON gets the appointment's id here, and the
  // appointment gets the draft's id below. The id is bound as text, so json_set stores it as a
  // string.
  const draft = db
    .prepare<[string], { cache_id: number; person_id: number }>(
      `UPDATE drafts SET cache_blob = json_set(cache_blob, '$.bill_new_schedule', ?)
      WHERE cache_blob ->> 'bill_new_request_uuid' = 'sendLater' RETURNING cache_id, person_id`,
    )
    .get(String(bill_new_schedule));
  if (draft) linkDraft(db, { bill_new_schedule }, draft.person_id, draft.cache_id);
}

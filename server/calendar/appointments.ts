/*
 * Books appointments, lists them around a day, and begins a bill from one. The calendar and the
 * check for overlaps share one condition on which appointments count, so what is not listed cannot
 * block a booking. Handlers load an appointment through one query that is bound to the caller's
 * practice and leaves out deleted ones, and they take its patient, status and links from that row.
 * Links to a bill or a draft are looked up at each reading, so they vanish when the bill or draft
 * is no longer active.
 */
import { type Data, declarations, type Id } from '../../src/models';
import { AccountHeader } from '../../src/models/accounts/account';
import { type Appointment, NO_STATUS } from '../../src/models/calendar/appointments';
import { isTime } from '../../src/models/calendar/times';
import { accountIdOfHeader, placeOf } from '../accounts/accounts';
import { headerOf, peopleOf } from '../accounts/composites';
import { personFrom } from '../accounts/persons';
import { requiredDay } from '../frame/checks';
import { fromRow, insert, preparedOnce, update } from '../frame/database';
import { type Caller, type Feature, onGet, onPost } from '../frame/feature';
import { Refusal } from '../frame/http';
import { readPage } from '../frame/paging';
import { coverForBill } from '../membership/memberships';
import { locationIdOf } from '../practice/places';
import { LINKED_BILL, LINKED_DRAFT, refuseIfBilled } from './billLinks';

/**
 * What the calendar of a location lists, or without one the practice's. An appointment without a location is in each.
 * A patient who was removed has none.
 */
const LISTED = `FROM schedules JOIN account_dependents USING (person_id) JOIN accounts USING (account_id)
  WHERE schedules.practice_id = @practiceId AND schedule_active AND NOT account_removed
    AND (@locationId IS NULL OR schedules.pos_id IS NULL OR schedules.pos_id = @locationId)`;

/**
 * SQLite's 'weekday 0' moves on to the next Sunday and stays put on a Sunday. From Wednesday
 * 2019-05-01 it gives 05-05, and six days back is Monday 04-29. Sunday 05-05 itself gives the same
 * week. Going back from Sunday is what keeps a Sunday in the week that it ends.
 */
const MONDAY = `date(@day, 'weekday 0', '-6 days')`;
const SUNDAY = `date(@day, 'weekday 0')`;

/** The day's own come first and its week next, so that those two views stand early. */
const AROUND_DAY = `SELECT schedule_id ${LISTED}
    AND schedule_date BETWEEN min(date(@day, 'start of month'), ${MONDAY})
      AND max(date(@day, 'start of month', '+1 month', '-1 day'), ${SUNDAY})
  ORDER BY schedule_date <> @day, schedule_date NOT BETWEEN ${MONDAY} AND ${SUNDAY},
    schedule_date, schedule_start_time, schedule_id`;

/**
 * Two spans overlap when each starts no later than the other ends, and equal times count. With
 * 09:00 to 09:29 booked, 09:29 is refused and 09:30 is free. A NULL location switches the filter
 * on locations off, so such a booking is compared with the whole practice.
 */
const OVERLAPPING = `SELECT 1 ${LISTED}
  AND schedule_date = @day AND schedule_start_time <= @end AND schedule_end_time >= @start`;

/**
 * The appointment's location gets a name of its own, so that a pos_id from another joined table
 * cannot take its place in the row. The two links are subqueries on the schedules row and are NULL
 * where nothing active matches. The LEFT JOIN keeps appointments without a status.
 */
const APPOINTMENT = `SELECT *, schedules.pos_id AS booked_at, (${LINKED_BILL}) AS bill_uuid, (${LINKED_DRAFT}) AS cache_uuid
  FROM schedules JOIN persons USING (person_id) JOIN account_dependents USING (person_id) JOIN accounts USING (account_id)
    LEFT JOIN schedule_statuses USING (schedule_status_id)
  WHERE schedule_id = ? AND schedules.practice_id = ? AND schedule_active AND NOT account_removed`;

interface Row {
  schedule_id: number;
  account_id: number;
  person_id: number;
  schedule_status_id: number;
  schedule_status_name: string;
  schedule_status_colour: string;
  schedule_status_active: number | null;
  booked_at: number | null;
  bill_uuid: string | null;
  cache_uuid: string | null;
}

/**
 * In the table, a NULL pos_id means that the appointment holds at every location. The bill number
 * has no foreign key, unlike the draft's id, because a bill and the one replacing it carry the
 * same number.
 */
export const appointments: Feature = {
  tables: [
    `CREATE TABLE schedules (
      schedule_id INTEGER PRIMARY KEY,
      practice_id INTEGER NOT NULL REFERENCES practices,
      person_id INTEGER NOT NULL REFERENCES persons,
      pos_id INTEGER REFERENCES locations,
      schedule_status_id INTEGER REFERENCES schedule_statuses,
      schedule_date TEXT NOT NULL,
      schedule_start_time TEXT NOT NULL,
      schedule_end_time TEXT NOT NULL,
      schedule_active INTEGER NOT NULL DEFAULT 1,
      bill_number INTEGER,
      cache_id INTEGER REFERENCES drafts
    ) STRICT;
    CREATE INDEX schedules_by_date ON schedules (practice_id, schedule_date)`,
  ],
  handlers: [
    onGet('PracticeCalendar', ['PracticeCalendar', 'VIEW'], (query, context) => {
      // The page holds only ids in their order, and each entry is then loaded by the query that
      // the other handlers use. That way an appointment looks the same in the calendar as in the
      // answer to its booking.
      const page = readPage<{ schedule_id: number }>(context.db, AROUND_DAY, query.practice_calendar_current_ctx, {
        practiceId: context.practiceId,
        locationId: query.practice_calendar_location_id ?? null,
        day: requiredDay(query.practice_calendar_start_date, "The calendar's day"),
      });
      return { ...query, practice_calendar_results: page.map((row) => entryOf(rowOf(context, row.schedule_id))) };
    }),

    onPost('ScheduleNew', ['Appointment', 'ADD'], (posted, context) => ({
      schedule_new_schedule: entryOf(rowOf(context, book(context, posted))).schedule_schedule,
    })),

    onPost('ScheduleEdit', ['Appointment', 'EDIT'], (posted, context) => {
      // Loading the row first makes the change safe to do by id alone: an appointment of another
      // practice, or one already deleted, ends in a 404 here.
      const { schedule_id } = rowOf(context, posted.schedule_edit_id);
      // A deletion goes first, so a status sent along with it is ignored. The row stays in the
      // table and is only marked.
      if (posted.schedule_edit_active === false) {
        update(context.db, 'schedules', schedule_id, { schedule_active: false });
      } else if (posted.schedule_edit_status !== undefined) {
        update(context.db, 'schedules', schedule_id, {
          schedule_status_id: statusIdOf(context, posted.schedule_edit_status),
        });
      } else {
        // Date, times, patient and location cannot be changed here, so the check for overlaps is
        // needed only when booking.
        throw new Refusal(422, 'An appointment can only be given a status or be deleted.');
      }
    }),

    onPost('ScheduleClaimNew', ['PracticeCalendar', 'VIEW'], (posted, context) => {
      const row = rowOf(context, posted.schedule_claim_new_schedule_id);
      // Checked before the bill is filled in, so that the user does not capture a whole bill that
      // would be refused on submission. Nothing is stored at this point.
      refuseIfBilled(context.db, { bill_new_schedule: row.schedule_id }, row.person_id);
      return { schedule_claim_new_bill_new: emptyBill(context, row, posted.schedule_claim_new_bill_type) };
    }),
  ],
};

function rowOf({ db, practiceId }: Caller, id: Id | undefined): Row {
  const row = preparedOnce<Row>(db, APPOINTMENT).get(id, practiceId);
  if (!row) throw new Refusal(404, 'There is no such appointment.');
  return row;
}

function entryOf(row: Row): Appointment {
  const { schedule_id, schedule_status_id, schedule_status_name, schedule_status_colour, bill_uuid, cache_uuid } = row;
  // A bill takes precedence over a draft, since an appointment may keep the id of the draft from
  // which its bill was made.
  const draftLink = cache_uuid ? { schedule_claim_cache_uuid: cache_uuid } : undefined;
  return {
    schedule_schedule: { schedule_id, ...fromRow(declarations.Schedule, row) },
    schedule_person: personFrom(row),
    schedule_account: fromRow(AccountHeader, row),
    schedule_status: row.schedule_status_active
      ? { schedule_status_id, schedule_status_name, schedule_status_colour }
      : undefined,
    schedule_claim: bill_uuid ? { schedule_claim_bill_uuid: bill_uuid } : draftLink,
  };
}

/**
 * Null stands for no status, whether none was given or it was cleared on purpose. Any other id has
 * to be an active status of the caller's own practice, or the request ends in a 404.
 */
function statusIdOf({ db, practiceId }: Caller, id: Id | undefined): number | null {
  if (id === undefined || id === NO_STATUS) return null;
  const sql = `SELECT schedule_status_id FROM schedule_statuses
    WHERE schedule_status_id = ? AND practice_id = ? AND schedule_status_active`;
  const found = preparedOnce<number>(db, sql).pluck().get(id, practiceId);
  if (!found) throw new Refusal(404, 'The practice has no such appointment status.');
  return found;
}

/** Gives the appointment's id. */
export function book(caller: Caller, posted: Data<'ScheduleNew'>): number {
  const { db, practiceId } = caller;
  const {
    schedule_new_account: account,
    schedule_new_start_time: start = '',
    schedule_new_end_time: end = '',
  } = posted;
  const accountId = accountIdOfHeader(account?.account_account, caller);
  // The account is resolved first, because the patient is looked up within it and not by the
  // person's id alone.
  const { person_id } = placeOf(account?.account_dependent?.[0]?.person_id, caller, accountId);
  const locationId = locationIdOf(caller, posted.schedule_new_location_id) ?? null;
  const day = requiredDay(posted.schedule_new_date, "The appointment's day");
  if (!isTime(start) || !isTime(end)) throw new Refusal(422, 'Invalid input, time required.');
  // The times are compared as text, which orders them rightly as long as they are all written
  // alike. The check on their form therefore has to come before this one and before the query
  // below.
  if (end <= start) throw new Refusal(422, 'End time cannot be before start time.');
  if (preparedOnce(db, OVERLAPPING).get({ practiceId, locationId, day, start, end })) {
    throw new Refusal(409, 'Invalid input, Times overlap existing schedule item.');
  }
  return insert(db, 'schedules', {
    practice_id: practiceId,
    person_id,
    pos_id: locationId,
    schedule_status_id: statusIdOf(caller, posted.schedule_new_schedule_status),
    schedule_date: day,
    schedule_start_time: start,
    schedule_end_time: end,
  });
}

/**
 * Fills in what the appointment already tells: account, patient, location and cover. Where no
 * membership comes back, the scheme and the member both stay undefined, as for a private bill.
 * Where the lookup of cover refuses, the claim is not begun.
 */
function emptyBill({ db }: Caller, row: Row, type: Data<'BillType'> = {}): Data<'BillNew'> {
  const patient = peopleOf(db, row.account_id).find(({ person_id }) => person_id === row.person_id);
  const membership = coverForBill(db, row.person_id, type);
  return {
    bill_new_type: type,
    bill_new_account: headerOf(db, row.account_id),
    bill_new_account_dependent: patient,
    bill_new_medical_dependent: membership && patient,
    bill_new_medical_scheme: membership,
    bill_new_schedule: row.schedule_id,
    bill_new_bill_meta: { bill_meta_pos_id: row.booked_at ?? undefined },
  };
}

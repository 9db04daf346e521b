/*
 * Keeps each practice's own list of appointment statuses, with a name and a colour for each.
 * Reading, adding and removing all work on the active statuses of the caller's practice, and one
 * query serves both lists as well as the check for duplicate names. A removed status stays in the
 * table, so appointments that refer to it keep a valid reference.
 */
import type { Data } from '../../src/models';
import { isColour } from '../../src/models/calendar/colours';
import { isSameName, requiredName } from '../frame/checks';
import { insert } from '../frame/database';
import { type Context, type Feature, onGet, onPost } from '../frame/feature';
import { Refusal } from '../frame/http';
import { deactivate } from '../frame/shortLists';
import { practices } from '../practice/practices';
import { DENTAL_PRACTICE, GENERAL_PRACTICE } from '../seed/practices';

/**
 * The prefix has to match the table's column names, as in schedule_status_id and
 * schedule_status_active.
 */
const STATUSES = { table: 'schedule_statuses', prefix: 'schedule_status', noun: 'appointment status' };

/**
 * The order matters: in an empty table the ids follow it, so 'Confirmed' gets 1 and 'Arrived' gets
 * 2, and the calendar's tests count on that. Names need to differ only within a practice, which is
 * why 'Confirmed' may stand twice.
 */
const demoStatuses = [
  [GENERAL_PRACTICE, 'Confirmed', '#bae6fd'],
  [GENERAL_PRACTICE, 'Arrived', '#86d99b'],
  [GENERAL_PRACTICE, 'With the doctor', '#fde047'],
  [GENERAL_PRACTICE, 'Did not arrive', '#fca5a5'],
  [DENTAL_PRACTICE, 'Confirmed', '#93b8fd'],
  [DENTAL_PRACTICE, 'In the chair', '#5eead4'],
] as const;

export const scheduleStatuses: Feature = {
  needs: [practices],
  tables: [
    `CREATE TABLE schedule_statuses (
      schedule_status_id INTEGER PRIMARY KEY,
      practice_id INTEGER NOT NULL REFERENCES practices,
      schedule_status_name TEXT NOT NULL,
      schedule_status_colour TEXT NOT NULL,
      schedule_status_active INTEGER NOT NULL DEFAULT 1
    ) STRICT`,
  ],
  // Each row refers to a practice, so the practices must be seeded before this runs.
  seed(db) {
    for (const [practice_id, schedule_status_name, schedule_status_colour] of demoStatuses) {
      insert(db, STATUSES.table, { practice_id, schedule_status_name, schedule_status_colour });
    }
  },
  handlers: [
    onGet('ScheduleStatus', 'dashboard', (_, context) => ({ schedule_status_result: statusesOf(context) })),

    onGet('ScheduleStatusList', 'dashboard', (_, context) => ({ schedule_status_list_result: statusesOf(context) })),

    onPost('ScheduleStatus', 'dashboard', ({ schedule_status_id, schedule_status_active }, context) => {
      deactivate(STATUSES, { id: schedule_status_id, active: schedule_status_active }, context);
    }),

    onPost('ScheduleStatusNew', 'dashboard', ({ schedule_status_new_schedule_status: given }, context) => {
      const name = requiredName(given?.schedule_status_name, "The status's name");
      const colour = given?.schedule_status_colour;
      // Without a colour the request is refused as well, so a status cannot be stored with a
      // default one.
      if (!isColour(colour)) throw new Refusal(422, 'A colour is written as #rrggbb.');
      // Only active statuses are compared, so the name of a removed one can be used again. The
      // table has no unique constraint on names; this check alone keeps them apart.
      if (statusesOf(context).some((other) => isSameName(other.schedule_status_name, name))) {
        throw new Refusal(409, 'The practice already has an appointment status of that name.');
      }
      const status = { schedule_status_name: name, schedule_status_colour: colour };
      const schedule_status_id = insert(context.db, STATUSES.table, { practice_id: context.practiceId, ...status });
      // The answer repeats the checked name and colour with the new id, so a client can add it to
      // its list without reading that again.
      return { schedule_status_new_schedule_status: { schedule_status_id, ...status } };
    }),
  ],
};

/**
 * Sorted by id, so statuses stay in the order in which they were added.
 */
function statusesOf({ db, practiceId }: Context): Data<'ScheduleStatus'>[] {
  return db
    .prepare<[number], Data<'ScheduleStatus'>>(
      `SELECT schedule_status_id, schedule_status_name, schedule_status_colour FROM schedule_statuses
      WHERE practice_id = ? AND schedule_status_active ORDER BY schedule_status_id`,
    )
    .all(practiceId);
}

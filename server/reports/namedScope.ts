import type { CriteriaFields } from '../../src/models/reports/performance';
import { requiredDay } from '../frame/checks';
import type { Caller } from '../frame/feature';
import { type Scope, scopeCondition } from './keys';

const NO_ID = -1;

const LOCATIONS = 'SELECT pos_id FROM locations WHERE practice_id = @practiceId AND pos_location = @name';

/** The practice's own number also stands for the bills that name no doctor. */
const DOCTORS = `SELECT practice_contact_id FROM doctor_contacts
    WHERE practice_id = @practiceId AND practice_contact_practice_number = @name
  UNION SELECT 0 FROM practices WHERE practice_id = @practiceId AND practice_number = @name`;

/** Two days, a location's name and a doctor's practice number. */
export interface Selection {
  start: string;
  end: string;
  location?: string;
  doctor?: string;
}

export const selectionOf = <P extends string>(prefix: P, query: CriteriaFields<NoInfer<P>>): Selection => ({
  start: requiredDay(query[`${prefix}_start_date`], "The period's start"),
  end: requiredDay(query[`${prefix}_end_date`], "The period's end"),
  location: query[`${prefix}_location`],
  doctor: query[`${prefix}_att_doc`],
});

/** The scope of a query that gives its location by name and its doctor by practice number. */
export function namedScope({ db, practiceId }: Caller, location?: string, doctorNumber?: string): Scope {
  const idsOf = (sql: string, name?: string) =>
    name ? [NO_ID, ...db.prepare<object, number>(sql).pluck().all({ practiceId, name })] : [];
  return { locations: idsOf(LOCATIONS, location), doctors: idsOf(DOCTORS, doctorNumber) };
}

/** For the practice's standing bills of a selection. `dated` is the column that must lie in its period. */
export function selectionCondition(caller: Caller, { start, end, location, doctor }: Selection, dated: string) {
  const { condition, parameters } = scopeCondition(namedScope(caller, location, doctor));
  return {
    condition: `practice_id = @practiceId AND date(${dated}) BETWEEN @start AND @end AND bill_stands AND ${condition}`,
    parameters: { ...parameters, practiceId: caller.practiceId, start, end },
  };
}

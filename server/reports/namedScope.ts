import type { Caller } from '../frame/feature';
import type { Scope } from './keys';

const NO_ID = -1;

const LOCATIONS = 'SELECT pos_id FROM locations WHERE practice_id = @practiceId AND pos_location = @name';

/** The practice's own number also stands for the bills that name no doctor. */
const DOCTORS = `SELECT practice_contact_id FROM doctor_contacts
    WHERE practice_id = @practiceId AND practice_contact_practice_number = @name
  UNION SELECT 0 FROM practices WHERE practice_id = @practiceId AND practice_number = @name`;

/** The scope of a query that gives its location by name and its doctor by practice number. */
export function namedScope({ db, practiceId }: Caller, location?: string, doctorNumber?: string): Scope {
  const idsOf = (sql: string, name?: string) =>
    name ? [NO_ID, ...db.prepare<object, number>(sql).pluck().all({ practiceId, name })] : [];
  return { locations: idsOf(LOCATIONS, location), doctors: idsOf(DOCTORS, doctorNumber) };
}

import type { Data } from '../../src/models';
import { type Database, insert } from '../frame/database';
import type { Feature } from '../frame/feature';

export const persons: Feature = {
  tables: {
    persons: `CREATE TABLE persons (
      person_id INTEGER PRIMARY KEY,
      practice_id INTEGER NOT NULL REFERENCES practices,
      person_title TEXT,
      person_first_name TEXT NOT NULL,
      person_middle_names TEXT,
      person_last_name TEXT NOT NULL,
      person_id_number TEXT,
      person_dob TEXT,
      person_active INTEGER NOT NULL DEFAULT 1
    ) STRICT`,
  },
};

/** Stores a new person of the practice and gives the id. */
export function addPerson(db: Database, practiceId: number, person: Data<'Person'>): number {
  return insert(db, 'persons', {
    practice_id: practiceId,
    person_title: person.person_title,
    person_first_name: person.person_first_name,
    person_middle_names: person.person_middle_names,
    person_last_name: person.person_last_name,
    person_id_number: person.person_id_number,
    person_dob: person.person_dob,
  });
}

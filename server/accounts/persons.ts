import type { Data } from '../../src/models';
import { PERSON_DETAIL_NAMES, Person } from '../../src/models/accounts/person';
import { dayIn, isDay } from '../frame/checks';
import { day } from '../frame/clock';
import { type Database, fromRow, insert, update } from '../frame/database';
import type { Feature } from '../frame/feature';
import { Refusal } from '../frame/http';

type DependantPrefix = 'account_dependent_' | 'medical_scheme_dependent_';

export const persons: Feature = {
  tables: [
    `CREATE TABLE persons (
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
  ],
};

/** The status of an account or a person, and the key of its text. */
export function statusOf(isActive: boolean | undefined) {
  const name = isActive ? 'active' : 'inactive';
  return { name, key: `%stringz_accountstatus_${name}%` };
}

/** A row that has the columns of `persons`, with its status. */
export function personFrom(row: unknown): Data<'Person'> {
  const person = fromRow(Person, row);
  const { name, key } = statusOf(person.person_active);
  return { ...person, person_status: { person_status_name: name, person_status_stringz_key: key } };
}

/** The person that a dependant's row holds. */
export function withoutPrefix(prefix: DependantPrefix, row: object): Data<'Person'> {
  return fromRow(
    Person,
    Object.fromEntries(Object.entries(row).map(([name, value]) => [name.replace(prefix, ''), value])),
  );
}

export function personOf(db: Database, personId: number): Data<'Person'> {
  return personFrom(db.prepare('SELECT * FROM persons WHERE person_id = ?').get(personId));
}

const detailsOf = (person: Data<'Person'>) =>
  Object.fromEntries(PERSON_DETAIL_NAMES.map((name) => [name, person[name]]));

/** Stores a new person of the practice and gives the id. */
export function addPerson(db: Database, practiceId: number, person: Data<'Person'>): number {
  return insert(db, 'persons', { practice_id: practiceId, ...detailsOf(person) });
}

/** Replaces a person's details. The id must come from a row of the caller's practice, not from the request. */
export function updatePerson(db: Database, personId: number, person: Data<'Person'>): void {
  update(db, 'persons', personId, detailsOf(person));
}

/** The details of a posted person as they are stored, and nothing else of it. */
export function tidyPerson(posted: Data<'Person'> = {}): Data<'Person'> {
  const person: Data<'Person'> = Object.fromEntries(
    PERSON_DETAIL_NAMES.map((name) => [name, posted[name]?.trim() || undefined]),
  );
  return { ...person, person_dob: dayIn(person.person_dob) };
}

/** `tidyPerson` for one that is to be stored. Refuses one that is not fit for it. */
export function checkedPerson(posted?: Data<'Person'>): Data<'Person'> {
  const person = tidyPerson(posted);
  const { person_title, person_first_name, person_last_name, person_id_number = '', person_dob } = person;
  if (!person_title || !person_first_name || !person_last_name) {
    throw new Refusal(400, 'A person needs a title, a first name and a last name.');
  }
  if (!person_dob || person_dob > day())
    throw new Refusal(400, 'The date of birth must be a date, and not in the future.');
  const [, year, month, date] = /^(\d\d)(\d\d)(\d\d).{5,7}$/.exec(person_id_number) ?? [];
  if (!isDay(`20${year}-${month}-${date}`)) throw new Refusal(400, 'The identity number must begin with a date.');
  return person;
}

/** An account and its people in the shapes in which answers carry them. */

import type { Data } from '../../src/models';
import { AccountHeader, type Composite } from '../../src/models/accounts/account';
import { withPrefix } from '../../src/models/fields';
import { type DependantPerson, type DependantRow, MedicalSchemeDependent } from '../../src/models/membership/records';
import { type Database, fromRow, preparedOnce } from '../frame/database';
import { membershipOf } from '../membership/memberships';
import { contactsOf } from './contacts';
import { employerOf } from './employers';
import { personFrom, statusOf } from './persons';

/**
 * The id must belong to a stored account: the row found goes to fromRow with no branch for a miss.
 * The callers pass an id they have just inserted or looked up.
 */
export function headerOf(db: Database, accountId: number): AccountHeader {
  return fromRow(AccountHeader, preparedOnce(db, 'SELECT * FROM accounts WHERE account_id = ?').get(accountId));
}

/**
 * The name and key that statusOf gives are passed on under the names that the composite uses for
 * them.
 */
export function accountStatusOf({ account_active }: AccountHeader) {
  const { name, key } = statusOf(account_active);
  return { account_status_name: name, account_status_stringz_key: key };
}

/** Everybody on the account, the holder first, each with their own cover and employer. */
export function peopleOf(db: Database, accountId: number): DependantPerson[] {
  // The LEFT JOINs keep a person who has no cover, whose scheme columns then come back as null.
  // Holder first holds because rows are sorted by account_dependent_id, so the order in which
  // people were added counts. The false for main stands before the spread of the cover fields, so
  // that a value from there replaces it.
  return db
    .prepare<[number], { person_id: number; medical_scheme_membership_code: string | null }>(
      `SELECT * FROM account_dependents JOIN persons USING (person_id)
        LEFT JOIN scheme_dependents USING (person_id) LEFT JOIN memberships USING (medical_scheme_id)
      WHERE account_dependents.account_id = ? ORDER BY account_dependent_id`,
    )
    .all(accountId)
    .map((row) => ({
      ...personFrom(row),
      medical_scheme_dependent_main: false,
      ...fromRow(MedicalSchemeDependent, row),
      medical_scheme_dependent_membership_code: row.medical_scheme_membership_code ?? undefined,
      medical_scheme_dependent_patient_employer: employerOf(db, row.person_id),
    }));
}

/**
 * The test is for undefined, so an id of null would count as cover.
 */
export const isCovered = (person: DependantPerson) => person.medical_scheme_dependent_id !== undefined;

function asDependant(person: DependantPerson): Data<'MedicalSchemeDependent'> {
  // The person goes in twice: under its own names, which bring the cover fields, and with the
  // prefix, so that person_id is also there as medical_scheme_dependent_person_id.
  const fields = {
    ...person,
    ...withPrefix('medical_scheme_dependent_', person),
    medical_scheme_dependent_active: true,
  };
  return fromRow(MedicalSchemeDependent, fields);
}

/** A person as people lists and bills name them to a scheme. */
export const dependantRowOf = (person: DependantPerson): DependantRow => ({
  ...asDependant(person),
  medical_scheme_dependent_membership_code: person.medical_scheme_dependent_membership_code,
});

/** The account's people as the people list has them. Only a covered person's row has the membership. */
export function dependantRowsOf(db: Database, accountId: number): DependantRow[] {
  // Read once, as the people of an account share one membership. The dependant code differs by
  // person and is laid over it below.
  const membership = membershipOf(db, accountId);
  return peopleOf(db, accountId).map((person) => ({
    ...dependantRowOf(person),
    medical_scheme_dependent_medical_scheme: isCovered(person)
      ? { ...membership, medical_scheme_dependent_code: person.medical_scheme_dependent_code }
      : undefined,
  }));
}

/**
 * The account may have no location. The LEFT JOIN then still gives the row, with pos_id null, and
 * pos_location is left unread.
 */
interface AccountRow {
  pos_id: number | null;
  pos_location: string;
  practice_contact_id: number | null;
}

/** One for each person of the account. */
export function compositesOf(db: Database, accountId: number): Composite[] {
  const account = db
    .prepare<[number], AccountRow>('SELECT * FROM accounts LEFT JOIN locations USING (pos_id) WHERE account_id = ?')
    .get(accountId);
  // An unknown account gives an empty list, which compositeOf turns into undefined.
  if (!account) return [];
  const { pos_id, pos_location, practice_contact_id } = account;
  const header = fromRow(AccountHeader, account);
  const membership = membershipOf(db, accountId);
  const people = peopleOf(db, accountId);
  // These parts are built once and spread into each composite, so the composites hold the same
  // lists and objects. Changing one in place would change it for the others too.
  const shared: Composite = {
    account_account: header,
    account_medical_dependent: people.filter(isCovered).map(asDependant),
    account_address: contactsOf(db, 'address', accountId),
    account_phone: contactsOf(db, 'phone', accountId),
    account_email: contactsOf(db, 'email', accountId),
    account_location: pos_id ? { pos_id, pos_location } : undefined,
    account_doctor: practice_contact_id ? { practice_contact_id } : undefined,
    account_status: accountStatusOf(header),
  };
  // An account of three people gives three composites with the same phones, each with one person
  // in account_dependent. Without a membership there is no scheme part, and compositeOf relies on
  // that single entry to find its person.
  return people.map((person) => ({
    ...shared,
    account_dependent: [person],
    account_medical_scheme: membership && {
      ...membership,
      medical_scheme_dependent_code: person.medical_scheme_dependent_code,
      medical_scheme_dependent_main: person.medical_scheme_dependent_main,
    },
  }));
}

/** The account as this person of it sees it. None once the person has been taken off. */
export function compositeOf(db: Database, place: { account_id: number; person_id: number }): Composite | undefined {
  return compositesOf(db, place.account_id).find(
    ({ account_dependent }) => account_dependent?.[0]?.person_id === place.person_id,
  );
}

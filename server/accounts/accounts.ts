import type { Id } from '../../src/models';
import type { AccountHeader } from '../../src/models/accounts/account';
import { daysAgo, timestamp } from '../frame/clock';
import { type Database, insert } from '../frame/database';
import type { Caller, Feature } from '../frame/feature';
import { Refusal } from '../frame/http';
import { locations } from '../practice/locations';
import { type DemoAccount, demoAccounts } from '../seed/accounts';
import { addPerson } from './persons';

export const accounts: Feature = {
  needs: [locations],
  tables: [
    // The reference is the code, after the location's id and "@" if the account has a location. A removed account
    // stays, for its deleted bills, but nothing finds it and its reference is free again.
    `CREATE TABLE accounts (
      account_id INTEGER PRIMARY KEY,
      practice_id INTEGER NOT NULL REFERENCES practices,
      account_uuid TEXT NOT NULL,
      account_file_ref TEXT,
      pos_id INTEGER REFERENCES locations,
      practice_contact_id INTEGER REFERENCES doctor_contacts,
      account_timestamp TEXT NOT NULL,
      account_active INTEGER NOT NULL DEFAULT 1,
      account_removed INTEGER NOT NULL DEFAULT 0
    ) STRICT;
    CREATE UNIQUE INDEX accounts_by_reference ON accounts (practice_id, account_uuid) WHERE NOT account_removed`,
    // Everybody on an account, covered by its scheme or not. The first row is its holder. A person has one account.
    `CREATE TABLE account_dependents (
      account_dependent_id INTEGER PRIMARY KEY,
      account_id INTEGER NOT NULL REFERENCES accounts,
      person_id INTEGER NOT NULL UNIQUE REFERENCES persons
    ) STRICT;
    CREATE INDEX account_dependents_by_account ON account_dependents (account_id)`,
  ],
  seed(db) {
    for (const account of demoAccounts) addDemoAccount(db, account);
  },
};

/** The SQL for a reference without its location. */
export const ACCOUNT_CODE = "substr(account_uuid, instr(account_uuid, '@') + 1)";

/** The id of the caller's practice's account with this reference. */
export function accountIdOf(reference: string | undefined, { db, practiceId }: Caller): number {
  const accountId = db
    .prepare<unknown[], number>(
      'SELECT account_id FROM accounts WHERE practice_id = ? AND account_uuid = ? AND NOT account_removed',
    )
    .pluck()
    .get(practiceId, reference);
  if (!accountId) throw new Refusal(404, 'There is no such account.');
  return accountId;
}

/** By the header's id if it has one: the reference in it may be from before a change of location. */
export function accountIdOfHeader(header: AccountHeader | undefined, context: Caller): number {
  if (header?.account_id === undefined) return accountIdOf(header?.account_uuid, context);
  const reference = context.db
    .prepare<unknown[], string>(
      'SELECT account_uuid FROM accounts WHERE account_id = ? AND practice_id = ? AND NOT account_removed',
    )
    .pluck()
    .get(header.account_id, context.practiceId);
  return accountIdOf(reference, context);
}

/** The account of a person of the caller's practice. With `accountId`, a person of any other account is refused too. */
export function placeOf(personId: Id | undefined, { db, practiceId }: Caller, accountId?: number) {
  const place = db
    .prepare<unknown[], { account_id: number; person_id: number }>(
      `SELECT account_id, person_id FROM account_dependents JOIN accounts USING (account_id)
      WHERE person_id = ? AND practice_id = ? AND NOT account_removed AND account_id = coalesce(?, account_id)`,
    )
    .get(personId, practiceId, accountId);
  if (!place) throw new Refusal(404, 'There is no such person on this account.');
  return place;
}

function addDemoAccount(db: Database, { practiceId, code, location, fileRef, inactive, people }: DemoAccount): void {
  const pos_id = db
    .prepare<unknown[], number>('SELECT pos_id FROM locations WHERE practice_id = ? AND pos_location = ?')
    .pluck()
    .get(practiceId, location);
  const account_id = insert(db, 'accounts', {
    practice_id: practiceId,
    account_uuid: pos_id ? `${pos_id}@${code}` : code,
    account_file_ref: fileRef,
    pos_id,
    account_timestamp: timestamp(daysAgo(200)),
    account_active: !inactive,
  });
  for (const [person_title, firstNames, person_last_name, person_id_number, person_dob] of people) {
    const [person_first_name, person_middle_names] = firstNames.split(' ');
    const names = { person_title, person_first_name, person_middle_names, person_last_name };
    const person_id = addPerson(db, practiceId, { ...names, person_id_number, person_dob });
    insert(db, 'account_dependents', { account_id, person_id });
  }
}

interface DemoPatient {
  practice_id: number;
  account_id: number;
  person_id: number;
  pos_id: number | null;
}

/** For other demonstration data: the ids by which a row belongs to the patient with this first name. */
export function demoPatient(db: Database, firstName: string): DemoPatient {
  const patient = db
    .prepare<[string], DemoPatient>(
      `SELECT accounts.practice_id, account_id, person_id, pos_id
      FROM accounts JOIN account_dependents USING (account_id) JOIN persons USING (person_id)
      WHERE person_first_name = ? ORDER BY person_id`,
    )
    .get(firstName);
  if (!patient) throw new Error(`No demonstration patient is called ${firstName}.`);
  return patient;
}

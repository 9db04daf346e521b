/*
 * Keeps the phone numbers, e-mail addresses and addresses of accounts, three kinds that share one
 * set of functions. The kinds table drives them: it gives the table, the fields and the column
 * names, from which the SQL and the checks are put together. The list handlers turn the posted
 * reference into an account id and read through contactsOf. Saving an account goes through
 * hasContacts, which compares what a form showed with what is stored, and then replaceContacts,
 * which swaps the whole list.
 */
import { isDeepStrictEqual } from 'node:util';
import { Address, Email, Phone } from '../../src/models/accounts/records';
import { type Database, fromRow, insert } from '../frame/database';
import { type Feature, onGet } from '../frame/feature';
import { Refusal } from '../frame/http';
import { type DemoContacts, demoContacts } from '../seed/contacts';
import { accountIdOf, accounts, demoPatient } from './accounts';

/**
 * Names stand here without their prefix. The kind is put in front of them, so line_1 of address is
 * the column address_line_1, and a key here must match the prefix of its table's columns.
 */
const kinds = {
  phone: { table: 'phones', fields: Phone, required: ['description', 'number'], optional: [] },
  email: { table: 'emails', fields: Email, required: ['description', 'address'], optional: [] },
  address: {
    table: 'addresses',
    fields: Address,
    required: ['description', 'line_1', 'city', 'post_code', 'province'],
    optional: ['line_2', 'country'],
  },
};

type Kind = keyof typeof kinds;

/**
 * The active column defaults to 1, which is why the inserts below leave it out and new entries are
 * listed at once.
 */
function tableOf(kind: Kind, columns: string): string {
  const { table } = kinds[kind];
  return `CREATE TABLE ${table} (
    ${kind}_id INTEGER PRIMARY KEY,
    account_id INTEGER NOT NULL REFERENCES accounts,
    ${kind}_description TEXT NOT NULL,
    ${columns},
    ${kind}_active INTEGER NOT NULL DEFAULT 1
  ) STRICT;
  CREATE INDEX ${table}_by_account ON ${table} (account_id)`;
}

/** The phone numbers, e-mail addresses and addresses of accounts. */
export const contacts: Feature = {
  needs: [accounts],
  tables: [
    tableOf('phone', 'phone_number TEXT NOT NULL'),
    tableOf('email', 'email_address TEXT NOT NULL'),
    tableOf(
      'address',
      `address_line_1 TEXT NOT NULL,
      address_line_2 TEXT,
      address_city TEXT NOT NULL,
      address_post_code TEXT NOT NULL,
      address_province TEXT NOT NULL,
      address_country TEXT`,
    ),
  ],
  // Needs the accounts to be seeded already, since each holder is looked up to get the account id.
  seed(db) {
    for (const [holder, details] of Object.entries(demoContacts)) addDemoContacts(db, holder, details);
  },
  handlers: [
    onGet('PhoneList', 'edition', (query, context) => ({
      phone_list_result: contactsOf(context.db, 'phone', accountIdOf(query.phone_list_account_uuid, context)),
    })),
    onGet('EmailList', 'edition', (query, context) => ({
      email_list_result: contactsOf(context.db, 'email', accountIdOf(query.email_list_account_uuid, context)),
    })),
    onGet('AddressList', 'edition', (query, context) => ({
      address_list_result: contactsOf(context.db, 'address', accountIdOf(query.address_list_account_uuid, context)),
    })),
  ],
};

/** The active entries, oldest first. */
export function contactsOf<K extends Kind>(db: Database, kind: K, accountId: number) {
  const { table } = kinds[kind];
  // Sorting by id gives the order of insertion. The account's reference is joined in under the
  // kind's own prefix, such as phone_account_uuid, because the tables store just the account id.
  return db
    .prepare(
      `SELECT ${table}.*, account_uuid AS ${kind}_account_uuid FROM ${table} JOIN accounts USING (account_id)
      WHERE account_id = ? AND ${kind}_active ORDER BY ${kind}_id`,
    )
    .all(accountId)
    .map((row) => fromRow<(typeof kinds)[K]['fields']>(kinds[kind].fields, row));
}

type Entry = Record<string, unknown>;

/**
 * Brings an entry to the form in which it is stored and compared. Missing, empty and blank values
 * all become null, and other fields such as the id are dropped: a phone with description ' Cell '
 * and number '' gives 'Cell' and null.
 */
function columnsOf(kind: Kind, entry: Entry): Record<string, string | null> {
  const { required, optional } = kinds[kind];
  const names = [...required, ...optional].map((name) => `${kind}_${name}`);
  return Object.fromEntries(names.map((name) => [name, String(entry[name] ?? '').trim() || null]));
}

/** Whether these are the account's entries of their kind. */
export function hasContacts(db: Database, kind: Kind, accountId: number, entries: Entry[] = []): boolean {
  // Order counts, and so does the number of entries. Both sides go through columnsOf, so spaces at
  // the ends or a missing optional field make no difference. Leaving the entries out means that
  // the account should have none.
  const stored = contactsOf(db, kind, accountId).map((entry) => columnsOf(kind, entry));
  return isDeepStrictEqual(
    stored,
    entries.map((entry) => columnsOf(kind, entry)),
  );
}

/** The entries take the place of all that the account had of their kind. */
export function replaceContacts(db: Database, kind: Kind, account_id: number, entries: Entry[] = []): void {
  const { table, required } = kinds[kind];
  // Inactive entries go as well, though contactsOf does not show them. With no entries given, the
  // list ends up empty.
  db.prepare(`DELETE FROM ${table} WHERE account_id = ?`).run(account_id);
  for (const entry of entries) {
    const columns = columnsOf(kind, entry);
    // A required value that was blank is null by now, so it fails here with a 422 before the
    // insert could break the NOT NULL rule of its column. Optional ones may stay null.
    if (!required.every((name) => columns[`${kind}_${name}`])) {
      throw new Refusal(422, `One of the ${table} is incomplete.`);
    }
    // The order of the entries decides their ids, and so the order in which contactsOf lists them
    // next time.
    insert(db, table, { account_id, ...columns });
  }
}

function addDemoContacts(db: Database, holder: string, { phones = [], emails = [], addresses = [] }: DemoContacts) {
  const { account_id } = demoPatient(db, holder);
  for (const [phone_description, phone_number] of phones) {
    insert(db, 'phones', { account_id, phone_description, phone_number });
  }
  for (const [email_description, email_address] of emails) {
    insert(db, 'emails', { account_id, email_description, email_address });
  }
  // The demo addresses are tuples, so the position gives the meaning: description, two lines, then
  // city, post code and province.
  for (const [address_description, address_line_1, address_line_2, ...place] of addresses) {
    const [address_city, address_post_code, address_province] = place;
    const lines = { address_line_1, address_line_2, address_city, address_post_code, address_province };
    insert(db, 'addresses', { account_id, address_description, ...lines });
  }
}

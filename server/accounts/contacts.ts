import { Address, Email, Phone } from '../../src/models/accounts/records';
import { type Database, fromRow, insert } from '../frame/database';
import { type Context, type Feature, onGet } from '../frame/feature';
import { type DemoContacts, demoContacts } from '../seed/contacts';
import { accountIdOf, accounts, demoPatient } from './accounts';

const kinds = {
  phone: { table: 'phones', fields: Phone },
  email: { table: 'emails', fields: Email },
  address: { table: 'addresses', fields: Address },
};

type Kind = keyof typeof kinds;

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
  tables: {
    phones: tableOf('phone', 'phone_number TEXT NOT NULL'),
    emails: tableOf('email', 'email_address TEXT NOT NULL'),
    addresses: tableOf(
      'address',
      `address_line_1 TEXT NOT NULL,
      address_line_2 TEXT,
      address_city TEXT NOT NULL,
      address_post_code TEXT NOT NULL,
      address_province TEXT NOT NULL,
      address_country TEXT`,
    ),
  },
  seeds: {
    contacts(db) {
      for (const [holder, details] of Object.entries(demoContacts)) addDemoContacts(db, holder, details);
    },
  },
  handlers: [
    onGet('PhoneList', 'edition', (query, context) => ({
      ...query,
      phone_list_result: contactsOf('phone', query.phone_list_account_uuid, context),
    })),
    onGet('EmailList', 'edition', (query, context) => ({
      ...query,
      email_list_result: contactsOf('email', query.email_list_account_uuid, context),
    })),
    onGet('AddressList', 'edition', (query, context) => ({
      ...query,
      address_list_result: contactsOf('address', query.address_list_account_uuid, context),
    })),
  ],
};

/** The active entries, oldest first. An account that the caller's practice lacks is refused, not answered with none. */
function contactsOf<K extends Kind>(kind: K, reference: string | undefined, context: Context) {
  const { table } = kinds[kind];
  return context.db
    .prepare(
      `SELECT ${table}.*, account_uuid AS ${kind}_account_uuid FROM ${table} JOIN accounts USING (account_id)
      WHERE account_id = ? AND ${kind}_active ORDER BY ${kind}_id`,
    )
    .all(accountIdOf(reference, context))
    .map((row) => fromRow<(typeof kinds)[K]['fields']>(kinds[kind].fields, row));
}

function addDemoContacts(db: Database, holder: string, { phones = [], emails = [], addresses = [] }: DemoContacts) {
  const { account_id } = demoPatient(db, holder);
  for (const [phone_description, phone_number] of phones) {
    insert(db, 'phones', { account_id, phone_description, phone_number });
  }
  for (const [email_description, email_address] of emails) {
    insert(db, 'emails', { account_id, email_description, email_address });
  }
  for (const [address_description, address_line_1, address_line_2, ...place] of addresses) {
    const [address_city, address_post_code, address_province] = place;
    const lines = { address_line_1, address_line_2, address_city, address_post_code, address_province };
    insert(db, 'addresses', { account_id, address_description, ...lines });
  }
}

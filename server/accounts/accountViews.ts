/*
 * Remembers which people's accounts a practice opened and lists them, latest first. A post
 * resolves the account, then the person on it, and stores the pair through `recordOpening`, which
 * the seed uses too. The list is sorted by row id and not by time, so the order of writing is what
 * counts.
 */
import { AccountView } from '../../src/models/accounts/records';
import { daysAgo, timestamp } from '../frame/clock';
import { type Database, fromRow } from '../frame/database';
import { type Feature, onGet, onPost } from '../frame/feature';
import { readPage } from '../frame/paging';
import { accountIdOf, accounts, demoPatient, placeOf } from './accounts';

/**
 * The inner query finds the holder as the account's dependent with the lowest id. Openings of a
 * removed account stay in the table but are left out here.
 */
const RECENT = `SELECT account_uuid, account_active, meta_timestamp,
    person_id, person_first_name, person_middle_names, person_last_name,
    (SELECT substr(person_first_name, 1, 1) || ' ' || person_last_name
      FROM account_dependents JOIN persons USING (person_id)
      WHERE account_id = accounts.account_id ORDER BY account_dependent_id LIMIT 1) AS account_view_name
  FROM account_views JOIN accounts USING (account_id) JOIN persons USING (person_id)
  WHERE accounts.practice_id = ? AND NOT account_removed
  ORDER BY account_view_id DESC`;

/** Oldest first. */
const demoOpenings = [
  ['Luca', 3.9],
  ['Kavitha', 3.02],
  ['Gerhard', 2.11],
  ['Solomon', 1.97],
  ['Jacobus', 1.06],
  ['Shireen', 0.98],
  ['Imraan', 0.93],
  ['Kabelo', 0.09],
  ['Megan', 0.04],
  ['Ayanda', 0.01],
] as const;

/** The latest opening of each account for each of its people. A row is named after the account's holder. */
export const accountViews: Feature = {
  needs: [accounts],
  tables: [
    `CREATE TABLE account_views (
      account_view_id INTEGER PRIMARY KEY,
      account_id INTEGER NOT NULL REFERENCES accounts,
      person_id INTEGER NOT NULL REFERENCES persons,
      meta_timestamp TEXT NOT NULL,
      UNIQUE (account_id, person_id)
    ) STRICT`,
  ],
  seed(db) {
    // Must run from oldest to newest: Luca, 3.9 days ago, gets the lowest id and comes last in his
    // practice's list, whatever the timestamps say.
    for (const [name, age] of demoOpenings) {
      const { account_id, person_id } = demoPatient(db, name);
      recordOpening(db, account_id, person_id, daysAgo(age));
    }
  },
  handlers: [
    onGet('AccountViewList', 'edition', (query, { db, practiceId }) => {
      const rows = readPage(db, RECENT, query.account_view_list_current_ctx, practiceId);
      return { account_view_list_result: rows.map((row) => fromRow(AccountView, row)) };
    }),
    onPost('AccountViewNew', 'edition', (opening, context) => {
      const accountId = accountIdOf(opening.account_view_new_account_uuid, context);
      // Passing `accountId` makes this refuse a person from another account. Without it, a row
      // could pair an account with somebody who is not on it.
      const { person_id } = placeOf(opening.account_view_new_person_id, context, accountId);
      recordOpening(context.db, accountId, person_id);
    }),
  ],
};

/** Replacing gives the row the highest id, so the ids keep the order of openings within one second too. */
function recordOpening(db: Database, accountId: number, personId: number, moment = new Date()): void {
  // A repeated pair breaks the UNIQUE rule, so SQLite deletes the old row and inserts a new one.
  // With the ten seeded rows, opening Megan's again turns row 9 into row 11. An update in place
  // would keep 9 and leave her below Ayanda.
  db.prepare('INSERT OR REPLACE INTO account_views (account_id, person_id, meta_timestamp) VALUES (?, ?, ?)').run(
    accountId,
    personId,
    timestamp(moment),
  );
}

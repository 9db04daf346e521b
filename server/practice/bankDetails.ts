/*
 * Keeps one active set of banking details for each practice and lets the dashboard read, add, edit
 * or delete it. Both posts first look up the current set through bankDetailsOf: adding requires
 * that there is none, editing that its id is the one posted. New and edited texts pass through
 * columnsOf, which accepts a complete set or nothing. Deleting only clears the active flag.
 */
import { declarations } from '../../src/models';
import { fromRow, insert, update } from '../frame/database';
import { type Context, type Feature, onGet, onPost } from '../frame/feature';
import { Refusal } from '../frame/http';
import { DENTAL_PRACTICE } from '../seed/practices';
import { practices } from './practices';

/**
 * Common endings of the names: account_name is read from bank_detail_new_account_name or
 * bank_detail_edit_account_name and stored in bank_detail_account_name.
 */
const TEXTS = ['account_name', 'account_number', 'bank_name', 'branch_code', 'branch_name'] as const;

export const bankDetails: Feature = {
  needs: [practices],
  tables: [
    `CREATE TABLE bank_details (
      bank_detail_id INTEGER PRIMARY KEY,
      practice_id INTEGER NOT NULL REFERENCES practices,
      bank_detail_account_name TEXT NOT NULL,
      bank_detail_account_number TEXT NOT NULL,
      bank_detail_bank_name TEXT NOT NULL,
      bank_detail_branch_code TEXT NOT NULL,
      bank_detail_branch_name TEXT,
      bank_detail_active INTEGER NOT NULL DEFAULT 1
    ) STRICT`,
  ],
  // The general practice starts without any, so that both states of the pane can be seen.
  seed(db) {
    insert(db, 'bank_details', {
      practice_id: DENTAL_PRACTICE,
      bank_detail_account_name: 'Table Bay Dental Studio',
      bank_detail_account_number: '0712345678',
      bank_detail_bank_name: 'Protea Bank',
      bank_detail_branch_code: '020909',
      bank_detail_branch_name: 'Green Point',
    });
  },
  handlers: [
    onGet('BankDetail', 'dashboard', (_query, context) => bankDetailsOf(context)),

    onPost('BankDetailNew', 'dashboard', (record, context) => {
      // Checked before the lookup, so an incomplete set gets 400 even when the practice already
      // has details.
      const columns = columnsOf((name) => record[`bank_detail_new_${name}`]);
      // The pane also offers to add after a read that failed.
      if (bankDetailsOf(context).bank_detail_id) throw new Refusal(409, 'The practice has banking details already.');
      insert(context.db, 'bank_details', { practice_id: context.practiceId, ...columns });
    }),

    onPost('BankDetailEdit', 'dashboard', (record, context) => {
      const { bank_detail_id: id } = bankDetailsOf(context);
      // Comparing with the practice's own active row keeps ids of other practices and of deleted
      // sets out of the update.
      if (!id || id !== record.bank_detail_edit_id) throw new Refusal(404, 'The practice has no such banking details.');
      const deletes = record.bank_detail_edit_active === 'false';
      // Only the text 'false' deletes. Anything else is an edit and must bring all five texts
      // again.
      const columns = deletes ? { bank_detail_active: 0 } : columnsOf((name) => record[`bank_detail_edit_${name}`]);
      update(context.db, 'bank_details', id, columns);
    }),
  ],
};

/** Empty when the practice has none. */
export function bankDetailsOf({ db, practiceId }: Context) {
  // One row is enough, because a second set is refused while one is active.
  const row = db.prepare('SELECT * FROM bank_details WHERE practice_id = ? AND bank_detail_active').get(practiceId);
  return fromRow(declarations.BankDetail, row ?? {});
}

function columnsOf(posted: (name: (typeof TEXTS)[number]) => string | undefined): Record<string, string> {
  // Trimming turns a text of spaces into an empty one, which the next check refuses just like a
  // missing one.
  const columns = TEXTS.map((name) => [`bank_detail_${name}`, posted(name)?.trim()]);
  if (columns.some(([, text]) => !text)) throw new Refusal(400, 'All five banking details are required.');
  return Object.fromEntries(columns);
}

/*
 * Stores, shows and replaces a practice's memo, taking the practice from the caller's context and
 * not from the request. A post trims the text, checks its length, deletes the old row and inserts
 * the new one through addMemo, which the seed uses too.
 */
import { shell } from '../../src/models/shell/records';
import { daysAgo, timestamp } from '../frame/clock';
import { type Database, fromRow, insert } from '../frame/database';
import { type Feature, onGet, onPost } from '../frame/feature';
import { Refusal } from '../frame/http';
import { practices } from '../practice/practices';
import { GENERAL_PRACTICE } from '../seed/practices';

const MAX_LENGTH = 10_000;

const DEMO_MEMO = `Dr Moosa is at Mamelodi Clinic on Thursdays.

Flu vaccines have arrived: bottom shelf of the fridge.

Please check the cell number of every patient at the desk.`;

/** The memo board: at most one memo for each practice. Whoever may see the dashboard may read and replace it. */
export const memos: Feature = {
  needs: [practices],
  tables: [
    `CREATE TABLE memos (
      memo_id INTEGER PRIMARY KEY,
      practice_id INTEGER NOT NULL UNIQUE REFERENCES practices,
      memo_memo TEXT NOT NULL,
      memo_timestamp TEXT NOT NULL
    ) STRICT`,
  ],
  seed: (db) => addMemo(db, GENERAL_PRACTICE, DEMO_MEMO, daysAgo(1)),
  handlers: [
    onGet('PracticeMemo', 'edition', (_query, { db, practiceId }) => {
      // The UNIQUE practice_id makes this an empty list or a single row.
      const rows = db.prepare('SELECT * FROM memos WHERE practice_id = ?').all(practiceId);
      return { practice_memo_result: rows.map((row) => fromRow(shell.Memo, row)) };
    }),
    onPost('MemoNew', 'edition', (record, { db, practiceId }) => {
      // Trimmed before it is measured, so a text of blanks counts as empty and clears the memo.
      const text = record.memo_new_memo?.trim() ?? '';
      if (text.length > MAX_LENGTH) throw new Refusal(422, `A memo can hold at most ${MAX_LENGTH} characters.`);
      // Has to come before the insert, which the UNIQUE practice_id would otherwise reject, and
      // after the length check, so that a refused text costs nobody the old memo.
      db.prepare('DELETE FROM memos WHERE practice_id = ?').run(practiceId);
      if (text) addMemo(db, practiceId, text);
    }),
  ],
};

function addMemo(db: Database, practice_id: number, memo_memo: string, written = new Date()): void {
  insert(db, 'memos', { practice_id, memo_memo, memo_timestamp: timestamp(written) });
}

/*
 * Keeps the notes on an account and lists them newest first, each with its author. The author is
 * not taken from the request's body: `NoteNew` stores the id of the user who makes the request,
 * and `NoteList` finds the person through that user.
 */
import { Note } from '../../src/models/accounts/tabs';
import { timestamp } from '../frame/clock';
import { fromRow, insert } from '../frame/database';
import { type Feature, onGet, onPost } from '../frame/feature';
import { Refusal } from '../frame/http';
import { readPage } from '../frame/paging';
import { accountIdOf } from './accounts';
import { personFrom } from './persons';

const MAX_LENGTH = 10_000;

/**
 * The author's columns are named one by one, so that the identity number and the date of birth do
 * not go out with a note. The left join keeps notes whose user has no person.
 */
const NOTES = `SELECT note_id, note_note, note_timestamp, person_id, person_first_name, person_middle_names, person_last_name,
    person_active
  FROM notes JOIN users USING (user_id) LEFT JOIN persons USING (person_id) WHERE account_id = ? ORDER BY note_id DESC`;

export const notes: Feature = {
  tables: [
    `CREATE TABLE notes (
      note_id INTEGER PRIMARY KEY,
      account_id INTEGER NOT NULL REFERENCES accounts,
      user_id INTEGER NOT NULL REFERENCES users,
      note_note TEXT NOT NULL,
      note_timestamp TEXT NOT NULL
    ) STRICT;
    CREATE INDEX notes_by_account ON notes (account_id)`,
  ],
  handlers: [
    onGet('NoteList', 'edition', (query, context) => {
      const accountId = accountIdOf(query.note_list_account_uuid, context);
      const rows = readPage<{ person_id: number | null }>(context.db, NOTES, query.note_list_current_ctx, accountId);
      // Without this test, a note whose user has no person would carry an empty person with the
      // status inactive.
      return {
        note_list_result: rows.map((row) => ({
          ...fromRow(Note, row),
          note_person: row.person_id ? personFrom(row) : undefined,
        })),
      };
    }),

    onPost('NoteNew', 'edition', (record, context) => {
      const account_id = accountIdOf(record.note_new_account_uuid, context);
      // Trimmed before it is measured and stored, so a note of nothing but spaces counts as empty.
      const note_note = record.note_new_note?.trim();
      if (!note_note || note_note.length > MAX_LENGTH)
        throw new Refusal(422, `A note must hold 1 to ${MAX_LENGTH} characters.`);
      const note = { account_id, user_id: context.user.id, note_note, note_timestamp: timestamp() };
      insert(context.db, 'notes', note);
    }),
  ],
};

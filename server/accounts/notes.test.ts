/*
 * Writes notes on two accounts as two users, and checks that one account's list has its own notes
 * only, each under the right author.
 */
import { expect, test } from 'vitest';
import { MABENAS, NDLOVUS, startAsAdmin } from '../test/accounts';

test("an account's notes come newest first, with the author's name and nothing more of the author", async () => {
  const { admin, server } = await startAsAdmin();
  await admin.post('NoteNew', { note_new_account_uuid: NDLOVUS, note_new_note: 'First' });
  await admin.post('NoteNew', { note_new_account_uuid: MABENAS, note_new_note: 'Elsewhere' });
  await (await server.as('reception')).post('NoteNew', { note_new_account_uuid: NDLOVUS, note_new_note: 'Second' });
  const { note_list_result: notes } = await admin.get('NoteList', { note_list_account_uuid: NDLOVUS });
  // The undefined identity number shows that the author's private columns stay out of the answer,
  // though the name is there.
  expect(
    notes?.map((note) => [note.note_note, note.note_person?.person_first_name, note.note_person?.person_id_number]),
  ).toEqual([
    ['Second', 'Elmarie', undefined],
    ['First', 'Thandiwe', undefined],
  ]);
});

/*
 * Tests the general keeping of record types through requests and, for what must not be kept, in
 * the table itself.
 */
import { expect, test } from 'vitest';
import { startTestServer } from '../test/server';

// The client never sends these types, so they will not get handlers of their own.

test('a record comes back as it was posted, to its own practice alone', async () => {
  const server = await startTestServer();
  // Many rows, a number with leading zeros and flags of both values have to come back unchanged.
  const rows = Array.from({ length: 500 }, (_, i) => ({
    pos_id: i,
    pos_practice_number: '0042',
    pos_active: i % 2 === 0,
  }));
  // These characters have a meaning in a URL, so the later query also tests that they are encoded.
  const record = { pos_list_bill_uuid: 'a&b=c#d+e 100%', pos_list_result: rows };
  const query = { pos_list_bill_uuid: record.pos_list_bill_uuid };
  const admin = await server.as('admin');

  expect(await admin.post('PosList', record)).toEqual(record);
  // A newer record of the same type, so the query must reach past the latest one.
  await admin.post('PosList', { pos_list_bill_uuid: 'later' });

  expect(await (await server.as('reception')).get('PosList', query)).toEqual(record);
  // Without a query the latest record answers, and the list it was posted without comes back
  // empty.
  expect(await admin.get('PosList')).toEqual({ pos_list_bill_uuid: 'later', pos_list_result: [] });
  // When nothing is found, the query itself is answered.
  expect(await (await server.as('otherPractice')).get('PosList', query)).toEqual({ ...query, pos_list_result: [] });
  await expect(server.visitor().get('PosList', query)).rejects.toThrow(/^401/);
});

test('neither a password nor the session field is kept', async () => {
  const server = await startTestServer();
  const admin = await server.as('admin');
  await expect(admin.post('Password', { password_password: 'secret1' })).rejects.toThrow(/^422/);
  await expect(admin.post('User', { user_password: 'secret1' })).rejects.toThrow(/^422/);
  await admin.post('Search', { search_label: 'a' }, { search_session: { session_id: 'secret1' }, ajax_key: 'secret1' });
  // The two refused records left no row, and the extra fields sent with the search are not in the
  // JSON.
  expect(server.db.prepare('SELECT record FROM kept_records').pluck().all()).toEqual(['{"search_label":"a"}']);
});

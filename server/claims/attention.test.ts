/*
 * Checks the four attention counts of a practice against the seeded books, first as they stand and
 * then after one SQL change to the rows. countsOf asks for the four types in a fixed order, so [3,
 * 1, 2, 2] reads as response pending, incomplete, send later and rejected. The tests start a
 * server of their own before they read or change rows.
 */
import { expect, test } from 'vitest';
import type { TestClient } from '../test/client';
import { startTestServer } from '../test/server';

const ask = (client: TestClient, type: string) =>
  client.get('PracticeRequiresAttention', { practice_requires_attention_type: type });

async function countsOf(client: TestClient): Promise<unknown[]> {
  const answers = await Promise.all(
    ['responsepending', 'incomplete', 'sendlater', 'rejected'].map((type) => ask(client, type)),
  );
  return answers.map((answer) => answer.practice_requires_attention_result);
}

test('each practice has its own counts, of the known types only', async () => {
  const server = await startTestServer();
  const admin = await server.as('admin');
  expect(await countsOf(admin)).toEqual([3, 1, 2, 2]);
  expect(await countsOf(await server.as('otherPractice'))).toEqual([0, 0, 0, 0]);
  await expect(ask(admin, 'other')).rejects.toThrow(/^400/);
});

/**
 * Either mark takes the bills out of the first and last counts and leaves the two counts of drafts
 * as they were.
 */
const markEveryBill = (action: string) =>
  `INSERT INTO ledger_marks (document_id, action, captured) SELECT document_id, '${action}', bill_timestamp FROM bills`;

// A draft that loses its diagnosis moves from send later to incomplete, 1 + 2 = 3, whereas one
// that loses its procedure stays where it was.
test.each([
  [markEveryBill('delete'), [0, 1, 2, 0]],
  [markEveryBill('archive'), [0, 1, 2, 0]],
  ['UPDATE drafts SET cache_active = 0', [3, 0, 0, 2]],
  ["UPDATE drafts SET cache_type = 'script'", [3, 0, 0, 2]],
  ["UPDATE drafts SET cache_blob = json_remove(cache_blob, '$.bill_new_procedure')", [3, 1, 2, 2]],
  ["UPDATE drafts SET cache_blob = json_remove(cache_blob, '$.bill_new_diagnosis')", [3, 3, 0, 2]],
])('the counts follow the rows: %s', async (change, counts) => {
  const server = await startTestServer();
  server.db.exec(change);
  expect(await countsOf(await server.as('admin'))).toEqual(counts);
});

/*
 * Runs the memo board with two users of one practice and one of another, and checks replacement,
 * the length limit, clearing and the separation of practices.
 */
import { expect, test } from 'vitest';
import type { TestClient } from '../test/client';
import { startTestServer } from '../test/server';

const memosOf = async (client: TestClient) =>
  (await client.get('PracticeMemo')).practice_memo_result?.map((memo) => memo.memo_memo);

test("a memo replaces the practice's last one, and an empty text clears it", async () => {
  const server = await startTestServer();
  const [admin, reception, dentist] = [
    await server.as('admin'),
    await server.as('reception'),
    await server.as('otherPractice'),
  ];
  await dentist.post('MemoNew', { memo_new_memo: 'Theirs' });
  await reception.post('MemoNew', { memo_new_memo: 'Ours' });
  // One character over the limit of 10,000: the refusal must leave the memo that stands.
  await expect(admin.post('MemoNew', { memo_new_memo: 'x'.repeat(10_001) })).rejects.toThrow(/^422/);
  expect(await memosOf(admin)).toEqual(['Ours']);
  await admin.post('MemoNew', {});
  expect([await memosOf(reception), await memosOf(dentist)]).toEqual([[], ['Theirs']]);
});

/*
 * Posts saved drafts and unsent bills in bulk and checks that a post takes effect once and as a
 * whole. The tests compare the number of bills and of drafts before and after, since a refusal
 * halfway must change neither. They start from two seeded drafts, one that can be billed and one
 * that repeats a claim.
 */
import { expect, test } from 'vitest';
import { startWithBooks } from '../test/ledger';

async function start() {
  const books = await startWithBooks();
  const drafts = () => books.listed({ bill_list_state: 'sendlater' });
  const bills = () => books.db.prepare('SELECT count(*) FROM bills').pluck().get();
  // The order of the list decides which draft is which.
  const [sound = {}, duplicate = {}] = await drafts();
  return { ...books, drafts, bills, sound, duplicate };
}

test('a draft is billed and retired together, and once', async () => {
  const { admin, drafts, bills, sound } = await start();
  const [before, post] = [Number(bills()), { bulk_submit_bill: [sound] }];
  await admin.post('BulkSubmit', post);
  // Confirming the duplicate gets the second post past that check, so the refusal comes from the
  // retired draft.
  const confirmed = { bulk_submit_bill: [{ ...sound, bill_new_duplicate: true }] };
  await expect(admin.post('BulkSubmit', confirmed)).rejects.toThrow('discarded already');
  expect([bills(), (await drafts()).length]).toEqual([before + 1, 1]);
});

test('a refusal leaves every draft of the post a draft', async () => {
  const { admin, drafts, bills, sound, duplicate } = await start();
  const before = bills();
  // The sound draft comes first, so its bill has to be undone when the second is refused.
  await expect(admin.post('BulkSubmit', { bulk_submit_bill: [sound, duplicate] })).rejects.toThrow('duplicate claim');
  expect([bills(), (await drafts()).length]).toEqual([before, 2]);
});

test('a bill that has become a claim is not resubmitted again', async () => {
  const { admin, seeded } = await start();
  const post = { bulk_resubmit_bill: [{ bill_bill: { bill_uuid: seeded('responsePending').bill_uuid } }] };
  await admin.post('BulkResubmit', post);
  expect(seeded('responsePending').cl_status).toBe('PRO');
  await expect(admin.post('BulkResubmit', post)).rejects.toThrow('the scheme has it already');
});

/*
 * Takes the tab's stored copy and the reviving of drafts through their edge cases. The first two
 * tests share one slot in session storage, so each writes to it before it reads.
 */
import { expect, test } from 'vitest';
import { consoleLines } from '../test/page';
import { revived, workingCopy } from './workingCopy';

const memo = workingCopy('Memo');

test('a working copy keeps declared fields, and is out of reach of whoever holds what was written or read', () => {
  const written = { memo_id: 1, memo_active: false, tmp_label: 'x' };
  memo.write(written);
  written.memo_id = 2;
  Object.assign(memo.read() ?? {}, { memo_id: 3 });
  expect(memo.read()).toStrictEqual({ memo_id: 1, memo_active: false });
  memo.clear();
  expect(memo.read()).toBeUndefined();
});

test('a copy that does not fit leaves no older one behind, and says so', () => {
  memo.write({ memo_memo: 'older' });
  // Six million characters are more than the storage takes, so `setItem` throws; `write` then
  // empties the slot, which still held "older".
  memo.write({ memo_memo: 'x'.repeat(6_000_000) });
  expect(memo.read()).toBeUndefined();
  expect(consoleLines()).toEqual([expect.stringContaining('storage')]);
});

test('a draft gets its kinds back, whether they came as texts or not', () => {
  const rows = [
    { pos_id: '4', pos_active: 'false', pos_location: '12.50' },
    { pos_id: 5, pos_active: true },
    { pos_active: 'perhaps' },
  ];
  // The null id is dropped and "4" becomes 4, but "perhaps" is neither true nor false and stays as
  // it came.
  expect(revived('Pos', { pos_id: null, pos_result: rows })).toStrictEqual({
    pos_result: [
      { pos_id: 4, pos_active: false, pos_location: '12.50' },
      { pos_id: 5, pos_active: true },
      { pos_active: 'perhaps' },
    ],
  });
});

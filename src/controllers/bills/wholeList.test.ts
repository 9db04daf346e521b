/*
 * Counts the lines and requests of `wholeList` against servers that page and servers that ignore
 * the offset.
 */
import { expect, test, vi } from 'vitest';
import { wholeList } from './wholeList';

const lines = (count: number) => Array.from({ length: count }, (_, i) => ({ bill_item_id: i }));
const atOnce = (count: number) => () => lines(count);
/**
 * The ten must equal `config.MAX_DATA`, as only a page of exactly that length leads to another
 * request.
 */
const paged = (count: number) => (offset: number) => lines(count).slice(offset, offset + 10);

test.each([
  ['twelve lines at once', atOnce(12), 12, 1],
  ['ten lines at once, whatever the offset', atOnce(10), 10, 2],
  ['twelve lines in pages', paged(12), 12, 2],
  ['twenty lines in pages', paged(20), 20, 3],
  ['ten equal lines without an id', () => Array.from({ length: 10 }, () => ({ name: 'Gloves' })), 10, 2],
  ['no lines', paged(0), 0, 1],
])('a server that gives %s is asked until nothing new comes', (_, answerAt, total, requests) => {
  // Answers at once, so all requests are done when `wholeList` returns.
  const request = vi.fn((offset: number, done: (error: null, answer: { rows: object[] }) => void) =>
    done(null, { rows: answerAt(offset) }),
  );
  const cb = vi.fn();
  wholeList(request, 'rows', cb);
  expect(cb).toHaveBeenCalledOnce();
  expect([cb.mock.lastCall?.[1].rows.length, request.mock.calls.length]).toEqual([total, requests]);
});

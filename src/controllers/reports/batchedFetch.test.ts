/*
 * Tests the batched fetch of the reports without a server: `start` records each batch with its
 * callback, and the test answers or fails the latest one by hand. Rows are plain strings equal to
 * their keys, so what was asked for, merged and drawn can be compared directly. The cases cover
 * batch size, progress, how often the page is drawn, duplicates, missing keys, the limit on
 * resends, and a page that is gone.
 */
import { expect, test, vi } from 'vitest';
import type { Callback } from '../../models';
import { consoleLines, host, texts } from '../../test/page';
import { utils } from '../../utils';
import { TIMED_OUT } from '../../utils/http';
import { reportPreview } from '../../views/reports/reportParts';
import { type Batches, fetchBatches } from './batchedFetch';
import { type Patience, ReportRun } from './reportRun';

const FAILED = ['Not everything could be loaded. Please try again.'];

const keysUpTo = (count: number) => Array.from({ length: count }, (_, i) => `k${i + 1}`);

/** A report whose rows are their own keys. */
function start(context: string[] | true, options: Partial<Batches<string[], string>> = {}, patience?: Patience) {
  const el = host();
  const run = new ReportRun(el, reportPreview('Test'), patience);
  const sent: { keys: string[]; cb: Callback<string[]> }[] = [];
  const rows: string[] = [];
  const drawn: (number | 'final')[] = [];
  // Without `keyOf` in the options, rows are not matched to keys, so missing ones are not asked
  // for again.
  fetchBatches(run, {
    context,
    send: (keys, cb) => sent.push({ keys, cb }),
    rowsOf: (answer: string[]) => answer,
    identityOf: (row) => row,
    merge: (fresh) => rows.push(...fresh),
    draw: (isFinal) => drawn.push(isFinal ? 'final' : rows.length),
    ...options,
  });
  // The arrays are handed out themselves, so a test sees them grow as answers come in.
  return {
    ...{ el, run, sent, rows, drawn },
    // Without an argument it returns just the keys of the latest batch, a complete answer. An
    // explicit `null` is passed on, since the default replaces `undefined` alone.
    answer: (given: string[] | null = sent.at(-1)?.keys ?? []) => sent.at(-1)?.cb(null, given),
    // A resend is recorded during the callback, so each turn of the loop fails the newest request
    // and not the same one again.
    fail(times: number, error = 'Broken.') {
      for (let i = 0; i < times; i++) sent.at(-1)?.cb(error, null);
    },
  };
}

const byKey = { keyOf: (row: string) => row, progress: 'received' } as const;

test.each([
  ['sent', {}, ['20 / 25', '25 / 25', '25 / 25']],
  ['received', byKey, ['10 / 25', '20 / 25', '25 / 25']],
])('keys go ten at a time, empty ones never, and the progress counts those %s', (_, options, expected) => {
  const fetch = start(['', ...keysUpTo(25)], options);
  // The text is read after each answer, when the next batch is already out. Counting sent keys
  // therefore shows 20 after the first answer, and counting received ones shows 10.
  const progress = expected.flatMap(() => {
    fetch.answer();
    return texts('#loading-percent');
  });
  expect(progress).toEqual(expected);
  expect(fetch.sent.map(({ keys }) => keys.length)).toEqual([10, 10, 5]);
  expect(fetch.rows).toEqual(keysUpTo(25));
  expect(fetch.drawn).toEqual([10, 20, 'final']);
});

test('without keys, one empty batch finishes the report', () => {
  const fetch = start(true, byKey);
  fetch.answer();
  expect([fetch.sent.map(({ keys }) => keys), fetch.drawn, texts('#loading-percent')]).toEqual([
    [[]],
    ['final'],
    ['0 / 0'],
  ]);
});

test('beyond a hundred rows the page is drawn only when they have doubled', () => {
  const fetch = start(keysUpTo(1000));
  for (let batch = 0; batch < 100; batch++) fetch.answer();
  // The slice skips the draws at 10 to 80 rows. After 100 the next draws come at 200, 400 and 800;
  // 1600 is out of reach, so the last is the final one at 1000.
  expect(fetch.drawn.slice(8)).toEqual([90, 100, 200, 400, 800, 'final']);
});

test('a row counts once, but the parts of one all count within their answer', () => {
  const fetch = start(keysUpTo(11), { isPart: (row) => row === 'k2' });
  fetch.answer(['k1', 'k1', 'k2', 'k2']);
  // `k2` may repeat within one answer as a part, but here it came with an earlier answer and is
  // dropped like `k1`.
  fetch.answer(['k1', 'k2', 'k11']);
  expect(fetch.rows).toEqual(['k1', 'k2', 'k2', 'k11']);
});

test('missing keys are asked for again, until a round brings nothing', () => {
  const fetch = start(keysUpTo(3), byKey);
  fetch.answer(['k2']);
  fetch.answer(['k3']);
  fetch.answer([]);
  expect(fetch.sent.map(({ keys }) => keys.join())).toEqual(['k1,k2,k3', 'k1,k3', 'k1']);
  expect(fetch.drawn).not.toContain('final');
  expect(texts('.report-loading')).toEqual(FAILED);
});

test('failures, answers of null and foreign rows share four resends, which a good answer renews', () => {
  // The first batch uses up all four resends, hence five sends of ten keys. The good answer
  // restores them, and two failures, a null and a foreign row use them up again.
  const fetch = start(keysUpTo(11), byKey);
  fetch.fail(4);
  fetch.answer();
  fetch.fail(2);
  fetch.answer(null);
  fetch.answer(['k11', 'foreign']);
  expect(consoleLines()).toEqual([]);
  // With no resend left the error is told. The whole answer is refused, so even `k11`, which was
  // asked for, is not merged.
  fetch.answer(['k11', 'foreign']);
  expect(fetch.sent.map(({ keys }) => keys.length)).toEqual([10, 10, 10, 10, 10, 1, 1, 1, 1, 1]);
  expect(fetch.rows).toEqual(keysUpTo(10));
  expect(consoleLines()).toEqual(['invalid token']);
  expect(texts('.report-loading')).toEqual(FAILED);
});

test('resends for the whole run are not renewed, and time-outs are told too', () => {
  // Three failures leave two of the five resends for the second batch. That makes four sends for
  // the first and three for the second, seven in all.
  const fetch = start(keysUpTo(11), {}, { resends: 5, forWholeRun: true });
  fetch.fail(3, TIMED_OUT);
  fetch.answer();
  fetch.fail(3, TIMED_OUT);
  expect(fetch.sent).toHaveLength(7);
  expect(texts('.report-loading')).toEqual(FAILED);
});

test('a run whose element was replaced sends, draws and prints nothing more', () => {
  vi.useFakeTimers();
  const print = vi.spyOn(utils.print, 'handleDoPrint');
  const [answered, failed, waiting] = [start(keysUpTo(11)), start(keysUpTo(11)), start([])];
  waiting.run.print(3000);
  // Emptying the element takes the report's page away while one run awaits an answer, one a
  // failure and one its delayed print. The late answer is not even merged, so `rows` stays empty.
  for (const { el } of [answered, failed, waiting]) el.replaceChildren();
  answered.answer();
  failed.fail(1);
  vi.runAllTimers();
  expect([answered.sent.length, failed.sent.length, answered.rows, answered.drawn]).toEqual([1, 1, [], []]);
  expect(print).not.toHaveBeenCalled();
});

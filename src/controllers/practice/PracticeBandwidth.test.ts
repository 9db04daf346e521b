/*
 * Drives the usage report through the page as a user would, with the server's answers given by
 * hand. Before each test the clock is set and the screen opened, which sends a first query, so a
 * test can answer that one or type another range. The tests cover the query's dates, the refusal
 * of ranges, paging and sorting, failures, and answers that come late. state sums up the screen,
 * and idle is its resting form to compare with.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { click, consoleLines, enter, storeSession, texts } from '../../test/page';
import { answer, lastRequest, requestsFor } from '../../test/server';
import { controller } from '../../utils';

const TYPE = 'PracticeBandwidthList';

beforeEach(() => {
  // Months count from 0, so this is noon on 7 March 2024, and the month so far runs from the 1st
  // to the 7th.
  vi.setSystemTime(new Date(2024, 2, 7, 12));
  storeSession();
  controller('App').init('PracticeBandwidth');
});

const usage = (name: string, score: number) => ({
  practice_bandwidth_practice_name: name,
  practice_bandwidth_total_score: score,
});
const page = (...rows: object[]) => ({ practice_bandwidth_list_result: rows });
/**
 * Ten rows make a full page, after which the list asks for another; a shorter page ends it.
 */
const fullPage = (score = 1) => page(...Array.from({ length: 10 }, (_, i) => usage(`P${i}`, score)));

function query(start: string, end: string): void {
  enter({ practice_bandwidth_start_date: start, practice_bandwidth_end_date: end });
  click('Query Date Range');
}

const names = () => texts('.row:not(.row-heading) .cell-main').map((text) => text.split(' ')[0]);
const state = () => ({
  message: texts('#practicebandwidth-validation').join(),
  marked: texts('[aria-invalid]').length,
  loading: texts('dialog, #loading, #loading-gif').length > 0,
  printable: texts('#practicebandwidth-print').length > 0,
});
const idle = { message: '', marked: 0, loading: false, printable: false };

test('the month so far is asked for at once, and a row shows its figures', () => {
  expect(Object.values(lastRequest(TYPE).fields)).toEqual(['2024-03-01 00:00:00', '2024-03-07 23:59:59', '0']);
  lastRequest(TYPE).answer(
    page({
      practice_bandwidth_practice_id: 4,
      practice_bandwidth_practice_number: '0143011',
      practice_bandwidth_practice_name: '<b>Rooms</b>',
      practice_bandwidth_total_bills: 0,
      practice_bandwidth_total_claims: 2,
      practice_bandwidth_total_accounts: 3,
      practice_bandwidth_total_patients: 5,
      practice_bandwidth_total_documents: '<i>',
      practice_bandwidth_total_documents_data: '512',
      practice_bandwidth_total_http_get: 7,
      practice_bandwidth_total_http_get_data: 1024,
      practice_bandwidth_total_http_post: 0,
      practice_bandwidth_total_http_post_data: 0,
      practice_bandwidth_total_score: '1024',
    }),
  );
  // The score and the document bytes arrive as texts and are still added as numbers: 1024 + 512 =
  // 1536 bytes, or 1.5 KB.
  expect(texts('.row:last-child .cell').join('|')).toBe(
    '<b>Rooms</b> 0143011 · ID 4|0|2|3|5|amt : <i>size : 512 Bytes|req : 7data : 1 KB|req : 0data : 0 Bytes|1.5 KB',
  );
  expect(state()).toEqual({ ...idle, printable: true });
});

// 2024 is a leap year, so 1 January to 1 January spans 366 days and is refused, while the same
// days from 2023 span 365 and pass in the next test. A range that is both too long and reversed is
// told as too long.
test.each([
  ['', '2024-01-01', 'All inputs are required.'],
  ['2024-02-30', '2024-03-01', 'Invalid input, date required.'],
  ['2024-01-01', '2025-01-01', 'Date range longer than a year.'],
  ['2024-01-01 08:00', '2026-01-01', 'Date range longer than a year.'],
  ['2024-01-01', '2022-01-01', 'Date range longer than a year.'],
  ['2024-01-02', '2024-01-01', 'End date cannot be before start date.'],
])('"%s" to "%s" is refused, whatever still arrives of the query before', (start, end, message) => {
  query(start, end);
  // The one request is that of the opening screen; the refused range sent none.
  expect(requestsFor(TYPE)).toHaveLength(1);
  answer(TYPE, page(usage('A', 1)));
  expect(state()).toMatchObject({ message, marked: 2 });
});

test.each([
  ['2023-01-01', '2024-01-01', '2023-01-01 00:00:00', '2024-01-01 23:59:59'],
  ['2024/02/29', '2024/02/29', '2024-02-29 00:00:00', '2024-02-29 23:59:59'],
])('%s to %s is asked for as whole days', (start, end, ...sent) => {
  query(start, end);
  expect(Object.values(lastRequest(TYPE).fields)).toEqual([...sent, '0']);
});

test('later rows take their place by score, and equal scores stand against the order of their arrival', () => {
  answer(TYPE, fullPage(50));
  // After a full page the report is still loading, so it cannot be printed yet.
  expect(state()).toEqual({ ...idle, loading: true });
  answer(TYPE, page(usage('Low', 9), usage('High', 100)));
  expect(names().join()).toBe('High,P9,P8,P7,P6,P5,P4,P3,P2,P1,P0,Low');
});

test('an empty page is the end of a list, or else no result', () => {
  answer(TYPE, fullPage());
  answer(TYPE, page());
  expect(state()).toEqual({ ...idle, printable: true });
  query('2020-01-01', '2020-01-31');
  answer(TYPE, page());
  expect(state()).toEqual({ ...idle, message: 'No results found for selected date range.', marked: 2 });
  expect(names()).toEqual([]);
});

test('a failed page is told as a failure, and what came before it stays but cannot be printed', () => {
  answer(TYPE, fullPage());
  lastRequest(TYPE).refuse();
  // A failure puts no message or mark on the date inputs.
  expect(state()).toEqual(idle);
  expect(texts('.loading-failure')).toEqual(['Not everything could be loaded. Please try again.']);
  expect([names().length, consoleLines().length]).toEqual([10, 1]);
});

test('a late page of an earlier query reaches neither the table nor the overlay of the new one', () => {
  const earlier = lastRequest(TYPE);
  query('2024-01-01', '2024-01-31');
  earlier.answer(fullPage());
  // No rows of the old range, no third request for its next page, and the new query's overlay
  // still open.
  expect([names().length, requestsFor(TYPE).length, texts('dialog').length]).toEqual([0, 2, 1]);
});

test('the overlay closes although the screen was left before the answer', () => {
  controller('App').init('Bureau');
  answer(TYPE, fullPage());
  // Though the page was full, no second one is asked for once the screen is gone.
  expect([requestsFor(TYPE).length, texts('dialog').length]).toEqual([1, 0]);
});

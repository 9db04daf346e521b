/*
 * Checks the calendar's day arithmetic and the sieve that picks a period's appointments from the
 * server's pages. The cases sit on the edges: leap years, a week across New Year, and dates
 * written with a time zone.
 */
import { expect, test } from 'vitest';
import { dayAfter, daysOf, ordinal, sieveFor } from './periods';

test.each([
  ['week', '2024-02-04', '2024-01-29', '2024-02-04', 7],
  ['week', '2024-12-30', '2024-12-30', '2025-01-05', 7],
  ['month', '2024-02-10', '2024-02-01', '2024-02-29', 29],
  ['month', '2026-02-28', '2026-02-01', '2026-02-28', 28],
  ['month', '2025-12-31', '2025-12-01', '2025-12-31', 31],
] as const)('the %s of %s runs from %s to %s', (period, day, first, last, length) => {
  const days = daysOf(period, day);
  // The set's size shows both the length and that no day comes twice.
  expect([days[0], days.at(-1), new Set(days).size]).toEqual([first, last, length]);
});

// February has 29 days in 2024 and 28 in 2025, hence the different days in March.
test('thirty days from the end of January is in March', () => {
  expect([dayAfter('2024-01-31', 30), dayAfter('2025-01-31', 30)]).toEqual(['2024-03-01', '2025-03-02']);
});

test('ordinals', () => {
  expect([1, 2, 3, 4, 11, 12, 13, 20, 21, 22, 23, 30, 31].map(ordinal).join(' ')).toBe(
    '1st 2nd 3rd 4th 11th 12th 13th 20th 21st 22nd 23rd 30th 31st',
  );
});

// The numbers are ids, which are places in `dates` counted from 1. The week of 1 February 2024
// begins on 29 January and so takes in the 31st, which the month does not.
test.each([
  ['day', [1]],
  ['week', [1, 2]],
  ['month', [1, 3]],
] as const)('the %s keeps its own appointments, each once, whatever zone their date names', (period, kept) => {
  const dates = ['2024-02-01T23:30:00.000Z', '2024-01-31', '2024-02-29T00:00:00+14:00', '2023-02-01', undefined];
  const page = dates.map((schedule_date, i) => ({ schedule_schedule: { schedule_id: i + 1, schedule_date } }));
  const sieve = sieveFor(period, '2024-02-01');
  expect(sieve(page).map((entry) => entry.schedule_schedule?.schedule_id)).toEqual(kept);
  // The same sieve has kept id 1 before; the text '1' counts as the same id.
  expect(sieve([{ schedule_schedule: { schedule_id: '1', schedule_date: '2024-02-01' } }])).toEqual([]);
});

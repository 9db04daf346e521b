/*
 * Checks the arithmetic of the day's grid: times into cells, drags into selections, and one
 * selection joined to another. Results are compared as times, through `spanOf`, so that function
 * is tested along with the rest.
 */
import { expect, test } from 'vitest';
import { dragged, joined, type Run, runOf, spanOf } from './cells';

/**
 * `number` counts from 1 within the hour: cell(8, 3) is 8 * 6 + 2 = 50, which begins at 08:20.
 */
const cell = (hour: number, number: number) => hour * 6 + number - 1;
const text = (run: Run) => Object.values(spanOf(run)).join('-');

// The length is rounded up, not the end: 31 minutes take four cells, up to 08:39, while 08:05 to
// 08:15 takes one, beginning at 08:00.
test.each([
  ['08:00', '08:29', '08:00-08:29'],
  ['08:00', '08:30', '08:00-08:29'],
  ['08:00', '08:31', '08:00-08:39'],
  ['08:05', '08:15', '08:00-08:09'],
  ['08:30', '10:15', '08:30-10:19'],
  ['23:45', '25:00', '23:40-23:59'],
  ['09:00', '09:00', undefined],
  ['15:00', '14:40', undefined],
  ['98:00', '99:99', undefined],
  ['noon', '13:00', undefined],
])('%s to %s is painted into the cells of %s', (schedule_start_time, schedule_end_time, cells) => {
  const run = runOf({ schedule_start_time, schedule_end_time });
  expect(run && text(run)).toBe(cells);
});

test.each([
  [cell(0, 1), cell(0, 1), '00:00-00:09'],
  [cell(23, 6), cell(23, 6), '23:50-23:59'],
  [cell(8, 3), cell(8, 1), '08:00-08:29'],
  [cell(8, 5), cell(9, 2), '08:40-08:59'],
  [cell(8, 2), cell(6, 4), '08:00-08:19'],
])('a drag from cell %i to %i selects %s', (from, to, span) => {
  expect(text(dragged(from, to))).toBe(span);
});

// The selection is cells 52 and 53. Cell 54 extends it; 55 leaves a gap and 51 lies before it, so
// both replace it.
test('only cells right after the selection extend it', () => {
  const selection = { first: cell(8, 5), last: cell(8, 6) };
  const after = (position: number) => text(joined(selection, { first: position, last: position }));
  expect([cell(9, 1), cell(9, 2), cell(8, 4)].map(after)).toEqual(['08:40-09:09', '09:10-09:19', '08:30-08:39']);
});

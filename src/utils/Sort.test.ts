/*
 * Checks the sorts by number, first letter and date, with the cases where they are easily broken:
 * equal items, values without a rank, and items that keep their date in different groups. Ids or
 * mixed types tell equal items apart, so that their order can be seen.
 */
import { expect, it } from 'vitest';
import { sortData, sortDatesData, sortDatesDataExtraLevelIn, sortDatesDataObj } from './Sort';

// In the third case "x" and undefined stay at places 1 and 3, while 3, 2 and 1 are sorted among
// places 0, 2 and 4.
it.each([
  { name: 'numbers in texts', values: ['10', '9', '100'], sorted: ['9', '10', '100'] },
  { name: 'equal numbers, descending', values: [2, '2', 1, 3], descending: true, sorted: [3, '2', 2, 1] },
  { name: 'around what is no number', values: [3, 'x', 2, undefined, 1], sorted: [1, 'x', 2, undefined, 3] },
  {
    name: 'by the first letter alone',
    values: ['banana', 'Avocado', '', 'apple'],
    byLetter: true,
    sorted: ['Avocado', 'apple', '', 'banana'],
  },
])('sorts $name', ({ values, descending, byLetter, sorted }) => {
  const list = values.map((value) => ({ value }));
  expect(sortData(list, 'value', descending, byLetter)).toBe(list);
  expect(list.map(({ value }) => value)).toEqual(sorted);
});

it('reverses equal dates too when descending', () => {
  const list = ['2024-01-02', '2024-01-01', '2024-01-02'].map((date, id) => ({ id, date }));
  // Ascending gives 1, 0, 2; the whole of that is then reversed.
  expect(sortDatesData(list, 'date', true).map(({ id }) => id)).toEqual([2, 0, 1]);
});

it('orders the days of an object', () => {
  const days = { '2024-03-02': 'b', '2024-03-01': 'a', '2024-03-10': 'c' };
  // Compared as lists of values, since `toEqual` on objects ignores the order of keys.
  expect(Object.values(sortDatesDataObj(days))).toEqual(['a', 'b', 'c']);
  expect(Object.values(sortDatesDataObj(days, true))).toEqual(['c', 'b', 'a']);
});

type Row = { id: number; stored?: { dos: string }; draft?: { dos: string }; bill?: { captured: string } };

// Each id is the row's expected place. The capture times contradict the dates of service, so using
// the wrong one changes the order.
it.each<[string, Row[]]>([
  [
    'stored bills and drafts together by date of service',
    [
      { id: 3, stored: { dos: '2024-01-02' }, bill: { captured: '2024-05-02' } },
      { id: 4, draft: { dos: '2024-01-01' } },
      { id: 1, stored: { dos: '2024-01-04' }, bill: { captured: '2024-05-01' } },
      { id: 2, draft: { dos: '2024-01-03' } },
    ],
  ],
  [
    'by capture time when one has no date of service',
    [
      { id: 1, bill: { captured: '2024-05-02T08:00:00' } },
      { id: 2, stored: { dos: '2024-06-01' }, bill: { captured: '2024-05-01T08:00:00' } },
    ],
  ],
])('sorts %s, newest first', (_, rows) => {
  sortDatesDataExtraLevelIn(rows, 'stored', 'dos', 'draft', 'dos', 'bill', 'captured', true);
  expect(rows.map(({ id }) => id)).toEqual(rows.map((_row, n) => n + 1));
});

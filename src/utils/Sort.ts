/** Every sort is stable. Descending is the ascending order reversed as a whole, equal items included. */

import { readDate } from './Datetime';

/** Sorts in place by the date in the field. */
export function sortDatesData<T>(list: T[], field: keyof T, descending = false): T[] {
  return sortBy(list, (item) => instant(item[field]), descending);
}

/** A new object with the same entries, in the order of the dates that are their keys. */
export function sortDatesDataObj<T>(days: Readonly<Record<string, T>>, descending = false): Record<string, T> {
  return Object.fromEntries(sortBy(Object.entries(days), ([day]) => instant(day), descending));
}

/**
 * Sorts in place a list of two kinds of item that keep their date in different groups, such as stored bills and
 * drafts. The third group decides for a pair of which one item has neither.
 */
export function sortDatesDataExtraLevelIn<T, A extends keyof T, B extends keyof T, C extends keyof T>(
  list: T[],
  firstGroup: A,
  firstField: keyof NonNullable<T[A]>,
  secondGroup: B,
  secondField: keyof NonNullable<T[B]>,
  thirdGroup: C,
  thirdField: keyof NonNullable<T[C]>,
  descending = false,
): T[] {
  const first = (item: T) => instant(item[firstGroup]?.[firstField]);
  const second = (item: T) => instant(item[secondGroup]?.[secondField]);
  const third = (item: T) => instant(item[thirdGroup]?.[thirdField]);

  function difference(x: T, y: T): number {
    if (x[firstGroup] && y[firstGroup]) return first(x) - first(y);
    if (x[secondGroup] && y[secondGroup]) return second(x) - second(y);
    if (x[firstGroup] && y[secondGroup]) return first(x) - second(y);
    if (x[secondGroup] && y[firstGroup]) return second(x) - first(y);
    return third(x) - third(y);
  }

  list.sort(difference);
  return descending ? list.reverse() : list;
}

/** Sorts in place by the number in the field or, with `byLetter`, by the first letter of its text alone. */
export function sortData<T>(list: T[], field: keyof T, descending = false, byLetter = false): T[] {
  const rank = byLetter ? placeInAlphabet : Number;
  return sortBy(list, (item) => rank(item[field]), descending);
}

/** An item whose rank is not a number keeps its place: compared as equal to all, it would upset the others' order. */
function sortBy<T>(list: T[], rankOf: (item: T) => number, descending: boolean): T[] {
  const ranked = list
    .map((item, place) => ({ item, place, rank: rankOf(item) }))
    .filter(({ rank }) => !Number.isNaN(rank));
  const places = ranked.map(({ place }) => place);
  ranked.sort((x, y) => x.rank - y.rank);
  for (const [n, { item, place }] of ranked.entries()) list[places[n] ?? place] = item;
  return descending ? list.reverse() : list;
}

function instant(value: unknown): number {
  const isDateInput = typeof value === 'string' || typeof value === 'number' || value instanceof Date;
  return isDateInput ? readDate(value).getTime() : Number.NaN;
}

function placeInAlphabet(value: unknown): number {
  return typeof value === 'string' && /^[a-z]/i.test(value) ? value.toLowerCase().charCodeAt(0) : Number.NaN;
}

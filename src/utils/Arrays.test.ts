/*
 * Pins two ways of comparing on one shared list that must stay unchanged: membership needs the
 * same type and value, lookup and removal the same leading whole number.
 */
import { expect, it } from 'vitest';
import { amInThere, amInThereFlat, findMatchingItemKey, removeMatchingItem, theOldSwitchARoo } from './Arrays';

const items: { id?: number | string }[] = [{ id: '12' }, { id: 'abc' }, { id: 7 }, {}, { id: 12 }];

it('renames every match in every name, for the compiler too', () => {
  const renamed = theOldSwitchARoo('bill', 'pay', { bill_item_bill_id: 4, total: 'bill' });
  expect(renamed).toEqual({ pay_item_pay_id: 4, total: 'bill' } satisfies typeof renamed);
});

it('finds a value only in its own type', () => {
  expect(amInThere(items, { id: 7 }, 'id')).toBe(true);
  expect(amInThere(items, { id: '7' }, 'id')).toBe(false);
  expect(amInThere<{ id: number }, 'id'>(undefined, { id: 7 }, 'id')).toBe(false);
  expect(amInThereFlat(7, [7])).toBe(true);
  expect(amInThereFlat<unknown>(7, ['7'])).toBe(false);
});

// ' 7 ' and '7.9' both parse to 7, at position 2; 12 stops at the text '12' in position 0, before
// the number at 4.
it.each([
  [12, 0],
  [' 7 ', 2],
  ['7.9', 2],
  [8, undefined],
  ['abc', undefined],
  [undefined, undefined],
])('finds the whole number %j at %j', (id, position) => {
  expect(findMatchingItemKey(items, { id }, 'id')).toBe(position);
});

it('removes by whole number, and never for a value without digits', () => {
  // '12 ' removes both the text and the number; 'abc' and the missing id parse to NaN, which
  // equals nothing, so they stay.
  expect(removeMatchingItem([{ id: '12 ' }, { id: 'abc' }, {}], items, 'id')).toEqual([{ id: 'abc' }, { id: 7 }, {}]);
  expect(removeMatchingItem([], items, 'id')).toEqual(items);
  expect(items).toHaveLength(5);
});

/*
 * Pins down how a posted form becomes nested data: which names make objects or lists, in what
 * order list items end up, and which input is refused, with the reason.
 */
import { expect, test } from 'vitest';
import { encodeForm } from '../test/client';
import { decodeForm } from './form';

// List items follow their numbers and not their arrival, so 2 comes before 10 and an unnumbered
// one goes last. Numbers only order the items: 999999999 gives a list of one, without gaps.
test.each([
  ['', {}],
  ['a=x%26y%3Dz%23%2B+%C3%A9&b=1=2&c', { a: 'x&y=z#+ é', b: '1=2', c: '' }],
  ['a%5Bb%5D%5Bc%5D=1', { a: { b: { c: '1' } } }],
  ['a[]=x&a[]=x', { a: ['x', 'x'] }],
  ['a[10][k]=late&a[2][k]=early&a[]=last', { a: [{ k: 'early' }, { k: 'late' }, 'last'] }],
  ['a[999999999][k]=1', { a: [{ k: '1' }] }],
  ['a=1&a=2', { a: '2' }],
])('decodes %j', (encoded, form) => {
  expect(decodeForm(encoded)).toEqual(form);
});

// The round trip through `encodeForm` covers 8,000 rows, enough to expose a limit set too low or
// rows sorted as text, with 10 before 2.
test('decodes tens of thousands of fields whole and in order', () => {
  const rows = Array.from({ length: 8000 }, (_, i) => ({ id: String(i), teeth: ['11', '21'], meta: { type: 'Row' } }));
  expect(decodeForm(encodeForm({ rows }))).toEqual({ rows });
});

// Depth is limited for one field and also in sum: 31 levels are repeated over 16,000 fields to
// reach the second limit.
test.each([
  ['a bad escape', 'a=%E0%A4%A', /percent-encoding/],
  ['an open bracket', 'a[b=1', /malformed name/],
  ['no name', '=1', /malformed name/],
  ['a prototype', 'a[__proto__][admin]=true', /malformed name/],
  ['a value, then a structure', 'a=1&a[b]=2', /both/],
  ['a structure, then a value', 'a[b]=2&a=1', /both/],
  ['endless nesting', `a${'[b]'.repeat(100_000)}=1`, /nested/],
  ['many deep fields', `a${'[b]'.repeat(31)}=1&`.repeat(16_000), /too many nested/],
  ['endless fields', 'a[]=1&'.repeat(200_001), /more than/],
])('refuses %s', (_, encoded, reason) => {
  expect(() => decodeForm(encoded)).toThrow(reason);
});

// Unlike `__proto__`, this name is not refused, so the test looks at a fresh object to see that
// nothing leaked into the shared prototype.
test('cannot reach the prototype through the constructor', () => {
  decodeForm('constructor[prototype][admin]=true');
  expect({}).not.toHaveProperty('admin');
});

/*
 * Checks `readDecimal` with texts that it reads, texts that it refuses, and the minus that only
 * the `negative` option lets through.
 */
import { expect, test } from 'vitest';
import { readDecimal } from './typed';

test.each([
  [' 1250.50 ', 1250.5],
  ['12.', 12],
  ['.5', 0.5],
  ['007', 7],
  [0, 0],
])('%j is %d', (typed, value) => {
  expect(readDecimal(typed)).toBe(value);
});

test.each([
  '',
  ' ',
  '.',
  '1,000',
  '19,99',
  '12 34',
  '0abc',
  '2x',
  '1.2.3',
  '1e3',
  '0x10',
  '+1',
  '-1',
  'R5',
  '9'.repeat(20),
  null,
])('%j is no number', (typed) => {
  expect(readDecimal(typed)).toBeUndefined();
});

test('a minus counts where it is allowed, and only in front', () => {
  const read = ['-1.5', '-0', '1-', '-', '--1'].map((typed) => readDecimal(typed, { negative: true }));
  // `Number('-0')` is -0, which `toEqual` tells apart from 0; the reader's `|| 0` makes it plain
  // 0.
  expect(read).toEqual([-1.5, 0, undefined, undefined, undefined]);
});

import { expect, it } from 'vitest';
import { percentChange, sortOutCurrencyRounding } from './rounding';

it.each([
  [undefined, 'R0.00'],
  ['', 'R0.00'],
  [Number.NaN, 'R0.00'],
  ['0.00', 'R0.00'],
  [-5, 'R-5.00'],
  [' 12.5 ', 'R12.50'],
  [1234567.891, 'R1234567.89'],
  [1.005, 'R1.00'],
  [2.675, 'R2.67'],
  [0.125, 'R0.13'],
  [-0.125, 'R-0.13'],
  [-0.001, 'R0.00'],
])('%s is shown as %s', (amount, text) => {
  expect(sortOutCurrencyRounding(amount)).toBe(text);
});

it.each([
  [115, 15, 17.25, 97.75, 132.25],
  ['115', '15', 17.25, 97.75, 132.25],
  [-115, 15, -17.25, -97.75, -132.25],
  [150, 33.33, 49.99, 100.01, 199.99],
])('of %s, %s percent is %d', (value, percent, part, without, added) => {
  expect(percentChange(value, percent, false, true)).toBe(part);
  expect(percentChange(value, percent)).toBeCloseTo(without, 9);
  expect(percentChange(value, percent, true)).toBeCloseTo(added, 9);
});

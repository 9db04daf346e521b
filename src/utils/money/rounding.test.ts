/*
 * Pins the money text of an amount and the VAT contained in a price.
 */
import { expect, it } from 'vitest';
import { money, percentChange } from './rounding';

// In binary 1.005 lies just below the half and goes down; 0.125 is exact and goes away from zero.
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
  expect(money(amount)).toBe(text);
});

it.each([
  [1150, 15, 150, 1000],
  ['1150', '15', 150, 1000],
  [-115, 15, -15, -100],
  [100, 15, 13.04, 86.96],
  [100, 0, 0, 100],
  [100, undefined, 0, 100],
])('%s includes VAT at %s percent of %d', (amount, percent, vat, without) => {
  expect(percentChange(amount, percent, true)).toBe(vat);
  // The rest is what the rounded VAT leaves: 100 - 13.04 = 86.96.
  expect(percentChange(amount, percent)).toBeCloseTo(without, 9);
});

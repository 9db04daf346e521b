/*
 * Checks the body-mass index at its rounding edges and its zero results, and the test for
 * multiples.
 */
import { expect, it } from 'vitest';
import { calculateBmi, isMultipleOfThing } from './Calculate';

// 98 kg at 200 cm is exactly 24.5 and goes up to 25; '1.80' parses to 1, below `LEAST_HEIGHT`.
it.each([
  ['80', '180', 25],
  ['70.9', '170.9', 24],
  [98, 200, 25],
  [96, 160, 38],
  [80, 0, 0],
  ['70', '1.80', 0],
  ['', '180', 0],
])('%s kg at %s cm is a body-mass index of %i', (weight, height, index) => {
  expect(calculateBmi(weight, height)).toBe(index);
});

it('knows whole multiples', () => {
  expect([isMultipleOfThing(6, 3), isMultipleOfThing(7, 3)]).toEqual([true, false]);
});

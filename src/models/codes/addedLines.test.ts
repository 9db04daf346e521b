/*
 * Checks the cost of an added line on both sides of the points where it changes.
 */
import { expect, test } from 'vitest';
import { addedLineCost } from './addedLines';

// At 123.45, five half hours would come to 123.44 + 3 × 30.86 = 216.02, so the cap of 123.45 +
// 61.72 = 185.17 applies.
test.each([
  [200, [0, 100, 200, 250, 300, 300]],
  [123.45, [0, 61.72, 123.44, 154.3, 185.16, 185.17]],
])('1211 at %d costs %j for none to five half hours', (unit, costs) => {
  // The position in the list serves as the number of half hours.
  expect(costs.map((_, slots) => addedLineCost('1211', unit, { modifier_res_qty: slots }))).toEqual(costs);
});

// Minute 31 begins a second half hour: 2 × 12 × 17.60 = 422.4.
test('0011 costs twelve units for each half hour begun, once the first is full', () => {
  const costs = [29, 30, 31, 60, 61].map((modifier_mins) => addedLineCost('0011', '17.60', { modifier_mins }));
  expect(costs).toEqual([0, 211.2, 422.4, 422.4, 633.6]);
});

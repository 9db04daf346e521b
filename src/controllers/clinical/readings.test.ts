/*
 * Pins how vital signs that are stored as typed become numbers to plot, and which input counts as
 * no value.
 */
import { expect, test } from 'vitest';
import { bmiOf, isOn, measuredSeries, topOf } from './readings';

test.each([
  ['36.6', 36.6],
  ['36,6', 36.6],
  ['0', 0],
  ['-4', -4],
  ['120/80', undefined],
  ['0 mmol', undefined],
  [undefined, undefined],
])('a reading of %s is plotted as %s', (bmi_weight, plotted) => {
  expect(measuredSeries('', 'bmi_weight').read({ bmi_weight })).toBe(plotted);
});

// 72.9 / 1.805² is about 22.4 and comes out as 22. A height of 1.80 is taken as centimetres, so it
// gives nothing.
test.each([
  ['72.9', '180.5', 22],
  ['70', '0', undefined],
  ['70', '1.80', undefined],
  ['-70', '175', undefined],
])('%s kg and %s cm give a BMI of %s', (bmi_weight, bmi_height, bmi) => {
  expect(bmiOf({ bmi_weight, bmi_height })).toBe(bmi);
});

// In the second list 0 beats -4, so the axis ends at 50.
test('the axis ends 50 above the greatest value, whatever gaps there are', () => {
  expect([topOf([80, undefined, 120]), topOf([-4, undefined])]).toEqual([170, 50]);
});

test('a stored flag is on in every form of true and of 1', () => {
  expect([true, 'true', 1, '1', false, 'false', 0, '0', '', null].filter(isOn)).toEqual([true, 'true', 1, '1']);
});

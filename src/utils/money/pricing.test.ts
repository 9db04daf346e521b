/*
 * Pins both ways of pricing a line: split at the tariff, or charged whole to one payer. Both fill
 * in a missing price and quantity first and write their results into the line they are given.
 */
import { expect, it } from 'vitest';
import { calculateBilling, calculateBillingSkipPatLiab } from './pricing';

it.each([undefined, 0, '0.00'])('prices a code from its cost if its tariff is %j', (procedure_retail) => {
  expect(calculateBilling('procedure', '', { procedure_cost: 300, procedure_retail, procedure_qty: 0 })).toEqual({
    procedure_cost: 300,
    procedure_retail: 300,
    procedure_qty: 1,
    procedure_value: '300.00',
    procedure_total: 300,
    procedure_scheme_liable: '300.00',
    procedure_patient_liable: '0.00',
  });
});

it.each([
  [120, '200.00', '40.00'],
  [80, '160.00', '0.00'],
])('at a tariff of 100, two of %d cost the scheme %s and the patient %s', (medicine_value, scheme, patient) => {
  // Two of 120 come to 240, of which the scheme pays at most 2 * 100 and the patient the other 40.
  const line = calculateBilling('medicine', '', { medicine_retail: '100', medicine_qty: '2', medicine_value });
  expect([line.medicine_scheme_liable, line.medicine_patient_liable]).toEqual([scheme, patient]);
});

// A value of 100.45 is the tariff 100.4523 cut off, so three are priced from the full tariff:
// 301.3569, not 301.35. The value 100.46 is no such cut of 100.4567 and is multiplied as it
// stands.
it.each([
  // retail, value, edited field → value, amount for three
  [10, 50, '', '50.00', '150.00'],
  [10, ' ', '', '10.00', '30.00'],
  [10, 0, '', '10.00', '30.00'],
  [10, 0, 'value', '0.00', '0.00'],
  [10, '0.00', '', '0.00', '0.00'],
  [100.4523, '100.45', 'qty', '100.45', '301.36'],
  [100.4567, '100.46', 'qty', '100.46', '301.38'],
  [100.4523, '101.45', 'qty', '101.45', '304.35'],
  [100, 100.004, 'value', '100.00', '300.01'],
] as const)('tariff %j, value %j, edited %j: %s each, %s for three', (retail, value, edited, unit, amount) => {
  for (const isPrivate of [true, false]) {
    // Made anew for each payer, because pricing overwrites the item.
    const item = { bill_item_retail: retail, bill_item_value: value, bill_item_qty: 3 };
    expect(calculateBillingSkipPatLiab('bill_item', edited, item, isPrivate)).toMatchObject({
      bill_item_value: unit,
      bill_item_total: expect.closeTo(Number(amount), 2),
      bill_item_scheme_liable: isPrivate ? '0.00' : amount,
      bill_item_patient_liable: isPrivate ? amount : '0.00',
    });
  }
});

it('applies modifiers only when asked, and never twice', () => {
  const item = { bill_item_value: 100, bill_item_modifier: { modifier_0019: true } };
  const price = (field?: string, display?: boolean) =>
    calculateBillingSkipPatLiab('bill_item', '', item, true, field, display).bill_item_patient_liable;
  const field = 'bill_item_modifier';
  // All four calls price the same item in this order, so the second 150.00 shows that a modifier
  // does not build on the previous result.
  expect([price(field), price(field), price(field, true), price()]).toEqual(['150.00', '150.00', '100.00', '100.00']);
});

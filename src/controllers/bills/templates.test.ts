/*
 * Checks what a bill's lines keep on their way into a template, out of one, or into another bill.
 * One procedure carries both what may be passed on, the assistant, and what belongs to the
 * patient, and the totals show which of them still count.
 */
import { expect, test } from 'vitest';
import { copyInto } from './billCopy';
import type { BillData } from './billInProgress';
import { billTotals } from './lines';
import { codesOf, templateOf } from './templates';

const assisted = { modifier_0009: true, modifier_ass_doc_practice_number: '1234567', modifier_ass_doc_surname: 'Nel' };
const measured = { modifier_0018: true, modifier_0019: true, modifier_weight: '121.5', modifier_height: '167' };
const procedures = [
  {
    bill_item_retail: 100,
    bill_item_qty: 2,
    bill_item_modifier: { ...assisted, ...measured, modifier_bmi: 43 },
    bill_item_dental_meta: [{ dental_meta_tooth_26: true, dental_meta_tooth_36: true }],
  },
];

const billFor = (person_id: number): BillData => ({
  bill_new_account_dependent: { person_id },
  bill_new_procedure: procedures,
});

test.each([
  ['a new template', () => templateOf(billFor(1)).bill_template_procedure],
  ['a stored template', () => codesOf({ bill_template_procedure: procedures }).bill_new_procedure],
  ["a copy of somebody else's bill", () => copyInto(billFor(2), billFor(1)).bill_new_procedure],
])("%s passes on the assistant, but neither a patient's teeth and measurements nor what they cost", (_name, pass) => {
  const [line] = pass() ?? [];
  // `JSON.stringify` leaves out undefined fields, so a detail may be removed or merely cleared.
  expect(JSON.stringify(line)).not.toMatch(/weight|height|bmi|tooth/);
  // The retail price is put back because a template has none. 120.00 is 100 billed once with the
  // assistant's share: the quantity of 2 came from the two teeth and must go with them.
  expect(billTotals({ bill_new_procedure: [{ ...line, bill_item_retail: 100 }] }).bill_total).toBe('120.00');
});

test('0004 is priced anew from a template, also where a price had been typed for it', () => {
  const bill_item_modifier = { modifier_0004: true, modifier_is_priced: true, modifier_counted: ['a'] };
  const { bill_template_procedure } = templateOf({
    bill_new_procedure: [{ bill_item_modifier, bill_item_value: 500 }],
  });
  expect(bill_template_procedure?.[0]).toMatchObject({
    bill_item_value: undefined,
    bill_item_modifier: { modifier_is_priced: undefined, modifier_counted: ['a'] },
  });
});

test("a copy of the patient's own bill keeps them", () => {
  // Here the quantity of 2 and the measured modifiers still count, hence 440.00 and not 120.00.
  expect(billTotals(copyInto(billFor(1), billFor(1))).bill_total).toBe('440.00');
});

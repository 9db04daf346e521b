/*
 * Checks what a line costs with its modifiers and what its own row shows. Every case runs once
 * with the patient paying and once with the scheme paying. The total must move with the payer's
 * share, while the other share stays at zero.
 */
import { expect, it } from 'vitest';
import { applyModifiers, type Modifiers } from './modifierRules';

const doctor = { modifier_ass_doc_practice_number: '0123456', modifier_ass_doc_surname: 'Naidoo' };
const self = { ...doctor, modifier_ass_doc_is_self: true };
const rank = (modifier_itt?: number) => ({ modifier_0005: true, modifier_itt });

// With rank 1 and 0019, 100 falls to 75 and rises by 37.50 to 112.50. 0009 then takes 20% of the
// full 100, not of 112.50, which gives 132.50. Own assistance under both codes gives up the
// procedure's 300 once, then adds 99.99 and 60.
it.each<[value: number, qty: number, chosen: Modifiers, full: number, display: number]>([
  [100, 1, rank(0), 100, 100],
  [100, 1, rank(1), 75, 75],
  [99.99, 1, rank(2), 49.99, 49.99],
  [80, 3, rank(3), 60, 60],
  [100, 1, rank(), 25, 25],
  [100, 1, { ...rank(1), modifier_0019: true }, 112.5, 75],
  [100, 1, { ...rank(1), modifier_0019: true, modifier_is_exclusion: true }, 100, 100],
  [250, 2, { modifier_0018: true, modifier_bmi: 36 }, 750, 500],
  [250, 2, { modifier_0018: true, modifier_bmi: 35.9 }, 500, 500],
  [250, 2, { modifier_0018: true }, 500, 500],
  [100, 1, { modifier_0018: true, modifier_bmi: 40, modifier_0019: true }, 200, 100],
  [123.45, 1, { ...doctor, modifier_0009: true }, 148.14, 123.45],
  [100, 1, { ...doctor, modifier_0019: true, modifier_0008: true, modifier_0009: true }, 203.33, 100],
  [100, 1, { ...doctor, ...rank(1), modifier_0019: true, modifier_0009: true }, 132.5, 75],
  [100, 1, { ...doctor, modifier_0008: true, modifier_ass_doc_surname: ' ' }, 100, 100],
  [100, 1, self, 100, 100],
  [300, 1, { ...self, modifier_0008: true }, 99.99, 0.01],
  [300, 1, { ...self, modifier_0009: true }, 60, 0.01],
  [300, 1, { ...self, modifier_0008: true, modifier_0009: true }, 159.99, 0.01],
  [100, 1, { ...self, modifier_0008: true, modifier_0019: true }, 83.33, 0.01],
  [100, 1, { ...self, ...rank(1), modifier_0008: true }, 25, 0.01],
  [100, 1, { modifier_0008: true, modifier_ass_doc_is_self: true }, 100, 0.01],
])('%d × %d with %j costs %d and shows %d', (value, qty, chosen, full, display) => {
  for (const isPrivate of [true, false]) {
    const amounts = (amount: unknown) => ({
      bill_item_total: amount,
      bill_item_scheme_liable: isPrivate ? 0 : amount,
      bill_item_patient_liable: isPrivate ? amount : 0,
    });
    // A new object for each call, because `applyModifiers` changes the line it is given.
    const line = () => ({
      bill_item_value: String(value),
      bill_item_qty: qty,
      bill_item_modifier: chosen,
      ...(amounts(value * qty) as object),
    });
    // Own assistance is summed without a last rounding, so the full price is compared with a
    // tolerance.
    expect(applyModifiers(line(), isPrivate)).toMatchObject(amounts(expect.closeTo(full, 9)));
    expect(applyModifiers(line(), isPrivate, true)).toMatchObject(amounts(display));
  }
});

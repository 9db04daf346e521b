/*
 * Checks that the rows of a bill's procedures and the modifier groups beside them add up to the
 * bill's total. Lines built with `line` are priced in full, gathered by `groupsOf` and set against
 * fixed amounts or against `billTotals`. The last test turns to the inputs that leave a selection
 * together with its modifiers.
 */
import { expect, test } from 'vitest';
import { sumOf } from '../../models/groups';
import { inCents } from '../../utils/money';
import { billTotals, type Line, priceLine, totalsOf } from '../bills/lines';
import { modifierGroups, withoutModifier } from './modifierGroups';
import type { Modifiers } from './modifierRules';

const doctor = { modifier_ass_doc_practice_number: '0123456', modifier_ass_doc_surname: 'Naidoo' };
const own = { ...doctor, modifier_ass_doc_is_self: true };
const body = { modifier_weight: '130', modifier_height: '170', modifier_bmi: 45 };

const line = (bill_item_value: number | string, modifier_itt: number, chosen: Modifiers): Line => ({
  bill_item_value,
  bill_item_modifier: { ...chosen, modifier_itt },
});
/** As the list does: it prices the lines in full first. */
const groupsOf = (lines: Line[], isPrivate = false) =>
  modifierGroups(
    lines.map((each) => priceLine(each, isPrivate)),
    isPrivate,
  );

// In the third case the second line drops to 112.50 and 0018 adds 56.25. 0009 then takes 20% of
// 168.75 capped at the full 150, so its 30 joins the first line's 60 to make 90. A BMI of exactly
// 35 charges nothing but still makes a group.
test.each<[Modifiers, Record<string, number>]>([
  [{ ...doctor, modifier_0008: true }, { '0008': 149.99 }],
  [{ ...own, modifier_0009: true }, { '0009': 89.98 }],
  [
    { ...doctor, ...body, modifier_0005: true, modifier_0009: true, modifier_0018: true },
    { '0005': 0, '0009': 90, '0018': 206.25 },
  ],
  [{ modifier_0018: true, modifier_bmi: 35 }, { '0018': 0 }],
  [{ modifier_1211: true, modifier_0004: true }, {}],
])('lines of 300 and 150 with %j make the groups %j', (chosen, amounts) => {
  const groups = groupsOf([300, 150].map((value, rank) => line(value, rank, chosen)));
  expect(groups.map(({ code, amount }) => [code, amount])).toEqual(Object.entries(amounts));
});

// Rank 1 takes 352 to 264, and 0019 adds 132. With own assistance 0019 keeps only 396 - 352 = 44,
// and 0009 gets its 70.40 less the cent that the row shows.
test.each([
  [doctor, 264, { '0005': 0, '0009': 70.4, '0019': 132 }, '466.40'],
  [own, 0.01, { '0005': 0, '0009': 70.39, '0019': 44 }, '114.40'],
])('0009 by %j: a row of %d and the groups %j come to %s', (assistant, row, amounts, total) => {
  const second = line(352, 1, { ...assistant, modifier_0005: true, modifier_0009: true, modifier_0019: true });
  expect(Number(priceLine(second, false, 'row').bill_item_scheme_liable)).toBe(row);
  expect(Object.fromEntries(groupsOf([second]).map(({ code, amount }) => [code, amount]))).toEqual(amounts);
  expect(billTotals({ bill_new_procedure: [second] }).bill_total).toBe(total);
});

test.each([
  [doctor, 1],
  [doctor, 2],
  [own, 1],
  [own, 2],
])('with %j on a bill of type %d, rows and groups make the total, whatever is on', (assistant, bill_type_id) => {
  const codes = ['0005', '0008', '0009', '0018', '0019'];
  const isPrivate = bill_type_id === 2;
  // Each bit switches one code, so the loop meets all 32 combinations, the empty one included.
  for (let bits = 0; bits < 2 ** codes.length; bits++) {
    const on = codes.filter((_, i) => bits & (2 ** i));
    const chosen = { ...assistant, ...body, ...Object.fromEntries(on.map((code) => [`modifier_${code}`, true])) };
    const lines = ['352.00', '33.33', '0.05', '100.45'].map((value, rank) => ({
      ...line(value, rank, chosen),
      bill_item_retail: 100.4523,
      bill_item_qty: rank + 0.5,
    }));
    const rows = totalsOf(lines.map((each) => priceLine(each, isPrivate, 'row'))).bill_total;
    // Whole cents compare exactly, where sums of fractions could drift.
    const shown = inCents(rows) + sumOf(groupsOf(lines, isPrivate), ({ amount }) => inCents(amount));
    const { bill_total } = billTotals({ bill_new_type: { bill_type_id }, bill_new_procedure: lines });
    // `on` stands on both sides so that a failure names its combination.
    expect([on, shown]).toEqual([on, inCents(bill_total)]);
  }
});

test('inputs leave with the last modifier that needs them', () => {
  const all = { ...doctor, ...body, modifier_0008: true, modifier_0009: true, modifier_0019: true };
  expect(withoutModifier(all, '0008')).toMatchObject({ ...doctor, ...body });
  // `toEqual` passes over undefined properties, so the cleared inputs count as gone.
  expect(['0008', '0009', '0019'].reduce(withoutModifier, all)).toEqual({
    modifier_0008: false,
    modifier_0009: false,
    modifier_0019: false,
  });
});

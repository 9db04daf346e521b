import { expect, test } from 'vitest';
import { modifierGroups, withoutModifier } from './modifierGroups';
import type { Modifiers } from './modifierRules';

const doctor = { modifier_ass_doc_practice_number: '0123456', modifier_ass_doc_surname: 'Naidoo' };
const body = { modifier_weight: '130', modifier_height: '170', modifier_bmi: 45 };

test.each<[Modifiers, Record<string, number>]>([
  [{ ...doctor, modifier_0008: true }, { '0008': 149.98 }],
  [{ ...doctor, modifier_0009: true, modifier_ass_doc_is_self: true }, { '0009': 90 }],
  [
    { ...doctor, ...body, modifier_0005: true, modifier_0009: true, modifier_0018: true },
    { '0005': 0, '0009': 82.5, '0018': 206.25 },
  ],
  [{ modifier_0018: true, modifier_bmi: 35 }, { '0018': 0 }],
  [{ modifier_1211: true, modifier_0004: true }, {}],
])('lines of 300 and 150 with %j make the groups %j', (chosen, amounts) => {
  const lines = [300, 150].map((bill_item_value, modifier_itt) => ({
    bill_item_value,
    bill_item_qty: 1,
    // As pricing in full has left it, which must not count.
    bill_item_total: 999,
    bill_item_modifier: { ...chosen, modifier_itt },
  }));
  expect(modifierGroups(lines).map(({ code, amount }) => [code, amount])).toEqual(Object.entries(amounts));
});

test('inputs leave with the last modifier that needs them', () => {
  const all = { ...doctor, ...body, modifier_0008: true, modifier_0009: true, modifier_0019: true };
  expect(withoutModifier(all, '0008')).toMatchObject({ ...doctor, ...body });
  expect(['0008', '0009', '0019'].reduce(withoutModifier, all)).toEqual({
    modifier_0008: false,
    modifier_0009: false,
    modifier_0019: false,
  });
});

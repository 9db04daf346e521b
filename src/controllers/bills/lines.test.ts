import { expect, test } from 'vitest';
import type { Data } from '../../models';
import { addedLine, appliedLines, offerLines, ownRoomsLine } from '../codes/modifierChoice';
import { withKinds } from './billInProgress';
import {
  addLines,
  assignMissingItemUuids,
  billTotals,
  changeLine,
  convertCtxToBillItem,
  dropUnknownDiagnoses,
  getBillItemType,
  type Line,
  type LinedBill,
  linesOf,
  pricedLines,
  priceLine,
  removeLine,
  withNewUuid,
} from './lines';

const claim = { bill_new_type: { bill_type_id: 1 } };
const privately = { bill_new_type: { bill_type_id: '2' } };

test('a code becomes a line of declared fields, acute unless binding has blanked its `false`', () => {
  expect(convertCtxToBillItem({ procedure_code: '0190', tmp_procedure_cost: 'R1' }, 'procedure')).toEqual({
    bill_item_code: '0190',
    bill_item_is_acute: true,
    bill_item_type: 'procedure',
  });
  expect(convertCtxToBillItem({ bill_item_is_acute: '' }).bill_item_is_acute).toBe(false);
});

test.each<[Line, string]>([
  [{ bill_item_type: 'bill_item', bill_item_code: '12345678' }, 'material'],
  [{ bill_item_type: 'bill_item', bill_item_code: '1234567', bill_item_instruction: ' ' }, 'procedure'],
  [{ bill_item_code: '12345678', bill_item_instruction: 'Daily' }, 'medicine'],
  [{ bill_item_type: 'medicine', bill_item_code: '0190' }, 'medicine'],
])('%j is a %s', (line, family) => {
  expect(getBillItemType(line)).toBe(family);
});

test.each<[Line, value: string, share: string]>([
  [{ bill_item_cost: 540 }, '540.00', '540.00'],
  [{ bill_item_retail: 100.4523, bill_item_qty: 3 }, '100.45', '301.36'],
  [{ bill_item_retail: 1.5367, bill_item_qty: 15 }, '1.54', '23.10'],
  [{ bill_item_retail: 80, bill_item_value: 0 }, '0.00', '0.00'],
])('%j is priced at %s and comes to %s, however often it is priced', (line, value, share) => {
  const priced = priceLine(line, false);
  expect(priced).toMatchObject({ bill_item_value: value, bill_item_scheme_liable: share });
  expect(priceLine(priced, false)).toEqual(priced);
});

test('the type decides who owes the lines, and the totals are the sums of the shares as posted', () => {
  const line = { bill_item_retail: 10.004, bill_item_value: '10.00' };
  const owed = pricedLines({ ...claim, bill_new_material: [line, line], bill_new_medicine: [line] });
  expect(billTotals({ ...claim, ...owed })).toEqual({
    bill_scheme_liable: '30.00',
    bill_patient_liable: '0.00',
    bill_total: '30.00',
  });
  expect(pricedLines({ ...privately, ...owed }).bill_new_medicine).toMatchObject([
    { bill_item_type: 'medicine', bill_item_scheme_liable: '0.00', bill_item_patient_liable: '10.00' },
  ]);
});

test('of two picks of one code only the chosen one is removed, with or without uuids', () => {
  const pick = { bill_item_code: '0190', bill_item_type: 'procedure' };
  for (const bill of [addLines({}, [pick, pick]), { bill_new_procedure: [{ ...pick }, { ...pick }] }]) {
    const [first = {}, second] = linesOf(bill);
    expect(linesOf(removeLine(bill, first))).toEqual([second]);
  }
});

/** Was added when the dialog was opened before. */
const timed = { ...addedLine({ procedure_code: '0011' }, { modifier_0011: true }), bill_item_value: 100 };

const PRICES = { '0145': 160, '1101': 1320, '0255': 352, '0300': 246.4 };

/** As the modifier dialog leaves it: 0145 takes no modifier, and 1101 is too dear for 0005. */
function modified(earlier: Line[] = []) {
  const lines = Object.entries(PRICES).map(([code, price]) =>
    withNewUuid(priceLine({ bill_item_code: code, bill_item_retail: price }, false)),
  );
  const isOn = (line: Line) => line.bill_item_code !== '1101';
  const choice = { ...offerLines([...lines, ...earlier], [{ modifier_exclusion_code: '0145' }]), isOn };
  const added = [ownRoomsLine({ procedure_code: '0004' }, choice.offered)];
  // The switch of 0004 goes to every procedure that is switched on.
  const settings = { modifier_0004: true, modifier_0005: true };
  return { ...claim, bill_new_procedure: appliedLines({ ...choice, added, settings }) };
}

const lineOf = (bill: LinedBill, code: string) => linesOf(bill).find((line) => line.bill_item_code === code) ?? {};

const typePrice = (bill: LinedBill, code: string, price: number) => ({
  ...bill,
  ...pricedLines({ ...bill, ...changeLine(bill, lineOf(bill, code), { bill_item_value: price }) }),
});

/** What each line comes to. */
const billed = (bill: LinedBill) =>
  Object.fromEntries(
    linesOf(pricedLines(bill)).map((line) => [line.bill_item_code ?? '', line.bill_item_scheme_liable]),
  );

test.each<[removed: string, left: Record<string, string>, typed?: Record<string, number>, earlier?: Line[]]>([
  ['1101', { '0145': '160.00', '0255': '352.00', '0300': '184.80', '0004': '598.40' }],
  ['0300', { '0145': '160.00', '1101': '1320.00', '0255': '264.00', '0004': '1672.00' }],
  ['0145', { '1101': '1320.00', '0255': '264.00', '0300': '123.20', '0004': '1918.40' }],
  ['0004', { '0145': '160.00', '1101': '1320.00', '0255': '264.00', '0300': '123.20' }],
  ['1101', { '0145': '160.00', '0255': '352.00', '0300': '75.00', '0004': '452.00' }, { '0300': 100 }],
  ['0145', { '1101': '1320.00', '0255': '264.00', '0300': '50.00', '0004': '1918.40' }, { '0300': 100 }],
  ['1101', { '0145': '160.00', '0255': '352.00', '0300': '184.80', '0004': '500.00' }, { '0004': 500 }],
  ['1101', { '0145': '160.00', '0255': '352.00', '0300': '184.80', '0011': '100.00', '0004': '598.40' }, {}, [timed]],
])('without %s, modifiers follow the lines that are left: %j', (removed, left, typed = {}, earlier = []) => {
  const bill = Object.entries(typed).reduce<LinedBill>(
    (changed, [code, price]) => typePrice(changed, code, price),
    modified(earlier),
  );
  expect(billed({ ...bill, ...removeLine(bill, lineOf(bill, removed)) })).toEqual(left);
});

test('0004 follows its procedures again once a price that was typed over is put back', () => {
  const bill = typePrice(typePrice(modified(), '0004', 500), '0004', 1918.4);
  expect(billed({ ...bill, ...removeLine(bill, lineOf(bill, '1101')) })['0004']).toBe('598.40');
});

test('a medicine that is deleted changes no price of a procedure', () => {
  const medicine = withNewUuid({ bill_item_code: '715700001', bill_item_type: 'medicine', bill_item_retail: 80 });
  const bill = { ...typePrice(modified(), '0300', 375), bill_new_medicine: [medicine] };
  const { [`${medicine.bill_item_code}`]: _, ...procedures } = billed(bill);
  expect(billed({ ...bill, ...removeLine(bill, medicine) })).toEqual(procedures);
});

test('0004 follows its procedures also once others have come and the modifiers were applied again', () => {
  const bill = modified();
  const more = withNewUuid({ bill_item_code: '0190', bill_item_type: 'procedure', bill_item_value: '500.00' });
  const choice = { ...offerLines([...bill.bill_new_procedure, more], []), isOn: () => true, added: [] };
  const again = { ...claim, bill_new_procedure: appliedLines({ ...choice, settings: { modifier_0005: true } }) };
  const without = (code: string) => billed({ ...again, ...removeLine(again, lineOf(again, code)) })['0004'];
  expect([without('0190'), without('1101')]).toEqual(['1918.40', '598.40']);
});

type Modifiers = Data<'Modifier'>;

/** What a server may keep of a modifier, or what older bills have. */
const KEPT = {
  'all that was sent': (chosen: Modifiers) => chosen,
  'no word of what 0004 counts': ({ modifier_counted, modifier_is_priced, ...rest }: Modifiers) => rest,
  'numbered keys for a list': (chosen: Modifiers) => ({ ...chosen, modifier_counted: { ...chosen.modifier_counted } }),
};

function reopened(bill: LinedBill, kept: (chosen: Modifiers) => object): LinedBill {
  const bill_new_procedure = linesOf(bill).map(({ bill_item_modifier: chosen, ...line }) => ({
    ...line,
    bill_item_modifier: chosen && kept(chosen),
  }));
  const opened = withKinds(JSON.parse(JSON.stringify({ ...claim, bill_new_procedure })));
  return { ...opened, ...assignMissingItemUuids(opened) };
}

test.each(Object.entries(KEPT))('0004 follows its procedures on a bill that comes back with %s', (_, kept) => {
  const worthWithout = (bill: LinedBill, ...codes: string[]) =>
    codes.map((code) => {
      const opened = reopened(bill, kept);
      bill = { ...opened, ...removeLine(opened, lineOf(opened, code)) };
      return billed(bill)['0004'];
    });
  expect(worthWithout(modified(), '1101', '0300')).toEqual(['598.40', '352.00']);
  expect(worthWithout(modified([timed]), '1101', '0300')).toEqual(['598.40', '352.00']);
  expect(worthWithout(typePrice(modified(), '0004', 500), '1101', '0300')).toEqual(['500.00', '500.00']);
});

test('where 0004 stands twice and names no lines, neither counts the other', () => {
  const rooms = { bill_item_code: '0004', bill_item_value: 352 };
  const modifier = { modifier_0004: true, modifier_is_exclusion: true, modifier_itt: 1 };
  const twice = [1, 2].map(() => ({ ...rooms, bill_item_modifier: modifier }));
  const lines = linesOf(assignMissingItemUuids({ bill_new_procedure: [{ bill_item_value: 352 }, ...twice] }));
  const [first] = lines;
  expect(lines.map((line) => line.bill_item_modifier?.modifier_counted?.join())).toEqual([
    undefined,
    first?.bill_item_uuid,
    first?.bill_item_uuid,
  ]);
});

test('a removed diagnosis leaves the lines that name it, by a list or by one id', () => {
  const bill_new_procedure = [[12, 34], '34', '12', undefined].map((ids) => ({ bill_item_diagnosis: ids }));
  const lines = linesOf(dropUnknownDiagnoses({ bill_new_procedure, bill_new_diagnosis: [{ diagnosis_id: '12' }] }));
  expect(lines.map((line) => line.bill_item_diagnosis)).toEqual([[12], undefined, '12', undefined]);
});

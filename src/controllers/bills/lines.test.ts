import { expect, test } from 'vitest';
import { addedLine, appliedLines, offerLines, ownRoomsLine } from '../codes/modifierChoice';
import {
  addLines,
  billTotals,
  convertCtxToBillItem,
  dropUnknownDiagnoses,
  getBillItemType,
  type Line,
  linesOf,
  pricedLines,
  priceLine,
  removeLine,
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

/** As the modifier dialog leaves it: 0145 takes no modifier, and 1101 is too dear for 0005. */
function modified(changes: Record<string, Line> = {}, earlier: Line[] = []): Line[] {
  const prices = { '0145': 160, '1101': 1320, '0255': 352, '0300': 246.4 };
  const lines = Object.entries(prices).map(([code, price]) =>
    priceLine({ bill_item_code: code, bill_item_retail: price }, false),
  );
  const isOn = (line: Line) => line.bill_item_code !== '1101';
  const choice = { ...offerLines([...lines, ...earlier], [{ modifier_exclusion_code: '0145' }]), isOn };
  const added = [ownRoomsLine({ procedure_code: '0004' }, choice.offered)];
  return appliedLines({ ...choice, added, settings: { modifier_0005: true } }).map((line) => ({
    ...line,
    ...changes[line.bill_item_code ?? ''],
  }));
}

test.each<[removed: string, left: Record<string, string>, changes?: Record<string, Line>, earlier?: Line[]]>([
  ['1101', { '0145': '160.00', '0255': '352.00', '0300': '184.80', '0004': '598.40' }],
  ['0300', { '0145': '160.00', '1101': '1320.00', '0255': '264.00', '0004': '1672.00' }],
  ['0145', { '1101': '1320.00', '0255': '264.00', '0300': '123.20', '0004': '1918.40' }],
  ['0004', { '0145': '160.00', '1101': '1320.00', '0255': '264.00', '0300': '123.20' }],
  [
    '1101',
    { '0145': '160.00', '0255': '352.00', '0300': '75.00', '0004': '452.00' },
    { '0300': { bill_item_value: 100 } },
  ],
  [
    '1101',
    { '0145': '160.00', '0255': '352.00', '0300': '184.80', '0004': '500.00' },
    { '0004': { bill_item_value: 500 } },
  ],
  ['1101', { '0145': '160.00', '0255': '352.00', '0300': '184.80', '0011': '100.00', '0004': '598.40' }, {}, [timed]],
])('without %s, modifiers follow the lines that are left: %j', (removed, left, changes, earlier) => {
  const bill = { ...claim, bill_new_procedure: modified(changes, earlier) };
  const chosen = bill.bill_new_procedure.find((line) => line.bill_item_code === removed) ?? {};
  const priced = pricedLines({ ...claim, ...removeLine(bill, chosen) }).bill_new_procedure;
  expect(Object.fromEntries(priced.map((line) => [`${line.bill_item_code}`, line.bill_item_scheme_liable]))).toEqual(
    left,
  );
});

test('a removed diagnosis leaves the lines that name it, by a list or by one id', () => {
  const bill_new_procedure = [[12, 34], '34', '12', undefined].map((ids) => ({ bill_item_diagnosis: ids }));
  const lines = linesOf(dropUnknownDiagnoses({ bill_new_procedure, bill_new_diagnosis: [{ diagnosis_id: '12' }] }));
  expect(lines.map((line) => line.bill_item_diagnosis)).toEqual([[12], undefined, '12', undefined]);
});

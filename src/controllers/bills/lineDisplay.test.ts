import { expect, test } from 'vitest';
import { type DisplayOptions, describeLine, type ListedLine } from './lineDisplay';

const diagnosis = [
  { diagnosis_id: 12, diagnosis_code: 'A' },
  { diagnosis_id: 34, diagnosis_code: 'B' },
];
const paid = { bill_item_total: 200, bill_item_pay_total: '100', bill_item_journal_total: 50 };
const material = { bill_item_type: 'material', bill_item_code: '123456789', bill_item_name: 'GAUZE', ...paid };

test.each<[ListedLine, DisplayOptions, Record<string, string>]>([
  [material, {}, { code: '0201 - 123456789', code_dos: '-', name_dos: '123456789 - Gauze' }],
  [{ bill_item_code: '0190', bill_item_name: 'a', bill_item_display: 'b' }, {}, { code_dos: '0190', name_dos: 'B' }],
  [paid, {}, { pay_total_combined: 'R150.00', debit: 'R200.00', credit: 'R150.00', balance: 'R50.00' }],
  [paid, { payJol: true }, { debit: 'R0.00', credit: 'R200.00', credit_zero: 'R200.00', balance: 'R0.00' }],
  [{ bill_item_total: 0.3, bill_item_pay_total: 0.1, bill_item_journal_total: 0.2 }, {}, { balance: 'R0.00' }],
  [{ bill_item_scheme_liable: 0 }, {}, { scheme_liable: '', pay_total_combined: '', total: 'R0.00' }],
  [{ bill_item_total: 115 }, { vat: 15 }, { vat: 'R15.00', sub_total: 'R100.00' }],
  [{ bill_item_total: 115 }, { vat: 0 }, { vat: 'R0.00', sub_total: 'R115.00' }],
  [material, { displayZeroValues: true }, { total: 'R0.00' }],
  [paid, { displayZeroValues: true }, { total: 'R200.00' }],
  [{ bill_item_diagnosis: [34, '12'] }, { diagnosis }, { diagnosis: 'A, B' }],
  [{ bill_item_diagnosis: '34' }, { diagnosis }, { diagnosis: 'B' }],
  [{}, { diagnosis }, { diagnosis: 'A, B' }],
  [{}, { diagnosis, skipMultiDiag: true }, { diagnosis: '' }],
  [{ bill_item_diagnosis: 34 }, {}, { diagnosis: '' }],
  [{ bill_item_diagnosis: '<b>J06.9, ' }, {}, { diagnosis: '<b>J06.9', diagnosis_scroll: '&lt;b&gt;J06.9' }],
  [{ tmp_bill_item_dos: '01/02/24' }, {}, { dos: '01/02/24' }],
  [{ tmp_bill_item_dos: '01/02/24', bill_item_bill_timestamp: '2024-02-03T10:00' }, {}, { dos: '01/02/24' }],
  [{ bill_item_bill_timestamp: '2024-02-03T10:00' }, {}, { dos: '2024-02-03' }],
])('%j with %j shows %j', (line, options, shown) => {
  const fields = Object.entries(shown).map(([name, text]) => [`tmp_bill_item_${name}`, text]);
  expect(describeLine(Object.freeze(line), 0, options)).toMatchObject(Object.fromEntries(fields));
});

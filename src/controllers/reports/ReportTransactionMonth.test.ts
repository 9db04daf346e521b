import { beforeEach, expect, test, vi } from 'vitest';
import type { Transaction } from '../../models/reports/batched';
import { click, storeSession, texts } from '../../test/page';
import { answer, lastRequest } from '../../test/server';
import { find, findAll, setSelect } from '../../toolkit';
import { controller, utils } from '../../utils';
import { sectionsOf } from './monthSections';
import { monthTotals } from './monthTotals';

const TYPE = 'ReportTransactionMonth';
const print = vi.fn();

/**
 * Takes a single digit: `at(10)` would give the day as 010, which is no valid date.
 */
const at = (day: number) => `2024-03-0${day}T09:00:00`;

/**
 * Without an administrator the bill gets type 2 and is expected under "Private Account". `more` is
 * spread last and can replace any default.
 */
const bill = (id: number, admin?: string, more: Transaction = {}): Transaction => ({
  bill_id: id,
  bill_bill: { bill_id: id, bill_timestamp: at(1), bill_total: 100.1 },
  bill_type: { bill_type_id: admin ? 1 : 2 },
  bill_medical_scheme: { medical_scheme_admin: admin },
  bill_account: { account_id: 1, account_uuid: '3@A1' },
  bill_person: { person_id: id, person_first_name: 'Ann', person_last_name: 'Smith' },
  ...more,
});

const line = (bill_item_meta_type: string, bill_item_code: string, bill_item_total: number) => ({
  bill_item_bill_id: 7,
  bill_item_meta_type,
  bill_item_code,
  bill_item_total,
});

/**
 * The bill id is text here but a number in `bill`, so matching a journal to its bill has to bridge
 * the two.
 */
const journal = (id: number, billId: number, journal_total: number): Transaction => ({
  journal_id: id,
  journal_journal: { journal_uuid: `j${id}`, journal_total, journal_timestamp: at(3) },
  journal_meta: { journal_meta_type: 'Discount' },
  journal_bill: { bill_id: `${billId}` },
  journal_item: [{ ...line('procedure', '0190', 60), bill_item_journal_total: journal_total }],
});

/**
 * Calls share the id 7 and the uuid `e` and differ in account and amount, yet both are expected to
 * count: 0.1 + 0.2 gives R0.30. The account stands without the `3@` that the bills and payments
 * carry.
 */
const remitted = (account: string, era_total: number): Transaction => ({
  era_id: 7,
  era_era: { era_uuid: 'e', era_total, era_timestamp: at(4) },
  era_account_uuid: [account],
  era_medical_scheme_admin: 'Marula',
});

/**
 * The active lines add up to the bill's total, 60 + 30 + 10 + 0.1 = 100.1, and the inactive 500
 * must show up in no sum. Journal 8 names bill 99, which is not among the rows.
 */
const ROWS: Transaction[] = [
  bill(7, 'Marula', {
    bill_item: [
      line('procedure', '0190', 60),
      line('procedure', '190', 30),
      line('medicine', '9', 10),
      line('material', '8', 0.1),
      { ...line('material', '8', 500), bill_item_active: false },
    ],
  }),
  {
    pay_id: 7,
    pay_pay: { pay_uuid: 'p', pay_total: 20, pay_timestamp: at(2) },
    pay_meta: { pay_meta_dos: '2024-02-20' },
    pay_medical_scheme: { medical_scheme_admin_id: 5, medical_scheme_admin_name: 'Marula' },
    pay_account_uuid: ['3@A1', '3@B2'],
    pay_item: [{ ...line('procedure', '0190', 60), bill_item_pay_total: 20 }],
  },
  journal(7, 7, 5),
  journal(8, 99, 3),
  remitted('A1', 0.1),
  remitted('B2', 0.2),
];

/**
 * `?.` passes over a switch that does not exist, so a misspelt name shows only as a failed
 * expectation later.
 */
const flip = (name: string) => document.getElementById(`report_transaction_month_${name}`)?.click();
/**
 * Joins the cells of a row with `|`, so that an empty cell still keeps its place in the expected
 * text.
 */
const rowsIn = (id: string) =>
  findAll(document, `#app #${id} .row:not(.row-heading)`).map((row) => texts('.cell', row).join('|'));

/** The rows come in each of two batches. */
function generate(rows = ROWS): void {
  click('Generate Report');
  const keys = Array.from({ length: 11 }, (_, i) => `k${i}`);
  answer(TYPE, {
    report_transaction_month_ctx_data: keys,
    report_transaction_month_cons: ['0190'],
    report_transaction_month_bank_detail: {},
  });
  // The second batch repeats the first, so a merge that let known rows in again would double the
  // sums, giving R200.20 for services instead of R100.10.
  answer(TYPE, { report_transaction_month_bill: rows });
  answer(TYPE, { report_transaction_month_bill: rows });
}

beforeEach(() => {
  vi.useFakeTimers();
  // `mockClear` returns the mock itself, so the spy is installed with its call count back at zero
  // for each test.
  vi.spyOn(utils.print, 'handleDoPrint').mockImplementation(print.mockClear());
  storeSession({ employer_practice_name: 'Rooms', employer_practice_number: '42' });
  controller('App').init('Report');
  click('Monthly Transactions Report');
  // Vitest runs a function returned from `beforeEach` after the test, which puts the real clock
  // back.
  return () => vi.useRealTimers();
});

test('sections go by their first letter alone', () => {
  // Pula, Private Account and Pan share the letter P and stay in order of arrival, while the small
  // m of marula still sorts between D and P. The two Pula bills make one section of 2 × 10010 =
  // 20020 cents.
  const bills = ['Pula', 'marula', undefined, 'Delta', 'Pan', 'Pula'].map((admin, i) => bill(i + 1, admin));
  expect(sectionsOf(bills).sections.map(({ title, cents }) => `${title} ${cents.debit}`)).toEqual([
    'Delta 10010',
    'marula 10010',
    'Pula 20020',
    'Private Account 10010',
    'Pan 10010',
  ]);
});

test('a payment without a method is summed with those that name the usual one', () => {
  const payments = ['Cash', undefined].map((pay_meta_method) => ({ pay_id: 1, pay_meta: { pay_meta_method } }));
  const { summary } = monthTotals(payments, { isDetailed: true });
  // A single label shows that the missing method was taken as Cash; otherwise there would be two.
  expect(summary.map(({ label }) => label)).toEqual([expect.stringMatching(/ Cash$/)]);
});

test('a section is charged what its claims show, not the bills that they were made from', () => {
  // The bill's total is 100.1 and its claim's gross amount 90, so R90.00 can only have come from
  // the claim.
  generate([bill(7, 'Marula', { bill_claim: { claim_uuid: 'c', Gross_amount: 90 } })]);
  expect(texts('#app #report-bill dd')).toEqual(['R90.00', 'R0.00']);
});

test('a remittance counts with what its account got, though its head names the whole', () => {
  // `era_era.era_total` stays at 45 000 in both rows, while the row's own `era_total` becomes 0.1
  // and 1.1. The expected R1.20 is the sum of the latter.
  generate([remitted('A1', 45_000), remitted('B2', 45_000)].map((row, i) => ({ ...row, era_total: 0.1 + i })));
  expect(rowsIn('report-era-0').map((row) => row.split('|').at(-1))).toEqual(['R1.10', 'R0.10', 'R1.20']);
  expect(rowsIn('report-summary')).toContain('ERA|R0.00|R1.20|R1.20');
});

test('a deleted bill is left out with its journal, but not with the payment on it', () => {
  const bill_status = { bill_status_name: 'deleted' };
  const payment = { pay_id: 7, pay_pay: { pay_uuid: 'p', pay_total: 20, pay_timestamp: at(2) } };
  // The journal stands before its deleted bill, so leaving it out cannot depend on the order of
  // the rows. What remains is bill 8 with 100.10, its journal of 3 and the payment of 20: 100.10 −
  // 23 = 77.10.
  generate([journal(7, 7, 5), bill(7, 'Marula', { bill_status }), bill(8), journal(8, 8, 3), payment]);
  expect(rowsIn('report-summary')).toEqual([
    'Services|R100.10|R0.00|R100.10',
    'Payments|R0.00|R20.00|R20.00',
    'Journals|R0.00|R3.00|R3.00',
    'Total|R100.10|R23.00|R77.10',
  ]);
  expect(texts('#app #report-bill dd')).toEqual(['R100.10', 'R23.00']);
});

test('each row counts once, a journal without its bill only in the totals, and the print follows wherever its user is', () => {
  generate();
  expect(texts('#app .report-subject')).toEqual(['Rooms 42']);
  // The section's credit is 20 + 5 + 0.1 + 0.2 = 25.30. The journal of 3 on the absent bill 99
  // joins only in the totals below, which makes 28.30 and leaves 100.10 − 28.30 = 71.80.
  expect(texts('#app #report-bill dd')).toEqual(['R100.10', 'R25.30']);
  expect(rowsIn('report-content-total')).toEqual([
    'Journals On Bills That Are In No Section||R3.00',
    'Grand Total|R100.10|R28.30',
    'Services|R100.10|R0.00|R100.10',
    'Payments|R0.00|R20.00|R20.00',
    'Journals|R0.00|R8.00|R8.00',
    'ERA|R0.00|R0.30|R0.30',
    'Total|R100.10|R28.30|R71.80',
  ]);
  expect(texts('#app h3')).not.toContain('Banking Details');
  // Leaves the report before the delay has run out; the print must still come, and just once.
  controller('App').init();
  expect(print).not.toHaveBeenCalled();
  vi.advanceTimersByTime(3000);
  expect(print).toHaveBeenCalledOnce();
});

test('in detail, lines keep their amounts and codes through every drawing, and the summary is split', () => {
  flip('detailed');
  flip('pay_dos');
  generate();
  // With `pay_dos` on, the payment shows the day from `pay_meta_dos`, 20 February, in place of the
  // 2 March of its timestamp.
  expect(rowsIn('report-payment-0').slice(0, 2)).toEqual([
    '2024-02-20|p|A1, B2|Payment Medical Scheme Remittance ( Electronic Payment )|R0.00|R20.00',
    '|||7 : 0190|R0.00|R20.00',
  ]);
  expect(rowsIn('report-journal-0')[1]).toBe('|||7 : 0190|R0.00|R5.00');
  // Only `0190` is named in `report_transaction_month_cons`, so its 60 count as consultations,
  // while the 30 of `190` stay with procedures: the codes are compared with their leading zero.
  expect(rowsIn('report-summary')).toEqual([
    'Consultations|R60.00|R0.00|R60.00',
    'Procedures|R30.00|R0.00|R30.00',
    'Drugs & Injections|R10.00|R0.00|R10.00',
    'Consumables|R0.10|R0.00|R0.10',
    'Remittance Electronic Payment|R0.00|R20.00|R20.00',
    'Journal Discount|R0.00|R8.00|R8.00',
    'ERA|R0.00|R0.30|R0.30',
    'Total|R100.10|R28.30|R71.80',
  ]);
});

// The first column holds the switches to turn off. With none off, the kinds go unnamed and the
// administrator stands alone; with one off, the kinds still on are listed. Turning off the
// services also removes the administrator from the line.
test.each([
  [[], 'Filtered By Marula'],
  [['era'], 'Filtered By Marula, Scheme Claims, Private Claims, Payments, Journals'],
  [['services'], 'Filtered By Payments, Journals, ERA Payments'],
])('without %j the head names the administrators, if they count, and what is left', (off, line) => {
  answer('MedicalSchemeAdmin', { medical_scheme_admin_id: 5, medical_scheme_admin_name: 'Marula' });
  setSelect(find<HTMLSelectElement>(document, '#reporttransactionmonth-scheme-input select'), 0, { notify: true });
  off.forEach(flip);
  generate();
  expect(texts('#app .report-filtered')).toEqual([line]);
});

test('the services switch takes its two kinds along, and the administrators go with the claims', () => {
  answer('MedicalSchemeAdmin', { medical_scheme_admin_id: 5, medical_scheme_admin_name: 'Marula' });
  setSelect(find<HTMLSelectElement>(document, '#reporttransactionmonth-scheme-input select'), 0, { notify: true });
  click('Generate Report');
  // The id 5 travels as text, as do the switches further down.
  expect(lastRequest(TYPE).fields.report_transaction_month_scheme).toBe('5');
  // An empty context makes the report refuse, so the form is still there for a second request.
  answer(TYPE, { report_transaction_month_ctx_data: [] });

  flip('services');
  expect(texts('#reporttransactionmonth-scheme-input, #reporttransactionmonth-services-input')).toEqual([]);
  click('Generate Report');
  expect(lastRequest(TYPE).fields).toMatchObject({
    report_transaction_month_services_scheme: 'false',
    report_transaction_month_services_private: 'false',
    report_transaction_month_payments: 'true',
  });
  // The pick itself was not undone, so the field has to be held back when the request is put
  // together.
  expect(lastRequest(TYPE).fields).not.toHaveProperty('report_transaction_month_scheme');
});

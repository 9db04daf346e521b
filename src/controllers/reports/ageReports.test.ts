/*
 * Checks the two age reports of the practice, from the menu click to the printed rows, on one
 * shared set of five bills. Each bill stands for a case: two debtors, a credit, an unknown date, a
 * deletion. The page tests open a report, answer its keys and then its bills, and read the tables
 * back as joined cells. One test calls `analyse` directly to pin down the order of its groups.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { click, storeSession, texts } from '../../test/page';
import { answer, lastRequest } from '../../test/server';
import { findAll } from '../../toolkit';
import { controller, utils } from '../../utils';
import type { StoredBill } from '../bills/storedBill';
import { analyse } from './ageing';

const print = vi.fn();

const ann = { person_first_name: 'ANN', person_last_name: 'smith' };

/**
 * `NaN` days give a date that cannot be read, and such a debt is in the total but in no age
 * column. `more` is spread last, so it can replace the account or add a status.
 */
function bill(id: number, days: number, [patient, scheme]: number[], more: StoredBill = {}): StoredBill {
  return {
    bill_id: id,
    bill_bill: {
      bill_id: id,
      bill_uuid: `u${id}`,
      bill_timestamp: Number.isNaN(days) ? 'unknown' : new Date(Date.now() - days * 86_400_000).toISOString(),
      bill_patient_liable: patient,
      bill_scheme_liable: scheme,
    },
    bill_account: { account_uuid: '3@A1' },
    bill_person: ann,
    ...more,
  };
}

const covered: StoredBill = {
  bill_type: { bill_type_id: 1 },
  bill_medical_scheme: { medical_scheme_admin: 'Baobab <b>' },
  bill_medical_scheme_dependent_main: {
    medical_scheme_dependent_person_first_name: 'ANN',
    medical_scheme_dependent_person_last_name: 'smith',
    medical_scheme_dependent_membership_code: '123',
  },
};

/**
 * Bill 3 has a patient credit of -5, which keeps it off the patients' list while its scheme still
 * owes 30. Bill 5 has large amounts, so counting the deleted bill would spoil every sum.
 */
const BILLS = [
  bill(1, 2, [0.1, 0]),
  bill(2, 45, [0.2, 70], covered),
  bill(3, 200, [-5, 30], covered),
  // A scheme's share without a scheme is nobody's debt.
  bill(4, Number.NaN, [9, 50], { bill_account: { account_uuid: '77' } }),
  bill(5, 2, [400, 800], { ...covered, bill_status: { bill_status_name: 'deleted' } }),
];
const KEYS = ['u1', 'u2', 'u3', 'u4', 'u5'];

const rowsIn = (id: string) =>
  findAll(document, `#app #${id} .row:not(.row-heading)`).map((row) => texts('.cell', row).join('|'));

function open(title: string): void {
  // `mockClear` returns the mock itself, so the shared spy is emptied and installed in one step
  // before the report can print.
  vi.spyOn(utils.print, 'handleDoPrint').mockImplementation(print.mockClear());
  controller('App').init('Report');
  click(title);
}

beforeEach(() => storeSession());

test('keys stand in order: plain numbers by value, then texts as if a comma ended them', () => {
  // `007` is a text because of its leading zeros. A comma sorts after a blank and before digits,
  // so `B 1` precedes `B`, while `1@A` precedes `1@A1`. The bills go in reversed, so the order
  // cannot come from the input.
  const keys = ['9', '10', '007', '1@A', '1@A1', 'B 1', 'B', 'a'];
  const bills = keys
    .toReversed()
    .map((key) => bill(1, 0, [0, 1], { bill_medical_scheme: { medical_scheme_admin: key } }));
  expect(analyse(bills, 'scheme').groups.map(({ label }) => label)).toEqual(keys);
});

test('the analysis of patients has a row for each account with its people, and counts a bill once and no credit', () => {
  open('Age Analysis Report');
  document.getElementById('report_age_analysis_detailed')?.click();
  click('Generate Report');
  answer('ReportAgeAnalysis', { report_age_analysis_ctx_data: KEYS });
  // Bill 2 comes in both answers and must be counted once. The first answer leaves three keys
  // open, which the next request asks for.
  answer('ReportAgeAnalysis', { report_age_analysis_bill: BILLS.slice(0, 2) });
  expect(lastRequest('ReportAgeAnalysis').fields.report_age_analysis_ctx_data).toBe('u3,u4,u5');
  expect(print).not.toHaveBeenCalled();
  answer('ReportAgeAnalysis', { report_age_analysis_bill: BILLS.slice(1) });

  // The columns run from the oldest debt to the newest, then the total. Bill 4 has no readable
  // date, so its 9.00 is in the last column alone, and 9.00 + 0.20 + 0.10 gives 9.30.
  expect(rowsIn('report-billlist')).toEqual([
    '77|R0.00|R0.00|R0.00|R0.00|R0.00|R9.00',
    'Ann Smith|R0.00|R0.00|R0.00|R0.00|R0.00|R9.00',
    'A1|R0.00|R0.00|R0.00|R0.20|R0.10|R0.30',
    'Ann Smith - 123|R0.00|R0.00|R0.00|R0.20|R0.00|R0.20',
    'Ann Smith|R0.00|R0.00|R0.00|R0.00|R0.10|R0.10',
    'Total|R0.00|R0.00|R0.00|R0.20|R0.10|R9.30',
  ]);
  expect(texts('#app .report-figures dd')).toEqual(['3', 'R9.30']);
  expect(print).toHaveBeenCalledOnce();
});

test('the analysis of schemes has a row for each administrator', () => {
  open('Age Analysis Report');
  document.getElementById('report_age_analysis_account')?.click();
  click('Generate Report');
  answer('ReportAgeAnalysis', { report_age_analysis_ctx_data: KEYS });
  answer('ReportAgeAnalysis', { report_age_analysis_bill: BILLS });
  // The 30 is 200 days old and the 70 is 45 days old. The 50 on bill 4 is left out for want of a
  // scheme, and the tag in the name must appear as text.
  expect(rowsIn('report-claimlist')[0]).toBe('Baobab <b>|R30.00|R0.00|R0.00|R70.00|R0.00|R100.00');
  expect(texts('#app .report-figures dd')).toEqual(['2', 'R100.00']);
});

test('without a debt the report is printed empty', () => {
  open('Age Analysis Report');
  click('Generate Report');
  // `true` in place of a list means that there are no keys. One batch is still sent, and its empty
  // answer finishes the report.
  answer('ReportAgeAnalysis', { report_age_analysis_ctx_data: 'true' });
  answer('ReportAgeAnalysis', {});
  expect(rowsIn('report-billlist')).toEqual([`Total${'|R0.00'.repeat(6)}`]);
  expect(print).toHaveBeenCalledOnce();
});

test('the transaction age lists a bill with two debtors twice', () => {
  open('Transaction Age Report');
  click('Generate Report');
  answer('ReportTransactionAge', { report_transaction_age_ctx_data: KEYS });
  answer('ReportTransactionAge', { report_transaction_age_bill: BILLS });
  // The third cell holds the bill number, which is empty in the row of totals.
  const numbers = (id: string) => rowsIn(id).map((row) => row.split('|')[2]);
  expect([numbers('report-billlist'), numbers('report-claimlist')]).toEqual([
    ['1', '2', '4', ''],
    ['2', '3', ''],
  ]);
  // Three patient debts and two scheme debts make 5, and 9.30 + 100.00 makes 109.30.
  expect(texts('#app .report-figures dd')).toEqual(['5', 'R9.30', 'R100.00', 'R109.30']);
});

/*
 * Drives the day summary through its page: the form is switched and clicked, the requests are
 * answered by hand, and the rows, the totals and the print call are read back. The setup opens the
 * report afresh for each test. `generate` then carries a run past its first request, so that a
 * test has only the batches to answer. The grand total is drawn with the last batch, so reading it
 * also shows that the run came to its end.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import type { Transaction } from '../../models/reports/batched';
import { click, enter, storeSession, texts } from '../../test/page';
import { answer, lastRequest, requestsFor } from '../../test/server';
import { findAll } from '../../toolkit';
import { controller, utils } from '../../utils';

const print = vi.fn();

/**
 * Three of these bills must add up to R300.30 and R0.60, which shows up stray decimals in the
 * sums. `more` is spread last and replaces whole top-level fields. `day` is written behind a fixed
 * zero, so it has to be a single digit.
 */
const bill = (id: number, day: number, more: Transaction = {}): Transaction => ({
  bill_id: id,
  bill_type: { bill_type_id: 2 },
  bill_bill: {
    bill_id: id,
    bill_uuid: `${id}`,
    bill_timestamp: `2024-03-0${day}T09:00:00`,
    bill_total: 100.1,
    bill_patient_liable: 0.2,
  },
  ...more,
});

/**
 * The rows share one `era_uuid`, so two of them belong to the same remittance and answer to the
 * one key `ERAe`.
 */
const remitted = (era_total: number): Transaction => ({
  era_total,
  era_era: { era_uuid: 'e', era_timestamp: '2024-03-01T10:00:00' },
});

const flip = (id: string) => document.getElementById(id)?.click();
/**
 * Keeps what follows `_is_`, so `report_day_is_scheme_claims` reads `scheme_claims`. The mode
 * switch itself reads `claims`, which is why that word stands in the list of one mode only.
 */
const switchedOn = () => findAll(document, '#report-output :checked').map(({ id }) => id.replace(/.*_is_/, ''));
const grandTotals = () => texts('#app #report-summary dd');

/**
 * The first answer brings only keys. The run then asks for the rows behind them, so the next
 * answer in a test belongs to a batch.
 */
function generate(...keys: string[]): void {
  click('Generate Report');
  answer('ReportDaySummary', { report_day_summary_ctx_data: keys });
}

beforeEach(() => {
  // `mockClear` forgets the earlier calls and returns the same mock, so `toHaveBeenCalledOnce`
  // counts within one test.
  vi.spyOn(utils.print, 'handleDoPrint').mockImplementation(print.mockClear());
  storeSession();
  controller('App').init('Report');
  click('Day Summary Report');
});

test('each mode offers its own kinds, all switched on', () => {
  // Switched off first, yet on again after the mode has gone there and back: a choice of kinds
  // does not outlive a change of mode.
  flip('report_day_is_private_claims');
  flip('report_day_summary_is_claims');
  expect(switchedOn()).toEqual(['era_payments', 'scheme_payments', 'private_payments']);
  flip('report_day_summary_is_claims');
  expect(switchedOn()).toEqual(['claims', 'scheme_claims', 'private_claims']);
});

test('days stand in order, without what was switched off, reversed or deleted, and no read carries a record', () => {
  flip('report_day_is_scheme_claims');
  enter({ report_day_summary_start_date: '2024-03-01' });
  generate('BIL1', 'BIL2', 'BIL3', 'BIL4', 'BIL5');
  const gone = { bill_status: { bill_status_name: 'reversed' } };
  // Bill 2 is of the kind that was switched off and bill 3 is reversed. Both still settle their
  // keys, so the next request lists only the last two.
  answer('ReportDaySummary', {
    report_day_summary_bill: [bill(1, 3), bill(2, 4, { bill_type: { bill_type_id: 1 } }), bill(3, 2, gone)],
  });
  expect(lastRequest('ReportDaySummary').fields).toMatchObject({
    report_day_summary_ctx_data: 'BIL4,BIL5',
    report_day_summary_start_date: '2024-03-01',
  });
  // `%7B` is an encoded opening brace, so a URL without it carries no JSON object.
  expect(lastRequest('ReportDaySummary').url).not.toContain('%7B');
  // Bill 1 comes a second time and must count once: bills 1, 4 and 5 make 3 x 100.10.
  answer('ReportDaySummary', { report_day_summary_bill: [bill(4, 1), bill(5, 3), bill(1, 3)] });

  expect(texts('#app .report-section > h3')).toEqual(['2024-03-01', '2024-03-03', 'Grand Total']);
  expect(grandTotals()).toEqual(['3', 'R300.30', 'R0.00', 'R0.60']);
  expect(print).toHaveBeenCalledOnce();
});

test('what was not asked for fails nothing, and stands for nothing that was', () => {
  flip('report_day_is_scheme_claims');
  generate('BIL1', 'BIL2');
  const pay = { pay_id: 7, pay_pay: { pay_uuid: 'p', pay_total: 50, pay_timestamp: '2024-03-01T08:00:00' } };
  const unasked = { report_day_summary_pay: [pay], report_day_summary_era_pay: [remitted(5)] };
  const claim = bill(8, 1, { bill_type: { bill_type_id: 1 } });
  answer('ReportDaySummary', { ...unasked, report_day_summary_bill: [bill(1, 1), claim] });
  // Four rows came back, but a key is settled only by its own row, so `BIL2` is asked for again.
  expect(lastRequest('ReportDaySummary').fields.report_day_summary_ctx_data).toBe('BIL2');
  answer('ReportDaySummary', { report_day_summary_bill: [bill(2, 1)] });
  expect(grandTotals()).toEqual(['2', 'R200.20', 'R0.00', 'R0.40']);
});

test('payments that share an answer with a bill count once, and every row of a remittance counts', () => {
  flip('report_day_summary_is_claims');
  generate('BIL1', 'PAYp', 'ERAe');
  // The bill is no payment, so it adds nothing here, but it settles `BIL1` and spares a third
  // request. The count of 3 is the payment and both remittance rows: 50 + 0.1 + 0.2.
  answer('ReportDaySummary', {
    report_day_summary_bill: [bill(1, 1)],
    report_day_summary_pay: [
      { pay_id: 1, pay_pay: { pay_uuid: 'p', pay_total: 50, pay_timestamp: '2024-03-01T08:00:00' } },
    ],
    report_day_summary_era_pay: [remitted(0.1), remitted(0.2)],
  });
  expect(requestsFor('ReportDaySummary')).toHaveLength(2);
  expect(grandTotals()).toEqual(['3', 'R0.30', 'R0.00', 'R50.00', 'R50.30']);
});

test('a remittance line without a name is listed by its code', () => {
  flip('report_day_summary_is_claims');
  flip('report_day_summary_detailed');
  generate('ERAe');
  const era_item = [{ era_item_bill_id: 7, era_item_code: '0190', era_item_total: 5 }];
  answer('ReportDaySummary', { report_day_summary_era_pay: [{ ...remitted(5), era_item }] });
  expect(texts('#app #report-erapaylist .row')).toContain('7 : 0190 R5.00');
});

test('the totals are what the rows show: the lines of a claim, whatever its summary says', () => {
  const claim = (id: number, due: number, owed: number) =>
    bill(id, 1, {
      bill_type: { bill_type_id: 1 },
      bill_claim: {
        claim_uuid: `${id}`,
        Gross_amount: 120,
        due_by_patient: due,
        tmp_response_items: [{ Claimed_amount: 0, Pat_liable: owed }],
      },
    });
  generate('BIL1', 'BIL2');
  // The patient's R70.00 is the line of the first claim, not its 120 due. The -30 of the second
  // counts as zero instead of lowering the sum to 40. R240.00 is twice the gross of 120, not the
  // bill totals.
  answer('ReportDaySummary', { report_day_summary_bill: [claim(1, 120, 70), claim(2, -30, -30)] });
  expect(grandTotals()).toEqual(['2', 'R240.00', 'R0.00', 'R70.00']);
});

test.each([
  ['a time-out', () => lastRequest('ReportDaySummary').ontimeout?.()],
  ['an answer of null', () => answer('ReportDaySummary', null)],
])('%s of the first request leaves the form, which says so', (_, fail) => {
  // Clicked directly, because `generate` would answer the very request that has to fail.
  click('Generate Report');
  fail();
  expect(texts('#reportdaysummary-validation')).toEqual(['Not everything could be loaded. Please try again.']);
  expect(document.querySelector('dialog')).toBeNull();
});

test('a run goes on behind the chooser, but ends with the next report; the login finds the print region empty', () => {
  generate('BIL1');
  click('Go Back');
  answer('ReportDaySummary', { report_day_summary_bill: [bill(1, 1)] });
  expect(print).toHaveBeenCalledOnce();
  expect(document.getElementById('print')?.textContent).toContain('R100.10');
  controller('App').handleSetView({ Controller: 'Login' });
  expect(document.getElementById('print')?.innerHTML).toBe('');

  controller('App').init('Report');
  click('Day Summary Report');
  generate('BIL1');
  click('Go Back');
  // Opening the report again ends the run left behind, so its late answer prints nothing. The one
  // call counted below is still that of the first half.
  click('Day Summary Report');
  answer('ReportDaySummary', { report_day_summary_bill: [bill(1, 1)] });
  expect(print).toHaveBeenCalledOnce();
});

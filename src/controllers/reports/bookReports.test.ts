/*
 * Drives the book reports from the user's side: a report is opened by its title, its form is
 * filled in and sent, and the test then plays the server by answering the requests one after
 * another. The order of the answers matters, because a report asks for its next part only when the
 * last one has come. Checked are the printed copy, the requests sent and the messages shown. The
 * wording of single log entries is checked on `describeAction` directly, without a screen.
 */
import { beforeEach, describe, expect, test, vi } from 'vitest';
import type { Action } from '../../models/reports/books';
import type { ReportBill } from '../../models/reports/rows';
import { click, enter, storeSession, texts } from '../../test/page';
import { answer, lastRequest, requestsFor } from '../../test/server';
import { find, parse } from '../../toolkit';
import { controller, Store, utils } from '../../utils';
import { main } from '../shell/main';
import { describeAction } from './actionRows';

const FAILED = ['Not everything could be loaded. Please try again.'];
/**
 * One mock for the whole file. `mockClear` empties its calls before each test, so a count of
 * prints starts at zero.
 */
const print = vi.fn();

/**
 * Day of capture and day of service are the same unless `served` is given. The amounts have cents,
 * so that the sums show whether they are added exactly.
 */
const bill = (id: number, captured = '01', name = 'Ann', served = captured): ReportBill => ({
  bill_id: id,
  bill_type: { bill_type_id: 2 },
  bill_person: { person_first_name: name },
  bill_meta: { bill_meta_dos: `2024-03-${served}T00:00:00` },
  bill_bill: {
    bill_id: id,
    bill_timestamp: `2024-03-${captured}T09:00:00`,
    bill_total: 100.1,
    bill_patient_liable: 0.1,
  },
});

/**
 * Reads the copy in `#print`, not the preview on the screen.
 */
const onPaper = (selector: string) => texts(selector, parse(find(document, '#print').innerHTML));

/**
 * Passes the number alone, so `tenOf(bill)` leaves the other parameters of `bill` at their
 * defaults.
 */
const tenOf = <T>(make: (n: number) => T) => Array.from({ length: 10 }, (_, i) => make(i + 1));

/**
 * The switches are clicked by id after the typing. An id that is not on the screen is passed over
 * silently, so a misspelt one shows only in what the test expects later.
 */
function generate(title: string, typed: Record<string, string> = {}, ...switches: string[]): void {
  click(title);
  enter(typed);
  for (const id of switches) document.getElementById(id)?.click();
  click('Generate Report');
}

beforeEach(() => {
  vi.spyOn(utils.print, 'handleDoPrint').mockImplementation(print.mockClear());
  storeSession();
  controller('App').init('Report');
});

test('transactions stand under their day of service, by first letter, and a bill that comes twice counts once', () => {
  generate('Bills Per Day', {}, 'report_transaction_dos');
  // Eleven keys are one more than a batch holds, so the last key goes out in a second request.
  answer('ReportTransaction', { report_transaction_ctx_data: [...tenOf(String), '11'] });
  answer('ReportTransaction', { report_transaction_bill: [bill(1, '09', 'bob'), bill(2, '09', 'Azi')] });
  expect(lastRequest('ReportTransaction').fields).toEqual({
    report_transaction_ctx_data: '11',
    report_transaction_detailed: 'false',
  });
  // Bill 2 comes again and is dropped, although its day and name now differ. Bill 4 was captured
  // on the 9th but served on the 2nd, and must stand under the 2nd.
  answer('ReportTransaction', { report_transaction_bill: [bill(2), bill(3, '09', 'Abe'), bill(4, '09', 'Zoe', '02')] });
  expect(onPaper('h3')).toEqual(['2024-03-02', '2024-03-09', 'Grand Total']);
  // Only the first letter sorts: "Azi" stays before "Abe" because it came first, and "bob" follows
  // them in spite of its small letter.
  expect(onPaper('.row:not(.row-heading) > .cell-main')).toEqual(['Zoe', 'Total', 'Azi', 'Abe', 'Bob', 'Total']);
  // Four bills, with 4 x 100.10 billed and 4 x 0.10 owed by the patient.
  expect(onPaper('dd')).toEqual(['4', 'R400.40', 'R0.00', 'R0.40']);
});

const deleted = { ...bill(2), bill_status: { bill_status_name: 'deleted' } };
/**
 * Captured a day after the others, so a report that leaves it out must not show a heading for
 * 2024-03-02 either.
 */
const reversed = { ...bill(3, '02'), bill_claim: { claim_uuid: 'c', Claim_result: 'Reversed' } };

test('transactions leave out the bills that no longer count', () => {
  generate('Bills Per Day');
  answer('ReportTransaction', { report_transaction_ctx_data: ['1', '2', '3'] });
  answer('ReportTransaction', { report_transaction_bill: [bill(1), deleted, reversed] });
  expect([onPaper('h3'), onPaper('dd')]).toEqual([
    ['2024-03-01', 'Grand Total'],
    ['1', 'R100.10', 'R0.00', 'R0.10'],
  ]);
});

/**
 * Only the outer `bill_id` is gone. Two such bills still share the inner one, and must not be
 * taken for the same bill.
 */
const nameless = (name: string): ReportBill => ({ ...bill(1, '01', name), bill_id: undefined });

test.each([
  [
    'Bills Per Day',
    () => {
      answer('ReportTransaction', { report_transaction_ctx_data: ['1'] });
      answer('ReportTransaction', { report_transaction_bill: [nameless('Abe'), nameless('Zoe')] });
    },
  ],
  [
    'Daily Audit Trail',
    () => answer('ReportDailyAuditTrail', { report_daily_audit_trail_bill: [nameless('Abe'), nameless('Zoe')] }),
  ],
])('%s lists every bill, also without a `bill_id`', (title, reply) => {
  generate(title);
  reply();
  expect(onPaper('dd')[0]).toBe('2');
});

// A date in another notation is sent in the standard form. One that is incomplete or mixes its
// separators is refused with a message, and no request goes out.
test.each([
  ['2024/3/1', ['2024-03-01'], []],
  ['2024-03', [], ['Invalid input, date required.']],
  ['2024-03.27', [], ['Invalid input, date required.']],
])('a report to %s is sent with the end %j', (typed, sent, told) => {
  generate('Bills Per Day', { report_transaction_start_date: '2024-03-01', report_transaction_end_date: typed });
  const ends = requestsFor('ReportTransaction').map(({ fields }) => fields.report_transaction_end_date);
  expect([ends, texts('.message')]).toEqual([sent, told]);
});

describe('the audit trail', () => {
  const TYPE = 'ReportDailyAuditTrail';
  // Three days, across the leap day of 2024.
  const start = () =>
    generate('Daily Audit Trail', {
      report_daily_audit_trail_start_date: '2024-02-29',
      report_daily_audit_trail_end_date: '2024-03-02',
    });
  // The start date in the answer is deliberately far off: the report has to go by its own count of
  // days.
  const page = (...bills: ReportBill[]) =>
    answer(TYPE, { report_daily_audit_trail_start_date: '2099-01-01', report_daily_audit_trail_bill: bills });

  test('counts the days itself, pages each until nothing new comes, and keeps ids off the screen', () => {
    start();
    answer(TYPE, {});
    // The first full page makes the report ask again from row 10. The second brings the same ten
    // bills, so nothing is new and the next day is asked for.
    for (let i = 0; i < 2; i++) page(...tenOf(bill));
    page(bill(11, '02'));
    const asked = requestsFor(TYPE).map(({ fields }) => Object.values(fields).join(' '));
    // Each line is the number of rows to skip, then the day as both start and end. The single bill
    // of the last day is less than a full page, so no fifth request follows.
    expect(asked).toEqual([
      '0 2024-02-29 2024-02-29',
      '0 2024-03-01 2024-03-01',
      '10 2024-03-01 2024-03-01',
      '0 2024-03-02 2024-03-02',
    ]);
    expect(onPaper('h3')).toEqual(['2024-03-01', '2024-03-02']);
    // Eleven bills at 0.10 each make 1.10.
    expect(onPaper('dd')).toEqual(['11', 'R0.00', 'R1.10', 'R1.10']);
    expect(document.querySelector('#report-preview [id]')).toBeNull();
    expect(print).toHaveBeenCalledOnce();
  });

  test('lists what no longer counts, says what it is, and sums it not', () => {
    generate('Daily Audit Trail');
    page(bill(1), deleted, reversed);
    expect(onPaper('dd')).toEqual(['1', 'R0.00', 'R0.10', 'R0.10']);
    // A row's text is that of its cells run together. The reversed bill is alone on its day, whose
    // total is therefore zero.
    expect(onPaper('.row:not(.row-heading)')).toEqual([
      expect.stringMatching(/^Ann1 +Private/),
      expect.stringContaining('2 ( Deleted )'),
      'TotalR100.10R0.00R0.10',
      expect.stringContaining('3 ( Reversed )'),
      'TotalR0.00R0.00R0.00',
    ]);
  });

  test('prints after the user has left, without touching the new screen or its overlay', () => {
    start();
    page();
    controller('App').init('Report');
    // This request stays unanswered, so its overlay must outlast the end of the older report.
    generate('Bills Per Day');
    page(bill(1));
    page();
    expect(print).toHaveBeenCalledOnce();
    expect([texts('#app h3'), onPaper('h3')]).toEqual([[], ['2024-03-01']]);
    expect(document.querySelector('dialog')).not.toBeNull();
  });

  test.each([
    ['a time-out', () => lastRequest(TYPE).ontimeout?.()],
    ['a broken connection', () => lastRequest(TYPE).onerror?.()],
  ])('tells of %s after the user has left, and leaves the new screen its overlay', (_, fail) => {
    // The request that fails is the audit trail's, not the newer one. Its own screen is gone, so
    // the message comes in a popup.
    start();
    page();
    controller('App').init('Report');
    generate('Bills Per Day');
    fail();
    expect(texts('#popup p')).toEqual(FAILED);
    expect(document.querySelector('dialog')).not.toBeNull();
  });

  test.each([
    ['a log-out', () => Store.killSession()],
    ['the next login', () => main.clearCache()],
  ])('ends with %s', (_, leave) => {
    start();
    leave();
    // An empty day would normally lead to a request for the next one. Here the count stays at one.
    page();
    expect(requestsFor(TYPE)).toHaveLength(1);
  });

  // One failure is enough to end this report, while the user log sends a page again first.
  test.each([
    ['a time-out', () => lastRequest(TYPE).ontimeout?.()],
    ['an answer of null', () => answer(TYPE, null)],
  ])('says so after %s, and leaves no overlay', (_, fail) => {
    start();
    fail();
    expect([texts('.report-loading'), document.querySelector('dialog')]).toEqual([FAILED, null]);
  });
});

describe('the user log', () => {
  // The minute is added to 10 to keep it at two digits, so it has to stay below 50.
  const entry = (minute: number): Action => ({
    action_action: { action_timestamp: `2024-03-01T09:${10 + minute}:00` },
    action_type: { action_type_name: 'ADD' },
  });
  const page = (entries: Action[]) => answer('ReportUserLog', { report_user_log_log: entries });

  // In the second case 13 entries are still due by the count, but an empty page ends the report
  // all the same.
  test.each([
    ['the count is reached', 20, tenOf(entry), '20 / 20'],
    ['a page is empty', 23, [], '10 / 23'],
  ])('ends when %s, newest first', (_, count, second, progress) => {
    generate('User Logs');
    answer('ReportUserLog', { report_user_log_ctx_data: count });
    page(tenOf((n) => entry(20 + n)));
    page(second);
    expect(requestsFor('ReportUserLog')).toHaveLength(3);
    expect(document.getElementById('loading-percent')?.textContent).toBe(progress);
    // The second row is the first below the heading. Its entry is number 30, at 09:40, and names
    // no user, so a prompt stands in that cell.
    expect(onPaper('.row:nth-child(2) > .cell').slice(0, 3)).toEqual([
      '2024-03-01 09:40',
      'Please Update User Info',
      'Add',
    ]);
  });

  test('sends a page again four times', () => {
    generate('User Logs');
    answer('ReportUserLog', { report_user_log_ctx_data: 5 });
    // The page is asked for once and then four times more. With the opening request that makes
    // six.
    for (let i = 0; i < 5; i++) answer('ReportUserLog', null);
    expect([requestsFor('ReportUserLog').length, texts('.report-loading')]).toEqual([6, FAILED]);
  });

  const action_account = { account_uuid: '3@000101' };
  const ofBill = { meta_type_name: 'mc_bill', bill_uuid: 'abc', bill_id: 1007 };
  // The spaces at the ends belong to the expected texts. An account is not said to be on itself, a
  // given description replaces the name, and an action such as `audit` leaves the type as it was,
  // while `billarchive` changes it.
  test.each<[Action, string, string]>([
    [{ action_child: ofBill, action_account }, 'Bill ', ' With Claim Number : 1007, On Account With Reference 000101.'],
    [{ action_child: ofBill, action_do: { action_do_name: 'billarchive' } }, 'Archive Claim', 'With Reference 1007.'],
    [
      { action_child: { meta_type_name: 'mc_pay', pay_uuid: 'p1' }, action_bill: { bill_id: 1007 } },
      'Payment',
      ' On Claim Number : 1007, With Reference p1.',
    ],
    [
      { action_child: { meta_type_name: 'mc_account', ...action_account }, action_account },
      'Account ',
      'With Reference 000101.',
    ],
    [
      {
        action_child: { meta_type_name: 'mc_medical_scheme_plan', medical_scheme_plan_name: 'Start' },
        action_parent: { meta_type_name: 'mc_account', ...action_account },
      },
      'Medical Scheme Plan ',
      'Start On Account With Reference 000101.',
    ],
    [{ action_child: { meta_type_name: 'mc_document', document_location: 'Document/a.pdf' } }, 'Document ', 'a.pdf '],
    [
      {
        action_child: { meta_type_name: 'mc_person', person_first_name: 'Ann' },
        action_action: { action_description: 'Moved.' },
      },
      'Person ',
      'Moved. ',
    ],
    [{ action_child: ofBill, action_do: { action_do_name: 'audit' } }, 'Bill ', 'With Reference 1007.'],
  ])('words entry %#', (action, type, description) => {
    const { tmp_action_verb, tmp_action_type, tmp_action_description } = describeAction(action);
    expect([utils.stringz.bindStringsToUi(tmp_action_type), tmp_action_description]).toEqual([type, description]);
    // None of these entries has an `action_type`, so there is no verb.
    expect(tmp_action_verb).toBeUndefined();
  });
});

test.each([
  ['DELETE', 'Delete'],
  ['Merge', 'Merge'],
])('the user log tells the action %s, known or not', (action_type_name, shown) => {
  const { tmp_action_verb } = describeAction({ action_type: { action_type_name } });
  expect(utils.stringz.bindStringsToUi(tmp_action_verb ?? '')).toBe(shown);
});

// The balance includes VAT: at 15 percent, 1150 is 1000 and 150 of tax. Without a rate the tax is
// zero, and without the switch only the one amount is shown.
test.each([
  ['with VAT', ['report_financial_status_vat'], 15, ['R1000.00', 'R150.00', 'R1150.00']],
  ['without a rate', ['report_financial_status_vat'], undefined, ['R1150.00', 'R0.00', 'R1150.00']],
  ['without VAT', [], 15, ['R1150.00']],
])('the financial status %s', (_, switches, report_financial_status_vat_percent, expected) => {
  generate('Financial Status', {}, ...switches);
  answer('ReportFinancialStatus', {
    report_financial_status_opening_balance: 1150,
    report_financial_status_closing_balance: '-20.5',
    report_financial_status_vat_percent,
  });
  expect(onPaper('.row:nth-child(2) > .cell-money')).toEqual(expected);
  expect(onPaper('.cell-money').at(-1)).toBe('R-20.50');
});

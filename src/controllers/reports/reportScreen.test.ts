/*
 * Drives the report screens through the page as a user would: it opens a report by its title,
 * fills in and submits the form, and feeds replies to the requests that this causes. It then
 * checks the fields sent, the message on the form or the page left for printing. Each test starts
 * from a stored session and a newly opened report screen. The filter tests also set the location
 * on the shared `main` object, which the screens read when a form is submitted.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import type { TypeName } from '../../models';
import { click, enter, storeSession, texts } from '../../test/page';
import { answer, lastRequest, requestsFor } from '../../test/server';
import { find, parse } from '../../toolkit';
import { controller, utils } from '../../utils';
import { main } from '../shell/main';

beforeEach(() => {
  // Only the printing itself is replaced. `setPrintRegion` runs as its argument, so the region is
  // still filled and can be read afterwards.
  vi.spyOn(utils.print, 'handleDoPrint').mockImplementation(() => {});
  // This number matches the one that `doctor(1, …)` gets, which is why Ann is missing from the
  // select further down.
  storeSession({ employer_practice_hpcsa_number: 'MP1' });
  controller('App').init('Report');
});

test.each<[string, TypeName, string[]]>([
  ['Age Analysis', 'ReportAgeAnalysis', ['report_age_analysis_claims', 'report_age_analysis_bill']],
  ['Transaction Age', 'ReportTransactionAge', ['report_transaction_age_claims', 'report_transaction_age_bill']],
  ['Monthly Transactions', 'ReportTransactionMonth', ['report_transaction_month_bill']],
  ['Bills Per Day', 'ReportTransaction', ['report_transaction_bill']],
  ['User Logs', 'ReportUserLog', ['report_user_log_log']],
])('%s opens with its lists empty', (title, type, lists) => {
  click(title);
  click('Generate Report');
  expect(lastRequest(type).fields).toMatchObject(Object.fromEntries(lists.map((name) => [name, ''])));
});

// Months count from zero here, so the form is drawn on 30 November and sent on 1 December.
// Changing one date is enough to keep both: with the end set to 15 November, the start stays at 1
// November.
test.each([
  ['untouched', {}, ['2024-12-01', '2024-12-01']],
  ['with an end of its own', { report_transaction_month_end_date: '2024-11-15' }, ['2024-11-01', '2024-11-15']],
])('a report left open overnight %s has the period that it should', (_, typed, period) => {
  vi.setSystemTime(new Date(2024, 10, 30, 17));
  click('Monthly Transactions');
  enter(typed);
  vi.setSystemTime(new Date(2024, 11, 1, 8));
  click('Generate Report');
  const { report_transaction_month_start_date: start, report_transaction_month_end_date: end } =
    lastRequest('ReportTransactionMonth').fields;
  expect([start, end]).toEqual(period);
});

test.each([
  ['Bills Per Day', 'ReportTransaction', 'report_transaction'],
  ['Monthly Transactions', 'ReportTransactionMonth', 'report_transaction_month'],
] as const)('%s refuses an end before the start', (title, type, prefix) => {
  click(title);
  enter({ [`${prefix}_start_date`]: '2024-03-02', [`${prefix}_end_date`]: '2024-03-01' });
  click('Generate Report');
  // The empty list shows that the check stops the form before anything is sent.
  expect([requestsFor(type), texts('.message')]).toEqual([[], ['End date cannot be before start date.']]);
});

test('a day summary without results names the location to which it kept', () => {
  Object.assign(main, { location: '3', locationName: '<b>Rosebank' });
  click('Day Summary');
  click('Generate Report');
  answer('ReportDaySummary', { report_day_summary_ctx_data: true });
  // The tag appears literally because `refuse` appends the name as text, not as markup.
  expect(texts('.message')).toEqual(['No results found for selected date range. Filtered By <b>Rosebank.']);
  Object.assign(main, { location: null, locationName: null });
});

const doctor = (id: number, name: string) => ({
  practice_contact_id: id,
  practice_contact_doctor_first_name: name,
  practice_contact_doctor_last_name: 'Nel',
  practice_contact_practice_hpcsa_number: `MP${id}`,
});

// `answers` is how many replies a run needs before it prints. `off` lists switches to turn off,
// and `kinds` holds the captions of those left on, which are named only when at least one is off.
test.each<[title: string, type: TypeName, answers: number, off: string[], kinds: string]>([
  ['Day Summary', 'ReportDaySummary', 2, ['report_day_is_scheme_claims'], ', Private Claims'],
  ['Age Analysis', 'ReportAgeAnalysis', 2, ['report_age_analysis_is_120'], ', Current, 30 Days, 60 Days, 90 Days'],
  ['Transaction Age', 'ReportTransactionAge', 2, [], ''],
  ['Bills Per Day', 'ReportTransaction', 2, [], ''],
  ['Daily Audit Trail', 'ReportDailyAuditTrail', 1, [], ''],
  ['Financial Status', 'ReportFinancialStatus', 1, [], ''],
])('%s keeps the focus, and says in its head only what narrowed it', (title, type, answers, off, kinds) => {
  function open(): void {
    controller('App').init('Report');
    click(title);
  }
  function printedLine(): string[] {
    click('Generate Report');
    for (let i = 0; i < answers; i++) answer(type, {});
    // Replacing the form removes the focused button, and focus would fall back to the body if
    // `startRun` did not move it.
    expect(document.activeElement).not.toBe(document.body);
    return texts('.report-filtered', parse(find(document, '#print').innerHTML));
  }
  open();
  answer('PracticeContact', { practice_contact_result: [doctor(1, 'Ann'), doctor(2, 'Ben')] });
  expect(texts('.report-doctor option')).toEqual(['All Doctors', 'DR Ben Nel']);
  expect(printedLine()).toEqual(['']);

  // The first run has replaced the form, so the second needs a new one.
  open();
  Object.assign(main, { location: '3', locationName: 'Rosebank' });
  // The value is not a contact id: 1 selects Ben, whose id is 2.
  enter({ 'practiceContact-select': '1' });
  for (const id of off) document.getElementById(id)?.click();
  expect(printedLine()).toEqual([`Filtered By DR Ben Nel, Rosebank${kinds}`]);
});

test.each([
  ['whose own doctor only its record names', { practice_hpcsa_number: 'MP1' }, 'Rooms', ['All Doctors', 'DR Ben Nel']],
  [
    'whose partners share its number',
    { practice_number: '42' },
    'Rooms 42',
    ['All Doctors', 'DR Ann Nel', 'DR Ben Nel'],
  ],
])('a practice %s reports on all doctors unless one is chosen', (_, record, subject, options) => {
  storeSession({ employer_practice_number: '', employer_practice: { practice_name: 'Rooms', ...record } });
  const ask = (chosen: string) => {
    controller('App').init('Report');
    click('Bills Per Day');
    const partners = [doctor(1, 'Ann'), doctor(2, 'Ben')].map((row) => ({
      ...row,
      practice_contact_practice_number: '42',
    }));
    answer('PracticeContact', { practice_contact_result: partners });
    expect(texts('.report-doctor option')).toEqual(options);
    enter({ 'practiceContact-select': chosen });
    click('Generate Report');
    answer('ReportTransaction', {});
    answer('ReportTransaction', {});
    // With two replies per run, the last but one request is the one that opened this run.
    return [
      requestsFor('ReportTransaction').at(-2)?.fields.report_transaction_practice_contact_id,
      ...texts('.report-subject'),
    ];
  };
  expect(ask('0')).toEqual([undefined, subject]);
  // Either id will do, since what matters is that a chosen doctor is sent and heads the page.
  expect(ask('1')).toEqual([expect.stringMatching(/^[12]$/), expect.stringMatching(/^DR/)]);
});

/*
 * Runs the practice performance screen against simulated answers, from its two selects to the
 * figures, messages and offers to send or print. `draw` puts the screen on the page with the
 * charts replaced by spies, and `open` also answers the selects and the first report. From there a
 * test clicks a tab by its title and answers the request that follows. Two tables check the rules
 * for discipline codes and scheme labels without a page.
 */
import { expect, test, vi } from 'vitest';
import { isAuxiliaryDiscipline } from '../../models/practice/disciplines';
import { click, enter, host, storeSession, texts } from '../../test/page';
import { answer, lastRequest, requestsFor } from '../../test/server';
import { find } from '../../toolkit';
import { controller } from '../../utils';
import { main } from '../shell/main';
import { schemeLabel } from './performanceFigures';

/**
 * Doctor 1 gets MP1, the number that `draw` gives the session unless told otherwise, which makes
 * him the practice's own doctor and the first choice.
 */
const doctor = (id: number, name: string) => ({
  practice_contact_id: id,
  practice_contact_doctor_first_name: 'A',
  practice_contact_doctor_last_name: name,
  practice_contact_practice_number: `000000${id}`,
  practice_contact_practice_hpcsa_number: `MP${id}`,
});
const answerDoctors = () =>
  answer('PracticeContact', { practice_contact_result: [doctor(1, 'One'), doctor(2, 'Two')] });
const answerLocations = () => answer('Pos', { pos_result: [{ pos_id: 4, pos_location: 'Rooms' }] });
const INCOME = { report_income_summary_results: ['any'] };
const message = () => texts('#practiceperformance-validation');

/**
 * An empty MP number leaves the practice without a doctor of its own. The bar chart spy is
 * returned so that a test can read the labels that were passed to it.
 */
function draw(practice_discipline_code = '014', employer_practice_hpcsa_number = 'MP1') {
  const employer_practice = { practice_name: 'Test Practice', practice_discipline_code };
  storeSession({ employer_practice, employer_practice_hpcsa_number });
  const charts = controller('Charts');
  for (const kind of ['setViewLineChart', 'setViewPieChart'] as const) vi.spyOn(charts, kind).mockReturnValue();
  const bars = vi.spyOn(charts, 'setViewBarChart').mockReturnValue();
  const practicePerformance = {
    practice_performance_start_date: '2024-03-01 00:00:00',
    practice_performance_end_date: '2024-03-15 23:59:59',
  };
  controller('PracticePerformance').handleSetView({ el: host(), practicePerformance });
  return bars;
}

/**
 * The income summary is answered last, as its request goes out only when both selects are settled.
 */
function open(discipline?: string) {
  const bars = draw(discipline);
  answerDoctors();
  answerLocations();
  answer('ReportIncomeSummary', INCOME);
  return bars;
}

/**
 * Positions count from 0. The select is found through its host, and its own id is then used to
 * enter the value of the option.
 */
function chooseOption(hostId: string, position: number): void {
  const select = document.querySelector<HTMLSelectElement>(`#${hostId} select`);
  enter({ [select?.id ?? '']: select?.options[position]?.value ?? '' });
}

test('the first request waits for both selects, and carries what they show', () => {
  // Location 4 is the one that `answerLocations` calls Rooms; the request carries that name and
  // not the id.
  main.location = '4';
  draw();
  answerDoctors();
  // Generating too early sends nothing, and once the locations arrive there is one request, not
  // two.
  click('Generate');
  expect(requestsFor('ReportIncomeSummary')).toEqual([]);
  answerLocations();
  // `main` is shared by the tests of this module, so the location is put back.
  main.location = null;
  expect(requestsFor('ReportIncomeSummary').map(({ fields }) => fields)).toEqual([
    {
      report_income_summary_start_date: '2024-03-01 00:00:00',
      report_income_summary_end_date: '2024-03-15 23:59:59',
      report_income_summary_location: 'Rooms',
      report_income_summary_att_doc: '0000001',
    },
  ]);
});

test('without selects the figures are those of the practice, and an excess of remittances is negative', () => {
  draw();
  // A refusal and an empty list both leave a select out, and the screen goes on without it.
  lastRequest('PracticeContact').refuse();
  answer('Pos', { pos_result: [] });
  answer('ReportIncomeSummary', { ...INCOME, report_income_summary_total_era_amount_received: '10.1' });
  expect(texts('.doctor')).toEqual(['Test Practice']);
  // Nothing but the amount received is given, so the fourth tile shows 0.00 less 10.10, with the
  // minus sign behind the R.
  expect(texts('.figure-tiles dt + dd').slice(0, 4)).toEqual(['R0.00', 'R0.00', 'R10.10', 'R-10.10']);
});

// The number is what limits a request to one doctor. Without it the server is asked about the
// whole practice, so the heading must name the practice too.
test('a doctor without a number heads no figures, as they are those of all', () => {
  draw();
  answer('PracticeContact', {
    practice_contact_result: [{ ...doctor(1, 'One'), practice_contact_practice_number: '' }],
  });
  answerLocations();
  expect(lastRequest('ReportIncomeSummary').fields).not.toHaveProperty('report_income_summary_att_doc');
  answer('ReportIncomeSummary', INCOME);
  expect(texts('.doctor')).toEqual(['Test Practice']);
});

test('a practice without a doctor of its own begins with the figures of all, until one is chosen', () => {
  draw('014', '');
  answerDoctors();
  answerLocations();
  expect(lastRequest('ReportIncomeSummary').fields).not.toHaveProperty('report_income_summary_att_doc');
  expect(texts('#practiceperformance-attdoctor option')).toEqual(['All Doctors', 'DR A One', 'DR A Two']);
  // Position 2 is DR A Two, because All Doctors takes position 0.
  chooseOption('practiceperformance-attdoctor', 2);
  click('Generate');
  expect(lastRequest('ReportIncomeSummary').fields.report_income_summary_att_doc).toBe('0000002');
});

test('heading and subject stay with the figures on show', async () => {
  open();
  chooseOption('practiceperformance-attdoctor', 1);
  // From January 2022 to March 2024 is more than a year, so the click on the next tab is turned
  // down. The income summary stays on show, and the heading and the e-mail's subject must still
  // describe it and its doctor.
  enter({ practice_performance_start_date: '2022-01-01' });
  click('Billing Statistics');
  expect(message()).toEqual(['Date range longer than a year.']);
  expect([texts('.doctor'), texts('.practiceperformance-heading h2')]).toEqual([['DR A ONE'], ['Income Summary']]);
  controller('PracticePerformance').handleDoEmailPracticePerformance('desk@example.com');
  const { fields } = await vi.waitFor(() => lastRequest('EmailSend'));
  expect(fields.email_send_subject).toMatch(/^Income Summary \d{4}-/);
});

test('the comparison needs no start, but one that fails the checks stays in reach', () => {
  open();
  const start = find(document, '#practice_performance_start_date');
  click('Monthly Comparison');
  expect(start.className).toContain('display-none');
  // A year and month alone are no whole date. If the field stayed hidden, the user could not
  // correct what the message complains about.
  enter({ practice_performance_start_date: '2024-03' });
  click('Monthly Comparison');
  expect([start.className, message()]).toEqual([
    expect.not.stringContaining('display-none'),
    ['Invalid input, date required.'],
  ]);
});

test('the comparison takes any range, has bars for three months, and is headed by the months that came', () => {
  const bars = open();
  // This start lies after the end, which does no harm here because the comparison does not use it.
  enter({ practice_performance_start_date: '2030-01-01' });
  click('Monthly Comparison');
  // The bars take the first three months. The period in the heading reaches back to the fourth and
  // starts on the first of that month, so 2023-12-09 gives 2023-12-01.
  const months = ['2024-03-01', '2024-02-01', '2024-01-01', '2023-12-09'];
  answer('ReportMonthlyComparison', {
    report_monthly_comparison_results: months.map((month) => ({ report_monthly_comparison_month: month })),
  });
  expect(bars.mock.lastCall?.[1].labels).toEqual(['March', 'February', 'January']);
  expect(texts('.month-table thead th')).toHaveLength(4);
  expect(texts('.datespan')[0]).toContain('2023-12-01 / 2024-03-15');
});

test('a month may begin with the evening before, by the clock in Greenwich', () => {
  open();
  click('Monthly Comparison');
  // Two hours ahead of Greenwich, local midnight on 1 March is written as 22:00 on 29 February.
  // The month must therefore be read by the local clock and not cut from the text.
  const midnight = new Date(2024, 2, 1).toISOString();
  const report_monthly_comparison_results = [{ report_monthly_comparison_month: midnight }];
  answer('ReportMonthlyComparison', { report_monthly_comparison_results });
  expect(texts('.month-table thead th').at(-1)).toBe('March');
  expect(texts('.datespan')[0]).toContain('2024-03-01 / 2024-03-15');
});

// An empty list does not settle whether there are results: an amount of 12.5 is shown, whereas the
// text 0.00 counts as nothing and brings the message.
test.each([
  ['figures', 12.5, [], ['R12.50']],
  ['none', '0.00', ['No results found for selected date range.'], []],
])('billing statistics whose list is empty may have %s', (_, amount, messages, shown) => {
  open();
  click('Billing Statistics');
  answer('ReportBillingStatistics', {
    report_billing_statistics_results: [],
    report_billing_statistics_total_procedure: amount,
  });
  expect(message()).toEqual(messages);
  expect(texts('#reportbillingstatistics-summary dd').filter((text) => text === 'R12.50')).toEqual(shown);
});

// A null answer is treated as a failure like a refusal, while an object without a list is a proper
// answer with no results. Only the latter gets the message about the date range.
test.each([
  ['a refusal', () => lastRequest('ReportSchemeRevenue').refuse(), 1, []],
  ['a time-out', () => lastRequest('ReportSchemeRevenue').ontimeout?.(), 1, []],
  ['null', () => answer('ReportSchemeRevenue', null), 1, []],
  ['no schemes', () => answer('ReportSchemeRevenue', {}), 0, ['No results found for selected date range.']],
])('%s is told as what it is, and leaves nothing to send or print', (_, end, failures, messages) => {
  open();
  click('Top Schemes Revenue');
  end();
  expect([texts('.loading-failure').length, message()]).toEqual([failures, messages]);
  expect(texts('.practiceperformance-btn-reports, .practiceperformance-heading, dialog#loading')).toEqual([]);
});

test('a block of schemes is numbered from its own offset, and a late one is dropped', () => {
  open();
  click('Top Schemes Revenue');
  const block = (name: string) => ({ report_scheme_revenue_results: [{ report_scheme_revenue_scheme: name }] });
  answer('ReportSchemeRevenue', block('First'));
  chooseOption('report-span', 2);
  const late = lastRequest('ReportSchemeRevenue');
  chooseOption('report-span', 3);
  // Blocks hold ten schemes, so the third starts at offset 20 and its first row is number 21. The
  // second block, answered after the third, must not replace it.
  expect(lastRequest('ReportSchemeRevenue').fields).toMatchObject({
    report_scheme_revenue_current_ctx: '20',
    report_scheme_revenue_att_doc: '0000001',
  });
  answer('ReportSchemeRevenue', block('Third'));
  late.answer(block('Second'));
  expect(texts('.row:not(.row-heading) > :is(.cell-code, .cell-main)')).toEqual(['21', 'Third']);
});

test('nothing is offered for print while the tips or a block of ranks are missing', async () => {
  // The offers are polled for, as they may appear some time after an answer. A count of 0 can hold
  // straight away, so the test lets pending work run before it checks again after the refusal.
  const expectOffers = (count: number) =>
    vi.waitFor(() => expect(texts('.practiceperformance-btn-reports button')).toHaveLength(count));
  const schemes = { report_scheme_revenue_results: [{ report_scheme_revenue_scheme: 'First' }] };
  open();
  await expectOffers(0);
  lastRequest('PracticePerformanceTips').refuse();
  await Promise.resolve();
  await expectOffers(0);

  // The schemes get their two buttons although the tips were refused on the tab before. A block
  // that fails takes the buttons away, and one that arrives brings them back.
  click('Top Schemes Revenue');
  answer('ReportSchemeRevenue', schemes);
  await expectOffers(2);
  chooseOption('report-span', 2);
  answer('ReportSchemeRevenue', null);
  await expectOffers(0);
  chooseOption('report-span', 1);
  answer('ReportSchemeRevenue', schemes);
  await expectOffers(2);
});

test('tips come in their order, as text', () => {
  open();
  const lines = [{ performance_tip_description_name: '<b>now</b>' }];
  answer('PracticePerformanceTips', {
    practice_performance_tips_results: [
      { performance_tip_name: 'B', performance_tip_description: lines },
      { performance_tip_name: 'A' },
    ],
  });
  // B stays before A, so nothing is sorted by name, and the tags in a line show as characters.
  expect(texts('#ppt-0, #ppt-1')).toEqual(['B<b>now</b>', 'A']);
});

test.each([
  ['014', ['Top Medicines', 'Top Materials']],
  ['081', ['Top Medicines', 'Top Materials']],
  ['54', ['Top Lab Codes', 'Top Medicines']],
  ['09', []],
])('discipline %s ranks, beyond diagnoses and procedures: %j', (code, more) => {
  open(code);
  click('Billing Statistics');
  answer('ReportBillingStatistics', { report_billing_statistics_results: ['any'] });
  expect(texts('.rank-row h4').slice(2)).toEqual(more);
  // Each further ranking brings a tile of its own: four tiles for discipline 09, six for the
  // others.
  expect(texts('.figure-tiles dt')).toHaveLength(4 + more.length);
});

test('an auxiliary code has two or three digits', () => {
  // One digit, four digits or a leading space are not accepted.
  expect(['08', '008', '109', '8', ' 08', '0109'].filter((code) => isAuxiliaryDiscipline(code, false))).toEqual([
    '08',
    '008',
    '109',
  ]);
});

// A plan in brackets is preferred to the name around it, and a long name without one is cut, here
// to 16 characters. An unclosed bracket is left as it is, and brackets in reverse order give an
// empty label.
test.each([
  ['ALPHA MEDICAL (BETA PLAN)', 'BETA PLAN'],
  ['GAMMA HEALTH INSURANCE SCHEME', 'GAMMA HEALTH INS'],
  ['DELTA (OPEN', 'DELTA (OPEN'],
  [') DELTA (', ''],
])('%s is labelled "%s"', (name, label) => expect(schemeLabel(name)).toBe(label));

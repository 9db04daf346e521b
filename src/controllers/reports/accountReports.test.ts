/*
 * Drives the account statement and the account age table through the page, with a test server that
 * answers when a test tells it to. A statement runs in a fixed order: the list of people is
 * answered, options are set, the opening answer brings the keys, and batches bring the rows.
 * Printing follows three seconds after the last batch, so tests of it use fake timers. Two tests
 * skip the page and call `statementTotals` and `partOf` with the same fixture rows.
 */
import { expect, test, vi } from 'vitest';
import type { DependantRow } from '../../models/membership/records';
import type { Transaction } from '../../models/reports/batched';
import { click, consoleLines, host, storeSession, texts } from '../../test/page';
import { openAccount, personRow } from '../../test/people';
import { answer, lastRequest, requestsFor } from '../../test/server';
import { find, setSelect } from '../../toolkit';
import { controller, newController, Store, utils } from '../../utils';
import { convertMedicalDependentToPerson } from '../accounts/people';
import { partOf, statementTotals } from './statement';

const daysAgo = (days: number) => new Date(Date.now() - days * 86_400_000).toISOString();

/**
 * The total stays 500 whatever the two shares are, so a sum that took the total for a debt would
 * show up at once.
 */
const owing = (bill_timestamp: string, bill_scheme_liable: number, bill_patient_liable: number): Transaction => ({
  bill_id: 1001,
  bill_person: { person_first_name: 'Ann', person_last_name: 'Dube' },
  bill_bill: { bill_id: 1001, bill_timestamp, bill_total: 500, bill_scheme_liable, bill_patient_liable },
});

const line = { bill_item_bill_id: 1001, bill_item_code: '0190', bill_item_total: 500 };
const material = { ...line, bill_item_code: '910034001', bill_item_type: 'material' };

/**
 * The row shows 2024-02-22 from `pay_meta_dos`, yet the detailed statement lists it above a claim
 * of 2024-03-01, because the order goes by `pay_timestamp`. The tags in the reference must come
 * out as plain text.
 */
const payment: Transaction = {
  pay_id: 1001,
  pay_pay: { pay_uuid: 'p', pay_total: 120, pay_timestamp: '2024-03-02T09:00:00' },
  pay_meta: { pay_meta_pay_uuid: '<b>7</b>', pay_meta_dos: '2024-02-22' },
  pay_item: [{ ...line, bill_item_pay_total: 120 }],
};

const journal: Transaction = {
  journal_id: 1001,
  journal_journal: { journal_uuid: 'j', journal_total: 30, journal_timestamp: '2024-03-03T09:00:00' },
  journal_meta: { journal_meta_type: '<i>' },
  journal_item: [{ ...material, bill_item_journal_total: 30 }],
};

test('a remittance counts as a payment, and the sums come from the claims alone, of which a deleted one owes nothing', () => {
  const bill_item = [
    { EraAmount: 100, bill_item_paid_scheme_liable: 20.1, bill_item_journal_total: 30 },
    { bill_item_paid_patient_liable: 0.2, bill_item_journal_total: -5 },
  ];
  // Scheme payments are 100 + 20.1 = 120.10, hence 12,010 cents, and the -5 leaves the journalled
  // sum at 3000. The separate payment rows of 120 and the journal of 30 add nothing to these sums.
  const claim = { ...owing(daysAgo(0), 10, 5.5), bill_item };
  const deleted = { ...owing(daysAgo(0), 10, 5.5), bill_status: { bill_status_name: 'deleted' } };
  // Both claims are counted, though the debts of 1000 and 550 cents come from the standing one.
  // The three payments are the row given twice and the claim line with an `EraAmount`.
  expect(statementTotals([claim, deleted, payment, payment, journal])).toEqual({
    counts: { claims: 2, payments: 3 },
    cents: { schemeOwes: 1000, patientOwes: 550, schemePaid: 12_010, patientPaid: 20, journalled: 3000 },
  });
});

test('a detailed statement lists newest first, keeps its lines over batches, prints late and mails its own account', async () => {
  vi.useFakeTimers();
  const print = vi.spyOn(utils.print, 'handleDoPrint').mockImplementation(() => {});
  storeSession();
  const account = { account_account: { account_uuid: '1@0007' }, account_dependent: [{ person_dob: '2020-01-05' }] };
  newController('ReportAccountStatement').handleSetView({ el: host(), account });
  answer('MedicalSchemeDependentList', {
    medical_scheme_dependent_list_result: [personRow(7, 'Busi'), personRow(8, 'Ayanda')],
  });
  const select = find<HTMLSelectElement>(document, '#report_account_statement_dependent select');
  setSelect(select, 1, { notify: true });
  // Payments are ticked from the start, so the third click takes them out, and the title later
  // reads "Claims, Journals". The payment row is still listed below, as the page shows what the
  // server sends.
  for (const name of ['detailed', 'outstanding', 'include_payments'])
    document.getElementById(`report_account_statement_${name}`)?.click();
  click('Generate Report');
  // `%7B` is an encoded opening brace, which would mean that an object had been written into the
  // address.
  expect(lastRequest('ReportAccountStatement').url).not.toContain('%7B');
  expect(lastRequest('ReportAccountStatement').fields).toMatchObject({ report_account_statement_bill: '' });
  // Eleven keys make two batches, as ten go at a time. The payment then comes in both answers and
  // must be listed once, with its line intact.
  answer('ReportAccountStatement', { report_account_statement_ctx_data: [...'abcdefghijk'] });
  answer('ReportAccountStatement', { report_account_statement_bill: [payment, journal] });
  // Its one line is inactive, so the expected rows end with the claim itself and no line below it.
  const reversed = {
    ...owing('2024-03-01T09:00:00', 0, 350),
    bill_status: { bill_status_name: 'reversed' },
    bill_item: [{ ...line, bill_item_active: false }],
  };
  answer('ReportAccountStatement', { report_account_statement_bill: [payment, reversed] });

  expect(texts('#report-bill .row:not(.row-heading)').map((text) => text.replace(/\s/g, ''))).toEqual([
    expect.stringMatching(/^2024-03-03jJournal\(<i>\).*R30\.00/),
    '1001:0201-910034001R30.00',
    expect.stringMatching(/^2024-02-22<b>7<\/b>PrivatePatientPayment\(Cash\).*R120\.00/),
    '1001:0190R120.00',
    expect.stringMatching(/^2024-03-011001\(Reversed\)AnnDube.*R500\.00R0\.00R350\.00/),
  ]);
  expect(texts('.paper-title dd').slice(1, 3)).toEqual(['Ayanda Dube', 'Outstanding Only, Claims, Journals']);
  // One millisecond before the three seconds are over there is neither a print nor a button. The
  // e-mail button can be clicked only after the next step.
  vi.advanceTimersByTime(2999);
  expect([print.mock.calls.length, texts('button')]).toEqual([0, []]);
  vi.advanceTimersByTime(1);
  expect(print).toHaveBeenCalledOnce();
  click('Email Statement');
  expect((await vi.waitFor(() => lastRequest('EmailSend'))).fields).toMatchObject({
    email_send_account_uuid: '1@0007',
    email_send_attachment: expect.stringContaining('R350.00'),
  });
});

/**
 * The third argument is the dependant code. The people of `cash` have none, which makes theirs a
 * private account.
 */
const family = [personRow(1, 'Ann', '00'), personRow(2, 'Busi', '01'), personRow(5, 'Ela', '02')];
const cash = [personRow(3, 'Cebo'), personRow(4, 'Dumi')];

/** Of an account that was last viewed for its last person. */
function printStatement(people: DependantRow[], chosen?: number, rows: Transaction[] = []): void {
  storeSession();
  // The comparison is by identity, so the scheme is set for the `family` constant itself and not
  // for a copy or slice of it. The last person is put on the account to show that the statement
  // does not take its name from there.
  const account = {
    account_account: { account_uuid: '1@0007' },
    account_dependent: people.slice(-1).map(convertMedicalDependentToPerson),
    account_medical_dependent: people.filter((row) => row.medical_scheme_dependent_code),
    account_medical_scheme: people === family ? { medical_scheme_admin_id: 5 } : undefined,
  };
  newController('ReportAccountStatement').handleSetView({ el: host(), account });
  answer('MedicalSchemeDependentList', { medical_scheme_dependent_list_result: people });
  const select = find<HTMLSelectElement>(document, '#report_account_statement_dependent select');
  // Compared with `undefined` because 0 is a real choice: it picks the first person.
  if (chosen !== undefined) setSelect(select, chosen, { notify: true });
  document.getElementById('report_account_statement_detailed')?.click();
  click('Generate Report');
  // A single key means a single batch, so the next answer completes the report.
  answer('ReportAccountStatement', { report_account_statement_ctx_data: ['a'] });
  answer('ReportAccountStatement', { report_account_statement_bill: rows });
}

test.each([
  ['the whole family', family, undefined, 'Ann Dube', ['8001010001080', '0007', '00']],
  ['one of them', family, 1, 'Busi Dube', ['8001010002080', '0007', '01']],
  ['one of a private account', cash, 0, 'Cebo Dube', ['8001010003080', '0007']],
  ['a private account', cash, undefined, 'Cebo Dube, Dumi Dube', ['0007']],
  ['one person alone', cash.slice(1), undefined, 'Dumi Dube', ['8001010004080', '0007']],
])('a statement for %s names whom it is for, not who was chosen last', (_, people, chosen, name, facts) => {
  printStatement(people, chosen);
  expect(texts('.paper-name')[0]).toBe(name);
  // Facts that do not apply leave empty cells. Dropping them lets a missing code or identity
  // number show as a shorter list.
  expect(texts('.paper-parties dd').filter(Boolean)).toEqual(facts);
});

test.each([
  ['a payment and a journal', [payment, journal], 0],
  ['a claim among them', [payment, owing('2024-03-01', 1, 2)], 7],
  ['nothing', [], 7],
])('a statement with %s sums what there is, and says that the sums are of its claims', (_, rows, count) => {
  printStatement(cash, undefined, rows);
  const [claims, payments, ...sums] = texts('.report-figures dt, .paper-sums dt');
  expect([claims, payments]).toEqual(['Number Of Claims', 'Number Of Payments']);
  // With a count of 0 the expected array is empty, so payments and journals without a claim must
  // show no sums at all. An empty statement still shows all seven.
  expect(sums).toEqual(Array(count).fill(expect.stringMatching(/ On These Claims$/)));
});

const remittedTo = (...accounts: (string | undefined)[]): Transaction => ({
  ...payment,
  pay_pay: { ...payment.pay_pay, pay_total: 45_000 },
  pay_medical_scheme: { medical_scheme_admin_id: 5 },
  pay_item: accounts.map((bill_item_account_uuid, i) => ({
    ...line,
    bill_item_code: `${i}`,
    bill_item_account_uuid,
    bill_item_pay_total: 100.1 + i,
  })),
});

// Lines of the exact account win over those of its number at another location. Without them, a
// bare number counts, and so does a number found at one other location. Two other locations leave
// it open whose lines they are, so nothing is shown.
test.each<[string[], (string | undefined)[]]>([
  [
    ['R201.20', '0', '1'],
    ['1@0007', '1@0007', '2@0007', '1@0008'],
  ],
  [
    ['R101.10', '1'],
    ['2@0007', '0007'],
  ],
  [
    ['R201.20', '0', '1'],
    ['2@0007', '2@0007', '1@0008'],
  ],
  [['R0.00'], ['2@0007', '3@0007', undefined]],
  [['R0.00'], ['1@0008']],
  [
    ['R45000.00', '0', '1'],
    [undefined, undefined],
  ],
  [['R45000.00'], []],
])('a statement for 1@0007 shows %j of a remittance on lines of %j', (expected, accounts) => {
  printStatement(cash, undefined, [remittedTo(...accounts)]);
  // The first row is the heading and the second the payment. The rest are its lines, whose
  // one-digit code follows the colon.
  const [, head = '', ...lines] = texts('#report-bill .row');
  expect([/R\d+\.\d\d/.exec(head)?.[0], ...lines.map((text) => /: (\d)/.exec(text)?.[1])]).toEqual(expected);
});

// Without a location, the bare number matches itself, and two locations of that number are again
// ambiguous and give no lines.
test.each([
  [['0007', '2@0007'], ['0007']],
  [['1@0007', '2@0007'], []],
])('of lines of %j, an account without a location has those of %j', (accounts, expected) => {
  const { pay_item } = partOf('0007', remittedTo(...accounts));
  expect(pay_item?.map((line) => line.bill_item_account_uuid)).toEqual(expected);
});

const accountOf = (code: string) => ({
  account_account: { account_uuid: `1@${code}` },
  account_dependent: [{ person_id: 1, person_first_name: 'Ann', person_last_name: 'Dube' }],
  account_status: { account_status_name: 'active' },
});

/**
 * Returns the batch that is still waiting, so that the caller decides whether the page is left
 * before or after its answer.
 */
function askForStatement() {
  click('Statement');
  click('Generate Report');
  answer('ReportAccountStatement', { report_account_statement_ctx_data: ['a'] });
  return lastRequest('ReportAccountStatement');
}

function openBill(): void {
  click('Bills');
  answer('AccountFull', { account_full_res: [accountOf('0007')] });
  find(document, '#accountbill-info');
}

// Each pair holds the number of prints when the page is left before the batch is answered, and
// when it is left after drawing but within the three seconds. Going home differs: a drawn
// statement still prints, an unfinished one does not.
test.each<[string, () => unknown, [whileComing: number, onceDrawn: number]]>([
  ['another of its tabs', () => click('Notes'), [1, 1]],
  ['a bill of its patient', openBill, [1, 1]],
  ['its account anew', () => controller('Account').reopenAccount(), [1, 1]],
  ['home', () => controller('App').init(), [0, 1]],
  ['another account', () => openAccount(accountOf('0008')), [0, 0]],
  ['another statement', askForStatement, [0, 0]],
  ['a log-out', () => Store.killSession(), [0, 0]],
])('a statement that is left for %s still prints only where it should', (_, leave, expected) => {
  vi.useFakeTimers();
  const print = vi.spyOn(utils.print, 'handleDoPrint').mockImplementation(() => {});
  // `false` runs first, which gives the order of the expected pair. The spy is cleared in each
  // round so that the first print is not counted again.
  const printed = [false, true].map((isDrawn) => {
    print.mockClear();
    storeSession();
    openAccount(accountOf('0007'));
    // The request is kept because leaving may send others, after which the last request could be a
    // different one.
    const batch = askForStatement();
    if (!isDrawn) leave();
    batch.answer({ report_account_statement_bill: [payment] });
    if (isDrawn) leave();
    vi.advanceTimersByTime(3000);
    return print.mock.calls.length;
  });
  expect(printed).toEqual(expected);
});

/**
 * The returned function reads the cells anew at each call, and takes in the loading message so
 * that a failure shows up in the same list.
 */
function openAgeTable() {
  const el = host();
  controller('ReportAgeAnalysisAccount').handleSetView({ el, reference: '1@0007' });
  return () => texts('.row:not(.row-heading) > .cell, .report-loading', el);
}

test('the age table adds both debtors, and takes a credit off its bucket', () => {
  const shown = openAgeTable();
  expect(lastRequest('ReportAgeAnalysisAccount').fields).toMatchObject({ report_age_analysis_account_bill: '' });
  answer('ReportAgeAnalysisAccount', {
    report_age_analysis_account_ctx_data: ['a'],
    report_age_analysis_account_total_billed: 900,
  });
  // The second bucket is 100 - 30 = 70. The scheme owes 0.1 + 100 = 100.10 and the patient 0.2 -
  // 30 + 7 = -22.80, together 77.30. The reversed bill adds nothing, and the 900 comes from the
  // opening answer.
  answer('ReportAgeAnalysisAccount', {
    report_age_analysis_account_bill: [
      owing(daysAgo(1), 0.1, 0.2),
      owing(daysAgo(40), 100, 0),
      owing(daysAgo(45), 0, -30),
      owing(daysAgo(400), 0, 7),
      { ...owing(daysAgo(1), 50, 60), bill_status: { bill_status_name: 'reversed' } },
    ],
  });
  expect(shown()).toEqual(['R0.30', 'R70.00', 'R0.00', 'R0.00', 'R7.00', 'R100.10', 'R-22.80', 'R77.30', 'R900.00']);
});

test.each([
  ['nothing billed is a row of zeros', {}, Array(9).fill('R0.00')],
  ['an answer of null is a failure', null, ['Not everything could be loaded. Please try again.']],
])('%s, without a batch', (_, opened, expected) => {
  const shown = openAgeTable();
  answer('ReportAgeAnalysisAccount', opened);
  // The one request is the opening one: without keys this table asks for no batch, unlike the
  // statement.
  expect([shown(), requestsFor('ReportAgeAnalysisAccount').length]).toEqual([expected, 1]);
});

test('a late failure of the age table closes no dialog that was opened since', () => {
  openAgeTable();
  const opener = document.body.appendChild(document.createElement('button'));
  opener.addEventListener('click', () => controller('Lightbox').setViewFullscreen('A note'));
  opener.click();
  // The refusal comes while the note is open. It must reach the console and leave the dialog
  // standing.
  lastRequest('ReportAgeAnalysisAccount').refuse('No ages.');
  expect([texts('dialog').join(), consoleLines().join()]).toEqual([
    expect.stringContaining('A note'),
    expect.stringContaining('No ages.'),
  ]);
});

/** The reports agree with each other and with the ledger, to the cent. Every figure is read off a printed paper. */
import type { Locator, Page } from '@playwright/test';
import { submitBill } from '../../server/bills/submission';
import { day } from '../../server/frame/clock';
import type { Database } from '../../server/frame/database';
import { setLineDeleted } from '../../server/ledger/marks';
import { bookPayment } from '../../server/ledger/money';
import { capturedBill } from '../../server/seed/capturedBill';
import { GENERAL_PRACTICE } from '../../server/seed/practices';
import { openAccount } from '../accounts/steps';
import { expect, test } from '../fixtures';
import { logIn } from '../steps';
import { printed } from './paperSteps';
import { centsIn, figureOf, generate, openReport } from './reportSteps';

/**
 * Both days belong to the period, as with BETWEEN in the queries.
 */
type Period = [start: string, end: string];

/**
 * Read once, so that the periods and the bookings below all start from the same moment.
 */
const now = new Date();
/**
 * Date carries values that are out of range: in January the month before is December of the last
 * year. Noon keeps the day the same when the clock shifts by an hour.
 */
const ofLastMonth = (date: number) => new Date(now.getFullYear(), now.getMonth() - 1, date, 12);
/**
 * Day 0 of this month is the last day of the month before, whatever its length.
 */
const LAST_MONTH: Period = [day(ofLastMonth(1)), day(new Date(now.getFullYear(), now.getMonth(), 0, 12))];
/**
 * Keeps the year and the month with their hyphens, as in '2024-05-', and puts the first day behind
 * them.
 */
const THIS_MONTH: Period = [`${day(now).slice(0, 8)}01`, day(now)];

/**
 * An SQL expression for use inside sum(). Bills count as positive and payments as negative
 * amounts, hence the minus signs where receipts are asked for.
 */
const OWED = 'scheme_cents + patient_cents';

const sum = (cents: number[]) => cents.reduce((total, part) => total + part, 0);
const centsOf = async (amounts: Locator) => Promise.all((await amounts.all()).map(centsIn));
const sumOf = async (amounts: Locator) => sum(await centsOf(amounts));
const grand = (paper: Page, label: string) => centsIn(figureOf(paper.locator('#report-summary'), label));

/** The last amount of the row with this name. */
const lineOf = (paper: Page, label: string) =>
  centsIn(
    paper
      .locator('.row', { has: paper.getByText(label, { exact: true }) })
      .locator('.cell-money')
      .last(),
  );

/**
 * Opens the form, fills in the period if there is one, lets the caller set further choices, and
 * gives back the printed page. The callback comes last because it works on the opened form;
 * without a period the form's own preset stands. Calls must follow one another, as they share one
 * page.
 */
async function print(page: Page, title: string, period?: Period, choose?: () => Promise<unknown>): Promise<Page> {
  await openReport(page, title);
  if (period) {
    await page.getByLabel('Start Date').fill(period[0]);
    await page.getByLabel('End Date').fill(period[1]);
    await page.keyboard.press('Escape');
  }
  await choose?.();
  return printed(page, () => generate(page));
}

/**
 * Both arguments become part of the SQL text, so they have to come from constants in this file. A
 * sum over no rows is null and turns into 0, which is why the tests insist on figures other than
 * 0.
 */
const inLedger = (db: Database, what: string, condition = 'true') =>
  Number(
    db
      .prepare(`SELECT ${what} FROM counted_entries WHERE practice_id = ${GENERAL_PRACTICE} AND ${condition}`)
      .pluck()
      .get(),
  );

/** What reports are apt to count differently: a deleted line, and one payment with write-offs on two accounts. */
function bookAwkwardCases(db: Database): void {
  // Everything is captured on the 15th of last month and so falls within LAST_MONTH.
  const clerk = { db, practiceId: GENERAL_PRACTICE, at: ofLastMonth(15) };
  // The day of service lies 70 days back. The first of last month is at most 61 days ago, so these
  // bills are served before the period and captured within it; a report that went by the day of
  // service would miss them.
  const bills = ['Megan', 'Ayanda'].map((patient) =>
    submitBill(clerk, capturedBill(db, { patient, age: 70, diagnosis: 'J06.9', codes: ['0190', '4188'] })),
  );
  // The first line of each bill stays; only those after it are marked as deleted.
  for (const bill of bills) for (const line of bill.lines.slice(1)) setLineDeleted(clerk, bill, line, true);
  // One payment covers both bills, with 10 001 cents paid and 333 written off on each. Its date is
  // day -9 of last month, which in May means 22 March, so it also differs from the time of
  // capture.
  bookPayment(clerk, {
    dated: day(ofLastMonth(-9)),
    reference: 'BOTH',
    method: 'Cash',
    journalType: 'Discount',
    lines: bills.map(({ lines }) => ({ lineId: Number(lines[0]?.id), paid: 10_001, journal: 333 })),
  });
}

test.beforeEach(async ({ page, server }) => {
  // Booked before the login, so that no screen can have loaded the older state.
  bookAwkwardCases(server.db);
  await logIn(page);
});

test('last month: what was billed, what was received, the balances, and what is still owed', async ({
  page,
  server,
}) => {
  const claims = await print(page, 'Day Summary Report', LAST_MONTH);
  // The click turns the report from claims to payments.
  const payments = await print(page, 'Day Summary Report', LAST_MONTH, () =>
    page.locator('#report_day_summary_is_claims').click(),
  );
  const transactions = await print(page, 'Transactions Report', LAST_MONTH);
  const trail = await print(page, 'Daily Audit Trail Report', LAST_MONTH);
  const status = await print(page, 'Financial Status Report', LAST_MONTH);
  const nextStatus = await print(page, 'Financial Status Report', THIS_MONTH);
  // Set so that the paper can be held against the whole practice: the ledger queries have no
  // condition on a doctor.
  const month = await print(page, 'Monthly Transactions Report', LAST_MONTH, () =>
    page.getByLabel('Attending Doc').selectOption('Undo'),
  );

  // Goes by the day of capture, not by the day of service or the date on a payment.
  const inPeriod = `date(captured) BETWEEN '${LAST_MONTH[0]}' AND '${LAST_MONTH[1]}'`;
  const booked = (what: string, kinds: string) => inLedger(server.db, what, `${inPeriod} AND kind IN (${kinds})`);
  // The totals row repeats the rows above it and would double each sum.
  const summaryRows = month.locator('#report-summary .row:not(.row-totals)');
  const credited = (label: string) =>
    sumOf(summaryRows.filter({ has: month.getByText(label, { exact: true }) }).locator('[data-label="Credit"]'));

  // Compares every figure with the ledger's. The expected value must not be 0, or empty reports
  // would agree as well. The soft assertion lets the test run on, so that one run names all the
  // reports that differ.
  async function expectAll(what: string, expected: number, figures: Record<string, Promise<number> | number>) {
    expect(expected, what).not.toBe(0);
    for (const [name, figure] of Object.entries(figures)) expect.soft(await figure, `${what}: ${name}`).toBe(expected);
  }

  // The monthly report gives the same amount in three places: its grand total, the sections added
  // up, and the rows of its summary.
  await expectAll('billed', booked(`sum(${OWED})`, `'bill'`), {
    'day summary': grand(claims, 'Amount Claimed'),
    transactions: grand(transactions, 'Amount Claimed'),
    'audit trail': sumOf(trail.locator('.row-totals [data-label="Amount Claimed"]')),
    monthly: centsIn(month.locator('#report-grandtotal [data-label="Debit"]')),
    'monthly sections': sumOf(figureOf(month.locator('#report-bill'), 'Total Debit')),
    'monthly summary': sumOf(summaryRows.locator('[data-label="Debit"]')),
    status: lineOf(status, 'Total Billed'),
  });
  // A bill has one entry for each line, so the bills are counted by distinct id. centsIn serves
  // for plain counts, too.
  await expectAll('bills', booked('count(DISTINCT bill_id)', `'bill'`), {
    'day summary': grand(claims, 'Number Of Claims'),
    transactions: grand(transactions, 'Number Of Claims'),
    'audit trail': grand(trail, 'Number Of Claims'),
    monthly: centsIn(figureOf(month.locator('#report-content-total'), 'Number Of Claims')),
  });

  // Takes in manual payments and remittances but leaves out journals. Of the payment booked above,
  // 10 001 cents a bill count here and the 333 written off do not.
  await expectAll('received', booked(`-sum(${OWED})`, `'payment', 'remittance'`), {
    'day summary': grand(payments, 'Payments Received'),
    status: lineOf(status, 'Total Paid'),
    monthly: (await credited('Payments')) + (await credited('ERA')),
  });
  // The ledger isn't asked for these parts; the two papers only have to agree with each other.
  for (const part of ['ERA Payments', 'Scheme Payments', 'Private Payments']) {
    expect.soft(await grand(payments, part), part).toBe(await lineOf(status, part));
  }

  // Now with the journals, so the same payment counts 10 334 cents a bill.
  await expectAll('credited', booked(`-sum(${OWED})`, `'payment', 'remittance', 'journal'`), {
    monthly: centsIn(month.locator('#report-grandtotal [data-label="Credit"]')),
    status: (await lineOf(status, 'Total Paid')) + (await lineOf(status, 'Total Journals')),
  });
  const closing = await lineOf(status, 'Practice Closing Balance');
  // Has no condition on the kind: whatever was booked in the period must make up the difference
  // between opening and closing balance.
  await expectAll('change of the balance', inLedger(server.db, `sum(${OWED})`, inPeriod), {
    monthly: centsIn(month.locator('#report-summary .row-totals [data-label="Balance"]')),
    status: closing - (await lineOf(status, 'Practice Opening Balance')),
  });
  // One month has to open with the balance at which the month before closed.
  expect(await lineOf(nextStatus, 'Practice Opening Balance')).toBe(closing);

  // Selects the bills captured in the period but takes in all their entries, later payments
  // included, because the reports state what is still owed on them.
  const onItsBills = `bill_id IN (SELECT bill_id FROM counted_entries WHERE kind = 'bill' AND ${inPeriod})`;
  for (const [label, cents] of [
    ['Owed By Scheme', 'scheme_cents'],
    ['Owed By Patient', 'patient_cents'],
  ] as const) {
    await expectAll(label, inLedger(server.db, `sum(${cents})`, onItsBills), {
      'day summary': grand(claims, label),
      transactions: grand(transactions, label),
      'audit trail': grand(trail, label),
    });
  }
});

test('a location narrows every report to its own bills and the money on them', async ({ page, server }) => {
  const LOCATION = 'Mamelodi Clinic';
  const itsBills = `bill_id IN (SELECT bill_id FROM bills JOIN locations USING (pos_id) WHERE pos_location = '${LOCATION}')`;
  const inPeriod = `date(captured) BETWEEN '${LAST_MONTH[0]}' AND '${LAST_MONTH[1]}'`;
  // Gives the amount for this location without its sign. It must be neither 0 nor the amount of
  // the whole practice, because then a report that ignored the location would pass as well.
  const centsThere = (condition: string) => {
    const cents = inLedger(server.db, `abs(sum(${OWED}))`, `${condition} AND ${itsBills}`);
    expect([0, inLedger(server.db, `abs(sum(${OWED}))`, condition)]).not.toContain(cents);
    return cents;
  };
  const billed = centsThere(`${inPeriod} AND kind = 'bill'`);
  const credited = centsThere(`${inPeriod} AND kind <> 'bill'`);
  const owed = centsThere('true');

  // This report has a location field of its own. It is printed before the user bar is set, so that
  // only this field can have narrowed it.
  const month = await print(page, 'Monthly Transactions Report', LAST_MONTH, async () => {
    await page.getByLabel('Attending Doc').selectOption('Undo');
    await page.locator('#report_transaction_month_pos_input select').selectOption(LOCATION);
  });
  // From here on the choice in the user bar has to narrow the reports.
  await page.locator('#userbar-meta-location select').selectOption(LOCATION);
  const status = await print(page, 'Financial Status Report', LAST_MONTH);
  const trail = await print(page, 'Daily Audit Trail Report', LAST_MONTH);
  // The last amount in a totals row is the sum of its buckets. A paper with two lists has two such
  // rows, and both are added.
  const debts = async (paper: Page) => sumOf(paper.locator('.row-totals .cell-money:last-child'));
  const ofSchemes = () => page.locator('#report_age_analysis_account').uncheck();

  expect(await centsOf(month.locator('#report-grandtotal .cell-money'))).toEqual([billed, credited]);
  expect((await lineOf(status, 'Total Paid')) + (await lineOf(status, 'Total Journals'))).toBe(credited);
  // The elements are awaited one after the other, which is needed because each print drives the
  // same page.
  expect([
    await lineOf(status, 'Total Billed'),
    await sumOf(trail.locator('.row-totals [data-label="Amount Claimed"]')),
    await grand(await print(page, 'Day Summary Report', LAST_MONTH), 'Amount Claimed'),
    await grand(await print(page, 'Transactions Report', LAST_MONTH), 'Amount Claimed'),
  ]).toEqual(Array(4).fill(billed));
  // One transaction report holds both lists, while the analysis shows one side at a time and needs
  // two prints for the same sum.
  expect([
    await debts(await print(page, 'Transaction Age Report')),
    (await debts(await print(page, 'Age Analysis Report'))) +
      (await debts(await print(page, 'Age Analysis Report', undefined, ofSchemes))),
  ]).toEqual([owed, owed]);
});

test('owed now: the age reports and the accounts’ age tables, bucket by bucket, and today’s closing balance', async ({
  page,
  server,
}) => {
  /** The five buckets, oldest first, and their sum. */
  const totalsOf = (paper: Page, list: string) => centsOf(paper.locator(`${list} .row-totals .cell-money`));
  // Adds rows column by column: five buckets and the sum. A missing cell becomes NaN, which can't
  // equal the ledger's figure.
  const added = (rows: number[][]) => [0, 1, 2, 3, 4, 5].map((column) => sum(rows.map((row) => Number(row[column]))));

  const patients = await print(page, 'Age Analysis Report');
  const schemes = await print(page, 'Age Analysis Report', undefined, () =>
    page.locator('#report_age_analysis_account').uncheck(),
  );
  const bills = await print(page, 'Transaction Age Report');
  const status = await print(page, 'Financial Status Report');
  // The two sides are added first, since an account's age table doesn't part its buckets by who
  // owes.
  const analysis = added([await totalsOf(patients, '#report-billlist'), await totalsOf(schemes, '#report-claimlist')]);
  expect(added([await totalsOf(bills, '#report-billlist'), await totalsOf(bills, '#report-claimlist')])).toEqual(
    analysis,
  );
  // No period applies here: the sum runs over all the practice's counted entries.
  expect(analysis.at(-1)).toBe(inLedger(server.db, `sum(${OWED})`));
  expect(analysis.at(-1)).toBe(await lineOf(status, 'Practice Closing Balance'));

  // Grouping by account gives one billed person for each, so that no account is opened twice and
  // its debts are not added twice.
  const billedPeople = server.db
    .prepare<[number], string>(
      `SELECT person_first_name || ' ' || person_last_name FROM bills JOIN persons USING (person_id)
      WHERE bills.practice_id = ? GROUP BY account_id`,
    )
    .pluck()
    .all(GENERAL_PRACTICE);
  const tables: number[][] = [];
  for (const name of billedPeople) {
    await openAccount(page, name);
    await expect(page.locator('.age-table .report-loading')).toBeHidden();
    // In the order of the report's columns, oldest first and the sum last, because the rows are
    // added by position.
    const columns = ['120+ Days', '90 Days', '60 Days', '30 Days', 'Current', 'Outstanding'];
    tables.push(await Promise.all(columns.map((label) => centsIn(page.locator(`.age-table [data-label="${label}"]`)))));
  }
  expect(added(tables)).toEqual(analysis);
});

/*
 * Compares the two age reports with the ledger and with each other, follows one payment through to
 * the buckets, and checks that a report which fails midway is not printed. The expected sums and
 * counts come from SQL on the test server's database, the actual ones from the printed papers. The
 * order matters in the first test: the totals read before the payment are the base for the
 * difference at its end.
 */
import type { Page } from '@playwright/test';
import { seededBill } from '../../server/bills/demoBooks';
import { GENERAL_PRACTICE } from '../../server/seed/practices';
import { expect, test } from '../fixtures';
import { expectPaid, gridRows, pickClaim, shown } from '../payments/captureSteps';
import { choose, expectFitsEveryWidth, logIn, press } from '../steps';
import { expectFitForPaper, printed } from './paperSteps';
import { centsIn, enterPeriod, generate, openReport } from './reportSteps';

const ANALYSIS = 'Age Analysis Report';
const TRANSACTIONS = 'Transaction Age Report';

/** The five buckets, oldest first, and their sum. */
const totalsOf = async (paper: Page, list: string) =>
  Promise.all((await paper.locator(`${list} .row-totals .cell-money`).all()).map(centsIn));

/**
 * Takes only the direct rows of the outer lists, one for each debtor or bill, without headings,
 * totals or rows nested deeper.
 */
const groupsOf = (paper: Page) => paper.locator('.age-rows > .list > .row:not(.row-heading, .row-totals)');

test('both age reports show what the ledger holds open, and a payment takes off just its amount', async ({
  page,
  server,
}) => {
  // Adds up the entries of each bill for one side and keeps the bills with more than 0 cents open:
  // a bill of 54 000 cents that is paid in full drops out. Side and debtor go into the statement
  // as SQL text, because column names and expressions can't be bound as parameters.
  const owing = (side: string, debtor: string) =>
    server.db
      .prepare<[number], { cents: number; bills: number; debtors: number }>(
        `SELECT sum(cents) AS cents, count(*) AS bills, count(DISTINCT ${debtor}) AS debtors FROM bills
        JOIN (SELECT bill_id, sum(${side}_cents) AS cents FROM counted_entries GROUP BY bill_id) USING (bill_id)
        WHERE practice_id = ? AND cents > 0`,
      )
      .get(GENERAL_PRACTICE);
  const patients = owing('patient', 'account_id');
  // Many patients may share a scheme, so debtors are told apart by the administrator's id inside
  // the cover's JSON.
  const schemes = owing('scheme', `cover ->> '$.membership.medical_scheme_admin_id'`);
  const periods = page.locator('[id^="report_age_analysis_is_"]');

  await logIn(page);
  await openReport(page, ANALYSIS);
  // all() does not wait for elements, so the count has to be awaited before the loops.
  await expect(periods).toHaveCount(5);
  for (const period of await periods.all()) await period.uncheck();
  await generate(page);
  await expect(page.getByRole('alert')).toHaveText('Invalid Input, Financial Period required.');
  await expectFitsEveryWidth(page);
  for (const period of await periods.all()) await period.check();
  await page.getByText('Detailed').click();
  const ofPatients = await printed(page, () => generate(page));
  const patientTotals = await totalsOf(ofPatients, '#report-billlist');
  await expect(groupsOf(ofPatients)).toHaveCount(Number(patients?.debtors));
  await expect(ofPatients.locator('.age-person', { hasText: 'Imraan Essop' })).toBeVisible();
  await expect(ofPatients.locator('.age-person', { hasText: /Themba Ndlovu - \w+/ })).toBeVisible();
  await expectFitForPaper(ofPatients);
  await expectFitsEveryWidth(page);

  await openReport(page, ANALYSIS);
  // With this box unticked the report lists what schemes owe instead of what patients owe.
  await page.locator('#report_age_analysis_account').uncheck();
  const ofSchemes = await printed(page, () => generate(page));
  const schemeTotals = await totalsOf(ofSchemes, '#report-claimlist');
  await expect(groupsOf(ofSchemes)).toHaveCount(Number(schemes?.debtors));
  await expect(ofSchemes.locator('.age-person')).toHaveCount(0);
  // The last total is the sum of the five buckets before it.
  expect([patientTotals.at(-1), schemeTotals.at(-1)]).toEqual([patients?.cents, schemes?.cents]);

  await openReport(page, TRANSACTIONS);
  const ofBills = await printed(page, () => generate(page));
  expect(await totalsOf(ofBills, '#report-billlist')).toEqual(patientTotals);
  expect(await totalsOf(ofBills, '#report-claimlist')).toEqual(schemeTotals);
  // Here a group is a bill, and one with money open on both sides stands in both lists, so the two
  // counts are added.
  await expect(groupsOf(ofBills)).toHaveCount(Number(patients?.bills) + Number(schemes?.bills));
  await expectFitForPaper(ofBills);
  await expectFitsEveryWidth(page);

  await choose(page, 'Home', 'Payments');
  await pickClaim(page, seededBill(server.db, 'openPrivate').bill_number);
  await expect(shown(page, 'Payment Total')).toHaveValue('540.00');
  await shown(page, 'Payment Ref').fill('TILL1');
  await press(page, 'Auto Allocate');
  await expect(gridRows(page)).toHaveCount(1);
  await press(page, 'Process Payment');
  await expectPaid(page, 'R540.00');
  await openReport(page, ANALYSIS);
  const after = await totalsOf(await printed(page, () => generate(page)), '#report-billlist');
  // Six figures, oldest bucket first: the four older ones stay, while the youngest and the sum
  // each fall by 54 000 cents, which is the R540.00 just paid.
  expect(patientTotals.map((cents, i) => cents - Number(after[i]))).toEqual([0, 0, 0, 0, 54_000, 54_000]);
});

for (const [title, type] of [
  [ANALYSIS, 'ReportAgeAnalysis'],
  [TRANSACTIONS, 'ReportTransactionAge'],
  ['Monthly Transactions Report', 'ReportTransactionMonth'],
] as const) {
  test(`${title}: when the server fails midway it says so, and nothing prints`, async ({ page }) => {
    let [requests, windows] = [0, 0];
    // Installed before the first page loads, so that the page's timers run on a clock which the
    // test can move.
    await page.clock.install();
    // The first two requests are answered and every one from the third on fails.
    await page.route(`**/api/${type}*`, (route) =>
      ++requests > 2 ? route.fulfill({ status: 500 }) : route.continue(),
    );
    page.on('popup', () => windows++);
    await logIn(page);
    await openReport(page, title);
    if (type === 'ReportTransactionMonth') await enterPeriod(page, 60);
    await generate(page);
    await expect(page.locator('.report-loading')).toContainText('Not everything could be loaded. Please try again.');
    // Fires whatever timers fall due in the next five seconds, so a delayed print or another
    // attempt would show itself before the checks.
    await page.clock.runFor(5000);
    await expect(page.locator('#print')).toBeEmpty();
    // Two answered and five failed requests make 7. More would mean that the page had gone on
    // asking.
    expect([requests, windows]).toEqual([7, 0]);
  });
}

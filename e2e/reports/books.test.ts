/*
 * Tests the bookkeeping reports and the user log: who may open them, which day a bill falls on,
 * how VAT is split, in what order rows come, and what a failing server leads to. Most tests fill
 * in a report's form, print it, and compare the paper with the database or with a second print
 * under other settings. Amounts are compared as whole cents, which keeps the sums free of
 * rounding.
 */
import type { Locator, Page } from '@playwright/test';
import { submitBill } from '../../server/bills/submission';
import { day, daysAgo } from '../../server/frame/clock';
import { capturedBill } from '../../server/seed/capturedBill';
import { GENERAL_PRACTICE } from '../../server/seed/practices';
import { addDiagnosis, addLine, openCapture } from '../bills/steps';
import { expect, test } from '../fixtures';
import { choose, dialog, expectFitsEveryWidth, logIn, posted, press } from '../steps';
import { expectFitForPaper, printed } from './paperSteps';
import { enterPeriod, generate, openReport } from './reportSteps';

const TRANSACTIONS = 'Transactions Report';
const AUDIT = 'Daily Audit Trail Report';
const STATUS = 'Financial Status Report';
const LOG = 'User Logs Report';

/**
 * Clicking toggles, so each switch has to be off beforehand.
 */
const switchOn = async (page: Page, ...captions: string[]) => {
  for (const caption of captions) await page.locator('.captioned-switch', { hasText: caption }).click();
};

/** The amounts of each row, in cents. */
const amountsOf = (rows: Locator): Promise<number[][]> =>
  rows.evaluateAll((all) =>
    all.map((row) =>
      [...row.querySelectorAll('.cell-money')].map((cell) => Number(cell.textContent?.replace(/[R.]/g, ''))),
    ),
  );

/**
 * Expects three amounts in a row: without VAT, the VAT, and the total. R100.00 and R15.00 must
 * give R115.00, or 10 000 + 1 500 = 11 500 in cents. A row without a third amount fails, and at
 * least one VAT amount must differ from 0, or a report that never split anything would pass.
 */
async function expectVatAddsUp(rows: Locator): Promise<void> {
  const amounts = await amountsOf(rows);
  expect(amounts.length).toBeGreaterThan(10);
  expect(amounts.map(([without = 0, vat = 0]) => without + vat)).toEqual(amounts.map(([, , total]) => total));
  expect(amounts.some(([, vat]) => vat)).toBe(true);
}

test('the chooser lists eight reports, and refuses the receptionist all but the day summary', async ({ page }) => {
  await logIn(page, 'reception');
  await openReport(page, 'Day Summary Report');
  await choose(page, 'Go Back');
  const titles = page.locator('#reportsearch .cell-main');
  await expect(titles).toHaveCount(8);
  // The first title is the day summary, which the receptionist may open. The other seven must be
  // refused.
  for (const title of (await titles.all()).slice(1)) {
    await title.click();
    await expect(page.getByRole('dialog')).toContainText('Does Not Have Permission');
    // Closes the dialog, which would otherwise still be there for the next title and satisfy the
    // check.
    await page.keyboard.press('Escape');
    await expect(page.locator('#report-output')).toBeHidden();
  }
  for (const name of 'AgeAnalysis TransactionAge DailyAuditTrail Transaction TransactionMonth FinancialStatus UserLog'.split(
    ' ',
  )) {
    // Asks the server directly with the page's login, since a refusal on the screen alone would
    // leave the data open to a plain request.
    expect((await page.request.get(`/api/Report${name}`)).status(), name).toBe(403);
  }
});

test('a back-dated bill moves to its day of service, and the two parts of VAT add up', async ({ page, server }) => {
  const { db } = server;
  // Served six days ago but submitted now, so the two ways of dating it give different days.
  const backDated = capturedBill(db, { patient: 'Megan', age: 6, diagnosis: 'J06.9', codes: ['0190'] });
  const { bill_number } = submitBill({ db, practiceId: GENERAL_PRACTICE, at: new Date() }, backDated);
  // The day is the heading of the section that holds the bill. The exact match keeps a longer
  // number that contains this one from being taken for it.
  const dayOfBill = (paper: Page) =>
    paper.locator('.report-section', { has: paper.getByText(`${bill_number}`, { exact: true }) }).locator('h3');

  await logIn(page);
  await openReport(page, TRANSACTIONS);
  await enterPeriod(page, 30);
  const byCapture = await printed(page, () => generate(page));
  // By default a bill stands under the day on which it was captured.
  await expect(dayOfBill(byCapture)).toHaveText(day());
  await expectFitForPaper(byCapture);

  await openReport(page, TRANSACTIONS);
  await enterPeriod(page, 30);
  await switchOn(page, 'Date Of Service', 'Detailed', 'VAT');
  const byService = await printed(page, () => generate(page));
  await expect(dayOfBill(byService)).toHaveText(day(daysAgo(6)));
  await expectVatAddsUp(byService.locator('.row:not(.row-heading)'));
  await expectFitForPaper(byService);
  await expectFitsEveryWidth(page);
});

test('the audit trail takes at most a month, and has each bill with its lines', async ({ page, server }) => {
  await logIn(page);
  await openReport(page, AUDIT);
  // 42 days are more than any month has, while the 30 entered next are accepted.
  await enterPeriod(page, 42);
  await generate(page);
  await expect(page.getByRole('alert')).toHaveText('Date range longer than a month.');
  await enterPeriod(page, 30);
  const paper = await printed(page, () => generate(page));

  // Each bill has one entry of this kind for each line, so counting them within a bill gives its
  // number of lines. The order is that of the paper, by time of capture.
  const bills = server.db
    .prepare<unknown[], { date: string; lines: number }>(
      `SELECT date(captured) AS date, count(*) AS lines FROM counted_entries WHERE practice_id = ? AND kind = 'bill'
      AND date(captured) >= date(?, '-30 days') GROUP BY bill_id ORDER BY captured, bill_id`,
    )
    .all(GENERAL_PRACTICE, day());
  // A Set keeps the order of first appearance: days 3, 3, 5 become the headings 3, 5.
  await expect(paper.locator('h3')).toHaveText([...new Set(bills.map(({ date }) => date))]);
  const lines = paper
    .locator('.bill-row-lines')
    .evaluateAll((all) => all.map((el) => el.querySelectorAll('.row').length));
  // Compared as ordered lists, so two bills that change places are noticed if their numbers of
  // lines differ.
  expect(await lines).toEqual(bills.map((bill) => bill.lines));
  await expectFitForPaper(paper);
  await expectFitsEveryWidth(page);
});

test('the financial status prints with and without VAT, and the same totals', async ({ page }) => {
  await logIn(page);
  await openReport(page, STATUS);
  await enterPeriod(page, 30);
  const plain = await printed(page, () => generate(page));
  // The same form is used again with its period, so only the VAT setting differs between the two
  // papers.
  await switchOn(page, 'VAT');
  const split = await printed(page, () => generate(page));
  const rowsOf = (paper: Page) => paper.locator('.row:not(.row-heading)');
  await expectVatAddsUp(rowsOf(split));
  // The third amount of each split row must equal the only amount of the same row without VAT.
  expect((await amountsOf(rowsOf(split))).map(([, , total]) => [total])).toEqual(await amountsOf(rowsOf(plain)));
  await expect(split.locator('#report-headder')).toContainText('4120256789');
  for (const paper of [plain, split]) expect(await expectFitForPaper(paper)).toHaveLength(1);
});

test('the user log begins with the bill just captured', async ({ page, server }) => {
  await logIn(page);
  await openCapture(page, 'Themba Ndlovu');
  await addDiagnosis(page, 'J06.9');
  await addLine(page, '0190');
  await posted(page, 'BillNew', () => press(page, 'Submit Claim'));
  await expect(dialog(page).getByRole('button').first()).toBeVisible();
  // The bill just submitted has the highest number.
  const number = server.db.prepare('SELECT max(bill_number) FROM bills').pluck().get();
  await page.reload();

  await openReport(page, LOG);
  const today = await printed(page, () => generate(page));
  // Row 0 is the heading, so row 1 is the newest entry.
  await expect(today.locator('.row').nth(1).locator('.cell')).toHaveText([
    new RegExp(`^${day()} \\d\\d:\\d\\d$`),
    'Thandiwe Mokoena',
    'Add',
    'Bill',
    new RegExp(`With Claim Number : ${number}, On Account With Reference \\d+\\.$`),
  ]);

  await openReport(page, LOG);
  await enterPeriod(page, 150);
  const paper = await printed(page, () => generate(page));
  const times = await paper.locator('.row:not(.row-heading) > .cell-stamp').allTextContents();
  // The stamps begin with year, month and day, so sorting them as text is sorting them by time;
  // reversed, that is newest first. toSorted works on a copy and leaves the list as read.
  expect(times).toEqual(times.toSorted().reverse());
  await expectFitForPaper(paper);
  await expectFitsEveryWidth(page);
});

test('a server that fails in the middle of a report: it says so, and nothing prints', async ({ page }) => {
  // Counts over all four reports, so a window that opens late for one of them is still noticed at
  // the end.
  let windows = 0;
  page.on('popup', () => windows++);
  await logIn(page);
  // The number says how many requests succeed before the rest fail: the audit trail breaks off at
  // its tenth, the financial status at its very first.
  for (const [title, type, answered] of [
    [TRANSACTIONS, 'ReportTransaction', 2],
    [AUDIT, 'ReportDailyAuditTrail', 9],
    [LOG, 'ReportUserLog', 2],
    [STATUS, 'ReportFinancialStatus', 0],
  ] as const) {
    // Starts again for each report, as every route counts its own requests.
    let requests = 0;
    await page.route(`**/api/${type}?*`, (route) =>
      requests++ < answered ? route.continue() : route.fulfill({ status: 500, body: 'Broken.' }),
    );
    await openReport(page, title);
    await enterPeriod(page, 30);
    await generate(page);
    // Has to come before the two checks below, which would pass at once while the report is still
    // loading.
    await expect(page.locator('#report-output')).toContainText('Not everything could be loaded. Please try again.');
    await expect(dialog(page)).toHaveCount(0);
    await expect(page.locator('#print')).toBeEmpty();
  }
  expect(windows).toBe(0);
});

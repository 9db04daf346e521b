/*
 * Compares the day summary with the ledger: first the claims of three months, then the payments a
 * receptionist may see. The first test goes through refused periods before a valid one, and
 * watches the requests and popups while the report loads. The second makes the same report before
 * and after taking a payment and looks at the difference, so seeded payments do not disturb it.
 * Both read their grand totals from the summary section of the printed page.
 */
import type { Page } from '@playwright/test';
import { seededBill } from '../../server/bills/demoBooks';
import { day } from '../../server/frame/clock';
import { GENERAL_PRACTICE } from '../../server/seed/practices';
import { expect, test } from '../fixtures';
import { expectPaid, gridRows, pickClaim, shown } from '../payments/captureSteps';
import { choose, expectFitsEveryWidth, logIn, press } from '../steps';
import { expectFitForPaper, printed } from './paperSteps';
import { centsIn, enterPeriod, figureOf, generate, openReport } from './reportSteps';

const TITLE = 'Day Summary Report';

/**
 * Reads money as cents, but also the number of claims, which is compared as a plain count.
 */
const grandTotal = (paper: Page, label: string) => centsIn(figureOf(paper.locator('#report-summary'), label));

test('claims over three months: refused periods, the count, days in order, one print, and another doctor', async ({
  page,
  server,
}) => {
  // The tags must be printed as text, which is checked on the paper further down.
  server.db.prepare(`UPDATE persons SET person_last_name = '<b>essop</b>' WHERE person_first_name = 'Imraan'`).run();
  await logIn(page);
  await openReport(page, TITLE);
  await choose(page, 'Go Back');
  await expect(page.locator('#controller-description')).toHaveText('Select And Initialize A Report');
  await openReport(page, TITLE);
  // Periods are given in days before today, so this one starts yesterday and ends the day before.
  await enterPeriod(page, 1, 2);
  await generate(page);
  await expect(page.getByRole('alert')).toHaveText('End date cannot be before start date.');
  // From 400 to 390 days ago is a valid period, but one without results.
  await enterPeriod(page, 400, 390);
  await generate(page);
  await expect(page.getByRole('alert')).toHaveText('No results found for selected date range.');
  await expectFitsEveryWidth(page);

  const counts: string[] = [];
  // Notes the progress text on screen at each request before letting it go on, so the texts show
  // how far the loading had come.
  await page.route('**/api/ReportDaySummary*', async (route) => {
    counts.push(...(await page.locator('#loading-percent').allTextContents()));
    await route.continue();
  });
  // Counting starts before the report is made, so that a second print window would be noticed.
  let windows = 0;
  page.on('popup', () => windows++);
  await enterPeriod(page, 90);
  await page.getByText('Detailed').click();
  const paper = await printed(page, () => generate(page));

  // A bill can have several entries, hence the distinct count, while the amounts of all its
  // entries are added up.
  const standing = server.db
    .prepare<unknown[], { bills: number; cents: number }>(
      `SELECT count(DISTINCT bill_id) AS bills, sum(scheme_cents + patient_cents) AS cents FROM counted_entries
      WHERE practice_id = ? AND kind = 'bill' AND date(captured) >= date(?, '-90 days')`,
    )
    .get(GENERAL_PRACTICE, day());
  // Empty texts are dropped; the first two that remain must show progress in steps of ten, out of
  // the ledger's number of bills.
  expect(counts.filter(Boolean).slice(0, 2)).toEqual([`10 / ${standing?.bills}`, `20 / ${standing?.bills}`]);
  expect(await grandTotal(paper, 'Number Of Claims')).toBe(standing?.bills);
  expect(await grandTotal(paper, 'Amount Claimed')).toBe(standing?.cents);
  const days = await paper.locator('.report-section:not(#report-summary) > h3').allTextContents();
  // Comparing with the sorted set proves two things: no day has two sections, and the days ascend.
  expect(days).toEqual([...new Set(days)].sort());
  expect(windows).toBe(1);
  await expect(paper.locator('body')).toContainText('Imraan <b>essop</b>');
  const sheets = await expectFitForPaper(paper);
  expect([sheets.length > 2, sheets[0]?.pictures, sheets.at(-1)?.text.includes('GrandTotal')]).toEqual([true, 1, true]);

  await openReport(page, TITLE);
  await enterPeriod(page, 90);
  const doctor = page.getByLabel('Attending Doc');
  // Selecting by label needs the option's full text, so it is looked up by surname first.
  await doctor.selectOption({ label: await doctor.getByText(/Moosa/i).innerText() });
  const ofDoctor = await printed(page, () => generate(page));
  await expect(ofDoctor.locator('#report-headder')).toContainText('MOOSA');
  expect(await grandTotal(ofDoctor, 'Number Of Claims')).toBeLessThan(Number(standing?.bills) / 2);
  await expectFitsEveryWidth(page);
});

test('the receptionist’s summary of payments grows by just the cash taken, and claims are refused', async ({
  page,
  server,
}) => {
  // Turns claims off, without which a receptionist is refused, as the end of this test shows. The
  // figures come back in the order of the labels: the total received first, then its three parts.
  async function summaryOfPayments(days: number) {
    await openReport(page, TITLE);
    await enterPeriod(page, days);
    await page.locator('#report_day_summary_is_claims').click();
    await page.getByText('Detailed').click();
    const paper = await printed(page, () => generate(page));
    await expectFitForPaper(paper);
    return Promise.all(
      ['Payments Received', 'Private Payments', 'Scheme Payments', 'ERA Payments'].map((label) =>
        grandTotal(paper, label),
      ),
    );
  }

  await logIn(page, 'reception');
  const before = await summaryOfPayments(0);
  await choose(page, 'Home', 'Payments');
  await pickClaim(page, seededBill(server.db, 'openPrivate').bill_number);
  await expect(shown(page, 'Payment Total')).toHaveValue('540.00');
  // Lowers the proposed 540.00 to a part payment.
  await shown(page, 'Payment Total').fill('123.45');
  await shown(page, 'Payment Ref').fill('TILL1');
  await press(page, 'Auto Allocate');
  await expect(gridRows(page)).toHaveCount(1);
  await press(page, 'Process Payment');
  await expectPaid(page, 'R123.45');
  const after = await summaryOfPayments(0);
  // Cash from a private patient raises the total and the private part by R123.45 each, and leaves
  // scheme and ERA payments alone.
  expect(after.map((cents, i) => cents - Number(before[i]))).toEqual([12_345, 12_345, 0, 0]);
  await expect(page.locator('.report-preview .row', { hasText: 'TILL1' })).toContainText('R123.45');

  const [received, ...parts] = await summaryOfPayments(40);
  // Over forty days each part has some amount, so the sum is not met by one part alone.
  expect([parts.reduce((sum, cents) => sum + cents), parts.includes(0)]).toEqual([received, false]);

  await openReport(page, TITLE);
  await generate(page);
  await expect(page.getByRole('dialog')).toContainText('Does Not Have Permission');
});

/*
 * Runs the practice performance report in a browser and checks its tabs, ranks, print-out, e-mail
 * and failures. The tests go through openFiveMonths, which logs in and generates the report, and
 * most then move between tabs with openTab, which waits for the charts before anything is read,
 * printed or sent. Data that a test adds goes into the server's database before the login. Faked
 * server failures are set as routes after the report has been generated, so that the steps before
 * them get real answers.
 */
import type { Page } from '@playwright/test';
import { submitBill } from '../../server/bills/submission';
import { capturedBill } from '../../server/seed/capturedBill';
import { GENERAL_PRACTICE } from '../../server/seed/practices';
import { demoUserId } from '../../server/shell/users';
import { readOutbox } from '../../server/test/outbox';
import { expect, test } from '../fixtures';
import { choose, expectFitsEveryWidth, logIn } from '../steps';
import { expectFitForPaper } from './paperSteps';
import { centsIn, enterPeriod, generate } from './reportSteps';

/**
 * The number of charts that each tab draws. Object.entries keeps this order, and the first test
 * relies on it: after its loop it goes on with the table of the last tab, Monthly Comparison.
 */
const TABS = { 'Income Summary': 1, 'Top Schemes Revenue': 1, 'Billing Statistics': 0, 'Monthly Comparison': 2 };

/**
 * The label must match as a whole, so 'ERA' does not find a longer label that contains it. The
 * value is the dd right after it.
 */
const tile = (page: Page, label: string) => page.locator(`.figure-tiles dt:text-is("${label}") + dd`);
const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true });

/**
 * The role's type is taken from logIn, so the two cannot drift apart. The period runs from 155
 * days ago to today, because enterPeriod takes 0 for an end that is left out.
 */
async function openFiveMonths(page: Page, role?: Parameters<typeof logIn>[1]): Promise<void> {
  await logIn(page, role);
  await choose(page, 'Practice Performance');
  // A count of 0 is waited for, so the form is filled once the waiting sign and any dialog have
  // gone.
  await expect(page.locator('#practiceperformance-waiting, dialog')).toHaveCount(0);
  await enterPeriod(page, 155);
  await generate(page);
  await expect(page.locator('#ppt-0')).toBeVisible();
}

/**
 * Counting visible canvases also works for a tab without charts: with 0 it waits until those of
 * the tab before are gone.
 */
async function openTab(page: Page, title: string, charts: number): Promise<void> {
  await choose(page, title);
  await expect(page.getByRole('heading', { name: title })).toBeVisible();
  await expect(page.locator('canvas:visible')).toHaveCount(charts);
}

/**
 * Stops after the click, so that the caller can check either the success or the failure that
 * follows.
 */
async function send(page: Page): Promise<void> {
  await button(page, 'Email Report').click();
  await page.getByRole('dialog').getByRole('textbox').fill('manager@example.com');
  await button(page, 'Send Email').click();
}

test('four tabs with their charts, at every width and on one sheet each', async ({ page }) => {
  await openFiveMonths(page);
  // centsIn drops the R and the point, so R162.00 becomes 16200 and the subtraction is exact in
  // whole cents.
  const outstanding = (await centsIn(tile(page, 'Processed'))) - (await centsIn(tile(page, 'ERA')));
  // Without this, three tiles of R0.00 would pass the comparison below.
  expect(outstanding).toBeGreaterThan(0);
  expect(await centsIn(tile(page, 'Outstanding'))).toBe(outstanding);

  // Print Report then runs the page's own preparation but opens no dialog. The page itself is left
  // ready for paper, so expectFitForPaper gets this page and not one from printed. It must come
  // before the first click.
  await page.evaluate('window.print = () => {}');
  for (const [title, charts] of Object.entries(TABS)) {
    await openTab(page, title, charts);
    await expectFitsEveryWidth(page);
    await button(page, 'Print Report').click();
    const sheets = await expectFitForPaper(page);
    // One comparison checks two things: a single element means a single sheet, and its value
    // counts the pictures. Monthly Comparison has 2 charts, so it must give [3].
    expect(
      sheets.map(({ pictures }) => pictures),
      `${title}: its charts and the logo`,
    ).toEqual([charts + 1]);
    // The sheet's text is compared without spaces, as in expectFitForPaper: 'Income Summary' is
    // looked for as 'IncomeSummary'.
    expect(sheets[0]?.text).toContain(title.replaceAll(' ', ''));
    // The browser ends the making of a PDF as it ends printing.
    await expect(button(page, 'Generate Report')).toBeVisible();
  }
  await expect(page.locator('.month-table thead th')).toHaveCount(12);
  // Wide amounts in all cells make the width check below independent of how large the demo figures
  // are.
  await page.locator('.month-table td').evaluateAll((cells) => {
    for (const cell of cells) cell.textContent = 'R123456.78';
  });
  // The same paper size as in printed, here on the live page, because the cells were changed after
  // its sheets had been made.
  await page.emulateMedia({ media: 'print' });
  await page.setViewportSize({ width: 680, height: 990 });
  const table = page.locator('#reportmonthlycomparison-summary');
  // A difference of 0 means that the table needs no more width than it has. A failure shows the
  // missing pixels.
  expect(await table.evaluate((el) => el.scrollWidth - el.clientWidth), 'pixels that are cut off').toBe(0);
  // Lifts the print styles first, so that they cannot be what hides the field.
  await page.emulateMedia({ media: null });
  await expect(page.getByLabel('Start Date')).toBeHidden();
});

test('choosing 20 shows the ranks from 11', async ({ page, server: { db } }) => {
  const clerk = { db, practiceId: GENERAL_PRACTICE, userId: demoUserId(db, 'admin'), at: new Date() };
  // Submitted straight through the server's code and ahead of the login, so the bill is in the
  // database when the report is generated.
  submitBill(clerk, capturedBill(db, { patient: 'Imraan', age: 0, diagnosis: 'J06.9', codes: ['0130', '0192'] }));
  await openFiveMonths(page);
  await openTab(page, 'Billing Statistics', 0);
  // A locator is looked up anew at each use, so after the choice of 20 this same one gives the new
  // ranks. That is why the first ten are kept as texts.
  const procedures = page.locator('.rank-row', { hasText: 'Top Consultations' }).locator('.ranked-item b');
  await expect(procedures).toHaveCount(10);
  const firstTen = await procedures.allInnerTexts();
  await expect(page.getByText(/Lab Codes/).filter({ visible: true })).toHaveCount(0);

  await page.getByLabel('Show Top').selectOption({ label: '20' });
  // Waits for the new ranks. The innerText below is read once and could otherwise still give the
  // old first name.
  await expect(page.locator('.rank-row.row-heading > *').first()).toHaveText('11');
  expect(firstTen).not.toContain(await procedures.first().innerText());

  await openTab(page, 'Top Schemes Revenue', 1);
  await page.getByLabel('Show Top').selectOption({ label: '20' });
  // The schemes do not reach rank 11, so the tab says so. Going back to 10 must bring both the
  // table and the chart again.
  await expect(page.getByText('Nothing In These Ranks')).toBeVisible();
  await page.getByLabel('Show Top').selectOption({ label: '10' });
  await expect(page.locator('#reportschemerevenue-summary')).toContainText('Baobab Health');
  await expect(page.locator('canvas')).toBeVisible();
});

test('the dentist sees lab codes and no materials', async ({ page }) => {
  await openFiveMonths(page, 'otherPractice');
  await openTab(page, 'Billing Statistics', 0);
  // The counterpart of the test above: this practice has lab codes where the other shows none.
  await expect(page.locator('.rank-row', { hasText: 'Top Lab Codes' })).toContainText('9303');
  await expect(tile(page, 'Lab Codes')).toHaveText('R162.00');
  await expect(page.getByText(/Materials/).filter({ visible: true })).toHaveCount(0);
});

test('a tab is e-mailed with its charts, and the controls are back, also after a failure', async ({
  page,
  server,
  browser,
}) => {
  await openFiveMonths(page);
  // Chosen before the tab is opened; the mail must name this doctor.
  await page.locator('#practiceperformance-attdoctor select').selectOption({ label: 'DR Aisha Moosa' });
  await openTab(page, 'Monthly Comparison', 2);
  // Serves both endings. The controls and the two live canvases must be visible again, and the
  // temporary pictures and the report's heading gone.
  async function expectRestored(): Promise<void> {
    await expect(button(page, 'Generate Report')).toBeVisible();
    await expect(page.locator('canvas:visible')).toHaveCount(2);
    await expect(page.locator('.tmp_canvas_image, #practiceperformance-report-heading:visible')).toHaveCount(0);
  }

  await send(page);
  await expect(page.getByRole('dialog')).toContainText('Email Has Been Sent.');
  await button(page, 'Go Back').click();
  await expectRestored();

  const [mail] = await readOutbox(server.dataDir);
  expect(mail?.subject).toMatch(/^Monthly Comparison \d{4}-\d\d-\d\d$/);
  // An offline page can show just what the mail itself carries, so the charts have to be data
  // URLs.
  const reader = await browser.newPage({ offline: true });
  await reader.setContent(mail?.report ?? '');
  await expect(reader.getByText('DR AISHA MOOSA')).toBeVisible();
  await expect(reader.locator('h2')).toHaveText(['Practice Performance', 'Monthly Comparison']);
  await expect(reader.locator('figure img[src^="data:image/png"]')).toHaveCount(2);
  await expect(reader.getByText(/Generate Report|Billing Statistics/)).toHaveCount(0);
  // Cells on one line share their top edge, so the set of tops has one member. A month that
  // wrapped to a second line would add another.
  const tops = await reader
    .locator('tbody tr:first-child > *')
    .evaluateAll((cells) => cells.map((cell) => cell.getBoundingClientRect().top));
  expect(new Set(tops).size, 'lines over which the months of a row are spread').toBe(1);
  await reader.close();

  // Set after the first mail, which has to reach the server.
  await page.route('**/api/EmailSend*', (route) => route.fulfill({ status: 500, body: 'The mail server is down.' }));
  await page.locator('#practiceperformance-attdoctor select').selectOption({ index: 0 });
  await openTab(page, 'Monthly Comparison', 2);
  await send(page);
  await expect(page.locator('#debug')).toContainText(/mail server is down/i);
  await expectRestored();
});

test('a tab that fails says so, and offers nothing to print', async ({ page }) => {
  await openFiveMonths(page);
  // Set once the report is there, so that it is the choice of a tab that fails.
  await page.route('**/api/Report*', (route) => route.fulfill({ status: 500, body: 'Out of order.' }));
  for (const title of Object.keys(TABS)) {
    await choose(page, title);
    // The whole text is compared, so no remains of a tab may stand beside the message.
    await expect(page.locator('#practiceperformance-output')).toHaveText(
      'Not everything could be loaded. Please try again.',
    );
    // The failure is told in the output alone, without a dialog or a validation message.
    await expect(page.locator('dialog, #practiceperformance-validation:visible')).toHaveCount(0);
    await expect(button(page, 'Print Report')).toBeHidden();
  }
});

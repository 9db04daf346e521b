/*
 * Browser tests of the claims tracker, the claims list opened from it, and the top user's list of
 * pending claims. trackFiveMonths brings the tracker to a finished report, and the tests then
 * compare its figures with the list, the e-mail and the printed sheets. Period, doctor and
 * location are shared between tracker and list, so the tests set them on one screen and check them
 * on the other. Failures are staged by routes that replace single answers, and a report with a
 * failed part must not offer printing.
 */
import type { Page } from '@playwright/test';
import { seededBill } from '../../server/bills/demoBooks';
import { day } from '../../server/frame/clock';
import { readOutbox } from '../../server/test/outbox';
import { expect, test } from '../fixtures';
import { printToSheets } from '../pdf';
import { enterPeriod, generate } from '../reports/reportSteps';
import { choose, expectFitsEveryWidth, logIn, logOut, type Scope, watchRequests } from '../steps';

const NOT_LOADED = 'Not everything could be loaded. Please try again.';

const printButton = (page: Page) => page.getByRole('button', { name: 'Print Report' });
const claimRows = (page: Page) => page.locator('.table-list-item-block:visible');
/**
 * Matches the end of the id, so the same locator serves the tracker and the claims list.
 */
const doctorSelect = (page: Page) => page.locator('[id$="-attdoctor"] select');

async function trackFiveMonths(page: Page): Promise<void> {
  await page.locator('.dashboard-tile-widget[data-arg="ClaimsTracker"]').click();
  await expect(page.locator('#claimstracker-waiting')).toHaveCount(0);
  // The opening report may have claims or none, so either sign will do. The visible filter drops a
  // match that is in the page but hidden, which would otherwise make the locator ambiguous.
  await expect(printButton(page).or(page.getByText('No results found')).locator('visible=true')).toBeVisible();
  // The period is changed only once the opening report has settled, so its late answer can't be
  // taken for the one asked for here. 152 days are about five months.
  await enterPeriod(page, 152);
  await generate(page);
  await expectBlocks(page);
}

async function expectBlocks(page: Page): Promise<void> {
  await expect(printButton(page)).toBeVisible();
  await expect(page.locator('canvas:visible')).toHaveCount(2);
  await expect(page.locator('#reportclaimstotals-reportclaimstypestotals')).toContainText(
    'Total Consultation with Medicine',
  );
}

/** A browser without a screen has no print dialog: the page is read as it stands at that moment. */
async function printPage(page: Page) {
  // The replacement does nothing and returns at once, and it lasts until the page is loaded anew.
  // The controls must vanish before the sheets are made, and the last check of this function waits
  // for them to come back.
  await page.evaluate(() => Object.assign(window, { print() {} }));
  await printButton(page).click();
  await expect(page.locator('#app-controller :is(button, input, select):visible')).toHaveCount(0);
  const sheets = await printToSheets(page);
  await expect(printButton(page)).toBeVisible();
  return sheets;
}

test('the tracker gives the same figures each time, is e-mailed and printed, and says when it fails', async ({
  page,
  server,
}) => {
  await logIn(page);
  await trackFiveMonths(page);
  const figures = await page.locator('.tracker-figure').allTextContents();
  expect(figures.join()).not.toContain('Total Total');
  await expect(page.getByRole('heading', { name: 'All Doctors' })).toBeVisible();
  await expectFitsEveryWidth(page);
  await choose(page, 'Home');
  await trackFiveMonths(page);
  // A list given to toHaveText fixes number, order and text, so the second report must repeat
  // every figure of the first after a detour over Home.
  await expect(page.locator('.tracker-figure')).toHaveText(figures);

  await page.getByRole('button', { name: 'Email Report' }).click();
  await page.locator('#email_send_recipient').fill('manager@example.com');
  await page.keyboard.press('Enter');
  await expect(page.getByText('Email Has Been Sent.')).toBeVisible();
  await page.getByRole('dialog').getByRole('button', { name: 'Go Back' }).click();
  const [mail] = await readOutbox(server.dataDir);
  expect(mail?.subject).toBe(`Claims Tracker ${day()}`);
  // The mailed report is opened in a page of its own, away from the tracker. Its two charts must
  // therefore travel inside it as data URLs.
  const report = await page.context().newPage();
  await report.setContent(mail?.report ?? '');
  await expect(report.locator('figure img[src^="data:image/png"]')).toHaveCount(2);
  await report.close();
  // Sending the mail must leave the charts and totals on screen as they were.
  await expectBlocks(page);

  // The list has one entry, so the report must fit on exactly one sheet. The sheet text comes
  // without spaces, hence the joined words.
  expect(await printPage(page)).toMatchObject([{ text: expect.stringContaining('TotalSchemeLiable') }]);

  // A successful answer whose body is null counts as a failure too. With times set to 1 the next
  // report gets the real answer again.
  await page.route(
    '**/api/ReportClaimsTypesTotals?*',
    (route) => route.fulfill({ contentType: 'application/json', body: 'null' }),
    { times: 1 },
  );
  await generate(page);
  await expect(page.locator('#reportclaimstotals-reportclaimstypestotals')).toHaveText(NOT_LOADED);
  // The failure stays within its own block: both charts are still drawn, and just the print button
  // is withdrawn.
  await expect(page.locator('canvas:visible')).toHaveCount(2);
  await expect(printButton(page)).toBeHidden();

  // This route has no limit, so it stays in force for the rest of the test.
  await page.route('**/api/ReportClaimsTypes?*', (route) => route.fulfill({ status: 500, body: 'Broken.' }));
  await generate(page);
  await expect(page.locator('#claimstracker-reportclaimstypes')).toHaveText(NOT_LOADED);
  await expect(page.locator('#reportclaimstotals-summary')).toBeVisible();
  // A server failure is reported in the block it concerns, not as a fault in the period the user
  // entered.
  await expect(page.locator('#claimstracker-validation')).toBeHidden();
  await expect(printButton(page)).toBeHidden();

  await enterPeriod(page, 370);
  await page.getByLabel('End Date').press('Enter');
  await expect(page.locator('#claimstracker-validation')).toHaveText('Date range longer than a year.');
});

test("the claims list has the tracker's claims, keeps its search, and prints without controls", async ({
  page,
  server,
}) => {
  // Finds a row by its bill number. The exact match keeps 123 from also finding 1234.
  const rowOf = (name: 'unanswered' | 'remitted' | 'partlyRejected') =>
    claimRows(page).filter({ has: page.getByText(String(seededBill(server.db, name).bill_number), { exact: true }) });
  // textContent waits for the element but not for a new value, so call this only when the report
  // is complete.
  const counted = async () => Number(await page.locator('#reportclaimstotals-summary strong').first().textContent());
  await logIn(page);
  await trackFiveMonths(page);
  // Both are read before leaving the tracker: the count must match the rows of the list, and the
  // start date must show up on paper and again after the return.
  const [count, start] = [await counted(), await page.getByLabel('Start Date').inputValue()];
  await choose(page, 'Claims List');
  await expect(printButton(page)).toBeVisible();
  await expect(claimRows(page)).toHaveCount(count);
  await expect(rowOf('unanswered').locator('.color-yellow')).toHaveText('Response Pending');
  await expect(rowOf('remitted')).toHaveClass(/color-green/);
  await expect(rowOf('partlyRejected')).not.toHaveClass(/color-green/);
  await expectFitsEveryWidth(page);

  // The sheets are joined because a text may stand on any of them.
  const paper = (await printPage(page)).map(({ text }) => text).join('');
  for (const text of ['ClaimsList', start, 'ResponsePending', 'Credit']) expect(paper).toContain(text);

  await page.getByRole('searchbox').fill('Annelie');
  const part = (await printPage(page))[0]?.text;
  // A filtered print says so, with the rows shown over all rows: 3 of 40 would read
  // FilteredBy"Annelie":3/40.
  expect(part).toContain(`FilteredBy"Annelie":${await claimRows(page).count()}/${count}`);
  await page.locator('#claimstatustype').selectOption({ label: 'Rejected' });
  await expect(page.getByText('No items match the selection.')).toBeVisible();
  await page.locator('#claimstatustype').selectOption('Default');
  // Switched off here so that the check after Go Back can tell whether the choice outlived the
  // visit to a claim.
  await page.getByRole('switch', { name: 'Show Payments' }).uncheck();

  await doctorSelect(page).selectOption({ index: 2 });
  const doctor = await doctorSelect(page).inputValue();
  await generate(page);
  await expect(printButton(page)).toBeVisible();
  // The texts are kept to compare with the list after a claim has been opened and closed: same
  // rows, same order.
  const ofDoctor = await claimRows(page).allTextContents();
  expect(ofDoctor.length).toBeLessThan(count);
  await claimRows(page).first().click();
  await expect(page.locator('#claim .row-totals')).toBeVisible();
  await choose(page, 'Go Back');
  await expect(claimRows(page)).toHaveText(ofDoctor);
  await expect(page.locator('.tmp_paid_class:visible')).toHaveCount(0);

  await choose(page, 'Go Back');
  // The doctor was chosen on the list, yet the tracker takes it over.
  await expect(doctorSelect(page)).toHaveValue(doctor);
  await expect(page.getByLabel('Start Date')).toHaveValue(start);
  // The tracker's figures must follow as well: its count now equals the number of rows the list
  // had for that doctor.
  expect(await counted()).toBe(ofDoctor.length);

  // Only requests with current_ctx=0 fail, and that is enough for the list to show the message in
  // place of rows.
  await page.route(/api\/ClaimsList\?.*current_ctx=0/, (route) => route.fulfill({ status: 500, body: 'Broken.' }));
  await choose(page, 'Claims List');
  await expect(doctorSelect(page)).toHaveValue(doctor);
  await expect(page.locator('#claimslist')).toHaveText(NOT_LOADED);
  await expect(printButton(page)).toBeHidden();
});

test("a location narrows tracker and list alike, and follows the user bar's", async ({ page }) => {
  const [own, userBar] = [
    page.locator('[id$="-claimslocation"] select'),
    page.locator('#userbar-meta-location select'),
  ];
  const counted = async () => Number(await page.locator('#reportclaimstotals-summary strong').first().textContent());
  await logIn(page);
  await trackFiveMonths(page);
  const all = await counted();
  // The first option stands for no particular location and is skipped. If there were no other, the
  // empty string would take its place.
  const [location = ''] = (await own.locator('option').allTextContents()).slice(1);
  await own.selectOption({ label: location });
  await generate(page);
  await expect(printButton(page)).toBeVisible();
  const there = await counted();
  expect(there).toBeLessThan(all);

  await choose(page, 'Claims List');
  await expect(printButton(page)).toBeVisible();
  await expect(claimRows(page)).toHaveCount(there);
  await userBar.selectOption('Default');
  await expect(own).toHaveValue('Default');
  // Changing the user bar resets the select, but the rows keep the old location until the report
  // is generated again.
  await expect(page.locator('.location:visible')).toHaveText(location);
  await generate(page);
  await expect(claimRows(page)).toHaveCount(all);
});

test('the top user filters the pending claims to today, and the administrator is refused', async ({ page }) => {
  const pending = page.locator('.pending-claim:visible');
  await logIn(page, 'top');
  await choose(page, 'Response Pending');
  await expect(pending).toHaveCount(4);
  await expectFitsEveryWidth(page);
  await page.getByRole('searchbox').fill('annelie');
  await expect(pending).toHaveText([/Awaiting Response/]);
  await enterPeriod(page, 0);
  // Leaving the field is what applies the period here, with no button pressed.
  await page.getByLabel('End Date').blur();
  await expect(pending).toHaveText([new RegExp(`Waiting To Send ${day()}.*Kavitha`)]);

  await logOut(page);
  await logIn(page);
  // Recording starts before the screen is opened, so that no request can slip by unseen.
  const requests = watchRequests(page);
  await page.evaluate(() => (window as Scope).App.init('ClaimsResponsePending'));
  // The refusal is awaited first, because the check on the requests below looks once and does not
  // wait. The list must not even be asked for.
  await expect(page.locator('#insufficientprivileges')).toBeVisible();
  expect(requests).not.toContain('GET ClaimsResponsePendingList');
});

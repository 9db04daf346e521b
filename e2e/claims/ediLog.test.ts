/*
 * Browser tests that drive the EDI log from a logged-in page: its filters and paging, the search
 * by claim number, and the bulk runs. Most tests reach the log through openEdiLog, start a search
 * without waiting for its answer, and then let a retrying assertion on logRows do the waiting.
 * One-off reads such as innerText or evaluateAll do not retry, so they come after such an
 * assertion. Expected counts are read from the screen or the test server's database. The bulk
 * tests change stored claims, and the last test replaces the server's answers with its own.
 */
import type { Page } from '@playwright/test';
import { seededBill } from '../../server/bills/demoBooks';
import { day, daysAgo } from '../../server/frame/clock';
import { expectCaptureLoaded } from '../bills/steps';
import { expect, test } from '../fixtures';
import { choose, dialog, expectFitsEveryWidth, holdAnswers, logIn, press, type Scope } from '../steps';
import { logRows, openEdiLog, openEditionDashboard, searchClaim } from './steps';

const attentionLine = (page: Page, text: string) =>
  page.locator('#practicerequiresattention-notification [data-click]', { hasText: text });

/**
 * Enter goes to the date field because fill leaves the focus there. The function returns before
 * the answer arrives, so the caller has to wait for the rows it expects.
 */
async function searchSince(page: Page, days: number): Promise<void> {
  await page.getByLabel('Start Date').fill(day(daysAgo(days)));
  await page.keyboard.press('Enter');
}

async function selectAllOf(page: Page, state: string): Promise<void> {
  await openEdiLog(page);
  await page.getByLabel('All At Once').check();
  await searchSince(page, 60);
  // nth counts from zero, so this waits for a 21st row. A page of ten can't satisfy it, which
  // proves that the 60-day list has arrived in one piece before it is filtered.
  await expect(logRows(page).nth(20)).toBeVisible();
  // The filter comes before Select All so that the ticks land on rows of this state alone.
  await page.getByLabel('Filter By State').selectOption(state);
  await page.getByLabel('Select All').check();
}

test.beforeEach(({ page }) => logIn(page));

test('each attention line lists what it counted, and a draft resumes and leads back', async ({ page }) => {
  for (const kind of ['Response Pending', 'Incomplete Claim', 'Rejected', 'Send Later Claim']) {
    await openEditionDashboard(page);
    // match gives an array with one string, which Number converts: "Rejected 3" becomes ['3'] and
    // then 3. Text without digits gives null, and so 0.
    const count = Number((await attentionLine(page, kind).innerText()).match(/\d+/));
    await attentionLine(page, kind).click();
    await expect(logRows(page)).toContainText(Array(count).fill(kind));
    // Given a list, toContainText accepts extra rows: three expected texts would also pass with
    // four rows. The exact count rules that out.
    await expect(logRows(page)).toHaveCount(count);
    if (kind === 'Rejected') await expect(page.locator('#claimstatustype option:checked')).toHaveText('Rejected');
  }
  // The loop has to end on 'Send Later Claim', because this step picks Themba's draft from the
  // rows the last pass left on screen.
  await logRows(page).filter({ hasText: 'Themba' }).click();
  await expectCaptureLoaded(page);
  await choose(page, 'Go Back');
  await press(page, 'Save For Later');
  // A list given to toHaveText also fixes the number of rows, so saving the resumed draft again
  // must not leave a third one.
  await expect(logRows(page)).toHaveText([/Send Later Claim/, /Send Later Claim/]);
});

test('a month comes in pages of ten or all at once, and is narrowed by its selects', async ({ page }) => {
  await openEdiLog(page);
  await searchSince(page, 30);
  await expect(logRows(page)).toHaveCount(10);
  const total = Number((await page.locator('#edifilter-total').innerText()).match(/\d+/));
  // A last page that is partly filled still needs a button: 34 claims give Math.ceil(3.4), which
  // is 4.
  await expect(page.locator('#billlist-toggle-page button')).toHaveCount(Math.ceil(total / 10));
  await page.getByLabel('Select All').check();
  await expectFitsEveryWidth(page);
  await page.setViewportSize({ width: 1024, height: 768 });
  const word = logRows(page).getByText('Incomplete', { exact: true });
  // An inline element has one client rect for each line it is broken over, so a word split in two
  // would give 2. evaluate also insists on a single match, so the page shown must hold exactly one
  // such word.
  expect(await word.evaluate((it) => it.getClientRects().length), 'pieces of the word on a tablet').toBe(1);
  await page.locator('#billlist-toggle-page button').last().click();
  // The remainder is the size of the last page, except when the total divides evenly: 34 gives 4,
  // while 40 gives 0 and falls back to 10.
  await expect(logRows(page)).toHaveCount(total % 10 || 10);
  await expect(page.getByLabel('Select All')).not.toBeChecked();
  // The ten rows ticked on the first page stay selected after the page changes, although Select
  // All is clear for the new page.
  await expect(page.locator('#edifilter-select-total')).toContainText('Total Selected : 10');

  await page.getByLabel('All At Once').check();
  await press(page, 'Search');
  await expect(logRows(page)).toHaveCount(total);
  const shades = await logRows(page).evaluateAll((rows) => rows.map((row) => getComputedStyle(row).backgroundColor));
  // Keeps each shade that equals the one after it, so an empty result means that no two
  // neighbouring rows look alike. The last row is compared with undefined, which never matches a
  // colour string.
  expect(shades.filter((shade, i) => shade === shades[i + 1])).toEqual([]);
  await expect(page.locator('#edifilter-action')).toBeHidden();
  await page.getByLabel('Filter By Claim Status').selectOption({ label: 'Rejected' });
  await expect(logRows(page)).toHaveText([/Lerato/]);
  // Matches page blocks that are still visible although none of their rows are. A filter that hid
  // rows but not their block would leave a gap in the list.
  const emptied = page.locator('.list-page:visible').filter({ hasNot: page.locator('.row:visible') });
  await expect(emptied, 'room that is left for hidden rows').toHaveCount(0);
  // The status select still stands at Rejected, so both selects apply together and nothing is left
  // to show.
  await page.locator('#edi-filter-scheme select').selectOption({ index: 1 });
  await expect(page.locator('#edifilter-nomatch')).toBeVisible();

  await searchSince(page, 366);
  await expect(page.locator('#edifilter-validation')).toHaveText('Date range longer than a year.');
  // The refused range must also clear the rows of the search before it, or they would pass for its
  // result.
  await expect(logRows(page)).toHaveCount(0);
});

test('the page numbers stay where they are, from the click until the next rows are there', async ({ page }) => {
  await page.setViewportSize({ width: 1366, height: 625 });
  await openEdiLog(page);
  await searchSince(page, 30);
  const numbers = page.locator('#billlist-toggle-page');
  const current = numbers.locator('[aria-current="true"]');
  await expect(current).toHaveText('1');
  // At the very bottom, a list that became shorter would force the browser to reduce the scroll
  // position, and the numbers would jump.
  await page.evaluate(() => scrollTo(0, document.documentElement.scrollHeight));
  // boundingBox gives null when the numbers are not visible. The 0 that replaces it then fails the
  // comparison with the position measured at the start.
  const top = async () => Math.round((await numbers.boundingBox())?.y ?? 0);
  const stood = await top();

  for (const number of ['2', '1']) {
    const answer = await holdAnswers(page, 'BillList');
    // Left without await on purpose: the listener must exist before the click, and awaiting it
    // here would block the click that causes the request.
    const asked = page.waitForRequest('**/api/BillList?*');
    await numbers.getByText(number, { exact: true }).click();
    await asked;
    expect(Math.abs((await top()) - stood), 'while they are awaited').toBeLessThan(3);
    // The answer is still held back, so a visible row shows that the list is not emptied while the
    // next page is awaited.
    await expect(logRows(page).first()).toBeVisible();
    answer();
    await expect(current).toHaveText(number);
    expect(Math.abs((await top()) - stood), 'once they are there').toBeLessThan(3);
  }
});

test('a claim is found by its number, and Go Back returns to the search, filled in', async ({ page, server }) => {
  const number = String(seededBill(server.db, 'processed').bill_number);
  const found = page.locator('#edisearch-result .bill-row');
  await openEdiLog(page);
  await choose(page, 'Search');
  await searchClaim(page, '12a');
  await expect(page.locator('#search-validation')).toHaveText('Invalid input, number required.');
  await page.getByLabel('Claim Number').clear();
  await searchClaim(page, number);
  await found.click();
  await expect(page.locator('#claims h2')).toHaveText(`Claim ${number}`);
  // The account reference is read from the opened claim, so that the second search below uses a
  // value known to match stored claims.
  const account = await page.locator('#claims .facts div', { hasText: 'Account Ref' }).locator('dd').innerText();
  await choose(page, 'Go Back');
  await expect(page.getByLabel('Claim Number', { exact: true })).toHaveValue(number);
  await expect(found).toContainText([number]);

  await page.getByLabel('Account Ref').fill(account);
  await page.getByLabel('Account Ref').press('Enter');
  // The same account also has a draft. Clicking that row leads to the capture screen, where the
  // processed claim led to its claim page.
  await found.filter({ hasText: 'Send Later Claim' }).click();
  await expectCaptureLoaded(page);
});

test('drafts are submitted in bulk: a duplicate stays a draft, and a second tab bills nothing again', async ({
  page,
  context,
  server,
}) => {
  // pluck makes get return the bare count instead of a row object, so it can be compared with a
  // number.
  const bills = () => server.db.prepare('SELECT count(*) FROM bills').pluck().get();
  const outcome = (tab: Page, patient: string) =>
    tab.locator('#bulksubmit-output .row', { hasText: patient }).locator('.output span');
  const before = Number(bills());
  const second = await context.newPage();
  await logIn(second);
  // Both tabs tick the same two drafts before either submits. The second tab thus holds a
  // selection that is out of date by the time it is used.
  for (const tab of [second, page]) await selectAllOf(tab, 'Send Later');
  await expect(page.locator('#edifilter-select-total')).toContainText('2 Bulk Submit');

  await press(page, 'Bulk Submit');
  await expect(outcome(page, 'Themba')).toHaveText('Sent, Server Is Processing');
  await expect(outcome(page, 'Solomon')).toContainText('This is a duplicate claim');
  // Given a string, toHaveClass compares the whole class attribute, so no other class may be
  // present.
  await expect(outcome(page, 'Solomon')).toHaveClass('color-dark-red');
  await press(page, 'Go Back');
  await expect(page.getByText('Sent To The Server : 2')).toBeVisible();
  // The log already shows the outcome: Themba's draft has gone, and Solomon's is the one draft
  // left.
  await expect(logRows(page).filter({ hasText: 'Send Later Claim' })).toHaveText([/Solomon/]);
  await dialog(page).getByRole('button', { name: 'Go Back' }).click();

  await press(second, 'Bulk Submit');
  await expect(outcome(second, 'Themba')).toContainText('submitted or discarded already');
  await expect(outcome(second, 'Solomon')).toContainText('duplicate claim');
  // Four submissions over two tabs add a single bill: Themba's from the first tab. The duplicate
  // was refused twice, and Themba's draft was no longer there for the second tab.
  expect(bills()).toBe(before + 1);
});

test('pending bills are resubmitted in bulk, also when the run is closed by its cross', async ({ page }) => {
  await selectAllOf(page, 'Response Pending');
  await expect(page.locator('#bulk-submit')).toBeHidden();
  await page.locator('#bulk-resubmit').click();
  await expect(page.locator('#bulkresubmit-output')).toContainText('Kavitha', { ignoreCase: true });
  await page.keyboard.press('Escape');
  // Waits for the long list first. The count of zero below would pass at once on a list that is
  // still empty.
  await expect(logRows(page).nth(20)).toBeVisible();
  await expect(logRows(page).filter({ hasText: 'Response Pending' })).toHaveCount(0);
});

test('a run over many bills keeps the one under way in sight, unless the user reads, and ends with what failed', async ({
  page,
}) => {
  await page.setViewportSize({ width: 1000, height: 400 });
  // Does nothing until the eleventh request arrives, when the route handler swaps in the function
  // that lets that request go on.
  let release = () => {};
  // Starts a run of twelve bills and returns while the eleventh is held. It uses rows, which is
  // declared further down, so it may be called only after that line. A second call adds a new
  // route with its own counter, and Playwright tries the newest route first.
  const run = async () => {
    let sent = 0;
    await page.route('**/api/BulkResubmit?*', async (route) => {
      sent++;
      if (sent === 11) await new Promise<void>((done) => (release = done));
      await route.fulfill(sent === 2 ? { status: 400, body: 'No cover' } : { json: {} });
    });
    await page.evaluate(() => {
      const bulk_resubmit_bill = Array.from({ length: 12 }, () => ({ bill_bill: { bill_id: Math.random() } }));
      (window as Scope).BulkResubmit.handleBulkResubmitSync({ bulkResubmit: { bulk_resubmit_bill } }, () => {});
    });
    // Ten bills are answered and the eleventh has its row but no answer. The twelfth has no row
    // yet, so release still lets the list grow.
    await expect(rows).toHaveCount(11);
  };
  const rows = page.locator('#bulkresubmit-output .row:not(.row-heading)');
  const failed = page.locator('#bulkresubmit-failed');
  const goBack = dialog(page).getByRole('button', { name: 'Go Back' });

  await run();
  await expect(rows.last()).toBeInViewport({ ratio: 1 });
  release();
  await expect(goBack).toBeFocused();
  await expect(goBack).toBeInViewport({ ratio: 1 });
  await expect(failed.getByRole('heading')).toHaveText('Requires Attention : 1');
  await expect(failed.getByText('No cover')).toBeInViewport({ ratio: 1 });
  await goBack.click();

  await run();
  const read = rows.nth(7);
  // Scrolling up by 60 pixels stands for a user who reads earlier rows, which must stop the list
  // from following the run.
  await dialog(page).evaluate((el) => el.scrollBy(0, -60));
  const stood = (await read.boundingBox())?.y;
  release();
  await expect(goBack).toBeFocused();
  // Compared exactly, without tolerance: neither the twelfth row, nor the closing summary, nor the
  // focus on Go Back may move the row being read.
  expect((await read.boundingBox())?.y).toBe(stood);
});

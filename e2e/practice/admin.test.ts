/*
 * These tests cover the lists and reports of the top login, and the bureau's link to an outside
 * page. Long lists arrive page by page, so the tests hold each answer back and check the screen
 * between one page and the next. The printed report is turned into a PDF and its text compared
 * with the rows on the screen.
 */
import type { Page } from '@playwright/test';
import { day, daysAgo } from '../../server/frame/clock';
import { expect, test } from '../fixtures';
import { printToSheets } from '../pdf';
import { choose, expectFitsEveryWidth, logIn, watchRequests } from '../steps';

const rowsOf = (page: Page) => page.locator('#app-controller .row:not(.row-heading)');

/** Holds back the answers to a type. The function that comes back lets the next one through. */
async function holdPages(page: Page, type: string): Promise<() => Promise<void>> {
  // Each entry lets one waiting request continue; until it is called, the page gets no answer.
  const held: (() => Promise<void>)[] = [];
  await page.route(`**/api/${type}?*`, (route) => held.push(() => route.continue()));
  return async () => {
    // Exactly one request may be waiting. A page that asked for two at once would fail here.
    await expect.poll(() => held.length).toBe(1);
    // The wait is set up before the request is released, or a quick answer could be missed. It
    // ends when the answer has arrived, not when it is drawn, so callers still have to wait for
    // the rows.
    const finished = page.waitForEvent('requestfinished', (request) => request.url().includes(type));
    await held.pop()?.();
    await finished;
  };
}

async function queryUsage(page: Page, start: string, end: string): Promise<void> {
  await page.getByLabel('Start Date').fill(start);
  await page.getByLabel('End Date').fill(end);
  // The first is the calendar's.
  for (const key of ['Enter', 'Enter']) await page.keyboard.press(key);
}

test('25 logins arrive as three pages under one totals block, and leaving stops the paging', async ({
  page,
  server,
}) => {
  // Leaves 24 logins, and the login on the next line adds the 25th, so the order of the two
  // matters. The pages then hold 10, 10 and 5.
  server.db.exec('DELETE FROM login_log WHERE login_log_id > 24');
  await logIn(page, 'top');
  const nextPage = await holdPages(page, 'LoginLogList');
  const requests = watchRequests(page);
  await choose(page, 'Login Log');
  for (const count of [10, 20, 25]) {
    await nextPage();
    await expect(rowsOf(page)).toHaveCount(count);
  }
  await expect(page.getByRole('heading', { level: 2 })).toHaveText(['Top 6 Totals', 'Logs']);
  await expect(page.locator('#loginloglist-totals > *')).toHaveCount(6);
  await expect(page.locator('.row.color-grey')).toHaveCount(12);
  await expectFitsEveryWidth(page);

  // The log is left again while its first page is still held back.
  await choose(page, 'Home', 'Login Log', 'Home');
  await nextPage();
  await choose(page, 'Edition Users');
  await expect(rowsOf(page)).toHaveCount(26);
  // Three pages from the first visit and one from the second. A fifth request would mean that
  // paging went on after leaving.
  expect(requests.filter((request) => request === 'GET LoginLogList')).toHaveLength(4);
  await expectFitsEveryWidth(page);
});

test('usage is refused for more than a year, and for a month fills page by page, highest first', async ({ page }) => {
  await logIn(page, 'top');
  await choose(page, 'Usage Report');
  const print = page.getByRole('button', { name: 'Print Report' });
  await expect(print).toBeVisible();
  await queryUsage(page, day(daysAgo(400)), day());
  await expect(page.locator('#practicebandwidth-validation')).toHaveText('Date range longer than a year.');

  const nextPage = await holdPages(page, 'PracticeBandwidthList');
  // Thirty days, well within the limit. Holding starts only after the earlier lists are done, so
  // the first request held belongs to this query.
  await queryUsage(page, day(daysAgo(360)), day(daysAgo(330)));
  for (const count of [10, 20, 24]) {
    await expect(print).toBeHidden();
    await nextPage();
    await expect(rowsOf(page)).toHaveCount(count);
    // parseFloat takes a single argument, so the index that map passes along does no harm.
    const megabytes = (await rowsOf(page).locator('.cell:last-child').allTextContents()).map(Number.parseFloat);
    // Compared with a sorted copy of all rows so far, so the order must hold across page
    // boundaries too.
    expect(megabytes).toEqual(megabytes.toSorted((a, b) => b - a));
  }
  await expect(print).toBeVisible();
  await expectFitsEveryWidth(page);
});

test('usage prints on A4 with logo, heading and every column, and without menu or buttons', async ({ page }) => {
  await logIn(page, 'top');
  await choose(page, 'Usage Report');
  const print = page.getByRole('button', { name: 'Print Report' });
  await expect(print).toBeVisible();
  const [start, end] = [day(daysAgo(364)), day()];
  await queryUsage(page, start, end);
  await expect(print).toBeVisible();
  // The first row holds the headings. White space goes because the text read from the PDF has
  // none.
  const [headings, ...rows] = (await page.locator('#app-controller .row').allTextContents()).map((text) =>
    text.replace(/\s/g, ''),
  );

  // Making the PDF stands in for the print dialog, and ends with the same event.
  await page.evaluate(() => Object.assign(window, { print() {} }));
  await print.click();
  // A table that is too wide would not be cut off but shrunk, so measure it at the paper's width.
  await page.setViewportSize({ width: 718, height: 1000 });
  await page.emulateMedia({ media: 'print' });
  // A4 is 210 mm wide, less 1 cm on either side: 190 / 25.4 × 96 is about 718 pixels.
  expect(await page.evaluate(() => document.documentElement.scrollWidth)).toBeLessThanOrEqual(718);
  const sheets = await printToSheets(page);
  await page.emulateMedia({ media: null });

  expect(sheets[0]?.pictures).toBe(1);
  // Lists the sheets that lack the headings, so a failure shows their text.
  expect(sheets.filter(({ text }) => !text.includes(String(headings)))).toEqual([]);
  // With one set of headings taken from each sheet, only title, dates and rows may remain, in
  // order. Any menu or button text would break the match.
  expect(sheets.map(({ text }) => text.replace(String(headings), '')).join('')).toBe(
    `ActivityAndDataUsagePerPractice${start}/${end}${rows.join('')}`,
  );
  await expect(print).toBeVisible();
  await expect(page.locator('#practicebandwidth-report-heading')).toBeHidden();
});

test("the bureau opens the camera app's page in a window that has no hold on ours", async ({ page, context }) => {
  // Routed on the context, because a route on the page would not cover the window it opens.
  await context.route('https://example.com/**', (route) => route.fulfill({ contentType: 'text/html', body: 'Store' }));
  await logIn(page);
  await choose(page, 'Bureau');
  await expectFitsEveryWidth(page);
  const opened = context.waitForEvent('page');
  await page.getByRole('button', { name: 'Open Bureau Camera App' }).click();
  const store = await opened;
  await expect(store).toHaveURL('https://example.com/bureau-camera-app');
  expect(await store.evaluate(() => window.opener)).toBeNull();
});

/*
 * Checks that the rows of a list's later page line up with the headings above its first page. A
 * table of lists drives one test: it logs in, has the server's answers stretched to two pages,
 * opens the list and compares the edges of cells and headings at several window widths. The
 * stretching has to be set up before the list opens, because it works on the requests that the
 * list sends.
 */
import type { Page } from '@playwright/test';
import { day, daysAgo } from '../../server/frame/clock';
import { expect, test } from '../fixtures';
import { choose, logIn, openScreen, type Scope } from '../steps';

/** Whatever the demonstration has, the list comes as a full page and a part of another, made of copies of its rows. */
async function answerInPages(page: Page, type: string): Promise<void> {
  await page.route(`**/api/${type}?*_current_ctx=*`, async (route) => {
    const address = new URL(route.request().url());
    // The parameter's full name differs between lists, so it is found by its ending, and its value
    // tells which page is wanted.
    const [context = '', offset] = [...address.searchParams].find(([name]) => name.endsWith('_current_ctx')) ?? [];
    // The server is asked for the start of the list each time, since it may have no rows further
    // on.
    address.searchParams.set(context, '0');
    const answer: Record<string, object[]> = await (await route.fetch({ url: address.href })).json();
    const [name = '', rows = []] = Object.entries(answer).find(([, value]) => typeof value?.[0] === 'object') ?? [];
    // Ten rows for offset 0 and five for any other. Three real rows come as 0, 1, 2, 0 and so on,
    // and `i` and `offset` keep the copies apart.
    const copies = Array.from({ length: offset === '0' ? 10 : 5 }, (_, i) => ({ ...rows[i % rows.length], i, offset }));
    await route.fulfill({ json: { ...answer, [name]: copies } });
  });
}

/** The texts of those cells of a later page that do not stand below their headings. */
function strayCells(): string[] {
  const cellsOf = (row?: Element | null) => [...(row?.querySelectorAll(':scope > .cell') ?? [])];
  // Whole pixels, so that fractions do not count. A cell without a heading is compared with 0 to 0
  // and is reported.
  const edgesOf = (cell?: Element) => {
    const { left = 0, right = 0 } = cell?.getBoundingClientRect() ?? {};
    return `${Math.round(left)} to ${Math.round(right)}`;
  };
  const row = document.querySelector('.list-page .row');
  const headings = cellsOf(row?.closest('.list-pages')?.parentElement?.querySelector('.row-heading'));
  return cellsOf(row)
    .filter((cell, i) => edgesOf(cell) !== edgesOf(headings[i]))
    .map((cell) => `${cell.textContent}: ${edgesOf(cell)}`);
}

/**
 * Takes the list type first and the page later, so that it fits the table below like the other
 * openers.
 */
const openBills = (listType: 'setViewListButton' | 'setViewTable' | 'setViewTableSelect') => (page: Page) =>
  page.evaluate((it) => {
    (window as Scope).App.init('BillList', { billList: { bill_list_results_count: 15 }, listType: it });
  }, listType);

async function searchFar(page: Page): Promise<void> {
  await page.getByLabel('Start Date').fill(day(daysAgo(300)));
  await page.keyboard.press('Enter');
}

async function openPayments(page: Page): Promise<void> {
  await openScreen(page, 'Payments');
  await choose(page, 'Filter');
  await searchFar(page);
}

async function openClaims(page: Page): Promise<void> {
  await page.evaluate(() => (window as Scope).App.init('ClaimsList'));
  await searchFar(page);
}

for (const [list, type, open, role] of [
  ['payments', 'PayList', openPayments],
  ['claims', 'ClaimsList', openClaims],
  ['bills to choose from', 'BillList', openBills('setViewListButton')],
  ["an account's bills", 'BillList', openBills('setViewTable')],
  ["the EDI log's bills", 'BillList', openBills('setViewTableSelect')],
  ['logins', 'LoginLogList', (page: Page) => choose(page, 'Login Log'), 'top'],
  ['edition users', 'UserQovList', (page: Page) => choose(page, 'Edition Users'), 'top'],
] as const) {
  test(`the second page of ${list} stands below the headings of the first`, async ({ page }) => {
    await logIn(page, role);
    await answerInPages(page, type);
    await open(page);
    // Waits for the second page alone. Without a row there, `strayCells` would return an empty
    // list and the check would pass for nothing.
    await expect(page.locator('.list-page .row')).toHaveCount(5);
    for (const width of [620, 700, 1024, 1400]) {
      await page.setViewportSize({ width, height: 800 });
      expect(await page.evaluate(strayCells), `at ${width} px`).toEqual([]);
    }
  });
}

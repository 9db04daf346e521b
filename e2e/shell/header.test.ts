/*
 * Measures the header and its tabs as laid out by the browser. showThirteenTabs forces the fullest
 * menu, so that the widths are tested at their worst, and boxOf reads positions. Positions that
 * settle after a resize or a scroll are polled, since a single reading could come too early.
 */
import type { Page } from '@playwright/test';
import { expect, test } from '../fixtures';
import { choose, expectFitsEveryWidth, logIn, type Scope } from '../steps';

/**
 * The values of a DOMRect are getters and would be lost on the way out of the browser; toJSON
 * gives a plain copy.
 */
const boxOf = (page: Page, selector: string) =>
  page.locator(selector).evaluate((el) => el.getBoundingClientRect().toJSON() as DOMRect);

/** The account's menu with every tab showing, over a screen that needs no account. */
async function showThirteenTabs(page: Page): Promise<void> {
  await choose(page, 'Bureau');
  await page.evaluate(() => {
    const { App, MenuQov } = window as Scope;
    // Moves the account's tabs under Bureau in copies of the rows, so App.appDef itself stays as
    // it was.
    const appDef = App.appDef.map((row) =>
      row.controllers_nested_menu_item === 'Account' ? { ...row, controllers_nested_menu_item: 'Bureau' } : row,
    );
    const el = document.getElementById('layout-qov-menu') ?? document.body;
    MenuQov.handleSetView({ el, appDef, Controller: 'Bureau', defaultController: 'Dashboard', controllerArgs: {} });
    // Shows the tabs that the menu keeps hidden, to reach the full thirteen.
    for (const tab of el.querySelectorAll('.menu-item')) tab.classList.remove('display-none');
    App.setViewPatient({ name: 'Mrs <b>Thandeka</b> Nomvula van der Westhuizen', reference: '000142' });
  });
}

test.beforeEach(({ page }) => logIn(page));

test('thirteen tabs take one row; on a phone it scrolls to the current one, under a header of 200 px at most', async ({
  page,
}) => {
  await showThirteenTabs(page);
  const tabs = page.locator('#menu-qov-sub-items .menu-item');
  // Counts the different top edges: thirteen tabs in one row give 1, a wrapped row gives 2.
  const rows = () => tabs.evaluateAll((all) => new Set(all.map((tab) => tab.getBoundingClientRect().top)).size);
  await expect(tabs).toHaveCount(13);
  await expect(page.locator('#app-patient')).toContainText('Mrs <b>Thandeka</b>');
  await expectFitsEveryWidth(page);
  await page.setViewportSize({ width: 1366, height: 768 });
  await expect.poll(rows).toBe(1);

  await page.setViewportSize({ width: 360, height: 768 });
  await expect.poll(rows).toBe(1);
  // Counted from 0, so this is the twelfth tab, which lies beyond a phone's width until the row is
  // scrolled.
  await page.evaluate(() => (window as Scope).MenuQov.handleDoSelectSubMenuQov(11));
  await expect(tabs.nth(11)).toBeInViewport({ ratio: 0.9 });
  expect((await boxOf(page, 'header')).height).toBeLessThanOrEqual(200);

  await choose(page, 'Home', 'Settings');
  // A screen without an account must not go on showing the last patient.
  await expect(page.locator('#app-patient')).toBeEmpty();
});

test("the header stays in view, and a table's headings right below it", async ({ page }) => {
  await page.setViewportSize({ width: 1366, height: 520 });
  await choose(page, 'Vorla Zephra Online');
  // Waits for the table's sixth row, so that late rows do not shift the layout while it is
  // measured.
  await expect(page.locator('.row[data-click]').nth(5)).toBeAttached();
  // Makes the page tall enough to scroll by 280 in a window of 520, however few rows there are.
  await page.addStyleTag({ content: 'main { min-height: 2000px }' });
  await page.evaluate('scrollTo(0, 280)');
  const header = await boxOf(page, 'header');
  expect(header.top).toBe(0);
  // A precision of 0 digits allows a difference of less than half a pixel.
  await expect.poll(async () => (await boxOf(page, '.row-heading')).top).toBeCloseTo(header.bottom, 0);
});

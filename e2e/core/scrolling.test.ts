/** Where the page stands after a dialog. Only a real layout shows it. */
import type { Page } from '@playwright/test';
import { openBill } from '../claims/steps';
import { expect, type TestServer, test } from '../fixtures';
import { choose, dialog, logIn, press, type Scope } from '../steps';

// So low a window makes thirty rows overflow it by far. The last test compares the page's height
// with this 340.
test.use({ viewport: { width: 1000, height: 340 } });

const scrolled = (page: Page): Promise<number> => page.evaluate(() => document.documentElement.scrollTop);

/** Thirty tariff adjustments, less those removed, which a slow server gives. */
async function openTariffs(page: Page): Promise<void> {
  // Belongs to this one call, so every test starts with thirty rows again.
  let count = 30;
  // A removal is answered here and only lowers the count, so the next reading of the list gives 29
  // rows and the server's data stay as they are.
  await page.route('**/api/TarrifAdjustment?*', (route) => {
    count--;
    return route.fulfill({ json: {} });
  });
  await page.route('**/api/TarrifAdjustmentList?*', async (route) => {
    // For 300 ms the screen has to do without its list, which is when a page can shrink and lose
    // its scroll position.
    await new Promise((done) => setTimeout(done, 300));
    const rows = Array.from({ length: count }, (_, i) => ({ tarrif_adjustment_percent: i + 1 }));
    await route.fulfill({ json: { tarrif_adjustment_list_result: rows } });
  });
  await choose(page, 'Settings', 'Tariffs');
}

const tariffs = '.pane-list .row[data-click]';
const openClaim = (page: Page, server: TestServer) => openBill(page, server, 'twelveLines');

// The cases differ in what lies between opening the dialog and closing it: nothing, or a deletion
// after which the rows are read again.
for (const { name, open, rows, button } of [
  { name: 'a row was looked at', open: openTariffs, rows: tariffs, button: 'Go Back' },
  { name: 'a row was removed and the list read again', open: openTariffs, rows: tariffs, button: 'Delete Item' },
  {
    name: 'a line was deleted and its claim read again',
    open: openClaim,
    rows: '#claim .row[data-click]',
    button: 'Delete Claim Item',
  },
]) {
  test(`the page stands where it stood once ${name}`, async ({ page, server }) => {
    await logIn(page);
    await open(page, server);
    // The seventh row is clicked and may be deleted; the sixth is measured, since it is there
    // before and after. Both locators look the rows up afresh at each use, so they survive a
    // redrawn list.
    const row = page.locator(rows).nth(6);
    await row.evaluate((el) => el.scrollIntoView({ block: 'center' }));
    const above = page.locator(rows).nth(5);
    // A bounding box is measured from the top of the window, so the same y later means that the
    // row is back at the same place on the screen.
    const stood = (await above.boundingBox())?.y;
    await row.click();
    // While the dialog is open the page itself stands at the top, so the old position has to be
    // restored actively.
    expect(await scrolled(page)).toBe(0);
    await press(page, button);
    await expect(page.locator('dialog, [id="loading"]')).toHaveCount(0);
    await expect.poll(async () => (await above.boundingBox())?.y).toBe(stood);
  });
}

test('nested dialogs, the loading overlay and an alert leave the page and the lower dialog where they stood', async ({
  page,
}) => {
  await logIn(page);
  await openTariffs(page);
  await page.locator(tariffs).last().scrollIntoViewIfNeeded();
  const stood = await scrolled(page);
  // Without a long way scrolled, a page that had jumped to the top could pass for one that stayed.
  expect(stood).toBeGreaterThan(500);
  await page.evaluate(() => {
    (window as Scope).Loading.setViewFullscreen();
  });
  expect(await scrolled(page), 'under the loading overlay').toBe(stood);
  await page.evaluate(() => {
    const { Lightbox, Loading } = window as Scope;
    Loading.removeViewFullscreen();
    // The content is 2000 pixels high in a window of 340, so the dialog can really be scrolled to
    // 700. This happens before the upper dialog covers it.
    Lightbox.setViewFullscreen(`<h2>Lower</h2><div style="height: 2000px"></div>`, 'lower').scrollTop = 700;
    Lightbox.setViewFullscreen('<h2>Upper</h2>', 'upper');
    Loading.setViewFullscreen();
    Loading.removeViewFullscreen();
    Lightbox.removeViewFullscreen('upper');
  });
  // With the upper dialog gone the lower one is still open, hence 700 in the dialog and 0 on the
  // page.
  expect(await dialog(page).evaluate((el) => el.scrollTop)).toBe(700);
  expect(await scrolled(page)).toBe(0);
  await page.keyboard.press('Escape');
  // The alert comes after the last dialog has closed, and must not disturb the position just
  // restored.
  await page.evaluate(() => (window as Scope).PopUp.handleSetViewLocal('Saved'));
  expect(await scrolled(page)).toBe(stood);
});

test('a screen that a dialog leads to begins at its top, also if the dialog closes only then', async ({ page }) => {
  await logIn(page);
  await openTariffs(page);
  await page.locator(tariffs).last().scrollIntoViewIfNeeded();
  await page.locator(tariffs).last().click();
  await page.evaluate(() => {
    const { App, Lightbox } = window as Scope;
    // The new screen is started first and the dialog removed second, the order in which the old
    // screen's position could be applied to the new one.
    App.init('Patient');
    Lightbox.removeViewFullscreen();
  });
  await expect(page.getByLabel('Full Name')).toBeVisible();
  // A page no higher than the window would stand at 0 whatever the code did.
  expect(await page.evaluate(() => document.documentElement.scrollHeight)).toBeGreaterThan(340);
  expect(await scrolled(page)).toBe(0);
});

/*
 * Tests the user editor under Settings: what an administrator can change, what the server refuses
 * to others, and how the editor behaves on a narrow screen. Each test logs in and opens the same
 * user, the receptionist van Wyk, through one helper that waits until the switches are drawn. The
 * two permission tests then look at the effect from the other side, by a new login or a reload, so
 * that they do not rely on what the form still shows.
 */
import type { Page } from '@playwright/test';
import { expect, test } from '../fixtures';
import { choose, expectFitsEveryWidth, logIn, logOut } from '../steps';

/**
 * Without exact, a name would also match every switch whose caption merely contains it.
 */
const privilege = (page: Page, name: string) => page.getByRole('switch', { name, exact: true });
const update = (page: Page) => page.getByRole('button', { name: 'Update User' });

async function openReceptionist(page: Page): Promise<void> {
  await choose(page, 'Settings', 'Users');
  await page.locator('#practiceuser-list').getByText('van Wyk').click();
  // Counts the switches whose names begin with a capital and hold no percent sign. Waiting for all
  // 59 keeps the tests from acting on a half-drawn editor.
  await expect(page.getByRole('switch', { name: /^[A-Z][^%]+$/ })).toHaveCount(59);
}

test("the administrator corrects a user's name and takes two screens away", async ({ page }) => {
  await logIn(page);
  await openReceptionist(page);
  await expect(page.getByRole('switch', { checked: true })).toHaveCount(18);
  await expectFitsEveryWidth(page);

  await page.getByLabel('First Name').fill('Elmari');
  await privilege(page, 'Access Claims Tracker').uncheck();
  await privilege(page, 'Access Vorla Zephra Online').uncheck();
  await update(page).click();
  await expect(page.locator('#popup')).toHaveText('Account Updated');
  // The list row and the editor's heading must both take the new name without a reload.
  await expect(page.locator('.row[aria-current="true"]')).toContainText('Elmari van Wyk');
  await expect(page.getByRole('heading', { name: 'Elmari van Wyk' })).toBeVisible();

  await logOut(page);
  await logIn(page, 'reception');
  // The tiles remain on the dashboard and can be clicked; it is the screen behind them that is
  // refused.
  for (const screen of ['ClaimsTracker', 'DashboardZephraOnline']) {
    await page.locator(`.dashboard-tile-widget[data-arg="${screen}"]`).click();
    await expect(page.locator('#insufficientprivileges')).toBeVisible();
    await choose(page, 'Home');
  }
});

test("a user who is no administrator gets the server's refusal, and nothing has changed", async ({ page }) => {
  await logIn(page, 'reception');
  await openReceptionist(page);
  await page.getByLabel('First Name').fill('Boss');
  await privilege(page, 'Delete A Claim').check();
  await update(page).click();
  await expect(page.locator('#debug')).toContainText('Only the practice administrator may do this.');
  // A hidden popup would pass at once, so the refusal is awaited first.
  await expect(page.locator('#popup')).toBeHidden();

  // The reload drops what was typed into the form, so the values read next come from the server.
  // 'Elmarie' also means that the first test's 'Elmari' must not carry over to this one.
  await page.reload();
  await openReceptionist(page);
  await expect(page.getByLabel('First Name')).toHaveValue('Elmarie');
  await expect(privilege(page, 'Delete A Claim')).not.toBeChecked();
});

test('on a phone the editor comes into view, and Update stays in reach down to the last switch', async ({ page }) => {
  await page.setViewportSize({ width: 360, height: 740 });
  await logIn(page);
  await openReceptionist(page);
  await expect(page.getByLabel('First Name')).toBeInViewport();
  // check() scrolls to the switch first, which brings the editor to its far end. Ratio 1 then
  // demands that the whole button is visible there, not just an edge.
  await privilege(page, 'View User Logs Report').check();
  await expect(update(page)).toBeInViewport({ ratio: 1 });
  await expect(page.getByRole('heading', { name: 'Elmarie van Wyk' })).toBeInViewport();
});

test('a very long name does not cover the input in which it can be corrected', async ({ page, server }) => {
  // Written straight to the database: 40 times 8 characters make a first name of 320.
  server.db
    .prepare("UPDATE persons SET person_first_name = ? WHERE person_last_name = 'van Wyk'")
    .run('Elmarie '.repeat(40));
  await page.setViewportSize({ width: 360, height: 740 });
  await logIn(page);
  await openReceptionist(page);
  // If the element has no box, the value is undefined and the assertion fails, too.
  expect((await page.locator('#practiceuser-user-name').boundingBox())?.height).toBeLessThan(150);
});

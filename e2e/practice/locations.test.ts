/*
 * Drives the location menu of the user bar in a real browser. One test checks that a choice
 * outlives a change of screen and can be cleared; the other adds a location, logs in again to find
 * it in the menu, and deletes it while it is the chosen one. Both reach the menu through one
 * locator, which Playwright resolves anew at each use, so it can serve across screens.
 */
import type { Page } from '@playwright/test';
import { expect, test } from '../fixtures';
import { choose, expectFitsEveryWidth, logIn, logOut } from '../steps';

const menu = (page: Page) => page.getByLabel('Current Location');

test('a location chosen in the user bar stays chosen on the next screen, until it is cleared', async ({ page }) => {
  await logIn(page);
  await choose(page, 'Settings');
  await menu(page).selectOption('Mamelodi Clinic');
  await choose(page, 'Home', 'Settings');
  await expect(menu(page).locator(':checked')).toHaveText('Mamelodi Clinic');
  // 'Default' is the option's value, while its text reads 'All Locations'.
  await menu(page).selectOption('Default');
  await choose(page, 'Home', 'Settings');
  await expect(menu(page).locator(':checked')).toHaveText('All Locations');
});

test('a location is added, is offered after the next login, and is removed', async ({ page }) => {
  // The apostrophe and the tags must appear as plain text in the row, the menu and the dialog
  // heading. If the tags were taken as markup, none of these would match.
  const name = "St John's <i>Annex</i>";
  const row = page.locator('#practicelocation-list .row', { hasText: name });
  await logIn(page);
  await choose(page, 'Settings', 'Locations');
  await page.getByRole('button', { name: 'Add Location' }).click();
  await expectFitsEveryWidth(page);
  // No field is clicked first, so the new input must already have the focus.
  await page.keyboard.type(name);
  await page.keyboard.press('Enter');
  await expect(row).toBeVisible();
  await expectFitsEveryWidth(page);

  await logOut(page);
  await logIn(page);
  await choose(page, 'Settings', 'Locations');
  await menu(page).selectOption(name);
  await row.getByRole('button').click();
  await expect(page.getByRole('dialog').getByRole('heading')).toHaveText(name);
  await page.getByRole('button', { name: 'Delete Item' }).click();
  await expect(menu(page).locator('option')).toHaveCount(4);
  // The deleted location was the chosen one, so the menu must fall back.
  await expect(menu(page)).toHaveValue('Default');
  await expect(row).toBeHidden();
});

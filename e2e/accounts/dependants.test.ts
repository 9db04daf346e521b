/*
 * Drives the Dependants tab of an account through a browser: people are removed, renamed, added,
 * inactivated and reactivated. The tests log in, open an account on that tab and pick an action in
 * the dialog behind a person's options button. A change that goes through is confirmed by a
 * pop-up, which is cleared before the next step. A refusal shows up elsewhere, in the tab's
 * validation text or in the dialog itself.
 */
import type { Page } from '@playwright/test';
import { expect, test } from '../fixtures';
import { choose, expectFitsEveryWidth, logIn, type Scope } from '../steps';
import { openAccount } from './steps';

const blocks = (page: Page) => page.locator('#accountdependent .medicalschemedependent');
const popUp = (page: Page) => page.locator('#popup');

/** Takes the pop-up away too, so that it cannot pass for the next one. */
async function expectUpdated(page: Page): Promise<void> {
  await expect(popUp(page)).toContainText('Dependants Updated');
  // Calls the page's own handler inside the browser. Were the pop-up left standing, the next call
  // could match the old text before its own save had finished.
  await page.evaluate(() => (window as Scope).PopUp.handleSetViewLocalRemove());
}

async function chooseFor(page: Page, name: string, action: string): Promise<void> {
  await page.getByRole('button', { name: `Options For ${name}` }).click();
  await page.getByRole('dialog').getByRole('button', { name: action }).click();
}

test('one person is removed, one renamed and one added, and each keeps the right code', async ({ page }) => {
  await logIn(page);
  await openAccount(page, 'Vusi Sithole', 'Dependants');
  await chooseFor(page, 'Vusi', 'Remove Person');
  await expect(page.locator('#accountdependent-validation')).toHaveText('Cannot remove main member.');
  await expect(page.locator('#accountdependent-validation')).toBeInViewport();

  await chooseFor(page, 'Lindiwe', 'Remove Person');
  await expectUpdated(page);
  await expect(blocks(page)).toHaveCount(3);

  // The new name is still unsaved when the new person's block is added, so the one save further
  // down has to carry both changes.
  await blocks(page).last().getByLabel('First Name').fill('Banele');
  await page.getByRole('button', { name: 'Add Person' }).click();
  // A locator is looked up again at each use, so this means the new block only because Add Person
  // has already been pressed.
  const added = blocks(page).last();
  await added.getByLabel('Dependant Code').selectOption('07');
  await added.getByLabel('Title').selectOption('Ms');
  await added.getByLabel('First Name').fill('Khanyi');
  await added.getByLabel('Last Name').fill('Sithole');
  await added.getByLabel('ID Number').fill('0603140123084');
  await expectFitsEveryWidth(page);
  await page.keyboard.press('Enter');
  await expectUpdated(page);
  await expect(page.getByRole('button', { name: 'Options For Khanyi' })).toBeVisible();
  await expect(page.locator('#accountdependent h2')).toBeFocused();

  await choose(page, 'Go Back');
  // Code 02 is missing and 03 stays with the renamed person: the codes that remain are not moved
  // up to fill the gap.
  await expect(page.locator('#medical_scheme_dependent option')).toHaveText([
    'Please Select',
    /^00 - Vusi Sithole/,
    /^01 - Palesa/,
    /^03 - Banele Sithole/,
    /^07 - Khanyi Sithole/,
  ]);
});

test('a person with a bill cannot be inactivated', async ({ page }) => {
  await logIn(page);
  await openAccount(page, 'Themba Ndlovu', 'Dependants');
  await chooseFor(page, 'Nokuthula', 'Inactivate Person');
  await expect(page.getByRole('dialog')).toContainText('There Is A Problem.');
  await expect(popUp(page)).toHaveCount(0);
});

test('a person without bills is inactivated and reactivated', async ({ page }) => {
  await logIn(page);
  await openAccount(page, 'Vusi Sithole', 'Dependants');
  // The order matters, since the second action needs the state left by the first. The person stays
  // among the four blocks both times; only the Inactive label comes and goes.
  for (const [action, inactive] of [
    ['Inactivate Person', 1],
    ['Reactivate Person', 0],
  ] as const) {
    await chooseFor(page, 'Bandile', action);
    await expectUpdated(page);
    await choose(page, 'Dependants');
    await expect(blocks(page)).toHaveCount(4);
    await expect(blocks(page).getByText('Inactive', { exact: true })).toHaveCount(inactive);
  }
});

test('removing the patient who is viewed opens the account on its first person', async ({ page }) => {
  await logIn(page);
  await openAccount(page, 'Amahle Sithole', 'Dependants');
  await chooseFor(page, 'Amahle', 'Remove Person');
  await expect(page.locator('#accountinfo').getByLabel('First Name')).toHaveValue('Thandeka');
  // The count includes the Please Select entry, so two people are left.
  await expect(page.locator('#medical_scheme_dependent option')).toHaveCount(3);
});

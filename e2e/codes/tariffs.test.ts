/*
 * Takes the tariff adjustment screen under Settings through one long round: two adjustments are
 * added, saving is refused twice, and the third attempt stores both. The steps build on each
 * other, since `first()` and `last()` stand for the Core and the Family line only while no other
 * line is open.
 */
import type { Page } from '@playwright/test';
import { expect, test } from '../fixtures';
import { choose, expectFitsEveryWidth, logIn } from '../steps';

const control = (page: Page, name: string) => page.getByRole('button', { name, exact: true });
const stored = (page: Page) => page.locator('#tarrifadjustmentmanage-listexisting [data-click]');

async function addAdjustment(page: Page, plan: string): Promise<void> {
  await control(page, 'Add Tariff Adjustment').click();
  await page.locator('#medical_scheme_admin_id').selectOption('Baobab Health');
  await page.locator('#medical_scheme_plan_id').selectOption(plan);
}

test('adjustments keep what was typed through adding and a refusal, and are stored once', async ({ page }) => {
  await logIn(page);
  await choose(page, 'Settings', 'Tariffs');
  await addAdjustment(page, 'Baobab Core');
  await addAdjustment(page, 'Baobab Family');
  await expect(page.getByLabel('Percentage').last()).toBeFocused();
  await page.keyboard.type('7.5');
  await page.getByRole('switch').last().uncheck();
  // The 7.5 and the unchecked switch must outlive a third line that is opened and taken back.
  await control(page, 'Add Tariff Adjustment').click();
  await control(page, 'Go Back').last().click();
  await control(page, 'Save Adjustments').click();
  await expect(page.locator('#tarrifadjustmentmanage-validation')).toHaveText('All inputs are required.');
  await expectFitsEveryWidth(page);

  await page.getByLabel('Percentage').first().fill('ten');
  await page.keyboard.press('Enter');
  await expect(page.locator('#debug')).toContainText(/A percentage is a number/i);
  await page.getByLabel('Percentage').first().fill('10');
  await page.keyboard.press('Enter');
  await expect(page.getByRole('dialog')).toContainText('The Tariff Adjustments Have Been Saved.');
  await page.keyboard.press('Escape');
  // An array asks for exactly as many rows as patterns, so a row stored twice would fail. Decrease
  // comes from the switch that was unchecked, Increase from the one left alone.
  await expect(stored(page)).toHaveText([/Baobab Family.*7\.5%Decrease/, /Baobab Core.*10%Increase/]);
  await expect(control(page, 'Save Adjustments')).toBeHidden();
});

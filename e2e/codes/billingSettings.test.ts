/*
 * Changes practice settings and checks what they do to a bill: hidden medicine prices and
 * percentage adjustments for a scheme's plan. The first two tests go back and forth between
 * settings and bill capture, because a setting counts only once a new bill shows its effect. The
 * last stays on the settings screen and follows two unsaved adjustments through refusals to
 * storage.
 */
import type { Page } from '@playwright/test';
import { addDiagnosis, addLine, lineOf, openCapture, totalsOf } from '../bills/steps';
import { expect, test } from '../fixtures';
import { choose, dialog, expectFitsEveryWidth, logIn, press } from '../steps';

/**
 * Finds saved adjustments only; the ones still being filled in are reached by their labels.
 */
const stored = (page: Page) => page.locator('#tarrifadjustmentmanage-listexisting [data-click]');

/**
 * Ends with the focus in the new percentage field, which is why callers can type the figure
 * straight away.
 */
async function addAdjustment(page: Page, plan: string): Promise<void> {
  await press(page, 'Add Tariff Adjustment');
  await page.locator('#medical_scheme_admin_id').selectOption('Baobab Health');
  await page.locator('#medical_scheme_plan_id').selectOption(plan);
}

async function openSettings(page: Page, tab: string): Promise<void> {
  await page.evaluate('App.init("Settings")');
  await choose(page, tab);
}

test("a scheme's hidden medicines show at 0.00, and are stored at their price", async ({ page }) => {
  await logIn(page);
  await openSettings(page, 'Billing');
  await page.getByRole('switch').check();
  await press(page, 'Update SEP Settings');
  await expect(page.getByText('Settings Updated')).toBeVisible();
  await openSettings(page, 'Script Totals');
  const whileScripting = page.getByRole('switch', { name: 'Baobab Family: Show Totals While Scripting' });
  await whileScripting.uncheck();
  // The wait is set up before the press and awaited after it, since a quick answer could otherwise
  // pass unnoticed. The switch is then judged on reloaded data.
  const reloaded = page.waitForResponse((it) => it.url().includes('PracticeScriptZero?practice'));
  await press(page, 'Update Script Totals');
  await reloaded;
  await expect(page.getByText('Settings Updated')).toBeVisible();
  await expect(whileScripting).not.toBeChecked();

  await openCapture(page, 'Themba Ndlovu');
  await addDiagnosis(page, 'J06.9');
  await addLine(page, '0190');
  await page.locator('#billitemnew-tab').getByText('Medicine').click();
  await page.locator('#billitem_search').fill('amoxicillin 500 mg');
  const found = page.locator('#billitemnew-result [data-click]').first();
  await expect(found.locator('[data-label="SEP"]')).toHaveText('R0.00');
  await found.click();
  await expect(lineOf(page, 'Amoxicillin').locator('#bill_item_value')).toHaveValue('0.00');
  // Only the consultation counts in the visible total, as the medicine shows 0.00.
  await expect(totalsOf(page)).toContainText('513.00');

  const answered = page.waitForResponse('**/api/BillNew*');
  await press(page, 'Submit Claim');
  // The stored total does include the medicine: 513.00 + 22.95 = 535.95. Number accepts the total
  // as text or as a number.
  expect(Number((await (await answered).json()).bill_new_bill.bill_total)).toBe(535.95);
});

test("an adjustment of 10 % raises its plan's price until it is deleted", async ({ page }) => {
  // Ends back on the Tariffs tab, where the next step of the test continues.
  async function expectConsultationAt(price: string): Promise<void> {
    await openCapture(page, 'Themba Ndlovu');
    await addLine(page, '0190');
    await expect(totalsOf(page)).toContainText(price);
    await openSettings(page, 'Tariffs');
  }
  await logIn(page);
  await openSettings(page, 'Tariffs');
  await addAdjustment(page, 'Baobab Family');
  await page.keyboard.type('10\n');
  await expect(dialog(page)).toContainText('Settings Updated');
  await page.keyboard.press('Escape');
  // 513.00 raised by 10 % is 513.00 × 1.10 = 564.30.
  await expectConsultationAt('564.30');

  await stored(page).click();
  await expect(dialog(page)).toContainText(/Baobab Health Baobab Family\s*10% Increase/);
  await press(page, 'Delete Item');
  await expect(page.getByText('There Are No Tariff Adjustments.')).toBeVisible();
  // A fresh bill returns to the plain price, so the adjustment leaves nothing behind.
  await expectConsultationAt('513.00');
});

test('adjustments keep what was typed through adding and a refusal, and are stored once', async ({ page }) => {
  await logIn(page);
  await choose(page, 'Settings', 'Tariffs');
  await addAdjustment(page, 'Baobab Core');
  await addAdjustment(page, 'Baobab Family');
  await expect(page.getByLabel('Percentage').last()).toBeFocused();
  // This fills the Family line and leaves Core's percentage empty, which is what the first save is
  // refused for.
  await page.keyboard.type('7.5');
  await page.getByRole('switch').last().uncheck();
  // Opening the next adjustment and going back must not lose the 7.5 or the switch.
  await press(page, 'Add Tariff Adjustment');
  await press(page, 'Go Back');
  await press(page, 'Save Adjustments');
  await expect(page.locator('#tarrifadjustmentmanage-validation')).toHaveText('All inputs are required.');
  await expectFitsEveryWidth(page);

  // A comma is not accepted as a decimal sign here, while 7.5 with a point is.
  await page.getByLabel('Percentage').first().fill('10,5');
  await page.keyboard.press('Enter');
  await expect(page.locator('#tarrifadjustmentmanage-validation')).toHaveText('Invalid input, number required.');
  await page.getByLabel('Percentage').first().fill('10');
  await page.keyboard.press('Enter');
  await expect(page.getByRole('dialog')).toContainText('The Tariff Adjustments Have Been Saved.');
  await page.keyboard.press('Escape');
  // Exactly two rows are allowed, so neither refused attempt stored anything. The switch turned
  // off made 7.5 a decrease; the other line kept its increase.
  await expect(stored(page)).toHaveText([/Baobab Family.*7\.5%Decrease/, /Baobab Core.*10%Increase/]);
  await expect(page.getByText('Save Adjustments')).toBeHidden();
});

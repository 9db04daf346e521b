/*
 * Checks that the separate add screens work on their own set of lines and pass it to the bill only
 * when Save is pressed. The single test opens a bill directly, adds two diagnoses, then goes
 * through medicines and procedures, comparing the add screen with the bill after each way of
 * leaving it. Later steps reuse the lines saved earlier.
 */
import type { Page } from '@playwright/test';
import { expect, test } from '../fixtures';
import { choose, dialog, expectFitsEveryWidth, logIn, press, type Scope } from '../steps';

async function pick(page: Page, search: string): Promise<void> {
  // Typing goes to the focused element, so the search field has to be ready before the first key.
  await expect(page.locator('#search_criteria')).toBeFocused();
  await page.keyboard.type(`${search}\n`);
  await page.locator('[id$="new-result"] [data-click]').first().click();
}

test('only Save hands the lines of an add screen to the bill, as they show', async ({ page }) => {
  const billed = page.locator('#billnewaccount-invoiceitem .bill-item');
  const quantity = page.locator('#bill_item_qty');
  await logIn(page);
  await page.evaluate(() =>
    (window as Scope).BillNew.handleSetViewBillNew({
      bill_new_type: { bill_type_id: 2, bill_type_name: 'account' },
      bill_new_account_dependent: { person_id: 1, person_first_name: 'Themba', person_last_name: 'Ndlovu' },
    }),
  );
  // Two diagnoses are needed so that the medicine can be given the second, J00, and the bill shown
  // to carry that one alone.
  for (const code of ['J06.9', 'J00']) {
    await press(page, 'Add Diagnosis');
    await pick(page, code);
  }

  await press(page, 'Add Medicine');
  await pick(page, 'amoxicillin 500 mg');
  await expect(quantity).toHaveValue('15');
  await quantity.fill('2x');
  await press(page, 'Save Items');
  await expect(page.locator('#medicinemanage-validation')).toHaveText('Invalid input, number required.');
  await quantity.fill('30');
  await page.locator('#bill_item_diagnosis').selectOption('J00');
  await press(page, 'Add Medicine');
  await pick(page, 'paracetamol');
  await expectFitsEveryWidth(page);
  await press(page, 'Save Items');
  // The 30 that replaced the suggested 15 is billed at 45.90.
  await expect(billed).toHaveText([/Amoxicillin.*J00.*45\.90/s, /Paracetamol/]);
  await expect(billed.first()).not.toContainText('J06.9');

  // A quantity of 1 is typed but not saved, so the bill must still show 45.90.
  await press(page, 'Add Medicine');
  await quantity.first().fill('1');
  await press(page, 'Go Back');
  await expect(billed.first()).toContainText('45.90');

  await press(page, 'Add Procedure');
  await pick(page, '0190');
  await expect(quantity).toBeFocused();
  // The typed 2 replaces the suggested quantity instead of being added to its digits.
  await page.keyboard.type('2');
  await expect(quantity).toHaveValue('2');
  await press(page, 'Save Items');
  // Whoever adds another code begins as with the first.
  await press(page, 'Add Procedure');
  // A search without a pick. The next search must find the field focused again, and the saved
  // quantity 2 must survive both.
  await page.keyboard.type('8107\n');
  await pick(page, '0191');
  await expect(quantity.last()).toBeFocused();
  await expect(quantity.first()).toHaveValue('2');
  // Leaving with lines on the bill brings up the offer to save it.
  await choose(page, 'Home');
  await expect(dialog(page)).toContainText('Save For Later');
});

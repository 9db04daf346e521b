/*
 * Checks how modifiers change the lines and amounts of a bill. Before each test the same patient's
 * capture is opened with a diagnosis, so a test only adds procedures, sets the modifier dialog and
 * applies it. The amounts shown per line and in total are then compared with worked figures, and
 * in one test with the posted fields too.
 */
import type { Page } from '@playwright/test';
import { expect, test } from '../fixtures';
import { dialog, expectFitsEveryWidth, logIn, posted, press } from '../steps';
import { addDiagnosis, addLine, lineOf, openCapture, totalsOf } from './steps';

/**
 * The patient's amounts in the order of the lines, with the total as the last entry.
 */
const owed = (page: Page) => page.locator('#billinfo-invoiceitem .bill-item-patient');
const switchOn = (page: Page, name: string) => dialog(page).getByRole('switch', { name }).check();

test.beforeEach(async ({ page }) => {
  await logIn(page, 'reception');
  await openCapture(page, 'Imraan Essop');
  await addDiagnosis(page, 'J06.9');
});

test('two procedures with 0005 and an outside assistant add up, also after an edit, and are posted so', async ({
  page,
}) => {
  await addLine(page, '0255');
  await addLine(page, '0307');
  await page.locator('#billinfo-btn-modifier').click();
  for (const name of ['0005', '0009', 'Select All']) await switchOn(page, name);
  // Applied too early on purpose: without the assistant's details the dialog must stay open and
  // say so.
  await press(page, 'Apply Modifier');
  await expect(page.locator('#modifier-validation')).toHaveText('All inputs are required.');
  // The surname contains a tag that has to show up as plain text in the modifier's line.
  const doctor = { 'MP Number': 'MP0412', 'Practice Number': '0123456', Firstname: 'K', Surname: '<b>Naidoo' };
  for (const [label, text] of Object.entries(doctor)) await dialog(page).getByLabel(label).last().fill(text);
  await expectFitsEveryWidth(page);
  await press(page, 'Apply Modifier');

  // The procedures come to R739.20; the assistant adds a fifth of that, R147.84, which makes
  // R887.04.
  const figures = ['R475.20', 'R264.00', 'R0.00', 'R147.84', 'R887.04'];
  await expect(owed(page)).toHaveText(figures);
  await expect(page.locator('.modifier_for_0009')).toContainText('MODIFIER 0009 : DR <b>Naidoo 0123456 ( 0307, 0255 )');

  const qty = lineOf(page, '0255').getByLabel('Qty');
  await qty.fill('2');
  // A second 0255 adds R264.00 and a fifth of it for the assistant, R316.80 in all, so R887.04
  // becomes R1203.84.
  await expect(totalsOf(page)).toContainText('R1203.84');
  // The quantity is empty for a moment between the two keys. The field must keep the focus through
  // the recalculation, or the 1 would be lost.
  await page.keyboard.press('Backspace');
  await page.keyboard.type('1');
  await expect(qty).toBeFocused();
  await expect(owed(page)).toHaveText(figures);
  await expectFitsEveryWidth(page);

  await page.locator('#bill_meta_pos_input select').selectOption({ index: 1 });
  // When posted, each procedure carries its share of the assistant: R475.20 becomes R570.24 and
  // R264.00 becomes R316.80, with the same total.
  expect(await posted(page, 'BillNew', () => press(page, 'Save Claim'))).toMatchObject({
    'bill_new_bill[bill_patient_liable]': '887.04',
    'bill_new_procedure[0][bill_item_patient_liable]': '570.24',
    'bill_new_procedure[1][bill_item_patient_liable]': '316.80',
  });
});

test('a modifier in a series of codes asks after the last of them, and nothing typed blindly applies it', async ({
  page,
}) => {
  await page.locator('#billitem_search').focus();
  await page.keyboard.type('0190\n0004\n4188\n', { delay: 40 });
  await expect(dialog(page)).toContainText('Modifier Details');
  // The dialog is already open, so this code and its Enter must neither apply the modifier nor add
  // a line; only 0190 and 4188 remain.
  await page.keyboard.type('1232\n');
  await expect(dialog(page)).toContainText('Modifier Details');
  await page.keyboard.press('Escape');
  await expect(page.locator('.bill-item .cell-code')).toHaveText(['0190', '4188']);
});

test('1211, picked as a code, adds a line only for a period of half an hour or more', async ({ page }) => {
  await addLine(page, '1211');
  await dialog(page).getByLabel('Start Time').last().pressSequentially('10:00');
  const end = dialog(page).getByLabel('End Time').last();
  // From 10:00 to 10:29 is one minute short of half an hour and is refused.
  await end.pressSequentially('10:29');
  await expect(page.locator('#modifier-validation')).toHaveText('1211 : Modifier not application to current context');
  // From 10:00 to 11:35 is 95 minutes, which the description must end with. The amount appears
  // twice: for the line and for the total.
  await end.fill('11:35');
  await page.keyboard.press('Enter');

  await expect(lineOf(page, '1211').getByLabel('Description')).toHaveValue(/95mins$/);
  await expect(owed(page)).toHaveText(['R1100.00', 'R1100.00']);
});

test("an assistant from the register is picked without losing the dialog's settings", async ({ page }) => {
  await addLine(page, '0307');
  await page.locator('#billinfo-btn-modifier').click();
  // Both switches are set before the search for a doctor and not touched again, so applying works
  // only if they survive it.
  for (const name of ['0009', '0307']) await switchOn(page, name);
  await press(page, 'Search For Doctor');
  await dialog(page).getByRole('textbox').or(dialog(page).getByRole('searchbox')).first().fill('Naidoo');
  await page.keyboard.press('Enter');
  await dialog(page).locator('li[data-click]').first().click();
  await press(page, 'Use Doctor');
  await press(page, 'Apply Modifier');
  await expect(page.locator('.modifier_for_0009')).toContainText('DR Naidoo');
  // R475.20 for 0307 and a fifth of it for the assistant, R95.04, make R570.24.
  await expect(totalsOf(page)).toContainText('R570.24');
});

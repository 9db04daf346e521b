/** What people do with the mouse: they double-click everything, and scroll on with Page Down after a choice. */
import { openAccount } from '../accounts/steps';
import { openCapture } from '../bills/steps';
import { expect, test } from '../fixtures';
import { dialog, logIn, patientSelect } from '../steps';

test('a double click on a hit takes it once, and the next code goes into the box', async ({ page }) => {
  await page.setViewportSize({ width: 1366, height: 625 });
  await logIn(page);
  await openCapture(page, 'Imraan Essop');
  await page.locator('#billitem_search').focus();
  await page.keyboard.type('0190\n0191\n0192\n');
  const prices = page.locator('[data-line] #bill_item_value');
  await expect(prices).toHaveCount(3);
  // The place is measured before the hits appear, because the mouse is later sent to bare
  // coordinates.
  const { x = 0, y = 0 } = (await prices.last().boundingBox()) ?? {};
  await page.keyboard.type('consult');
  // By now a hit lies over the price.
  await expect(page.locator('#billitemnew-result .row').first()).toBeVisible();
  await expect(page.locator('.hits-cover')).toHaveCount(0);
  await page.mouse.dblclick(x + 5, y + 5);
  // Three lines and one hit make four. A second click that counted too would make five.
  await expect(prices).toHaveCount(4);
  // Typed without a click into the box, so the focus must have returned there by itself.
  await page.keyboard.type('0255\n');
  await expect(prices).toHaveCount(5);
});

test('a double click on a day takes that day, also if it turns the month', async ({ page }) => {
  await logIn(page);
  await openCapture(page, 'Imraan Essop');
  const input = page.locator('#bill_meta_dos');
  for (const days of ['.-other-month-', ':not(.-other-month-)']) {
    await input.click();
    const day = page.locator(`.date-picker-popup .-day-${days}`).last();
    // Read before the click, as the calendar may show another month afterwards.
    const { date, month, year } = await day.evaluate((el) => ({ ...(el as HTMLElement).dataset }));
    await day.dblclick();
    // The month in the data counts from 0: year 2024, month 3 and date 19 give 2024-04-19.
    const parts = [year, Number(month) + 1, date].map((part) => String(part).padStart(2, '0'));
    await expect(input).toHaveValue(parts.join('-'));
    await page.keyboard.press('Escape');
  }
});

test('a double click on a tooth chooses it', async ({ page }) => {
  await logIn(page, 'otherPractice');
  await openCapture(page, 'Luca Ferreira');
  await page.locator('#billitem_search').fill('8341');
  await page.keyboard.press('Enter');
  const tooth = dialog(page).getByRole('button', { name: 'Tooth 26' });
  await tooth.dblclick();
  // The button is a toggle, so two clicks that both counted would leave the tooth unchosen.
  await expect(tooth).toHaveAttribute('aria-pressed', 'true');
});

for (const tab of ['Info', 'Bills']) {
  test(`whoever has chosen a patient with the mouse on ${tab} scrolls on with Page Down, and goes on with Tab`, async ({
    page,
  }) => {
    await logIn(page);
    await openAccount(page, 'Themba Ndlovu', tab);
    const select = patientSelect(page);
    const chosen = select.locator(':checked');
    await select.click();
    // The mouse has opened the list. What is pressed in that does not reach the page.
    await page.keyboard.press('ArrowDown');
    await page.keyboard.press('Enter');
    await expect(page.locator('#app-patient-name')).toContainText('Nokuthula');
    // The focus has moved to the element right behind the select. In the select itself, Page Down
    // would change the patient instead of scrolling.
    await expect(page.locator('select + :focus')).toHaveCount(1);
    await page.keyboard.press('PageDown');
    await expect(chosen).toContainText('Nokuthula');
    // One step back returns to the select, which then takes arrow keys again and keeps the focus
    // after the choice.
    await page.keyboard.press('Shift+Tab');
    await expect(select).toBeFocused();
    await page.keyboard.press('ArrowDown');
    await expect(chosen).toContainText('Ayanda');
    await expect(select).toBeFocused();
  });
}

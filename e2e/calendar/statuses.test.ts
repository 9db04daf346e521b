/*
 * Adds an appointment status in the settings, first without a colour and then with one, and
 * removes it again.
 */
import { expect, test } from '../fixtures';
import { choose, expectFitsEveryWidth, logIn } from '../steps';

test('an appointment status needs a colour, is listed in it, and is removed', async ({ page }) => {
  const press = (name: string) => page.getByRole('button', { name }).click();
  const listed = page.locator('#practiceschedulestatus-list').getByText('Running late');
  await logIn(page);
  await choose(page, 'Settings', 'Appointments');
  await press('Add Appointment Status');
  await page.getByLabel('Status Name').fill('Running late');
  await press('Save Appointment Status');
  await expect(page.getByRole('alert')).toHaveText('Colour selection required.');
  await expectFitsEveryWidth(page);

  // The refused form keeps the name typed above, so choosing a colour is enough to save.
  await press('Orange');
  await press('Save Appointment Status');
  await expect(listed).toHaveCSS('background-color', 'rgb(253, 186, 116)');
  await expectFitsEveryWidth(page);

  await press('Remove Running late');
  await press('Delete Item');
  // Four remain once the new one is gone, so the removal took no other status with it.
  await expect(page.locator('#practiceschedulestatus-list .status-chip')).toHaveCount(4);
  await expect(listed).toBeHidden();
});

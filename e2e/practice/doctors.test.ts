/*
 * Doctors reach the practice's contacts in two ways here: typed in under Settings, or picked from
 * the register. Both tests then check that the new one is offered in a select elsewhere, which
 * they draw by calling the app's own objects on the window.
 */
import { expect, test } from '../fixtures';
import { choose, expectFitsEveryWidth, logIn, press, type Scope } from '../steps';

test('a doctor is checked, listed, offered on the next screen and removed; the first one stays', async ({ page }) => {
  const rows = page.locator('#practicecontact-list .row:not(.row-heading)');
  const message = page.locator('#practicecontactnew-validation');
  await logIn(page);
  await choose(page, 'Settings', 'Doctors');
  await expect(rows.first()).toContainText('DR Thandiwe Mokoena');
  await expect(rows.first().getByRole('button')).toHaveCount(0);
  await expectFitsEveryWidth(page);

  await press(page, 'Add Attending Doctor');
  await page.getByLabel('Firstname').fill('Zola');
  await page.getByLabel('Surname').fill('Abara');
  // Eight digits, one too many; 0123456 is accepted below. As the MP number is missing too, the
  // first message shows that empty inputs are reported before wrong ones.
  await page.getByLabel('Practice Number').fill('01234567');
  await press(page, 'Save Doctor');
  await expect(message).toHaveText('All inputs are required.');
  await page.getByLabel('MP Number').fill('MP0777001');
  await press(page, 'Save Doctor');
  await expect(message).toHaveText('Invalid input, incorrect practice number.');
  await expectFitsEveryWidth(page);
  await page.getByLabel('Practice Number').fill('0123456');
  await page.keyboard.press('Enter');
  await expect(rows.last()).toContainText('DR Zola Abara');

  await choose(page, 'Home');
  await page.evaluate(() =>
    (window as Scope).PracticeContact.handleSetViewSelect({ elId: '#app-controller' }, () => {}),
  );
  // Four options in this order, with the new doctor last.
  await expect(page.getByLabel('Attending Doc').locator('option')).toHaveText([/Mokoena/, /Merwe/, /Moosa/, /Abara/]);

  // After a reload nothing is left in the page's memory, so the doctor must come from the server.
  await page.reload();
  await choose(page, 'Settings', 'Doctors');
  await press(page, 'Click To Remove DR Zola Abara');
  await press(page, 'Delete Item');
  await expect(rows).toHaveCount(3);
});

test('a doctor from the register is applied, and is among the contacts from then on', async ({ page }) => {
  const openPicker = () =>
    page.evaluate(() => {
      // This runs inside the browser, where the test's own variables do not exist.
      const { Lightbox, PracticeSelect } = window as Scope;
      const el = Lightbox.setViewFullscreen('<div id="picker"></div>').querySelector('#picker') as HTMLElement;
      PracticeSelect.handleSetView({ el }, (_, doctor) => el.replaceWith(`Applied ${doctor?.practice_name}`));
    });
  await logIn(page);
  await openPicker();
  await press(page, 'Search For Doctor');
  await page.keyboard.type('nobody');
  await page.keyboard.press('Enter');
  await expect(page.getByRole('alert')).toContainText('No results found');
  await page.locator('#practice_search_criteria').fill('pillay');
  await page.keyboard.press('Enter');
  await expect(page.locator('#practicesearch-result .row')).toHaveCount(5);
  await expectFitsEveryWidth(page);
  await page.getByText('Dr Kavitha Pillay').click();
  await expect(page.getByLabel('Name')).toHaveValue('Dr Kavitha Pillay');
  await expectFitsEveryWidth(page);

  // Waited for from before the press, and finished before the picker opens again; otherwise its
  // list could be fetched before the doctor is stored.
  const stored = page.waitForResponse(/PracticeContactNew/);
  await press(page, 'Use Doctor');
  await expect(page.getByRole('dialog')).toContainText('Applied Dr Kavitha Pillay');
  await stored;
  await page.keyboard.press('Escape');
  await openPicker();
  await expect(page.locator('#practiceselect option').last()).toHaveText('Dr Kavitha Pillay');
});

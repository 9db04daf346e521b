/*
 * Drives the billing wizard in a browser: a private bill filled in through separate screens, a
 * claim followed to its result, and a user who may not add claims. The tests log in, open the
 * wizard on a patient and add codes, and the later steps depend on that state, since buttons,
 * totals and dialogs change with what was entered. Besides the screen, two of the tests check what
 * is sent: posted gives the fields of one request, and watchRequests the list of requests since it
 * was called.
 */
import { day, daysAgo } from '../../server/frame/clock';
import { expect, test } from '../fixtures';
import { choose, dialog, expectFitsEveryWidth, logIn, posted, press, watchRequests } from '../steps';
import { addCode, openWizard } from './steps';

test('a private bill gets its codes from their own screens, and is submitted with its header', async ({ page }) => {
  await logIn(page);
  await openWizard(page, 'Imraan Essop');
  await expect(page.locator('h1')).toHaveText(/Bill To Private Patient/i);
  // Two dates joined by a comma are too many for a private bill: once the field is left, Complete
  // Bill disappears. The single date filled in below brings it back.
  await page.getByLabel('DOS').fill(`${day(daysAgo(3))},${day(daysAgo(2))}`);
  await page.getByLabel('DOS').blur();
  await expect(page.getByRole('button', { name: 'Complete Bill' })).toBeHidden();
  await page.getByLabel('DOS').fill(day(daysAgo(3)));

  await press(page, 'Add Attending Doc');
  // Six digits are refused and the dialog stays open with the surname kept, so the correction to
  // seven digits needs no second typing of Naidoo.
  await page.getByLabel('Dr Practice Number').fill('123456');
  await page.getByLabel('Dr Surname').fill('Naidoo');
  await page.keyboard.press('Enter');
  await expect(dialog(page)).toContainText('Invalid input, practice number required.');
  await page.getByLabel('Dr Practice Number').fill('1234567');
  await page.keyboard.press('Enter');
  await press(page, 'Add Location');
  await dialog(page).locator('select').selectOption('Mamelodi Clinic');
  await dialog(page).locator('.button-primary').click();
  await press(page, 'Add Referring Doc');
  await dialog(page).locator('select').selectOption({ index: 1 });
  await dialog(page).locator('.button-primary').click();

  await addCode(page, 'Diagnosis', 'J06.9');
  await addCode(page, 'Procedure', '0190');
  await addCode(page, 'Medicine', 'amoxicillin 500');
  // The medicine accounts for R22.95 of this total, so removing it below must leave R540.00.
  await expect(page.locator('.row-totals')).toContainText('R562.95');
  await expectFitsEveryWidth(page);
  await page.locator('.bill-item', { hasText: 'Amoxicillin' }).click();
  await dialog(page).locator('.button-danger').click();
  await expect(page.locator('.row-totals')).toContainText('R540.00');

  // A time after the date does not hide the button. It is caught on pressing it, and the field is
  // then marked invalid.
  await page.getByLabel('DOS').fill(`${day(daysAgo(3))} 10:00`);
  await press(page, 'Complete Bill');
  await press(page, 'Go Back');
  await expect(page.getByLabel('DOS')).toHaveAttribute('aria-invalid', 'true');
  await page.getByLabel('DOS').fill(day(daysAgo(3)));
  expect(await posted(page, 'BillNew', () => press(page, 'Complete Bill'))).toMatchObject({
    'bill_new_bill_meta[bill_meta_dos]': day(daysAgo(3)),
    'bill_new_bill_meta[bill_meta_att_doc]': '1234567 Naidoo',
    'bill_new_bill_meta[bill_meta_pos]': 'Mamelodi Clinic',
    'bill_new_bill_meta[bill_meta_ref_doc]': expect.stringMatching(/^\d{7} \w/),
  });
  await expect(dialog(page)).toContainText(/Bill Successful.*R540\.00/s);
});

test("the wizard's claim gets its result, and Home asks before a bill is left", async ({ page }) => {
  // The page's timers must be under the test's control before the page loads, so that runFor below
  // can pass four seconds at once.
  await page.clock.install();
  await logIn(page);
  await openWizard(page, 'Zodwa Sithole');
  await addCode(page, 'Diagnosis', 'J06.9');
  await addCode(page, 'Procedure', '0191');
  await choose(page, 'Home');
  await expect(dialog(page)).toContainText('You Want To Leave The Bill?');
  await press(page, 'Go Back');

  await press(page, 'Submit Claim');
  await expect(page.locator('#billnew_btn_submitclaim')).toBeHidden();
  await page.clock.runFor(4000);
  await expect(page.locator('#billnew-result')).toContainText('Processed');
});

test('without the right to add claims nothing is sent, and the bill can still be left', async ({ page, server }) => {
  server.db.exec(`DELETE FROM user_privileges WHERE privilege_id IN
    (SELECT privilege_id FROM privileges WHERE privilege_name = 'Claim' AND privilege_action = 'ADD')`);
  await logIn(page, 'reception');
  await openWizard(page, 'Imraan Essop');
  await addCode(page, 'Diagnosis', 'J06.9');
  await addCode(page, 'Procedure', '0190');
  // Watching starts after the codes are in, so what was sent while filling in the bill does not
  // count.
  const requests = watchRequests(page);

  // Submitting and saving a draft are separate ways to store something, and both must end in the
  // refusal. Escape closes it, or it would cover the next button.
  for (const buttons of [['Complete Bill'], ['Go Back', 'Save For Later']]) {
    for (const name of buttons) await press(page, name);
    await expect(dialog(page).locator('[id^="insufficientprivileges"]').first()).toBeVisible();
    await page.keyboard.press('Escape');
  }
  await press(page, 'Go Back');
  await press(page, 'Discard And Exit');
  await expect(page.locator('#billnewaccount-wrapper')).toHaveCount(0);
  expect(requests.filter((request) => /POST (Bill|Cache)/.test(request))).toEqual([]);
});

/*
 * Takes the reception login through one password change: two refused tries, an accepted one, then
 * a logout after which the old password fails and the new one works. All steps share one page and
 * build on each other, so their order matters.
 */
import { demoLogins, demoPassword, expect, test } from '../fixtures';
import { choose, expectFitsEveryWidth, logIn, logOut, submitLogin, tabStorage } from '../steps';

test('a new password is too short, then does not match, then takes the place of the old one', async ({ page }) => {
  async function change(password: string, retyped: string): Promise<void> {
    await page.getByLabel('Password', { exact: true }).fill(password);
    await page.getByLabel('Retype Password').fill(retyped);
    await page.getByRole('button', { name: 'Update Password' }).click();
  }

  await logIn(page, 'reception');
  await choose(page, 'Settings', 'My Settings');
  await change('ab12', 'ab12');
  await expect(page.getByRole('alert')).toHaveText('Invalid input, minimun 6 characters including numbers.');
  // Long enough and with digits, so only the differing last digit is left to refuse.
  await change('fynbos42', 'fynbos43');
  await expect(page.getByRole('alert')).toHaveText('Invalid input, items must match.');
  await expectFitsEveryWidth(page);
  await change('fynbos42', 'fynbos42');
  await expect(page.getByText('Submission Successful')).toBeVisible();
  // Both the mistyped and the accepted password contain this stem, so one search covers them.
  expect(JSON.stringify(await tabStorage(page))).not.toContain('fynbos');

  await choose(page, 'My Settings');
  await expect(page.getByLabel('Retype Password')).toHaveValue('');

  await logOut(page);
  // Not `logIn`, which would wait for the layout that a refused login does not show.
  await submitLogin(page, demoLogins.reception, demoPassword);
  await expect(page.locator('#login-validation')).toBeVisible();
  await submitLogin(page, demoLogins.reception, 'fynbos42');
  await expect(page.locator('#dashboard-welcome')).toBeVisible();
});

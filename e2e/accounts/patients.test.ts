/*
 * Checks the patient search and what follows from it: input messages, paging, opening a person
 * from a row and finding the account again among the recent ones on the home screen. A second test
 * writes markup straight into the database and follows it through the search, the header and the
 * form, where it has to appear as plain text.
 */
import { expect, test } from '../fixtures';
import { choose, expectFitsEveryWidth, logIn } from '../steps';
import { expectDetailsLoaded, openAccount, openPatients } from './steps';

test('a search is paged, a row opens its person, and the account then heads the recent ones', async ({ page }) => {
  const [lastName, message] = [page.getByLabel('Last Name'), page.locator('#search-validation')];
  const rows = page.locator('#patient-result .row[data-click]');
  await logIn(page);
  await openPatients(page);
  await page.keyboard.press('Enter');
  await expect(message).toHaveText('Input required.');
  await lastName.fill('Nobody');
  await page.keyboard.press('Enter');
  await expect(message).toHaveText('No results found for selected search criteria.');

  await lastName.fill('Sithole');
  await page.keyboard.press('Enter');
  // Thirteen people match, shown as ten and then three. Previous is hidden on the first page and
  // Next on the last.
  await expect(rows).toHaveCount(10);
  await expect(page.getByRole('button', { name: 'Previous' })).toBeHidden();
  await expectFitsEveryWidth(page);
  await page.getByRole('button', { name: 'Next' }).click();
  await expect(rows).toHaveCount(3);
  // The focus moves to the new page's first row, so keyboard users can carry on from there.
  await expect(rows.first()).toBeFocused();
  await expect(page.getByRole('button', { name: 'Next' })).toBeHidden();
  await page.getByRole('button', { name: 'Previous' }).click();
  await expect(rows).toHaveCount(10);

  // Set up before the click so that the answer cannot be missed, and awaited before going Home,
  // where the list depends on the view having been recorded.
  const recorded = page.waitForResponse(/AccountViewNew/);
  await rows.filter({ hasText: 'Nandi' }).click();
  await expectDetailsLoaded(page);
  await expect(page.locator('#app-patient p')).toHaveText(['Nandi Sithole', '000109']);
  await expect(page.getByLabel('First Name')).toHaveValue('Nandi');
  await expectFitsEveryWidth(page);
  await recorded;

  await choose(page, 'Home');
  const latest = page.getByRole('region', { name: 'Recent Viewed Accounts' }).getByRole('listitem').nth(1);
  await expect(latest).toContainText(/Nandi Sithole.*000109/);
  await latest.click();
  await expect(page.locator('#app-patient p')).toHaveText(['Nandi Sithole', '000109']);
});

test('markup in a name and a filing reference shows as typed', async ({ page, server }) => {
  // The quotes and closing tags would break out of an attribute or an option, the entity would
  // show up if it were decoded once too often, and $& would be expanded if the name were used as a
  // replacement string.
  const hostile = `"'></option></select><img src=x><u>x</u> &amp; $&`;
  server.db.prepare("UPDATE persons SET person_first_name = ? WHERE person_first_name = 'Ayanda'").run(hostile);
  server.db.prepare('UPDATE accounts SET account_file_ref = ?').run(hostile);
  await logIn(page);
  await openAccount(page, '<u>x</u>');
  await expect(page.locator('#app-patient-name')).toHaveText(`${hostile} Ndlovu`);
  await expect(page.getByLabel('First Name')).toHaveValue(hostile);
  await expect(page.getByLabel('Filing Ref')).toHaveValue(hostile);
  // Had the name been parsed as markup anywhere on the page, one of these elements would exist.
  await expect(page.locator('u, img[src="x"]')).toHaveCount(0);

  await choose(page, 'Go Back');
  await page.getByLabel('Last Name').fill('Ndlovu');
  await page.keyboard.press('Enter');
  await expect(page.locator('#patient-result')).toContainText(`${hostile} Ndlovu`);
  await expect(page.locator('u, img[src="x"]')).toHaveCount(0);
});

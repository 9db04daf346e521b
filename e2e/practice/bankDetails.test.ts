/*
 * The first test takes one set of banking details through its whole life, by mouse and by
 * keyboard. The second starts from a practice that already has some, and checks that a quick
 * second click does not hit what the first one brought up.
 */
import { expect, test } from '../fixtures';
import { choose, expectFitsEveryWidth, logIn, watchRequests } from '../steps';

/**
 * The order is that of the block on the screen, since the values are compared as a list. The angle
 * brackets must come out as plain text, and the leading zeros must survive.
 */
const details = {
  'Account Name': 'Jacaranda <Family> Practice',
  'Account Number': '0062345678',
  'Bank Name': 'Protea Bank',
  'Branch Code': '011545',
  'Branch Name': 'Brooklyn',
};

test('banking details are added, changed and deleted', async ({ page }) => {
  const button = (name: string) => page.getByRole('button', { name });
  const block = page.locator('.bankdetail');

  await logIn(page);
  await choose(page, 'Settings', 'Banking Details');
  await button('Add Banking Details').click();
  for (const [label, value] of Object.entries(details)) await page.getByLabel(label).fill(value);
  await page.keyboard.press('Enter');
  await expect(block.locator('dd')).toHaveText(Object.values(details));
  await expectFitsEveryWidth(page);

  await block.click();
  for (const [label, value] of Object.entries(details)) await expect(page.getByLabel(label)).toHaveValue(value);
  await expectFitsEveryWidth(page);
  await page.getByLabel('Branch Name').fill('Hatfield');
  await button('Save Banking Details').click();
  await expect(block).toContainText('Hatfield');

  await block.press('Enter');
  await button('Delete Bank Details').click();
  await expect(button('Add Banking Details')).toBeVisible();
  await expect(page.locator('#debug')).toBeHidden();
});

test('a double click on the block opens it, and does not go on to the Delete button that appears there', async ({
  page,
  server,
}) => {
  server.db.exec("UPDATE bank_details SET bank_detail_account_name = 'Drs Naidoo, Pillay and Partners Incorporated'");
  await logIn(page, 'otherPractice');
  await choose(page, 'Settings', 'Banking Details');
  await page.locator('.bankdetail').click();
  const remove = page.getByRole('button', { name: 'Delete Bank Details' });
  // The form is opened once just to learn where the button will be, then left again.
  const { x = 0, y = 0 } = (await remove.boundingBox()) ?? {};
  await choose(page, 'Banking Details');
  await expect(page.locator('.bankdetail')).toBeVisible();

  const requests = watchRequests(page);
  await page.mouse.dblclick(x + 40, y + 5);
  await expect(remove).toBeVisible();
  // One request to open the details, and no other: the second click neither deleted nor opened
  // anything.
  expect(requests).toEqual(['GET BankDetail']);
});

/*
 * Two people work on the same account and then on the same memo board, in two browser contexts on
 * one server. Both load the data before either saves, so the second desk always writes from an
 * outdated copy. Each time it has to be told of the other's change and keep its own typed text.
 */
import { openAccount } from '../accounts/steps';
import { expect, test } from '../fixtures';
import { goHome, logIn, press } from '../steps';

test('what one desk has changed is told to the other, and neither undone nor the end of what is typed there', async ({
  page: first,
  browser,
  server,
}) => {
  // A page made by the browser gets its own context and cookies, so the second login does not end
  // the first.
  const second = await browser.newPage({ baseURL: server.url });
  await logIn(first);
  await logIn(second, 'reception');

  for (const desk of [first, second]) await openAccount(desk, 'Themba Ndlovu');
  await first.locator('#phone_number').first().fill('0825550199');
  await press(first, 'Update Account');
  await expect(first.locator('#alert-content')).toHaveText('Account Updated');
  // A different field from the one that the first desk changed, yet the save is held back until
  // the other change has been seen.
  await second.getByLabel('Filing Ref').fill('N-008');
  await press(second, 'Update Account');
  await expect(second.locator('#debug')).toContainText("Somebody has changed the account's phone numbers");
  await expect(second.getByLabel('Filing Ref')).toHaveValue('N-008');

  const board = second.getByRole('textbox', { name: 'Memo Board' });
  for (const desk of [first, second]) await goHome(desk);
  await board.fill('Lift out of order');
  await first.getByRole('textbox', { name: 'Memo Board' }).fill('Line one\nLine two');
  await press(first, 'Update');
  await expect(first.locator('#memonew-controls')).toHaveText('Memo Updated');
  await press(second, 'Update');
  // The s flag lets the dot cross line breaks, as the message includes the other desk's text of
  // two lines.
  await expect(second.locator('#memonew')).toContainText(/Somebody else has changed the board.*Line one\nLine two/s);
  await expect(board).toHaveValue('Lift out of order');
  // Having been shown the other text, the second desk may now replace it by pressing again.
  await press(second, 'Update');
  await expect(second.locator('#memonew-controls')).toHaveText('Memo Updated');
});

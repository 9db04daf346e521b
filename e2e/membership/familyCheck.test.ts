/*
 * Puts a patient's account through a family check and follows it to one of three outcomes:
 * dependants found, a rejection, or no answer yet. Each test starts with the same submission,
 * which brings the page and the server past the four-second wait, and then looks at what the
 * dialog, the history or the account makes of the result.
 */
import type { Page } from '@playwright/test';
import { openAccount } from '../accounts/steps';
import { expect, type TestServer, test } from '../fixtures';
import { expectFitsEveryWidth, logIn, press } from '../steps';

/** Submits a check for the patient's account, and lets four seconds pass for the page and for the scheme. */
async function check(page: Page, server: TestServer, patient: string): Promise<void> {
  await page.clock.install();
  await logIn(page);
  await openAccount(page, patient, 'Family Check');
  await press(page, 'Submit Family Check');
  // The page's clock is halted a minute ahead, as it can only be moved forward, so the loading
  // message stands still until the test moves time on.
  await page.clock.pauseAt(Date.now() + 60_000);
  await press(page, 'Proceed');
  await expect(page.getByRole('dialog')).toContainText('Loading Content');
  // The page's fake clock does not reach the server, so the stored due time is moved back by the
  // same four seconds. This comes before the fast-forward, or the page could ask while the answer
  // is not yet due.
  server.db.prepare('UPDATE family_checks SET due = due - 4000').run();
  await page.clock.fastForward(4000);
  await page.clock.resume();
}

test('a dependant whom the scheme knows is imported onto the account', async ({ page, server }) => {
  await check(page, server, 'Themba Ndlovu');
  await expect(page.getByRole('dialog')).toContainText(/Dependants Found\s*4/);
  await press(page, 'Proceed');
  // Nothing has been imported yet, so this first save is refused.
  await press(page, 'Save Changes');
  await expect(page.locator('#familycheckcompare-validation')).toHaveText('Invalid input, No dependant changes made.');

  await page.getByRole('switch', { name: 'Choose Sibusiso Ndlovu' }).check();
  await press(page, 'Import Dependant');
  await expect(page.locator('#familycheckcompare-existingdeps')).toContainText('Sibusiso Ndlovu');
  await expectFitsEveryWidth(page);
  await press(page, 'Save Changes');
  // A list of texts is matched in order and in full: the placeholder, then 00 to 03, as many as
  // the dialog found.
  await expect(page.locator('#medical_scheme_dependent option')).toHaveText([
    'Please Select',
    /^00 - Themba/,
    /^01 - Nokuthula/,
    /^02 - Ayanda/,
    /^03 - Sibusiso Ndlovu Baobab Health/,
  ]);
});

test('a rejection is told with its warning, and joins the history', async ({ page, server }) => {
  const rejection = 'Rejected ( The membership is suspended: contributions are in arrears. )';
  await check(page, server, 'Lerato Mabena');
  await expect(page.getByRole('dialog')).toContainText(rejection);
  await press(page, 'Proceed');
  await expect(page.locator('#familycheck-list')).toContainText(rejection);
  await expectFitsEveryWidth(page);
});

test('a scheme that is slow to answer leaves the check pending', async ({ page, server }) => {
  await check(page, server, 'Annelie Kruger');
  await expect(page.getByRole('dialog')).toContainText('Response Pending');
  await page.getByRole('dialog').getByRole('button', { name: 'Go Back' }).click();
  await expect(page.locator('#familycheck-list')).toContainText('Response Pending');
});

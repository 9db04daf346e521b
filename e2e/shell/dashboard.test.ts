/*
 * Checks the dashboard that opens under the name in EDITION: its menu, claim counts, recent
 * accounts, memo and notifications. Each test logs in, in a role that suits it, and then chooses
 * that name. Two tests also work on the server's database directly: one deletes the sessions after
 * the login so that later requests are refused, the other inserts announcements before it so that
 * they are waiting for the user. The expected counts and names rest on the demo data and change
 * with it.
 */
import { day } from '../../server/frame/clock';
import { insert } from '../../server/frame/database';
import { demoUserId } from '../../server/shell/users';
import { expect, test } from '../fixtures';
import { choose, expectFitsEveryWidth, logIn, tabStorage } from '../steps';

const EDITION = 'Vorla Zephra Online';

test("the edition's dashboard has its menu, the server's counts and the recent accounts", async ({ page }) => {
  await logIn(page);
  await choose(page, EDITION);
  // A list is compared in number and order, so an added or moved entry fails too.
  await expect(page.locator('.menu-item')).toHaveText([
    'Home',
    'Patients',
    'EDI Log',
    'Payments',
    'Reports',
    'Calendar',
    'Templates',
  ]);
  await expect(page.locator('.menu-qov-items-selected')).toHaveText('Home');
  await expect(page.locator('.attention-line')).toHaveText([
    'Response Pending : 3',
    'Incomplete Claim : 1',
    'Send Later Claim : 2',
    'Rejected : 2',
  ]);
  const accounts = page.getByRole('region', { name: 'Recent Viewed Accounts' });
  // The second entry of the list; name and account reference must stand in the same item.
  await expect(accounts.getByRole('listitem').nth(1)).toContainText(/Ayanda Ndlovu.*Ndlovu000101/);
  await expect(accounts).toContainText('Inactive Account');
  await expectFitsEveryWidth(page);
});

test('a practice without waiting claims has nothing to action', async ({ page }) => {
  await logIn(page, 'otherPractice');
  await choose(page, EDITION);
  await expect(page.locator('#qov-practicerequiresattention')).toHaveText('No Advised Priorities To Action');
});

test('a changed memo is still there after a reload', async ({ page }) => {
  // Holds tags, a line break and an ampersand, so a memo that is escaped twice or read as markup
  // would come back different.
  const text = 'Lift <b>out of order</b>\nSmith & Co come at 10';
  const memo = page.getByRole('textbox', { name: 'Memo Board' });
  await logIn(page, 'reception');
  await choose(page, EDITION);
  await memo.fill(text);
  // Tab leaves the memo and Enter presses the control that follows it, so saving is tested without
  // a mouse.
  await page.keyboard.press('Tab');
  await page.keyboard.press('Enter');
  // Waiting for the answer keeps the reload from cutting off the save.
  await expect(page.locator('#memonew-controls')).toHaveText('Memo Updated');
  await page.reload();
  await choose(page, EDITION);
  await expect(memo).toHaveValue(text);
});

test('when the server refuses the session, the next choice leads to the login', async ({ page, server }) => {
  await logIn(page);
  // Lets the requests of the login finish first, so that the refusal meets the dashboard opened
  // next.
  await page.waitForLoadState('networkidle');
  server.db.exec('DELETE FROM sessions');
  await choose(page, EDITION);
  // The client drops its Session entry when it is refused, but stays on the screen. The step to
  // the login follows with the next choice.
  await expect.poll(async () => (await tabStorage(page)).Session).toBeUndefined();
  await expect(page.locator('#qov-practicerequiresattention')).toHaveText('Not All Claims Could Be Counted.');
  await choose(page, 'Home');
  await expect(page.locator('#login')).toBeVisible();
});

test("a notification meets the user at the login, and a pop-up on the edition's dashboard", async ({
  page,
  server,
}) => {
  // Shared by both announcements: for this user, from today. The second differs by its pop_up_type
  // and is expected in the pop-up instead of the dialog.
  const due = { user_id: demoUserId(server.db, 'admin'), start_date: day() };
  insert(server.db, 'announcements', { ...due, title: 'Maintenance', message: 'Claims are held on Sunday morning.' });
  insert(server.db, 'announcements', { ...due, title: 'Next appointment', pop_up_type: 'schedule' });
  await logIn(page);
  const dialog = page.getByRole('dialog', { name: 'Maintenance' });
  await expect(dialog).toContainText('Claims are held on Sunday morning.');
  await expectFitsEveryWidth(page);
  await dialog.getByRole('button', { name: 'Go Back' }).click();
  await choose(page, EDITION);
  await expect(page.locator('#popup')).toHaveText('Next appointment');
  // Checked after the pop-up has appeared, so a dialog that came back with the new screen would be
  // seen.
  await expect(dialog).toBeHidden();
});

/*
 * Puts writes into situations where the client cannot simply trust that they worked: no network, a
 * held key, a reload, a repeated value, another login in the same browser. A write without an
 * answer is remembered as uncertain: the next identical one is held back with a message, and the
 * one after that is sent. The tests compare what the screen says with the requests that left the
 * page or the rows in the database.
 */
import { writes } from '../daySteps';
import { expect, test } from '../fixtures';
import { choose, logIn, logOut, watchRequests } from '../steps';

test('a write that never arrived is not called processed, and what was removed can be added again', async ({
  page,
}) => {
  const rows = page.locator('#practicelocation-list .row', { hasText: 'Annex' });
  const errors = page.locator('#debug-error');
  const openDialog = () => page.getByRole('button', { name: 'Add Location' }).press('Enter');
  const input = page.getByRole('dialog').getByRole('textbox');
  await logIn(page);
  await choose(page, 'Settings', 'Locations');
  await expect(page.locator('#practicelocation-list')).toContainText('Mamelodi Clinic');

  await openDialog();
  await input.fill('Annex');
  // The request fails without an answer, so the client cannot tell whether the server got it.
  await page.context().setOffline(true);
  await input.press('Enter');
  await expect(errors).toContainText('It is not known whether this was stored. Please check before you send it again.');
  await page.context().setOffline(false);

  // Counting begins after the failed write, so the empty list below shows that the second attempt
  // never left the client.
  const requests = watchRequests(page);
  await openDialog();
  // The text of the failed attempt is still there, and nothing has to be typed again for the next
  // two.
  await expect(input).toHaveValue('Annex');
  await input.press('Enter');
  await expect(errors).toContainText(
    'This may have been stored already, so it was not sent. If it was not stored, try once more.',
  );
  await expect(errors).not.toContainText('Previously Processed');
  expect(requests).toEqual([]);

  // The third attempt follows the warning and is sent. One row shows that nothing had been stored
  // before.
  await openDialog();
  await input.press('Enter');
  await expect(rows).toHaveCount(1);

  await rows.getByRole('button').press('Enter');
  await page.getByRole('button', { name: 'Delete Item' }).click();
  await expect(rows).toHaveCount(0);
  await openDialog();
  // The same content as the write that succeeded above. As the row has been deleted since, it must
  // not be taken for a repetition.
  await input.fill('Annex');
  await input.press('Enter');
  await expect(rows).toHaveCount(1);
});

test('a key that is held down sends once, however often the write fails', async ({ page }) => {
  await logIn(page);
  await choose(page, 'Settings', 'Locations');
  let sent = 0;
  await page.route('**/api/PosNew*', (route) => {
    sent++;
    // Aborted rather than refused, so each attempt would end with an unknown outcome and could be
    // tried again.
    return route.abort();
  });
  await page.getByRole('button', { name: 'Add Location' }).press('Enter');
  await page.keyboard.type('Annex');
  await page.keyboard.down('Enter');
  await expect(page.locator('#debug-error')).toContainText('It is not known whether this was stored.');
  // A further down without an up is delivered as a repeat of the held key, here twelve times.
  for (let repeats = 0; repeats < 12; repeats++) await page.keyboard.down('Enter');
  // A request that should not come gives no event to wait for, so it gets some time to appear.
  await page.waitForTimeout(300);
  expect(sent).toBe(1);
  // The repeated Enter must not have opened the dialog anew either.
  await expect(page.getByRole('dialog')).toBeHidden();
});

test('a reload in the middle of a write says so, once, and the write is not made again unasked', async ({ page }) => {
  await logIn(page);
  // The request is fetched but never fulfilled: the server has done its work while the page still
  // waits. The promise resolves at exactly that point, and the reload comes then.
  const stored = new Promise((resolve) => page.route('**/api/PosNew*', (route) => route.fetch().then(resolve)));
  await (await writes.location.prepare(page)).click();
  await stored;
  await page.reload();
  await expect(page.locator('#debug-error')).toContainText('The page was reloaded while it was saving.');
  await expect(page.locator('#dashboard-welcome')).toBeVisible();

  // The notice belongs to the first reload. After this one the debug box has to stay hidden.
  await page.reload();
  const save = await writes.location.prepare(page);
  await expect(page.locator('#debug')).toBeHidden();
  await save.click();
  // The memory of the uncertain write has outlived two reloads, so the same location is held back.
  await expect(page.locator('#debug-error')).toContainText('This may have been stored already, so it was not sent.');
});

test('a privilege switched off, on and off is off at the next login', async ({ page }) => {
  // Installed before the login, so that the app's timers run on the clock which the test moves.
  await page.clock.install();
  await logIn(page);
  await choose(page, 'Settings', 'Users');
  await page.locator('#practiceuser-list').getByText('van Wyk').click();
  // The third write equals the first. It must still be sent, because the one in between has
  // changed the value.
  for (const on of [false, true, false]) {
    await page.getByRole('switch', { name: 'Access Claims Tracker' }).setChecked(on);
    // The wait begins before the click, or a quick answer could be missed.
    const stored = page.waitForResponse(/api\/PracticeUser\?/);
    await page.getByRole('button', { name: 'Update User' }).click();
    await stored;
    await expect(page.locator('#popup')).toHaveText('Account Updated');
    // Jumps over the life of the popup. It has to be gone before the next round, which would
    // otherwise find the old message.
    await page.clock.fastForward(4000);
    await expect(page.locator('#popup')).toBeHidden();
  }
  await logOut(page);
  await logIn(page, 'reception');
  await page.locator('.dashboard-tile-widget[data-arg="ClaimsTracker"]').click();
  // Had the last write been dropped as a duplicate, the tile would have opened the tracker.
  await expect(page.locator('#insufficientprivileges')).toBeVisible();
});

test('a tab cannot write into the practice that another tab has logged in to, with or without its session', async ({
  page,
  context,
  server,
}) => {
  // Read straight from the database and without a condition, so a memo written into either
  // practice would show.
  const memos = () => server.db.prepare('SELECT * FROM memos').all();
  const before = memos();
  await logIn(page);
  await page.locator('.dashboard-tile-widget[data-arg="DashboardZephraOnline"]').click();
  await page.waitForLoadState('networkidle');
  // A tab of the same context shares the cookies, so this login takes the place of the first. The
  // session storage stays separate for each tab.
  await logIn(await context.newPage(), 'otherPractice');

  const save = async (text: string) => {
    await page.getByRole('textbox', { name: 'Memo Board' }).fill(text);
    await page.locator('#memonew-controls').getByRole('button').press('Enter');
  };
  // A read carries no session, so that the board seems to have changed.
  await save('First');
  await expect(page.locator('#memonew-changed')).not.toBeEmpty();
  // The first attempt still has the tab's session storage, the second goes without it. Each must
  // add one more request to log in, so the count equals the round.
  for (const refusals of [1, 2]) {
    await save(`Attempt ${refusals}`);
    await expect(page.locator('#debug-error > *', { hasText: 'Please log in again.' })).toHaveCount(refusals);
    await page.evaluate(() => sessionStorage.clear());
  }
  expect(memos()).toEqual(before);
});

/*
 * Follows a login from the first click to its end: refused, accepted, interrupted, reloaded and
 * logged out. Some tests act on the page, others on the network or the cookies between the two
 * sides, to see that the browser and the server each end their part. What the client remembers is
 * read with tabStorage; what the server still accepts is asked with a direct request.
 */
import { demoLogins, demoPassword, expect, test } from '../fixtures';
import { choose, expectFitsEveryWidth, logIn, logOut, submitLogin, tabStorage, watchRequests } from '../steps';

test('a login is checked, refused, and then accepted in three requests', async ({ page }) => {
  await page.goto('/');
  await page.getByRole('button', { name: 'Login' }).click();
  await expect(page.locator('#login-validation')).toHaveText('All inputs are required.');
  await submitLogin(page, demoLogins.admin, 'wrong1');
  await expect(page.locator('#login-validation')).toHaveText('Incorrect login details supplied.');
  await expectFitsEveryWidth(page);

  // Started after the refused attempt, so that the list begins with the login that succeeds.
  const requests = watchRequests(page);
  await submitLogin(page, demoLogins.admin, demoPassword);
  await expect(page.getByRole('heading', { level: 1 })).toHaveText(
    /^Good (Morning|Afternoon|Evening) Jacaranda Family Practice$/,
  );
  // Fixes the order of the first three requests; slice leaves the dashboard free to send more.
  expect(requests.slice(0, 3)).toEqual(['POST Login', 'GET Employee', 'GET UserPrivilege']);
  // Searches the names and values of the whole storage at once, for the right password, the wrong
  // one and the word itself.
  expect(JSON.stringify(await tabStorage(page))).not.toMatch(new RegExp(`${demoPassword}|wrong1|password`));
  await expectFitsEveryWidth(page);
});

test('a login whose session could not be built can be tried again', async ({ page }) => {
  // Fails one request and then steps aside, so the second attempt gets a real answer.
  await page.route('**/api/Employee?*', (route) => route.abort(), { times: 1 });
  await page.goto('/');
  await submitLogin(page, demoLogins.admin, demoPassword);
  await expect(page.locator('#debug-error')).toContainText('The server could not be reached.');
  await submitLogin(page, demoLogins.admin, demoPassword);
  await expect(page.locator('#dashboard-welcome')).toBeVisible();
});

test('a reload keeps the login and leads to the dashboard, even while the session is being confirmed', async ({
  page,
}) => {
  // The handler neither answers nor aborts, so the first of these requests stays pending. Later
  // ones go through.
  await page.route('**/api/Session?*', () => {}, { times: 1 });
  await logIn(page);
  await choose(page, 'Log Out');
  await page.reload();
  await expect(page.locator('#dashboard-welcome')).toBeVisible();
});

test('logging out ends the session on the server', async ({ page, context, request }) => {
  await logIn(page);
  // The request fixture does not share the page's cookies, so they are copied. Sending the same
  // copy after the logout shows that the server ended the session, and not merely that the browser
  // forgot its cookie.
  const headers = { cookie: (await context.cookies()).map(({ name, value }) => `${name}=${value}`).join('; ') };
  expect((await request.get('/api/Pos', { headers })).status()).toBe(200);
  await logOut(page);
  expect((await request.get('/api/Pos', { headers })).status()).toBe(401);
});

test('logging out without a network empties the storage all the same', async ({ page, context }) => {
  await logIn(page);
  // Requests of the login that were still running would fail once the network is gone.
  await page.waitForLoadState('networkidle');
  await context.setOffline(true);
  await logOut(page);
  expect(await tabStorage(page)).toEqual({});
});

test('when the server refuses the session, the dashboard stays and the next choice leads to the login', async ({
  page,
  context,
}) => {
  await logIn(page);
  // The tab's storage survives this, so after the reload the client still counts on a session that
  // the server refuses.
  await context.clearCookies();
  await page.reload();
  await expect.poll(async () => (await tabStorage(page)).Session).toBeUndefined();
  // The refusal is not shown as an error; the user learns of it with the next choice.
  await expect(page.locator('#debug')).toBeHidden();
  await choose(page, 'Log Out');
  await expect(page.locator('#login')).toBeVisible();
});

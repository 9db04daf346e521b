/*
 * Moves through the screens as users with different permissions, by mouse and by keyboard, and
 * checks where each step ends and where the focus lands. Most steps go through choose. Where a
 * test needs an exact starting point, it calls App.init in the page to open a screen directly.
 */
import { expect, test } from '../fixtures';
import { choose, expectFitsEveryWidth, logIn, type Scope } from '../steps';

test('a tile that the user may not view leads to the refusal, and Home leads back', async ({ page }) => {
  await logIn(page, 'reception');
  await choose(page, 'Practice Performance');
  await expect(page.getByRole('heading', { level: 1 })).toHaveText('Insufficient Privileges');
  await expect(page.locator('#insufficientprivileges')).toContainText('does not have permission', { ignoreCase: true });
  // Home is the way out here. The user in the next test has no screen to go back to and gets Log
  // Out instead.
  await expect(page.getByRole('button', { name: 'Log Out' })).toBeHidden();
  await expectFitsEveryWidth(page);
  await choose(page, 'Home');
  await expect(page.locator('#dashboard-tiles')).toBeVisible();
});

test('a user who may view nothing is told so once, and can still log out', async ({ page }) => {
  await logIn(page, 'noPrivileges');
  // Lets late answers arrive, so that an error they raised would be seen by the check below.
  await page.waitForLoadState('networkidle');
  await expect(page.locator('#insufficientprivileges')).toBeVisible();
  await expect(page.locator('#debug')).toBeHidden();
  await page.getByRole('button', { name: 'Log Out' }).click();
  await expect(page.locator('#login')).toBeVisible();
});

test('the top permission gets the whole menu in place of the tiles', async ({ page }) => {
  await logIn(page, 'top');
  await expect(page.locator('.menu-item')).toHaveCount(9);
  await expect(page.locator('#dashboard-tiles')).toBeHidden();
  await expectFitsEveryWidth(page);
});

test('tiles, menu entries and the zoom buttons work from the keyboard', async ({ page }) => {
  await logIn(page);
  // Presses Tab until the control has the focus, then Enter. Focus moves on from where the last
  // call left it, so the order of the calls matters.
  const reach = async (name: string) => {
    const control = page.getByRole('button', { name }).first();
    for (let presses = 0; !(await control.evaluate((el) => el === document.activeElement)); presses++) {
      // Ends the loop with a clear message when a control cannot be reached, instead of pressing
      // Tab without end.
      expect(presses, `presses of Tab to reach ${name}`).toBeLessThan(20);
      await page.keyboard.press('Tab');
    }
    await page.keyboard.press('Enter');
  };
  await reach('Log Out');
  await reach('Zoom In');
  // Zoomed in, the content starts at the window's corner and Home is hidden, so Zoom Out has to
  // come before Home below.
  expect(await page.locator('#layout-qov-content').boundingBox()).toMatchObject({ x: 0, y: 0 });
  await expect(page.getByRole('button', { name: 'Home' })).toBeHidden();
  await reach('Zoom Out');
  await reach('Home');
  await expect(page.locator('#dashboard-tiles')).toBeVisible();
});

test('a double click on Home goes one step, not on through the Home of the next screen', async ({ page }) => {
  await logIn(page);
  await choose(page, 'Vorla Zephra Online');
  // Opens Settings on top of the edition's dashboard. Both have a Home, and the second click must
  // not press the one that appears after the first.
  await page.evaluate(() => (window as Scope).App.init('Settings'));
  await page.getByRole('button', { name: 'Home' }).dblclick();
  await expect(page.locator('#dashboardzephraonline-wrapper')).toBeVisible();
});

test("the focus lands on each new screen's heading, also when a dialog opened with the screen", async ({ page }) => {
  await logIn(page);
  await expect(page.getByRole('heading', { name: 'Jacaranda' })).toBeFocused();
  await choose(page, 'Vorla Zephra Online');
  await expect(page.getByRole('heading', { name: 'Vorla Zephra Online' })).toBeFocused();

  // Both calls run in one go, so the screen is opened while the dialog is up. After Escape the
  // focus must go to the new heading, not back to what had it before.
  await page.evaluate(() => {
    (window as Scope).Loading.setViewFullscreen();
    (window as Scope).App.init('Settings');
  });
  await page.keyboard.press('Escape');
  await expect(page.getByRole('heading', { name: 'Settings', level: 1 })).toBeFocused();
  // From the heading, one Tab must reach the current tab of the menu.
  await page.keyboard.press('Tab');
  await expect(page.locator('.menu-qov-sub-items-selected')).toBeFocused();
});

/*
 * Checks what the app lays over its page: the error console, the loading overlay and the dialogs.
 * Most tests call `Loading` and `Lightbox` directly in the page, on the login screen, where the
 * practice number input shows what becomes of focus and typing. Calls made within one `evaluate`
 * without a wait leave the browser no chance to paint in between, and several tests depend on
 * that.
 */
import { demoLogins, demoPassword, expect, test } from '../fixtures';
import { type Scope, submitLogin } from '../steps';

test.beforeEach(({ page }) => page.goto('/'));

test("a server's HTML error page shows as text on the error console, and is reported", async ({ page }) => {
  // Put into the page as markup, this would lose its tags and run the image's handler. The console
  // has to show it letter by letter.
  const body = '<h1>Bad Gateway</h1><img src=x onerror="document.title=1">';
  await page.route('**/api/Login?*', (route) => route.fulfill({ status: 502, contentType: 'text/html', body }));
  // Waiting starts before the login is sent, so that a quick report is not missed.
  const report = page.waitForResponse('**/api/Error?*');
  await submitLogin(page, demoLogins.admin, demoPassword);

  await expect(page.locator('#debug-error')).toContainText(`error - server : ${body} - error`);
  await expect(page.locator('#debug-error')).toBeInViewport();
  await expect(page.getByRole('dialog')).toHaveCount(0);
  expect((await report).status()).toBe(200);
  await page.getByRole('button', { name: 'REMOVE ERROR CONSOLE' }).click();
  await expect(page.locator('#debug')).toBeHidden();
});

test('an uncaught failure reaches the error console', async ({ page, expectPageError }) => {
  // The error is announced before the click that raises it.
  expectPageError(/No operation is named Login.missing/);
  await page.evaluate(() => document.querySelector('#app-version')?.setAttribute('data-click', 'Login.missing'));
  await page.locator('#app-version').click();
  await expect(page.locator('#debug-error')).toContainText('No operation is named Login.missing');
});

test('two loading overlays leave one, and one call closes it and gives back the focus with what was typed', async ({
  page,
}) => {
  await page.evaluate(() => {
    (window as Scope).Loading.setViewFullscreen();
    (window as Scope).Loading.setViewFullscreen('Second');
  });
  await expect(page.getByRole('dialog')).toHaveText(/Second/);
  await page.keyboard.type('0142857');
  // Under the overlay the input stays empty. The digits are kept and handed over when the overlay
  // closes.
  await expect(page.getByLabel('Practice Number')).toBeEmpty();
  await page.evaluate(() => (window as Scope).Loading.removeViewFullscreen());
  await expect(page.getByRole('dialog')).toHaveCount(0);
  await expect(page.getByLabel('Practice Number')).toBeFocused();
  await expect(page.getByLabel('Practice Number')).toHaveValue('0142857');
});

test('waits that follow each other, or a question, look like one, unless the page was seen in between', async ({
  page,
}) => {
  const looks = await page.evaluate(async () => {
    const { Lightbox, Loading } = window as Scope;
    const look = () => {
      const { opacity, backgroundColor } = getComputedStyle(document.querySelector('dialog') as Element);
      return { opacity, backgroundColor };
    };
    // Closes one wait and opens the next in the same turn, then reads its look at once, before a
    // frame can be painted.
    const next = () => {
      Loading.removeViewFullscreen();
      Loading.setViewFullscreen();
      return look();
    };
    Loading.setViewFullscreen();
    const quick = next();
    // Long enough for the overlay to have faded in, so the wait that follows must start at opacity
    // 1. Before this pause it still starts at 0.
    await new Promise((done) => setTimeout(done, 600));
    const slow = next();
    Loading.removeViewFullscreen();
    Lightbox.setViewFullscreen('<h2>Sure?</h2>');
    const question = look();
    Lightbox.removeViewFullscreen();
    Loading.setViewFullscreen();
    const [afterQuestion, afterBoth] = [look(), next()];
    Loading.removeViewFullscreen();
    // The timer set inside the frame callback runs after that frame, so the page has been seen
    // without an overlay and the next wait fades in from 0 again.
    await new Promise((done) => requestAnimationFrame(() => setTimeout(done)));
    Loading.setViewFullscreen();
    return { quick, slow, question, afterQuestion, afterBoth, later: look() };
  });
  expect([looks.quick, looks.slow, looks.later].map(({ opacity }) => opacity)).toEqual(['0', '1', '0']);
  expect([looks.afterQuestion, looks.afterBoth]).toEqual([looks.question, looks.question]);
});

test('what is typed under the loading overlay counts as typed into the input, up to an Enter', async ({ page }) => {
  const input = page.getByLabel('Practice Number');
  await input.evaluate((el) => el.addEventListener('change', () => el.classList.add('changed')));
  await page.evaluate(() => (window as Scope).Loading.setViewFullscreen());
  // Backspace takes the 9 away, which leaves 1800. Enter ends what is kept, so the 7 and the Tab
  // are dropped.
  for (const key of ['1', '9', 'Backspace', '8', '0', '0', 'Enter', '7', 'Tab']) await page.keyboard.press(key);
  await page.evaluate(() => {
    (window as Scope).Loading.removeViewFullscreen();
    // The answer fills the input that had the focus, as a payment's balance does.
    const focused = document.activeElement as HTMLInputElement;
    // The fill happens in the same turn as the closing, and the typed 1800 still has to win over
    // it.
    focused.value = '3769.55';
    focused.select();
  });
  await expect(input).toHaveValue('1800');
  // Text put in by code raises no change event by itself, yet leaving the input has to report one
  // here.
  await page.keyboard.press('Tab');
  await expect(input).toHaveClass(/changed/);
});

test('a confirmation over an overlay box is on top, and can be clicked', async ({ page }) => {
  await page.evaluate(() => {
    (window as Scope).Lightbox.setViewOverlay('<h2>Box</h2>');
    (window as Scope).Lightbox.setViewFullscreen('<h2>Sure?</h2><input type="checkbox">');
  });
  // The click is made only if the checkbox is what the mouse would hit, so a box lying on top
  // would fail the test.
  await page.getByRole('checkbox').check();
});

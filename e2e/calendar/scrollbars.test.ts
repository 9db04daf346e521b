import { launchOptions } from '../../scripts/chromium';
import { expect, test } from '../fixtures';
import { logIn } from '../steps';
import { openCalendar } from './steps';

// As on a desk's computer, where a scroll bar takes its width from the page.
test.use({ launchOptions: { ...launchOptions(), ignoreDefaultArgs: ['--hide-scrollbars'] } });

test('a scroll bar that comes or goes with the measuring of the header is no error', async ({ page }) => {
  await logIn(page);
  await openCalendar(page);
  await page.evaluate(() => new Promise((drawn) => requestAnimationFrame(() => requestAnimationFrame(drawn))));
  await expect(page.locator('#debug')).toBeHidden();
});

/** What people do with a finger, on a tablet. */
import { openCapture } from '../bills/steps';
import { expect, test } from '../fixtures';
import { dialog, logIn, openScreen } from '../steps';

test.use({ viewport: { width: 1024, height: 768 }, hasTouch: true, isMobile: true });

test('a double tap on a tooth chooses it, also where the browser calls every tap the first', async ({ page }) => {
  // Has to be registered before the login loads the page, so that the app's own script already
  // meets the changed getter.
  await page.addInitScript(() => {
    const { get } = Object.getOwnPropertyDescriptor(UIEvent.prototype, 'detail') ?? {};
    Object.defineProperty(UIEvent.prototype, 'detail', {
      get() {
        // The second tap of a pair, normally 2, reads as 1, while a 0 stays 0. Counting on detail
        // alone can thus not find a double tap.
        return Math.min(1, get?.call(this));
      },
    });
  });
  await logIn(page, 'otherPractice');
  await openCapture(page, 'Luca Ferreira');
  await page.locator('#billitem_search').fill('8341');
  await page.keyboard.press('Enter');
  const tooth = (number: number) => dialog(page).getByRole('button', { name: `Tooth ${number}` });
  // All at one time, however slow the machine. The last two are near to each other, on both sides of a border.
  await page.evaluate(() => void Object.defineProperty(Event.prototype, 'timeStamp', { value: 1e9 }));
  // Tooth 26 gets two taps and tooth 27 a single one. Both must end up pressed, so the third tap
  // counts for the tooth it hits, not as a continuation of the second.
  for (const x of [30, 45]) await tooth(26).tap({ position: { x, y: 40 } });
  await tooth(27).tap({ position: { x: 15, y: 40 } });
  for (const number of [26, 27]) await expect(tooth(number)).toHaveAttribute('aria-pressed', 'true');
});

test('the hits of a code search are as high as other rows', async ({ page }) => {
  await logIn(page);
  await openCapture(page, 'Imraan Essop');
  await page.locator('#billitem_search').fill('consult');
  const hit = page.locator('#billitemnew-result .row').first();
  await expect(hit).toBeVisible();
  // In CSS pixels. A hit without a box gives undefined, which fails the comparison too.
  expect((await hit.boundingBox())?.height).toBeGreaterThanOrEqual(44);
});

test('the keyboard goes once patients were found', async ({ page }) => {
  await logIn(page);
  await openScreen(page, 'Patients');
  const search = page.locator('form:visible input').first();
  await search.fill('Ndlovu');
  await search.press('Enter');
  // The focus is looked at only after the results are there, since until then the field may
  // rightly keep it.
  await expect(page.getByText('Themba').first()).toBeVisible();
  // The emulated tablet shows no keyboard to look for. On a real one it goes when no input has the
  // focus.
  await expect(page.locator('input:focus')).toHaveCount(0);
});

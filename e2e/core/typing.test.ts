/** While a name is typed and the answers take their time, the page stands still. */
import type { Page } from '@playwright/test';
import { openCapture } from '../bills/steps';
import { confirmTimes, openCalendar } from '../calendar/steps';
import { expect, test } from '../fixtures';
import { logIn, openScreen } from '../steps';

/**
 * Shorter than the time between two keys, so an answer can arrive and be drawn before the next
 * letter, about 70 ms later, starts another search.
 */
const ANSWER_MS = 150;
const KEY_MS = 220;

/** From now on, notes where the things stand whenever one has moved. The function that it gives tells of each. */
async function watchPlaces(page: Page, ...selectors: string[]): Promise<() => Promise<number[][]>> {
  // The handle keeps the living array in the page. Each call of the function returned below copies
  // what has been noted up to then.
  const places = await page.evaluateHandle((all) => {
    // Elements are looked up once, the last match for each selector. One that is later replaced
    // measures 0 and so counts as having moved.
    const els = all.map((selector) => [...document.querySelectorAll(selector)].at(-1));
    const seen: number[][] = els.map(() => []);
    const look = () => {
      els.forEach((el, i) => {
        // A selector without a match gives NaN, which is unequal even to itself. It adds an entry
        // in each frame, so a mistyped selector cannot pass as something that stands still.
        const top = Math.round(el?.getBoundingClientRect().top ?? Number.NaN);
        // Adds a place only when it differs from the last: tops of 300, 300 and 320 become [300,
        // 320].
        if (seen[i]?.at(-1) !== top) seen[i]?.push(top);
      });
      requestAnimationFrame(look);
    };
    look();
    return seen;
  }, selectors);
  return () => places.jsonValue();
}

const searches = [
  {
    name: 'a code for a bill',
    async open(page: Page) {
      await openCapture(page, 'Imraan Essop');
      await page.locator('#billitem_search').focus();
      // Each code is followed by Enter and becomes a line of the bill, so there are lines under
      // the box that hits could push about.
      await page.keyboard.type('0190\n0191\n0192\n0202\n0206\n0255\n');
      await expect(page.locator('[data-line]')).toHaveCount(6);
    },
    box: '#billitem_search',
    below: '[data-line]',
    text: 'consult',
    hits: '#billitemnew-result .row',
  },
  {
    name: 'a diagnosis',
    open: (page: Page) => openCapture(page, 'Imraan Essop'),
    box: '#diagnosis_search',
    below: '#billitem_search',
    text: 'hyperten',
    hits: '#diagnosisnew-result .row',
  },
  {
    name: 'the patient of an appointment',
    async open(page: Page) {
      await openCalendar(page);
      await confirmTimes(page, '16:00', '16:15');
      await expect(page.locator('#scheduleStatus-select')).toBeVisible();
    },
    box: '#patient_search',
    below: '#scheduleStatus-select',
    text: 'ndlovu',
    hits: '#patientnew-result .row',
  },
  {
    name: 'the patient of a payment',
    open: (page: Page) => openScreen(page, 'Payments'),
    box: '#patient_search',
    below: '#pay_meta_pay_uuid',
    text: 'ndlovu',
    hits: '#patientnew-result .row',
  },
];

for (const { name, open, box, below, text, hits } of searches) {
  test(`while ${name} is searched for, neither the box nor what is below it springs back`, async ({ page }) => {
    await page.setViewportSize({ width: 1366, height: 625 });
    await logIn(page);
    await open(page);
    // Set up after the screen is open, so only the searches under test are slowed. The fallback
    // lets the request go on its normal way.
    await page.route('**/api/*Search?*', async (route) => {
      await page.waitForTimeout(ANSWER_MS);
      await route.fallback();
    });
    await page.locator(box).focus();
    await page.keyboard.type(text.slice(0, 2));
    const placesSeen = await watchPlaces(page, box, below);
    // The rest of the word is typed slowly and under watch, so the list is redrawn several times
    // between the letters.
    await page.keyboard.type(text.slice(2), { delay: KEY_MS });
    await expect(page.locator(hits).first()).toBeVisible();
    const [ofBox = [], ofBelow = []] = await placesSeen();
    // One entry is the place at the start: the box has not moved at all.
    expect(ofBox).toHaveLength(1);
    // What is below may move, but not return to a place it has left: [300, 340, 360] passes, [300,
    // 340, 300] does not.
    expect(ofBelow).toEqual([...new Set(ofBelow)]);
  });

  test(`a click on what was found for ${name} does not take what has just come in its place`, async ({ page }) => {
    await logIn(page);
    await open(page);
    await page.locator(box).focus();
    // All but the last letter, which leaves one more search to exchange the hits that are now
    // visible.
    await page.keyboard.type(text.slice(0, -1));
    await expect(page.locator(hits).first()).toBeVisible();
    const presses = await page.evaluateHandle((row) => {
      const first = document.querySelector(row);
      const { left = 0, top = 0, height = 0 } = first?.getBoundingClientRect() ?? {};
      const taken: boolean[] = [];
      new MutationObserver(() => {
        // Skips changes during which the first hit is still the same element or there is none.
        // What remains is the moment when a new row heads the list.
        if ([first, null].includes(document.querySelector(row))) return;
        // Asks the browser what a press at the old row's place would meet, which respects overlays
        // and elements that take no pointer events.
        taken.push(!!document.elementFromPoint(left + 40, top + height / 2)?.closest(row));
      }).observe(document.body, { childList: true, subtree: true });
      return taken;
    }, hits);
    await page.keyboard.type(text.slice(-1));
    // Only the first entry counts, taken just as the hits were exchanged; later ones may be true.
    await expect.poll(async () => (await presses.jsonValue())[0]).toBe(false);
    // The protection must also end: a click on a hit a little later chooses it, and the list goes.
    await page.locator(hits).last().click();
    await expect(page.locator(hits).last()).toBeHidden();
  });

  test(`a press lands on nothing that has moved there with the hits for ${name}`, async ({ page }) => {
    await page.setViewportSize({ width: 1366, height: 625 });
    await logIn(page);
    await open(page);
    await page.locator(box).focus();
    // First the hits appear, and the press is aimed at what was below the box. Then " zzz" makes
    // the search find nothing, and it is aimed at where the last hit stood.
    for (const [aim, typed] of [
      [below, text],
      [hits, ' zzz'],
    ] as const) {
      // Installed before the typing, because it first notes the target's place and whether hits
      // are visible. The function is sent to the page as text, so it can use nothing but its
      // argument and what the page has.
      const landed = await page.evaluateHandle(landingWhenHitsMove, [aim, hits] as const);
      await page.keyboard.type(typed);
      await expect.poll(() => landed.jsonValue()).toEqual(['nothing']);
    }
  });
}

/** On what a press at the thing's place lands, in the moment in which the hits come or go. */
function landingWhenHitsMove([aim, hit]: readonly [string, string]): string[] {
  const aimed = [...document.querySelectorAll(aim)].at(-1);
  const { left = 0, top = 0, width = 0, height = 0 } = aimed?.getBoundingClientRect() ?? {};
  const isShown = () => !!document.querySelector(hit)?.checkVisibility();
  const before = isShown();
  const landed: string[] = [];
  const observer = new MutationObserver(() => {
    // Other changes to the page are passed over until the hits have come or gone.
    if (isShown() === before) return;
    // Stops after the first change, so the list has at most one entry and the test can compare it
    // with ['nothing'].
    observer.disconnect();
    const el = document.elementFromPoint(left + width / 2, top + height / 2);
    // Looks upwards for something that reacts to a press. Its markup, rather than a plain true,
    // shows in a failed test what was hit.
    landed.push(el?.closest('input, select, button, [data-click], [data-line]')?.outerHTML ?? 'nothing');
  });
  // Attributes are watched as well, since hits can come or go by a class or a style with no node
  // added. The callback runs before the browser handles the next press.
  observer.observe(document.body, { childList: true, subtree: true, attributes: true });
  return landed;
}

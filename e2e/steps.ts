/** What a user does in many tests, and what tests need of the page. */
import type { Locator, Page } from '@playwright/test';
import { addToPage } from '../scripts/addToPage';
import { fromRoot } from '../scripts/root';
import type { DemoRole } from '../server/seed/logins';
import type { Controllers, Store as RecordStore, utils } from '../src/utils';
import { demoLogins, demoPassword, expect } from './fixtures';

/** The page's global scope, for `page.evaluate(() => (window as Scope).Loading...)`. */
export type Scope = Window & typeof globalThis & Controllers & { Store: typeof RecordStore };

/** The scope after `addUtils`. */
export type UtilsScope = Scope & { utils: typeof utils };

/** Puts a copy of `utils`, which the page keeps to itself, on its global scope. The copy knows no controllers. */
export async function addUtils(page: Page): Promise<void> {
  await addToPage(page, fromRoot('src/utils/index.ts'), 'utilities');
  await page.evaluate('void (window.utils = utilities.utils)');
}

export async function submitLogin(page: Page, name: string, password: string): Promise<void> {
  await page.getByLabel('Practice Number').fill(name);
  await page.getByLabel('Password').fill(password);
  await page.keyboard.press('Enter');
}

/** As hands do it: one click into the input, and the keys. What stands there is not taken out first. */
export async function enter(input: Locator, text: string): Promise<void> {
  await input.click();
  await input.page().keyboard.type(text);
}

/** By the first letters or digits of what it offers. */
export async function chooseByKeys(select: Locator, text: string): Promise<void> {
  const { keyboard } = select.page();
  await select.focus();
  // Ends what was typed there before, as a pause does.
  await keyboard.press('Shift');
  await keyboard.type(text);
  await expect(select.locator(':checked')).toContainText(text);
}

/** Opens the page and logs in through its form. */
export async function logIn(page: Page, role: DemoRole = 'admin', password = demoPassword): Promise<void> {
  await page.goto('/');
  await submitLogin(page, demoLogins[role], password);
  await expect(page.locator('#layout-qov-wrapper')).toBeVisible();
}

/** Chooses a dashboard tile, a menu entry or a tab by its title. */
export async function choose(page: Page, ...titles: string[]): Promise<void> {
  for (const title of titles) {
    await page.locator('.dashboard-tile-widget:visible, .menu-item:visible').getByText(title, { exact: true }).click();
  }
}

export async function logOut(page: Page): Promise<void> {
  while (!(await page.locator('#dashboard-welcome').isVisible())) await choose(page, 'Home');
  await choose(page, 'Log Out');
  await page.locator('#logout').getByRole('button').click();
  await expect(page.locator('#login')).toBeVisible();
}

/** Collects the page's requests to the REST server from now on, as "GET Pos". */
export function watchRequests(page: Page): string[] {
  const seen: string[] = [];
  page.on('request', (request) => {
    const type = request.url().match(/\/api\/(\w+)/)?.[1];
    if (type) seen.push(`${request.method()} ${type}`);
  });
  return seen;
}

/** Holds back the answers to reads of the type, until the function that it gives is called. */
export async function holdAnswers(page: Page, type: string): Promise<() => void> {
  let release = () => {};
  const released = new Promise<void>((resolve) => {
    release = resolve;
  });
  await page.route(`**/api/${type}?*`, async (route) => {
    await released;
    await route.fallback();
  });
  return release;
}

export const tabStorage = (page: Page): Promise<Record<string, string>> => page.evaluate(() => ({ ...sessionStorage }));

/** At phone, tablet and desktop width: nothing scrolls sideways, and no control or cell is cut off or overlaps another. */
export async function expectFitsEveryWidth(page: Page): Promise<void> {
  for (const width of [360, 800, 1400]) {
    await page.setViewportSize({ width, height: 900 });
    await expect.poll(() => page.evaluate(layoutFaults), { message: `at ${width} px` }).toEqual([]);
  }
}

function layoutFaults(): string[] {
  const top = [...document.querySelectorAll('dialog')].at(-1);
  const scroller = top ?? document.documentElement;
  // Further down, the header and the tables' headings lie over what has been scrolled beneath them.
  scroller.scrollTop = 0;
  const faults = scroller.scrollWidth > scroller.clientWidth ? ['scrolls sideways'] : [];
  // Rows that the browser has passed over, as they are out of sight, have no place yet.
  const isLaidOut = (el: Element) => el.checkVisibility({ contentVisibilityAuto: true });
  const pieces = [
    ...(top ?? document).querySelectorAll('button, input, select, textarea, .menu-item, .cell, h1, #userbar-meta-user'),
  ]
    .filter((el) => isLaidOut(el) && !el.closest('#layout-qov-bottombar, .alert-fullscreen, #debug'))
    .map((el) => ({ el, box: el.getBoundingClientRect(), name: el.id || el.textContent?.trim() || el.className }));
  // What stays in view at the window's foot lies over the rest by design.
  const layerOf = (el: Element) => el.closest('.action-bar, .capture .row-totals');
  pieces.forEach(({ el, box, name }, i) => {
    const scrolls = el.closest('#menu-qov-sub-items, .scrolls');
    if (!scrolls && (box.left < 0 || box.right > scroller.clientWidth)) faults.push(`${name} is cut off`);
    for (const other of pieces.slice(i + 1).filter((it) => layerOf(it.el) === layerOf(el))) {
      const across = Math.min(box.right, other.box.right) - Math.max(box.left, other.box.left);
      const down = Math.min(box.bottom, other.box.bottom) - Math.max(box.top, other.box.top);
      if (across > 1 && down > 1 && !el.contains(other.el)) faults.push(`${name} overlaps ${other.name}`);
    }
  });
  return faults;
}

/** Not the header's button of that name, which is there before a dialog that is still on its way. */
export const press = (page: Page, name: string): Promise<void> =>
  page
    .locator(':not(.menu-item)')
    .and(page.getByRole('button', { name, exact: true }))
    .last()
    .click();

/** Leaves an outcome by its button, which has the focus but takes no Enter until the user can have seen it. */
export async function leaveOutcome(page: Page): Promise<void> {
  await expect(page.locator('.outcome button').first()).toBeFocused();
  await page.waitForTimeout(400);
  await page.keyboard.press('Enter');
}

export const dialog = (page: Page): Locator => page.locator('dialog:not([inert])');

/** Does something that posts a record of the type, and gives the posted fields under their bracketed names. */
export async function posted(page: Page, type: string, action: () => Promise<void>): Promise<Record<string, string>> {
  const answered = page.waitForResponse(
    (it) => it.request().method() === 'POST' && new URL(it.url()).pathname === `/api/${type}`,
  );
  await action();
  return Object.fromEntries(new URLSearchParams((await answered).request().postData() ?? ''));
}

/** Goes home, and from the top dashboard into the edition's, until the element shows. */
export async function climbTo(page: Page, wanted: Locator): Promise<void> {
  while (!(await wanted.isVisible())) {
    await choose(page, (await page.locator('#dashboard-welcome').isVisible()) ? 'Vorla Zephra Online' : 'Home');
  }
}

/** Opens a screen of the edition's menu, from anywhere. */
export async function openScreen(page: Page, title: string): Promise<void> {
  const entry = page.locator('.menu-item:visible').getByText(title, { exact: true });
  await climbTo(page, entry);
  await entry.click();
}

/** To the edition's dashboard, which is drawn anew even if it was on show. */
export async function goHome(page: Page): Promise<void> {
  await openScreen(page, 'Patients');
  await choose(page, 'Home');
}

export const patientSelect = (page: Page): Locator => page.locator('select#medical_scheme_dependent');

export async function choosePatient(page: Page, firstName: string): Promise<void> {
  const select = patientSelect(page);
  const text = await select.locator('option', { hasText: firstName }).innerText();
  await chooseByKeys(select, text.split(' ')[0] ?? '');
}

/**
 * A walk through screens, in which axe judges each stop. With `SCREENSHOTS=<folder>`, each is judged and photographed
 * at phone, tablet and desktop width, to be laid side by side.
 */
import { join } from 'node:path';
import AxeBuilder from '@axe-core/playwright';
import type { Page, Request } from '@playwright/test';
import type { DemoRole } from '../../server/seed/logins';
import { readOutbox } from '../../server/test/outbox';
import { expect, type TestServer, test } from '../fixtures';
import { printed } from '../reports/paperSteps';
import { logIn } from '../steps';

export type Step = (page: Page, server: TestServer) => Promise<unknown>;

/** What is seen, and the steps that lead there from the stop before. */
export type Stop = [name: string, ...steps: Step[]];

const DESKTOP = { width: 1366, height: 768 };
const WINDOWS = [{ width: 360, height: 740 }, { width: 800, height: 900 }, DESKTOP];

async function expectAccessible(page: Page, name: string): Promise<void> {
  // There are no frames, so axe needs no page of its own to join their results in.
  const { violations } = await new AxeBuilder({ page })
    .setLegacyMode()
    .options({ resultTypes: ['violations'] })
    .analyze();
  const findings = violations
    .filter(({ impact }) => impact === 'serious' || impact === 'critical')
    .flatMap(({ id, nodes }) => nodes.slice(0, 5).map((node) => `${id}: ${node.target} ${node.failureSummary}`));
  expect.soft(findings, name).toEqual([]);
}

/** Waits until the page has drawn what it has, and nothing is still fading in. */
const drawn = (page: Page) =>
  page.evaluate(async () => {
    await new Promise((idle) => requestIdleCallback(idle, { timeout: 200 }));
    const ending = document.getAnimations().filter(({ effect }) => effect?.getTiming().iterations === 1);
    await Promise.allSettled(ending.map(({ finished }) => finished));
  });

async function photograph(page: Page, name: string, file: string): Promise<void> {
  for (const size of WINDOWS) {
    await page.setViewportSize(size);
    await page.evaluate(() => scrollTo(0, 0));
    await drawn(page);
    await expectAccessible(page, `${name}, at ${size.width} px`);
    const fullPage = !(await page.locator('dialog').count());
    // In a picture of the whole page, what stays at the window's foot would lie across the middle.
    const style = fullPage
      ? '#layout-qov-bottombar { display: none !important } .action-bar, .row-totals { bottom: auto !important }'
      : '';
    await page.screenshot({ path: `${file}.${size.width}.png`, fullPage, style });
  }
}

const held = new WeakSet<Request>();

/** Gives a function that waits until nothing is asked of the server any more, and the page has drawn the answers. */
function watchWork(page: Page): () => Promise<void> {
  const open = new Set<Request>();
  page.on('request', (request) => open.add(request));
  page.on('requestfinished', (request) => open.delete(request));
  page.on('requestfailed', (request) => open.delete(request));
  const isQuiet = () => [...open].every((request) => held.has(request));
  const staysQuiet = async () => {
    if (!isQuiet()) return false;
    await drawn(page);
    return isQuiet();
  };
  return () => expect.poll(staysQuiet, { intervals: [20], timeout: 20_000 }).toBe(true);
}

/** From now on the server answers the type never, with a failure, or as usual again. */
export const answers =
  (type: string, how: 'never' | 'failure' | 'again'): Step =>
  async (page) => {
    const address = `**/api/${type}?*`;
    await page.unroute(address);
    if (how === 'never') await page.route(address, (route) => held.add(route.request()));
    if (how === 'failure') await page.route(address, (route) => route.fulfill({ status: 500, body: 'Out of order.' }));
  };

/** The step prints, and axe judges the paper too. */
export const prints =
  (name: string, step: Step): Step =>
  async (page, server) => {
    const paper = await printed(page, () => step(page, server));
    await expectAccessible(paper, `${name}, on paper`);
    await paper.close();
  };

/** The step e-mails a report, and axe judges the attachment too. */
export const emails =
  (name: string, step: Step): Step =>
  async (page, server) => {
    await step(page, server);
    await expect.poll(() => readOutbox(server.dataDir)).toHaveLength(1);
    const [mail] = await readOutbox(server.dataDir);
    const reader = await page.context().newPage();
    await reader.setContent(mail?.report ?? '');
    await expect(reader.getByRole('heading').first()).toBeVisible();
    await expectAccessible(reader, `${name}, as e-mailed`);
    await reader.close();
  };

/** Without a role, the walk begins at the login. */
export function walk(title: string, role: DemoRole | null, stops: Stop[]): void {
  test(`nothing bars anybody from ${title}`, async ({ page, server }) => {
    const folder = process.env.SCREENSHOTS;
    test.setTimeout(stops.length * 30_000);
    page.setDefaultTimeout(30_000);
    await page.setViewportSize(DESKTOP);
    const settle = watchWork(page);
    await (role ? logIn(page, role) : page.goto('/'));

    for (const [index, [name, ...steps]] of stops.entries()) {
      await test.step(name, async () => {
        for (const step of steps) {
          await step(page, server);
          await settle();
        }
        // Away from whatever a pointer would tint.
        await page.mouse.move(0, 0);
        const file = `${title} ${String(index + 1).padStart(2, '0')} ${name}`.replace(/\W+/g, '-');
        await (folder ? photograph(page, name, join(folder, file)) : expectAccessible(page, name));
      });
    }
  });
}

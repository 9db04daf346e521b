import { mkdtemp, rm } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { type BrowserContext, test as base, expect } from '@playwright/test';
import { startServer } from '../server/server';
import { serverSettings } from '../server/settings';
import { copySeeded } from '../server/test/seeded';

export { demoLogins } from '../server/seed/logins';
export { expect };

const defaults = serverSettings({});
export const { demoPassword } = defaults;

export type TestServer = Awaited<ReturnType<typeof startServer>> & { dataDir: string };

interface Fixtures {
  /** The test's own server, freshly seeded. `page.goto('/')` opens its page. */
  server: TestServer;
  /** Announces an uncaught error or a "CSP violation: ...". The test then fails if none matches. */
  expectPageError: (pattern: RegExp) => void;
}

/** Collects the uncaught errors and policy violations of every page, print windows included. */
async function watchErrors(context: BrowserContext): Promise<string[]> {
  const errors: string[] = [];
  context.on('weberror', (report) => errors.push(report.error().stack || report.error().message));
  await context.exposeFunction('reportViolation', (text: string) => errors.push(`CSP violation: ${text}`));
  await context.addInitScript(() =>
    addEventListener('securitypolicyviolation', ({ violatedDirective, blockedURI }) =>
      Reflect.get(window, 'reportViolation')(`${violatedDirective} blocked ${blockedURI}`),
    ),
  );
  return errors;
}

/** Lets what the test's last step set off be reported. A page that is closing has nothing more to say. */
const settle = (context: BrowserContext) =>
  Promise.allSettled(
    context
      .pages()
      .map((page) => page.evaluate(() => new Promise((done) => requestIdleCallback(done, { timeout: 100 })))),
  );

export const test = base.extend<Fixtures>({
  // biome-ignore lint/correctness/noEmptyPattern: Playwright reads a fixture's needs from this pattern
  server: async ({}, use) => {
    const staticDir = process.env.E2E_CLIENT_DIR;
    if (!staticDir) throw new Error('The client was not built: run the tests with playwright.config.ts');
    const dataDir = copySeeded(await mkdtemp(join(tmpdir(), 'orbenta-data-')));
    const server = await startServer({ ...defaults, dataDir, staticDir, port: 0 });
    await use({ ...server, dataDir });
    await server.close();
    await rm(dataDir, { recursive: true, force: true });
  },

  baseURL: ({ server }, use) => use(server.url),

  expectPageError: [
    async ({ context }, use) => {
      const errors = await watchErrors(context);
      const expected: RegExp[] = [];
      await use((pattern) => expected.push(pattern));
      await settle(context);
      // An answer that is still on its way to a test's own handler is no fault.
      for (const page of context.pages()) await page.unrouteAll({ behavior: 'ignoreErrors' });
      const unexpected = errors.filter((error) => !expected.some((pattern) => pattern.test(error)));
      const missing = expected.filter((pattern) => !errors.some((error) => pattern.test(error)));
      expect(unexpected, 'errors on the page').toEqual([]);
      expect(missing, 'announced errors that never came').toEqual([]);
    },
    { auto: true },
  ],
});

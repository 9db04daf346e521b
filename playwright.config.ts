import { availableParallelism } from 'node:os';
import { defineConfig } from '@playwright/test';
import { launchOptions } from './scripts/chromium';

// The workers inherit both: the browser and the test's server agree on the day, and runs side by side keep apart.
process.env.TZ = 'Africa/Johannesburg';
process.env.E2E_RUN ??= String(process.pid);

export default defineConfig({
  testDir: 'e2e',
  testMatch: '**/*.test.ts',
  globalSetup: ['./e2e/setup.ts', './server/test/seeded.ts'],
  outputDir: `test-results/${process.env.E2E_RUN}`,
  fullyParallel: true,
  workers: Math.ceil(availableParallelism() / 2),
  retries: 0,
  // Only a test that fails waits this long, or one on a busy machine.
  expect: { timeout: 15_000 },
  forbidOnly: Boolean(process.env.CI),
  reporter: 'list',
  use: { launchOptions: launchOptions(), timezoneId: process.env.TZ, screenshot: 'only-on-failure' },
});

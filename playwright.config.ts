import { availableParallelism } from 'node:os';
import { defineConfig } from '@playwright/test';
import { launchOptions } from './scripts/chromium';
import { enterTestZone } from './scripts/testZone';

// The workers inherit it, so that runs side by side keep apart.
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
  timeout: 120_000,
  expect: { timeout: 15_000 },
  forbidOnly: Boolean(process.env.CI),
  reporter: 'list',
  use: { launchOptions: launchOptions(), timezoneId: enterTestZone(), screenshot: 'only-on-failure' },
});

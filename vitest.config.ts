/*
 * Splits the tests into three projects: the client in jsdom, one client file kept apart, and the
 * server with the scripts, which has its own global setup. The test zone is entered while this
 * configuration loads, before a project runs.
 */
import { defineConfig } from 'vitest/config';
import { clientSettings } from './scripts/settings.ts';
import { enterTestZone } from './scripts/testZone.ts';

enterTestZone();

/**
 * The value is put into the source as code, so the settings must first become JSON text.
 */
const define = () => ({ BUILD_SETTINGS: JSON.stringify(clientSettings({})) });
const client = { environment: 'jsdom', setupFiles: 'src/test/setup.ts', testTimeout: 30_000 };
/**
 * Without isolation, files share their loaded modules and a mock could reach the next file. This
 * one is left out of the shared project and runs under the default isolation.
 */
const MOCKS_MODULES = 'src/utils/Stringz.test.ts';

export default defineConfig({
  test: {
    projects: [
      // Loading the whole client anew for each file takes eight times as long as the tests do.
      {
        define: define(),
        test: { ...client, name: 'client', include: ['src/**/*.test.ts'], exclude: [MOCKS_MODULES], isolate: false },
      },
      { define: define(), test: { ...client, name: 'client, isolated', include: [MOCKS_MODULES] } },
      {
        test: {
          name: 'server',
          include: ['{server,scripts}/**/*.test.ts'],
          globalSetup: 'server/test/seeded.ts',
          testTimeout: 30_000,
        },
      },
    ],
  },
});

import { defineConfig } from 'vitest/config';
import { clientSettings } from './scripts/settings.ts';

export default defineConfig({
  test: {
    projects: [
      {
        define: { BUILD_SETTINGS: JSON.stringify(clientSettings({})) },
        test: { name: 'client', include: ['src/**/*.test.ts'], environment: 'jsdom', setupFiles: 'src/test/setup.ts' },
      },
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

import { mkdtemp, rm } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { chromium, type Page } from '@playwright/test';
import { startServer } from '../server/server';
import { serverSettings } from '../server/settings';
import { build } from './build';
import { launchOptions } from './chromium';
import { clientSettings } from './settings';

export interface Stage {
  /** An empty tab with an empty cache. `page.goto('/')` opens the built page on a freshly seeded server. */
  newPage(): Promise<Page>;
  closePages(): Promise<void>;
  clientDir: string;
}

/** Builds the client, starts a server and a browser for it, and clears them away after `use`. */
export async function onStage(use: (stage: Stage) => Promise<void>): Promise<void> {
  const folder = await mkdtemp(join(tmpdir(), 'orbenta-stage-'));
  const clientDir = join(folder, 'client');
  await build(clientDir, clientSettings({}));
  const browser = await chromium.launch(launchOptions({ whole: true }));
  const dataDir = join(folder, 'data');
  const server = await startServer({ ...serverSettings({}), dataDir, staticDir: clientDir, port: 0 });
  try {
    await use({
      clientDir,
      newPage: () => browser.newPage({ baseURL: server.url }),
      async closePages() {
        for (const context of browser.contexts()) await context.close();
      },
    });
  } finally {
    await browser.close();
    await server.close();
    await rm(folder, { recursive: true, force: true });
  }
}

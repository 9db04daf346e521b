import type { Page } from '@playwright/test';
import * as esbuild from 'esbuild';
import { scriptOptions } from './build';
import { clientSettings } from './settings';

/** Bundles a file as the client is bundled, and puts its exports on the open page's global scope under the name. */
export async function addToPage(page: Page, file: string, globalName: string): Promise<void> {
  const { outputFiles } = await esbuild.build({
    ...scriptOptions(clientSettings({})),
    entryPoints: [file],
    globalName,
    write: false,
  });
  await page.evaluate(`(() => { ${outputFiles[0]?.text}\nwindow.${globalName} = ${globalName}; })()`);
}

import type { Page } from '@playwright/test';
import { bundle } from './build';
import { clientSettings } from './settings';

/** Bundles a file as the client is bundled, and puts its exports on the open page's global scope under the name. */
export async function addToPage(page: Page, file: string, globalName: string): Promise<void> {
  const { output } = await bundle(file, clientSettings({}), { name: globalName });
  await page.evaluate(`(() => { ${output[0].code}\nwindow.${globalName} = ${globalName}; })()`);
}

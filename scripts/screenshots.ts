/** `npm run screenshots`: takes the README's pictures anew, on the demonstration practice. */

import { mkdir } from 'node:fs/promises';
import type { Page } from '@playwright/test';
import sharp from 'sharp';
import { addDiagnosis, addLine, openCapture, totalsOf } from '../e2e/bills/steps';
import { openCalendar } from '../e2e/calendar/steps';
import { expect } from '../e2e/fixtures';
import { choosePatient, logIn } from '../e2e/steps';
import { fromRoot } from './root';
import { onStage, type Stage } from './stage';

/**
 * Each key becomes a file name, so `capture` ends up as docs/capture.png. Renaming a key leaves
 * the old picture behind.
 */
const scenes: Record<string, (page: Page) => Promise<void>> = {
  async capture(page) {
    await openCapture(page, 'Ayanda Ndlovu');
    await choosePatient(page, 'Ayanda');
    await addDiagnosis(page, 'J06.9');
    await addLine(page, '0190');
    await addLine(page, 'Amoxicillin', 'Medicine');
    // Waits for the totals, so that the picture is not taken before they appear.
    await expect(totalsOf(page)).toBeVisible();
  },

  async calendar(page) {
    await openCalendar(page);
    await page.locator('#hour-8').evaluate((hour) => hour.scrollIntoView());
  },
};

async function take(stage: Stage): Promise<void> {
  await mkdir(fromRoot('docs'), { recursive: true });
  for (const [name, scene] of Object.entries(scenes)) {
    // Every scene gets a tab with a browser context of its own, so it has to log in again. The
    // server behind the tabs is shared.
    const page = await stage.newPage();
    await page.setViewportSize({ width: 1366, height: 820 });
    await logIn(page);
    await scene(page);
    // The steps leave the pointer where they last clicked, and a hover effect there would show in
    // the picture.
    await page.mouse.move(0, 0);
    await page.evaluate('scrollTo(0, 0)');
    await sharp(await page.screenshot())
      .png({ palette: true })
      .toFile(fromRoot('docs', `${name}.png`));
  }
}

await onStage(take);

/** What a doctor does in the health record and with prescriptions. */
import type { Locator, Page } from '@playwright/test';
import { expect } from '../fixtures';

/** The server refuses the next request of the type. */
export async function refuseOnce(page: Page, type: string): Promise<void> {
  await page.route(`**/api/${type}?*`, (route) => route.fulfill({ status: 422, body: 'Not now.' }), { times: 1 });
}

export async function dismissRefusal(page: Page): Promise<void> {
  await expect(page.locator('#debug')).toContainText('Not now.');
  await page.locator('#debug').getByRole('button').click();
}

/** Presses Tab until the control has the focus. */
export async function tabTo(page: Page, control: Locator): Promise<void> {
  await expect(control).toBeVisible();
  for (let stops = 0; stops < 40 && !(await control.evaluate((el) => el === document.activeElement)); stops++) {
    await page.keyboard.press('Tab');
  }
  await expect(control).toBeFocused();
}

export async function pressByKeys(page: Page, name: string): Promise<void> {
  await tabTo(page, page.getByRole('button', { name, exact: true }).last());
  await page.keyboard.press('Enter');
}

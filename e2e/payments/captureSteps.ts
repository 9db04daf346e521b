/** What a user does to take a payment. */

import type { Page } from '@playwright/test';
import { searchClaim } from '../claims/steps';
import { expect } from '../fixtures';
import { choose, enter, logIn, press } from '../steps';

/** The form stays in the page, hidden, while its allocation shows. */
export const shown = (page: Page, label: string) => page.getByLabel(label, { exact: true }).filter({ visible: true });

export const gridRows = (page: Page) => page.locator('.pay-item');

export async function openPayments(page: Page): Promise<void> {
  await logIn(page);
  await choose(page, 'Vorla Zephra Online', 'Payments');
  await expect(page.locator('#medical_scheme_admin_id')).toBeVisible();
}

/** In the form, or in the dialog that adds outstanding items. */
async function pick(page: Page, input: string, results: string, text: string): Promise<void> {
  await enter(page.locator(`${input}:visible`), text);
  await page.locator(`${results}:visible [data-click]`).filter({ hasText: text }).first().click();
  await expect(page.locator('dialog')).toHaveCount(0);
}

export const pickClaim = (page: Page, number: number) => pick(page, '#edi_search', '#edinew-result', String(number));

export const pickAccount = (page: Page, reference = '') =>
  pick(page, '#patient_search', '#patientnew-result', reference);

export async function changeTotal(page: Page, total: string): Promise<void> {
  await press(page, 'Change Total');
  await page.keyboard.type(total);
  await page.keyboard.press('Enter');
}

/** Leaves the dialog of a stored payment for the log. */
export async function expectPaid(page: Page, total: string): Promise<void> {
  await expect(page.locator('#paynew-result')).toContainText('Payment Successful');
  await expect(page.locator('#paynew-result')).toContainText(total);
  await press(page, 'Proceed');
  await expect(page.locator('#paymentfilter-result .row[data-click]').first()).toBeVisible();
}

/** From any screen, through the EDI log's search. */
export async function openClaim(page: Page, number: number): Promise<void> {
  await choose(page, (await page.locator('#dashboard-welcome').isVisible()) ? 'Vorla Zephra Online' : 'Home');
  await choose(page, 'EDI Log', 'Search');
  await searchClaim(page, number);
  await page.locator('#edisearch-result .row[data-click]').first().click();
}

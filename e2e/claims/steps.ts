/** What a user does to reach the EDI log and a stored bill. */

import type { Locator, Page } from '@playwright/test';
import { seededBill } from '../../server/bills/demoBooks';
import type { BillName } from '../../server/seed/bills';
import { expect, type TestServer } from '../fixtures';
import { choose, climbTo, enter } from '../steps';

/** From any screen that has Home. */
export async function openEditionDashboard(page: Page): Promise<void> {
  await climbTo(page, page.locator('#practicerequiresattention-notification'));
}

export const logRows = (page: Page): Locator => page.locator('#edifilter-result .bill-row:visible');

/** Waits for today's rows. */
export async function openEdiLog(page: Page): Promise<void> {
  await openEditionDashboard(page);
  await choose(page, 'EDI Log');
  await expect(page.locator('#edifilter-selectall, #edifilter-validation').locator('visible=true')).toBeVisible();
}

export async function searchClaim(page: Page, number: string | number): Promise<void> {
  await enter(page.getByLabel('Claim Number'), String(number));
  await page.keyboard.press('Enter');
}

/** Finds a seeded bill by its number and clicks it. */
export async function pickBill(page: Page, { db }: TestServer, name: BillName): Promise<void> {
  await openEdiLog(page);
  await choose(page, 'Search');
  await searchClaim(page, seededBill(db, name).bill_number);
  await page.locator('#edisearch-result .bill-row').first().click();
}

/** Opens a seeded bill on the claim screen, and waits for its lines. */
export async function openBill(page: Page, server: TestServer, name: BillName): Promise<void> {
  await pickBill(page, server, name);
  await expect(page.locator('#claim .row-totals')).toBeVisible();
}

/** What a user does to reach an account. */

import type { Page } from '@playwright/test';
import { expect } from '../fixtures';
import { choose, enter, openScreen } from '../steps';

/** From any screen, as the edition's dashboard leads there. */
export async function openPatients(page: Page): Promise<void> {
  if (await page.locator('#patient-wrapper').isVisible()) await choose(page, 'Search');
  else await openScreen(page, 'Patients');
}

export async function searchPatients(page: Page, fullName: string): Promise<void> {
  await openPatients(page);
  await enter(page.getByLabel('Full Name'), fullName);
  await page.keyboard.press('Enter');
}

/** Waits until every block of the account's details has loaded. */
export async function expectDetailsLoaded(page: Page): Promise<void> {
  await expect(page.locator('#accountinfo-patientchange select')).toBeVisible();
  await expect(page.locator('#account-doctor select')).toBeVisible();
  await expect(page.locator('#accountinfo [id="loading"]')).toHaveCount(0);
}

/** Opens the patient's account on its details, then the tab if one is named: `openAccount(page, 'Ayanda Ndlovu')`. */
export async function openAccount(page: Page, fullName: string, tab?: string): Promise<void> {
  await searchPatients(page, fullName);
  await page.locator('#patient-result .row[data-click]').first().click();
  await expectDetailsLoaded(page);
  if (tab) await choose(page, tab);
}

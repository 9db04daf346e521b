/** What a user does to run a report, and what tests read off it. */

import type { Locator, Page } from '@playwright/test';
import { day, daysAgo } from '../../server/frame/clock';
import { choose, openScreen } from '../steps';

/** From any screen: the form of the report with this title. */
export async function openReport(page: Page, title: string): Promise<void> {
  if (await page.locator('#report-search').count()) await choose(page, 'Search');
  else await openScreen(page, 'Reports');
  await page.locator('#reportsearch').getByText(title, { exact: true }).click();
}

/** Both are numbers of days before today. */
export async function enterPeriod(page: Page, start: number, end = 0): Promise<void> {
  await page.getByLabel('Start Date').fill(day(daysAgo(start)));
  await page.getByLabel('End Date').fill(day(daysAgo(end)));
  await page.keyboard.press('Escape');
}

export const generate = (page: Page): Promise<void> => page.getByRole('button', { name: 'Generate Report' }).click();

/** One of the figures that sum up a section. */
export const figureOf = (section: Locator, label: string): Locator =>
  section.locator('.report-figures > div:visible').filter({ hasText: label }).locator('dd');

export const centsIn = async (amount: Locator): Promise<number> =>
  Number((await amount.innerText()).replace(/[R.]/g, ''));

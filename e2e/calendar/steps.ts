/** What a receptionist does in the calendar. */

import type { Locator, Page } from '@playwright/test';
import { expect } from '../fixtures';
import { choose, dialog, enter, goHome, press } from '../steps';

export const periodLabel = (page: Page): Locator => page.locator('#practicecalendar-datecontrols h2');

export const names = (page: Page): Locator => page.locator('.calendar-grid .schedule-person');

/** The day view's cell that holds the time. */
export function cellAt(page: Page, time: string): Locator {
  return page.locator(`#hour-${Number(time.slice(0, 2))} [id="min-${Number(time[3]) + 1}"]`);
}

/** Every page of the view has come. */
export async function expectLoaded(page: Page): Promise<void> {
  await expect(page.locator('#practicecalendarinfo')).toHaveAttribute('aria-busy', 'false');
}

/** From any screen that can be left without a question. */
export async function openCalendar(page: Page): Promise<void> {
  await goHome(page);
  await choose(page, 'Calendar');
  await expectLoaded(page);
}

/** Presses "Day", "Week", "Month", or an arrow: "Click For Next", "Click For Previous". */
export async function turn(page: Page, ...buttons: string[]): Promise<void> {
  for (const name of buttons) await press(page, name);
  await expectLoaded(page);
}

export async function confirmTimes(page: Page, start: string, end: string): Promise<void> {
  await page.locator('#schedule_start_time').fill(start);
  await page.locator('#schedule_end_time').fill(end);
  await page.keyboard.press('Enter');
}

export async function pickPatient(page: Page, accountNumber: string, firstName: string): Promise<void> {
  await enter(page.locator('#patient_search'), accountNumber);
  await page.locator('#patientnew-result [data-click]', { hasText: firstName }).click();
}

export async function book(page: Page, times: [string, string], accountNumber: string, firstName: string) {
  await confirmTimes(page, ...times);
  await pickPatient(page, accountNumber, firstName);
  await press(page, 'Save Appointment');
}

/** Opens the patient's first appointment of the view, and presses a button of its dialog. */
export async function act(page: Page, patient: string, button: string): Promise<void> {
  await names(page).filter({ hasText: patient }).first().click();
  await dialog(page).getByRole('button', { name: button, exact: true }).click();
}

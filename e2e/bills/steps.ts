/** What a user does to capture a bill. */

import type { Locator, Page } from '@playwright/test';
import { openAccount } from '../accounts/steps';
import { expect, type TestServer } from '../fixtures';
import { enter, press, type Scope } from '../steps';

export const lineOf = (page: Page, text: string): Locator =>
  page.locator('#billinfo-invoiceitem .bill-item', { hasText: text });

export const totalsOf = (page: Page): Locator => page.locator('#billinfo-invoiceitem .row-totals');

export const chosenIn = (page: Page, id: string): Locator => page.locator(`#${id} option:checked`);

export async function expectCaptureLoaded(page: Page): Promise<void> {
  for (const id of ['billinfo-patientedit', 'bill_meta_att_doc_input', 'bill_meta_pos_input']) {
    await expect(page.locator(`#${id} select`)).toBeVisible();
  }
}

export async function openCapture(page: Page, fullName: string): Promise<void> {
  await openAccount(page, fullName, 'Bills');
  await expectCaptureLoaded(page);
}

/** Opens a bill that was saved for later. */
export async function resumeDraft(page: Page, { db }: TestServer): Promise<void> {
  const draft = db.prepare("SELECT cache_uuid FROM drafts WHERE cache_type = 'bill' AND cache_active").pluck().get();
  await page.evaluate((uuid) => (window as Scope).AccountBill.handleResumeDraft(uuid), String(draft));
}

/** Hands the wizard a bill without lines for the patient, as an appointment does. */
export async function openWizard(page: Page, patient: string): Promise<void> {
  await openCapture(page, patient);
  await page.evaluate('BillNew.handleSetViewBillNew(JSON.parse(sessionStorage.BillNew))');
  await expectDoctorFound(page);
}

/** Until then, the wizard refuses to send the bill. */
export async function expectDoctorFound(page: Page): Promise<void> {
  await expect(page.locator('#bill_meta_att_doc')).not.toHaveValue('');
}

/** Playwright would scroll while it waits for what is covered. */
async function pickHit(page: Page, hit: Locator): Promise<void> {
  await expect(hit).toBeVisible();
  await expect(page.locator('.hits-cover')).toHaveCount(0);
  await hit.click();
}

export async function addDiagnosis(page: Page, code: string): Promise<void> {
  await enter(page.locator('#diagnosis_search'), code);
  await pickHit(page, page.locator('#diagnosisnew-result').getByText(code, { exact: true }));
}

/** Takes the first row that the search finds, on the tab if one is named. */
export async function addLine(page: Page, search: string, tab?: string): Promise<void> {
  if (tab) await page.locator('#billitemnew-tab').getByText(tab).click();
  await enter(page.locator('#billitem_search'), search);
  await pickHit(page, page.locator('#billitemnew-result [data-click]').first());
}

/** In the wizard, whose codes are added on screens of their own. */
export async function addCode(
  page: Page,
  family: 'Diagnosis' | 'Procedure' | 'Medicine',
  search: string,
): Promise<void> {
  const word = family.toLowerCase();
  const input = page.locator(`#${word}new-search input`);
  // Where the bill has such lines already, they come first.
  do await press(page, `Add ${family}`);
  while (!(await input.isVisible()));
  await enter(input, search);
  await page.keyboard.press('Enter');
  await page.locator(`#${word}new-result [data-click]`).first().click();
  if (family !== 'Diagnosis') await page.locator(`#${word}new-contentmanage [type="submit"]`).click();
}

/** What a line of the edition's dashboard counts. */
export async function attentionCount(page: Page, line: string): Promise<number> {
  const text = await page.locator('#practicerequiresattention-notification > *', { hasText: line }).innerText();
  return Number(/\d+/.exec(text)?.[0]);
}

/** How many of them are whole within the window, with nothing over them. */
export const countInSight = (things: Locator): Promise<number> =>
  things.evaluateAll(
    (els) =>
      els.filter((el) => {
        const { left, width, top, bottom } = el.getBoundingClientRect();
        return [top + 2, bottom - 2].every((y) => el.contains(document.elementFromPoint(left + width / 2, y)));
      }).length,
  );

export async function expectInSight(...things: Locator[]): Promise<void> {
  for (const thing of things) {
    const count = Math.max(1, await thing.count());
    await expect.poll(() => countInSight(thing), String(thing)).toBe(count);
  }
}

/*
 * Follows one bill through being saved for later, resumed, refused by the server and finally
 * stored. The screen is captured as plain data before the bill is put away and compared with what
 * comes back, while the drafts table tells whether the draft still stands. The draft may go only
 * once the bill is stored, so the refusal has to come before the successful submit.
 */
import type { Page } from '@playwright/test';
import { day, daysAgo } from '../../server/frame/clock';
import { expect, test } from '../fixtures';
import { choose, choosePatient, dialog, goHome, logIn, press, type Scope, watchRequests } from '../steps';
import { addDiagnosis, addLine, attentionCount, chosenIn, expectCaptureLoaded, openCapture, totalsOf } from './steps';

async function resume(page: Page, uuid: string): Promise<void> {
  // Calls the page's own handler with the draft's id, then waits until capture has loaded, so
  // callers can read the form at once.
  await page.evaluate((it) => (window as Scope).AccountBill.handleResumeDraft(it), uuid);
  await expectCaptureLoaded(page);
}

test('a bill saved for later comes back whole, and its draft lasts until the bill is stored', async ({
  page,
  server,
}) => {
  // Reads the active drafts straight from the database, oldest first, so the last one is the
  // newest.
  const standingDrafts = () =>
    server.db.prepare('SELECT cache_uuid FROM drafts WHERE cache_active ORDER BY rowid').pluck().all().map(String);
  await logIn(page);
  await goHome(page);
  const counted = await attentionCount(page, 'Send Later');

  await openCapture(page, 'Mandla Sithole');
  await choosePatient(page, 'Nandi');
  await page.getByLabel('DOS').fill(day(daysAgo(1)));
  await page.getByLabel('Lab Ref').fill('L-12');
  await page.getByLabel('Place Of Service').selectOption('In Hosp');
  await page.locator('#bill_meta_pos_input select').selectOption('Mamelodi Clinic');
  await page.locator('#bill_meta_att_doc_input select').selectOption({ index: 1 });
  await addDiagnosis(page, 'J06.9');
  await addLine(page, '0255');
  await press(page, 'Add Modifier');
  for (const name of ['0019', 'Select All']) await dialog(page).getByRole('switch', { name }).check();
  await dialog(page).getByLabel('Weight').fill('4');
  await dialog(page).getByLabel('Height').fill('52');
  await press(page, 'Apply Modifier');
  // Collects chosen options, lines and diagnoses as text, and each input with its value and
  // checked state, so that two moments can be compared as a whole.
  const shown = () =>
    Promise.all([
      page.locator('#billinfo option:checked, #billinfo-invoiceitem, #billinfo-diagnosisoutput').allInnerTexts(),
      page.locator('#billinfo input').evaluateAll((all: HTMLInputElement[]) => all.map((it) => [it.value, it.checked])),
    ]);
  // The snapshot below does not retry, so the modifier must be on the bill before it is taken.
  await expect(page.locator('#billinfo-invoiceitem .modifier')).toContainText('0019');
  const entered = await shown();
  const total = await totalsOf(page).innerText();

  await choose(page, 'Go Back');
  await press(page, 'Save For Later');
  await expect(page.locator('#account-content')).toBeVisible();
  await goHome(page);
  expect(await attentionCount(page, 'Send Later')).toBe(counted + 1);

  const uuid = standingDrafts().at(-1) ?? '';
  await resume(page, uuid);
  await expect(chosenIn(page, 'billinfo-patientedit')).toContainText('Nandi');
  expect(await shown()).toEqual(entered);

  const requests = watchRequests(page);
  // Only the first post is refused; the second submit reaches the server.
  await page.route('**/api/BillNew*', (route) => route.fulfill({ status: 400, body: 'Not today.' }), { times: 1 });
  await press(page, 'Submit Claim');
  await expect(page.locator('#debug')).toContainText('Not today.');
  await expect(dialog(page)).toHaveCount(0);
  // The total was read as inner text, so it must be compared as inner text too, or white space
  // could differ.
  await expect(totalsOf(page)).toHaveText(total, { useInnerText: true });
  // A refused bill must leave its draft alone, both in the requests sent and in the table.
  expect(requests).not.toContain('POST CacheEdit');
  expect(standingDrafts()).toContain(uuid);

  await page.locator('#billinfo-btn-submit').press('Enter');
  // The draft disappears some time after the key press, hence the polling.
  await expect.poll(standingDrafts).not.toContain(uuid);

  // The resume helper would wait for a capture screen, which must not come for a draft that is
  // gone.
  await page.evaluate((it) => (window as Scope).AccountBill.handleResumeDraft(it), uuid);
  await expect(page.locator('#debug')).toContainText('This draft is no longer there.');
});

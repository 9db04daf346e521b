/*
 * Drives the bill capture screen in a browser, from opening it for a patient to what the server
 * receives and answers. Shared steps log in, open capture and add diagnoses and lines; the tests
 * then submit or save, and check either the screen or the posted fields. Where a claim's result is
 * timed, the page's clock is stopped before the claim is sent and moved by hand. Where an answer
 * must be late or refused, the request is intercepted and held until the test has looked at the
 * state in between.
 */
import type { Page, Route } from '@playwright/test';
import { day, daysAgo } from '../../server/frame/clock';
import { expect, test } from '../fixtures';
import {
  choose,
  choosePatient,
  dialog,
  expectFitsEveryWidth,
  goHome,
  leaveOutcome,
  logIn,
  posted,
  press,
  watchRequests,
} from '../steps';
import { addDiagnosis, addLine, attentionCount, chosenIn, lineOf, openCapture, totalsOf } from './steps';

async function captureVisit(page: Page, patient: string, diagnosis = 'J06.9'): Promise<void> {
  await openCapture(page, patient);
  await addDiagnosis(page, diagnosis);
  await addLine(page, '0191');
}

/** A claim's result is held back for four seconds, which only the test lets pass. */
async function expectResult(page: Page, result: string): Promise<void> {
  // The clock must already stand still here, or the result could appear by itself while the menu
  // is awaited.
  await expect(page.locator('#billinfo-menu')).toBeHidden();
  // 3900 ms and then 100 ms make the four seconds: the result must be absent just before the end
  // and present at it.
  await page.clock.runFor(3900);
  await expect(page.locator('#billnew-result')).toHaveCount(0);
  await page.clock.runFor(100);
  await expect(page.locator('#billnew-result').getByText(result, { exact: true })).toBeVisible();
}

test("a member's bill starts as today's claim in the rooms, and says what it lacks", async ({ page }) => {
  await logIn(page);
  await openCapture(page, 'Themba Ndlovu');
  await expect(chosenIn(page, 'bill_meta_location')).toHaveText('In Rooms');
  await expect(chosenIn(page, 'bill_meta_pos_input')).toHaveText('Brooklyn Rooms');
  await expect(page.getByLabel('DOS')).toHaveValue(day());
  // Recording starts once capture is open and covers every refusal below, so the check at the end
  // shows that none of them posted the bill.
  const requests = watchRequests(page);

  // Going back closes the dialog, so the next step can work on the form again.
  async function expectRefusal(text: string): Promise<void> {
    await press(page, 'Submit Claim');
    await expect(dialog(page)).toContainText(text);
    await press(page, 'Go Back');
  }
  await expectRefusal('ICD10 Diagnosis Is Required.');
  await addDiagnosis(page, 'J06.9');
  await expectRefusal('Bill Items Are Required.');
  await addLine(page, '0190');
  // Diagnosis and line are in place by now, so unsetting the place is what brings the next
  // refusal.
  await page.locator('#bill_meta_pos_input select').selectOption('Default');
  await expectRefusal('Invalid Input, Location Required.');
  await expect(page.locator('#bill_meta_pos_input select')).toHaveAttribute('aria-invalid', 'true');
  // A negative count of days lies ahead, so this is the day after tomorrow. The place is still
  // unset, yet the dialog has to speak of the date.
  await page.getByLabel('DOS').fill(day(daysAgo(-2)));
  await page.keyboard.press('Enter');
  await expectRefusal('Claim Cannot Have Future Dos.');
  expect(requests).not.toContain('POST BillNew');

  // After four refusals the line and the entered date must still be there.
  await choose(page, 'Info');
  await expect(lineOf(page, '0190')).toBeVisible();
  await expect(page.getByLabel('DOS')).toHaveValue(day(daysAgo(-2)));
});

test('a private bill is held back by a refused quantity, then saved, and leads to its patient', async ({ page }) => {
  await logIn(page);
  await openCapture(page, 'Thandeka Sithole');
  // The choice of bill type is not offered to this patient, who has only private bills.
  await expect(page.locator('#bill_type_is_medical')).toBeHidden();
  await choosePatient(page, 'Lwazi');
  await addDiagnosis(page, 'J06.9');
  await addLine(page, '0190');
  await addLine(page, 'amoxicillin 500', 'Medicine');
  await expect(lineOf(page, '0190')).toContainText('R540.00');
  await expect(lineOf(page, 'Amoxicillin')).toContainText('R22.95');
  const quantity = lineOf(page, 'Amoxicillin').locator('#bill_item_qty');
  await expect(quantity).toHaveValue('15');

  const requests = watchRequests(page);
  // While the quantity is not a number, neither saving the claim nor saving it for later may send
  // anything. The check of the posts below covers both attempts.
  await quantity.fill('2x');
  await expect(page.getByText('Invalid input, number required.')).toBeVisible();
  await press(page, 'Save Claim');
  await press(page, 'Save For Later');
  await quantity.fill('2');
  await press(page, 'Save Claim');

  // 15 capsules cost R22.95, so one is R1.53 and two are R3.06; with the R540.00 of 0190 that
  // makes R543.06. R0.00 is the other side of the bill. The s flag lets the pattern run across
  // line breaks.
  await expect(dialog(page)).toContainText(/Bill Successful\s*Bill Ref\d+.*R0\.00.*R543\.06/s);
  // The whole list is compared, so a second post of the bill would fail here as well.
  expect(requests.filter((request) => request.startsWith('POST'))).toEqual(['POST BillNew']);
  await press(page, 'Open Account');
  await expect(page.locator('#accountinfo')).toBeVisible();
  await expect(page.locator('#app-patient')).toContainText('Lwazi');
});

test('claims are processed, questioned as duplicates, rejected or left pending', async ({ page }) => {
  // The clock has to be installed before the page loads, so that the timers of the page run on it
  // and can be paused later.
  await page.clock.install();
  await logIn(page);
  await goHome(page);
  // Counts are read before any claim and compared as differences at the end, so the test does not
  // depend on how many claims the database starts with.
  const [rejected, pending] = [await attentionCount(page, 'Rejected'), await attentionCount(page, 'Response Pending')];

  // The clock can only be paused at a moment still to come. Time passes between reading it and
  // pausing it, hence the ten seconds of margin. Only then is the button pressed, so the wait for
  // the result begins on a stopped clock.
  async function submitWithTimeStopped(button: string): Promise<void> {
    await page.clock.pauseAt((await page.evaluate(() => Date.now())) + 10_000);
    await press(page, button);
  }
  async function leave(): Promise<void> {
    // Time must run again before the next page is opened, since its timers would otherwise never
    // fire.
    await page.clock.resume();
    await press(page, 'Open Account');
    await expect(page.locator('#accountinfo')).toBeVisible();
  }

  await captureVisit(page, 'Zodwa Sithole');
  await submitWithTimeStopped('Submit Claim');
  await expectResult(page, 'Processed');
  await leave();

  // The same patient, diagnosis and item on the same day make this claim a duplicate of the one
  // just processed.
  await captureVisit(page, 'Zodwa Sithole');
  await press(page, 'Submit Claim');
  await expect(dialog(page)).toContainText('This Is A Duplicate Claim For The Patient, Do You Want To Submit?');
  // Going back does not count as consent: the next submit must ask again, or there would be no
  // Proceed to press. Time is stopped only for Proceed, which is the press that sends the claim.
  await press(page, 'Go Back');
  await press(page, 'Submit Claim');
  await submitWithTimeStopped('Proceed');
  await expectResult(page, 'Processed');
  await leave();

  // J06 in place of J06.9 goes with the rejected outcome.
  await captureVisit(page, 'Sizwe Sithole', 'J06');
  await submitWithTimeStopped('Submit Claim');
  await expectResult(page, 'Rejected');
  await leave();

  // A pending claim is told in the dialog straight away, so no time has to be stopped or moved.
  await captureVisit(page, 'Kavitha Pillay');
  await press(page, 'Submit Claim');
  await expect(dialog(page)).toContainText('Claim Result Pending');
  await leave();

  await goHome(page);
  // Of the four claims sent, one was rejected and one left pending; the two processed ones must
  // not change either count.
  expect(await attentionCount(page, 'Rejected')).toBe(rejected + 1);
  expect(await attentionCount(page, 'Response Pending')).toBe(pending + 1);
});

test('the lines of a member change sides for a person without cover', async ({ page }) => {
  await logIn(page);
  await captureVisit(page, 'Lerato Mabena');
  await expect(page.locator('#bill_type_is_medical option')).toHaveText(['EDI Claim', 'Private Claim']);
  // The price is read from the line rather than written here, so the check is about which side it
  // stands on and not about the tariff.
  const price = await lineOf(page, '0191').locator('#bill_item_value').inputValue();
  // The first total is the side of the cover, the second that of the patient. For the member the
  // whole price stands on the first.
  await expect(totalsOf(page)).toContainText(new RegExp(`R${price}\\s*R0.00`));

  await choosePatient(page, 'Dorah');
  // Going back to the empty choice must not drop the person: Dorah stays chosen in both places.
  await page.locator('#billinfo-patientedit select').selectOption('Default');
  await expect(chosenIn(page, 'billinfo-patientedit')).toContainText('Dorah');
  await expect(page.locator('#app-patient')).toContainText('Dorah');
  await expect(totalsOf(page)).toContainText(new RegExp(`R0.00\\s*R${price}`));
  const bill = await posted(page, 'BillNew', () => press(page, 'Save Claim'));
  expect(bill).toMatchObject({
    'bill_new_account_dependent[person_first_name]': 'Dorah',
    'bill_new_bill[bill_patient_liable]': price,
  });
  // For a person without cover no field of a medical aid may be sent, not even an empty one.
  expect(Object.keys(bill).filter((name) => name.startsWith('bill_new_medical'))).toEqual([]);
  await expect(dialog(page)).toContainText('Bill Successful');
});

test("what is found follows the patient's tariff, and a bill on its way cannot be edited", async ({ page }) => {
  await logIn(page);
  await captureVisit(page, 'Lerato Mabena');
  const found = page.locator('#billitemnew-result [data-click]').first();
  await page.locator('#billitem_search').fill('0190');
  await expect(found).toBeVisible();
  // The hit is awaited first, so the absence of the private price is checked on a row that is
  // really there.
  await expect(found).not.toContainText('540.00');
  await choosePatient(page, 'Dorah');
  // Nothing is typed again: changing the patient must itself bring the new price into results
  // already shown.
  await expect(found).toContainText('540.00');
  await found.click();

  const quantity = lineOf(page, '0190').locator('#bill_item_qty');
  // The promise resolves with the intercepted route, which stays unanswered until the test fulfils
  // it. With times set to 1, a later post would go through as usual.
  const held = new Promise<Route>((hold) => page.route('**/api/BillNew*', hold, { times: 1 }));
  await press(page, 'Save Claim');
  // Even with no dialog in the way, the quantity must ignore typing as long as the bill is under
  // way.
  await page.keyboard.press('Escape');
  await expect(dialog(page)).toHaveCount(0);
  await quantity.focus();
  await page.keyboard.type('3');
  await expect(quantity).toHaveValue('1');

  // Waiting for the route first makes sure the post has arrived. Once it is refused, the bill can
  // be edited again: 3 times R540.00 is R1620.00.
  await (await held).fulfill({ status: 400, body: 'Not today.' });
  await expect(page.locator('#debug')).toContainText('Not today.');
  await quantity.fill('3');
  await expect(lineOf(page, '0190')).toContainText('R1620.00');
});

test('an injury on duty is claimed with the employer, and with the header as it is shown', async ({ page }) => {
  await logIn(page);
  await captureVisit(page, 'Solomon Mahlaba');
  await page.getByLabel('Bill Type').selectOption('WCA');
  await page.getByLabel('Place Of Service').selectOption('In Day Clinic');
  await page.getByLabel('Acute / Chronic').check();
  await page.locator('#bill_meta_pos_input select').selectOption('Brooklyn Rooms');
  // The date is typed with slashes, but must be posted with dashes, as the expected fields below
  // show.
  await page.getByLabel('DOS').fill(day(daysAgo(1)).replaceAll('-', '/'));
  await page.getByLabel('Pre Auth').fill('A-77');

  const bill = await posted(page, 'BillNew', () => press(page, 'Submit Claim'));
  expect(bill).toMatchObject({
    'bill_new_type[bill_type_name]': 'wca',
    'bill_new_patient_employer[patient_employer_employer][employer_company_name]': 'Magalies Steel Works',
    'bill_new_bill_meta[bill_meta_is_clinic]': 'true',
    'bill_new_bill_meta[bill_meta_is_acute]': 'false',
    'bill_new_bill_meta[bill_meta_pos]': 'Brooklyn Rooms',
    'bill_new_bill_meta[bill_meta_dos]': day(daysAgo(1)),
    'bill_new_bill_meta[bill_meta_pre_auth]': 'A-77',
  });
  // The name is passed in an array because a plain string with brackets would be read as a path
  // into nested objects.
  expect(bill).not.toHaveProperty(['bill_new_bill_meta[bill_meta_is_rooms]']);
  await expect(page.locator('#billinfo-menu')).toBeHidden();
});

test('on a slow line, codes typed at full speed all come, in order, and one that does not exist is named', async ({
  page,
}) => {
  await logIn(page);
  await openCapture(page, 'Themba Ndlovu');
  let answerLast = () => {};
  const lastIsDue = new Promise<void>((due) => {
    answerLast = due;
  });
  // Each search answer is late by 400 ms, and that for 1232 also waits until the test calls
  // answerLast. This way codes are typed while earlier ones are still being looked up.
  await page.route('**/api/*Search*', async (route) => {
    await new Promise((done) => setTimeout(done, 400));
    if (route.request().url().includes('1232')) await lastIsDue;
    await route.fallback();
  });
  const codes = page.locator('#billinfo-invoiceitem .bill-item .cell-code');
  const [diagnosis, item] = [page.locator('#diagnosis_search'), page.locator('#billitem_search')];
  const typeAll = async (...texts: string[]) => {
    for (const text of texts) {
      await page.keyboard.type(text);
      await page.keyboard.press('Enter');
    }
  };
  await diagnosis.focus();
  await typeAll('J06.9', 'I10');
  await item.focus();
  await typeAll('0190', '0910', '4188');
  await page.keyboard.type('1232');
  // Held down, a key repeats.
  for (let repeats = 0; repeats < 5; repeats++) await page.keyboard.down('Enter');
  await page.keyboard.up('Enter');
  await expect(item).toHaveValue('');
  // 1232 is still unanswered at this point, so submitting must be refused rather than send a bill
  // without it.
  await press(page, 'Submit Claim');
  await expect(dialog(page)).toContainText('A Code Is Still Being Looked Up.');
  await press(page, 'Go Back');
  answerLast();
  // 0910 is missing from the lines because it does not exist; the others keep the order of typing,
  // which the posted indexes repeat from zero.
  await expect(codes).toHaveText(['0190', '4188', '1232']);
  await expect(page.locator('#billinfo-diagnosisoutput')).toContainText(/J06\.9.*I10/s);
  await expect(page.getByRole('alert')).toHaveText(/Nothing Was Added For 0910/);
  const bill = await posted(page, 'BillNew', () => press(page, 'Submit Claim'));
  expect(bill).toMatchObject({
    'bill_new_diagnosis[1][diagnosis_code]': 'I10',
    'bill_new_procedure[2][bill_item_code]': '1232',
  });
});

/** Tabs on until the control has the focus, as a user who looks for it would. */
async function tabTo(page: Page, selector: string, key = 'Tab'): Promise<void> {
  // The focus is looked at before each press, so a control that already has it costs none. The
  // limit turns an unreachable control into a clear error instead of an endless loop.
  for (let presses = 0; presses < 60; presses++) {
    if (await page.evaluate((it) => document.activeElement?.matches(it), selector)) return;
    await page.keyboard.press(key);
  }
  throw new Error(`Tab does not reach ${selector}`);
}

for (const width of [1366, 360]) {
  test(`a bill is captured by keyboard alone, at ${width} px`, async ({ page }) => {
    await logIn(page);
    await openCapture(page, 'Imraan Essop');
    await page.setViewportSize({ width, height: 768 });
    await expect(page.locator('#diagnosis_search')).toBeFocused();
    await tabTo(page, '#bill_meta_pos_input select', 'Shift+Tab');
    // Typing on a focused select picks the option that begins with the text, so no list has to be
    // opened.
    await page.keyboard.type('Mamelodi');
    for (const [box, results, code] of [
      ['#diagnosis_search', '#diagnosisnew-result', 'J06.9'],
      ['#billitem_search', '#billitemnew-result', '0190'],
    ] as const) {
      await tabTo(page, box);
      // The code is inserted in one piece, without key events for its characters; the arrow and
      // Enter then choose the hit.
      await page.keyboard.insertText(code);
      await expect(page.locator(results)).toBeVisible();
      await page.keyboard.press('ArrowDown');
      await page.keyboard.press('Enter');
    }
    await tabTo(page, '#bill_item_qty');
    // Tabbing into a field selects its content, so the 2 replaces the 1: 2 times R540.00 is
    // R1080.00.
    await page.keyboard.type('2');
    await expect(totalsOf(page)).toContainText('R1080.00');
    await expectFitsEveryWidth(page);
    // The size is set again so that the rest runs at the width of this test, whatever the check of
    // other widths left behind.
    await page.setViewportSize({ width, height: 768 });
    await tabTo(page, '#billinfo-btn-submit');
    await page.keyboard.press('Enter');
    await expect(dialog(page)).toContainText('R1080.00');
    await leaveOutcome(page);
    await expect(page.locator('#accountinfo')).toBeVisible();
  });
}

test.describe('on a phone', () => {
  test.use({ viewport: { width: 360, height: 740 }, hasTouch: true, isMobile: true });

  test('capture opens without raising the keyboard', async ({ page }) => {
    await logIn(page);
    await openCapture(page, 'Ayanda Ndlovu');
    // Focus in a text field would raise the on-screen keyboard, so here the heading takes it, not
    // the diagnosis search as on a wide screen.
    await expect(page.getByRole('heading', { level: 1 })).toBeFocused();
  });
});

test("markup in a doctor's or a line's name shows as typed, also in the wizard", async ({ page, server }) => {
  // The text would close an attribute, an option and a select if it were put into markup as it is,
  // and $& would expand if it were used as a replacement string.
  const hostile = `"'></option></select><img src=x><u>Name</u> $&`;
  server.db.prepare('UPDATE doctor_contacts SET practice_contact_doctor_last_name = ?').run(hostile);
  await logIn(page);
  await captureVisit(page, 'Imraan Essop');
  await page.locator('#bill_meta_att_doc_input select').selectOption({ index: 1 });
  await expect(chosenIn(page, 'bill_meta_att_doc_input')).toContainText(hostile);
  await page.getByLabel('Referring Doc', { exact: true }).fill(hostile);
  await lineOf(page, '0191').locator('#bill_item_display').fill(hostile);
  // Adding another line must leave the changed description of the first one as it was typed.
  await addLine(page, '0190');
  await expect(lineOf(page, '0191').locator('#bill_item_display')).toHaveValue(hostile);

  await page.evaluate('BillNew.handleOpenWizard(JSON.parse(sessionStorage.BillNew))');
  await expect(page.getByLabel('Referring Doc', { exact: true })).toHaveValue(hostile);
  await expect(page.locator('#billnewaccount-invoiceitem')).toContainText(hostile, { ignoreCase: true });
  // Had any of the text been read as markup, a u element or this image would now be somewhere in
  // the page.
  await expect(page.locator('u, img[src="x"]')).toHaveCount(0);
});

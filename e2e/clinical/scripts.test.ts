/*
 * Follows prescriptions from the first search to the printed sheet, both inside an account and on
 * the separate screens opened without one. Helpers add medicines, provoke refusals and print, and
 * the tests compare what was typed with what is shown, posted, printed and copied back. Two tests
 * change the database before logging in, to plant markup in a name and to take away a right.
 * Request watching starts only after the traffic that must not count, so its position in a test
 * matters.
 */
import type { Page } from '@playwright/test';
import { day, daysAgo } from '../../server/frame/clock';
import { expectDetailsLoaded, openAccount } from '../accounts/steps';
import { addDiagnosis } from '../bills/steps';
import { expect, test } from '../fixtures';
import { expectFitForPaper, printed } from '../reports/paperSteps';
import {
  choose,
  choosePatient,
  dialog,
  expectFitsEveryWidth,
  leaveOutcome,
  logIn,
  logOut,
  patientSelect,
  posted,
  press,
  watchRequests,
} from '../steps';
import { dismissRefusal, pressByKeys, refuseOnce, tabTo } from './steps';

/**
 * These are the medicines of the script being written; the locator below finds the earlier scripts
 * that can be opened.
 */
const lines = (page: Page) => page.locator('#app .script-item');
const history = (page: Page) => page.locator('#scripthistory [data-click]');

/**
 * Takes the first hit, so the search text has to be narrow enough to put the wanted medicine on
 * top.
 */
async function addMedicine(page: Page, search: string): Promise<void> {
  await page.locator('#scriptitem_search').fill(search);
  await page.locator('#scriptitemnew-result [data-click]').first().click();
}

/**
 * Going back closes the dialog and leaves the script as it was, ready for the next step.
 */
async function expectProblem(page: Page, text: string): Promise<void> {
  await press(page, 'Complete Script');
  await expect(dialog(page)).toContainText(text);
  await press(page, 'Go Back');
}

/** The text of the browser's PDF, which has no white space. */
async function printScript(page: Page, print = () => press(page, 'Print Script')): Promise<string> {
  // The print action can be replaced by the caller, because one test prints in another way than
  // with the button.
  const paper = await printed(page, print);
  const widthOf = (selector: string) => paper.locator(selector).evaluate((el) => el.getBoundingClientRect().width);
  // With 0 decimals the widths may differ by less than half a pixel, so the signing area must fill
  // the block around it.
  expect(await widthOf('.paper-blanks'), 'room to sign').toBeCloseTo(await widthOf('.whole:has(.paper-blanks)'), 0);
  const sheets = await expectFitForPaper(paper);
  expect(sheets).toHaveLength(1);
  // The length check has already ensured one sheet; the fallback only satisfies the type of an
  // indexed read.
  return sheets[0]?.text ?? '';
}

test("a child's prescription is written, published once, printed and repeated", async ({ page, server }) => {
  // The tags must appear as plain characters wherever the name is shown. The dialogs and the paper
  // below therefore expect them literally.
  server.db.exec(`UPDATE persons SET person_middle_names = '<b>Joy</b>' WHERE person_first_name = 'Ayanda'`);
  await logIn(page);
  await openAccount(page, 'Themba Ndlovu', 'Scripts');
  await choosePatient(page, 'Ayanda');
  // The diagnosis is asked for before the items: with both missing, only its message is expected,
  // and adding a code brings up the next one.
  await expectProblem(page, 'ICD10 Diagnosis Is Required.');
  await addDiagnosis(page, 'J02.9');
  await expectProblem(page, 'Script Items Are Required.');

  await page.locator('#scriptitem_search').fill('amo');
  await expect(page.locator('#scriptitemnew-result')).toContainText('Amoxicillin 250 mg');
  // No price may show while prescribing; an R followed by a digit would be one.
  expect(await page.locator('#scriptitemnew-result').innerText()).not.toMatch(/R\d/);
  await addMedicine(page, 'amoxicillin 500');
  await addMedicine(page, 'salbutamol 100');
  // With a single diagnosis there is nothing to choose, so the lines have no list. The second code
  // makes the lists appear, and has to be added before a line can be tied to either.
  await expect(lines(page).locator('select')).toHaveCount(0);
  await addDiagnosis(page, 'J45.9');
  const [first, second] = [lines(page).first(), lines(page).nth(1)];
  // Duration and quantity take free text here, and are long enough to test the layout on screen
  // and paper.
  const duration = '5 days, then review at the clinic before any repeat is given';
  const quantity = '30 (thirty) tablets, in a child-proof container';
  await expect(first.getByLabel('Qty')).toHaveValue('15');
  await first.getByLabel('Instruction').fill('<i>One</i> & 50% more');
  await first.getByLabel('Duration').fill(duration);
  await first.locator('select').selectOption('J02.9');
  await second.getByLabel('Qty').fill(quantity);
  await second.locator('select').selectOption('J45.9');
  await page.locator('#script_meta_is_acute').uncheck();

  // The same search is also reachable as a dialog. Its pick becomes the third line and is then
  // deleted, so the two lines filled in above must come through untouched.
  await page.locator('#scriptitemnew-search').getByRole('button').click();
  await page.keyboard.type('9423541\n');
  await dialog(page).locator('.code-list [data-click]').first().click();
  expect(await dialog(page).innerText()).not.toMatch(/R\d/);
  await dialog(page).locator('[data-click="Search.handleDoUseSearchUi"]').click();
  await expect(lines(page).nth(2).getByLabel('Qty')).toHaveValue('15');
  await lines(page).last().getByRole('button').click();
  await press(page, 'Delete Item');
  // Inputs and chosen options come in document order, line by line. An option yields its text; an
  // input has no text content, so its value is read instead.
  const values = () =>
    lines(page)
      .locator('input, option:checked')
      .evaluateAll((all) => all.map((el) => el.textContent || Reflect.get(el, 'value')));
  // Four values a line: instruction, duration, quantity and diagnosis. The second line's first two
  // were left empty.
  const entered = ['<i>One</i> & 50% more', duration, '15', 'J02.9', '', '', quantity, 'J45.9'];
  expect(await values()).toEqual(entered);
  await expectFitsEveryWidth(page);

  await refuseOnce(page, 'ScriptNew');
  await press(page, 'Complete Script');
  await dismissRefusal(page);
  // Watching starts after the refused attempt, so that request is not counted and the double click
  // has to account for exactly one.
  const requests = watchRequests(page);
  await page.getByRole('button', { name: 'Complete Script' }).dblclick();
  await expect(dialog(page)).toContainText(/Script Completed.*Ayanda <b>Joy<\/b> Ndlovu/s);
  expect(requests.filter((request) => request === 'POST ScriptNew')).toHaveLength(1);

  const paper = await printScript(page);
  // White space is missing from the PDF text, so the names are joined. Chronic follows from the
  // acute box unchecked earlier.
  for (const fact of ['0142857', 'Ayanda<b>Joy</b>Ndlovu', '1502170211084', 'Baobab', day(), 'Chronic']) {
    expect(paper).toContain(fact);
  }
  expect(paper).toMatch(/MEMBERSHIPNUMBER\w+DEPENDANTCODE02/i);
  // The wildcards leave room for wording in between but fix the order: each medicine with its
  // instruction and own diagnosis, and the signature last.
  expect(paper).toMatch(
    /Amoxicillin500mgCapsules<i>One<\/i>&50%more5days,.*given15J02\.9.*Salbutamol.*containerJ45\.9.*Signature/i,
  );

  await press(page, 'Open Account');
  await expectDetailsLoaded(page);
  await choose(page, 'Scripts');
  await expect(history(page).first()).toContainText(/Ayanda.*J02\.9 Acute pharyngitis, unspecified, J45\.9.*2Chronic/);
  await choosePatient(page, 'Ayanda');
  await history(page).first().click();
  await expectFitsEveryWidth(page);
  await press(page, 'Copy Full Script');
  // The copy fills the form after the press, so the values are polled until all eight match what
  // was first typed.
  await expect.poll(values).toEqual(entered);

  // This script belongs to Themba while Ayanda is selected. The dialog names both, and going ahead
  // brings over the medicines but keeps Ayanda as the patient.
  await history(page).filter({ hasText: 'E11.9' }).click();
  await press(page, 'Copy Full Script');
  await expect(dialog(page)).toContainText(/Themba Ndlovu.*Ayanda <b>Joy<\/b> Ndlovu/);
  await press(page, 'Proceed');
  await expect(lines(page)).toContainText(['Enalapril', 'Metformin']);
  await expect(patientSelect(page).locator(':checked')).toContainText('Ayanda');
  // The copy is posted as a new script: today's date, and the dependant code 02 that was printed
  // for Ayanda.
  expect(await posted(page, 'ScriptNew', () => press(page, 'Complete Script'))).toMatchObject({
    'script_new_account_dependent[person_first_name]': 'Ayanda',
    'script_new_medical_scheme[medical_scheme_dependent_code]': '02',
    'script_new_script_meta[script_meta_dos]': day(),
    'script_new_script_meta[script_meta_is_acute]': 'false',
  });
});

test('without the right to repeat, only the header is copied; Go Back leads to the account', async ({
  page,
  server,
}) => {
  // The right is removed from every user who holds it, and before the login, so the session begins
  // without it.
  server.db.exec(`DELETE FROM user_privileges WHERE privilege_id IN
    (SELECT privilege_id FROM privileges WHERE privilege_name = 'Script' AND privilege_action = 'EDIT')`);
  await logIn(page);
  await openAccount(page, 'Imraan Essop', 'Scripts');
  const chronic = history(page).filter({ hasText: 'Chronic' });
  await chronic.click();
  await press(page, 'Copy Full Script');
  await expect(dialog(page).locator('[id^="insufficientprivileges"]').first()).toBeVisible();
  // The refusal is closed and the script opened again, since the second kind of copy starts from
  // there too.
  await page.keyboard.press('Escape');
  await chronic.click();
  await press(page, 'Copy Header');
  // From a chronic script the acute box comes over unchecked, while the date is today's and no
  // medicine follows.
  await expect(page.locator('#script_meta_is_acute')).not.toBeChecked();
  await expect(page.getByLabel('DOS')).toHaveValue(day());
  await expect(lines(page)).toHaveCount(0);

  await choose(page, 'Go Back');
  await expectDetailsLoaded(page);
  await choose(page, 'Go Back');
  await expect(page.locator('#patient-wrapper')).toBeVisible();
});

test("a private patient's is written by keyboard alone on a phone, and its paper has no scheme", async ({ page }) => {
  await logIn(page);
  await openAccount(page, 'Imraan Essop', 'Scripts');
  await page.setViewportSize({ width: 360, height: 740 });
  await tabTo(page, page.locator('#diagnosis_search'));
  await page.keyboard.type('M54.5\n');
  await expect(page.locator('#scriptinfo-diagnosisoutput')).toContainText('M54.5');
  await tabTo(page, page.locator('#scriptitem_search'));
  await page.keyboard.type('ibuprofen 400\n');
  await tabTo(page, lines(page).getByLabel('Instruction'));
  // Every line repeats the same labels, so the description is what tells a screen reader user
  // which medicine the field belongs to.
  await expect(page.locator(':focus')).toHaveAccessibleDescription('Ibuprofen 400 mg');
  await page.keyboard.type('After meals');
  await tabTo(page, lines(page).getByLabel('Qty'));
  // The quantity is selected on arrival by Tab, so one key empties it. Completing the script then
  // turns the empty field into 1, which is also the last character matched on the paper.
  await page.keyboard.press('Delete');
  await pressByKeys(page, 'Complete Script');
  await expect(lines(page).locator('#script_item_qty')).toHaveValue('1');

  const paper = await printScript(page, () => leaveOutcome(page));
  expect(paper).toMatch(/ImraanEssop.*Ibuprofen400mgTabletsAftermeals1/);
  // Neither word may occur anywhere on a private patient's sheet, in either case.
  expect(paper).not.toMatch(/scheme|member/i);
  await pressByKeys(page, 'Open Account');
  await expectDetailsLoaded(page);
});

async function pickFromSearch(page: Page, search: string): Promise<void> {
  await page.locator('#search_criteria').fill(search);
  await page.keyboard.press('Enter');
  // The pattern matches any result list by the end of its id, so one helper serves the patient,
  // diagnosis and medicine searches.
  await page.locator('#app-controller [id$="result"] [data-click]').first().click();
}

async function startFromSearch(page: Page, patient: string): Promise<void> {
  await page.evaluate(`App.init('ScriptNew')`);
  await pickFromSearch(page, patient);
  await page.getByLabel('DOS').fill(day(daysAgo(1)));
  // Leaving the field commits the date before another screen replaces this one. Yesterday is used
  // because it differs from the default, so a lost header would show.
  await page.getByLabel('DOS').blur();
  await press(page, 'Add Diagnosis');
  await pickFromSearch(page, 'J02.9');
}

test('outside the account, codes come from their own screens and the header outlasts them', async ({ page }) => {
  await logIn(page);
  await startFromSearch(page, 'Kabelo');
  for (const medicine of ['amoxicillin 500', 'paracetamol 500']) {
    await press(page, 'Add Medicine');
    // Once a medicine has been added, the button may open the list of lines first instead of the
    // search; the second press then leads on to it.
    if (await page.locator('#medicinemanage-list').isVisible()) await press(page, 'Add Medicine');
    await pickFromSearch(page, medicine);
    // On this screen the quantity must be a number, unlike the free text accepted inside the
    // account.
    await lines(page).last().getByLabel('Qty').fill('a few');
    await page.keyboard.press('Enter');
    await expect(page.locator('#medicinemanage-validation')).toHaveText('Invalid input, number required.');
    await lines(page).last().getByLabel('Qty').fill('12');
    await lines(page).last().getByLabel('Instruction').fill('With water');
    await page.keyboard.press('Enter');
  }
  await expectFitsEveryWidth(page);
  await lines(page).filter({ hasText: 'Amoxicillin' }).click();
  await press(page, 'Delete Item');
  // The deleted line had the focus, so it passes to the list that contained it.
  await expect(page.locator('#scriptnewaccount-invoiceitem')).toBeFocused();

  const sent = await posted(page, 'ScriptNew', () => press(page, 'Complete Script'));
  expect(sent).toMatchObject({
    'script_new_script_meta[script_meta_dos]': day(daysAgo(1)),
    'script_new_medicine[0][script_item_name]': 'Paracetamol 500 mg',
    'script_new_medicine[0][script_item_qty]': '12',
    'script_new_medicine[0][script_item_instruction]': 'With water',
  });
  // With the first medicine gone, Paracetamol moves from index 1 to 0. No gap, leftover second
  // line or temporary field may be posted.
  expect(Object.keys(sent).join()).not.toMatch(/script_new_medicine\[1\]|tmp_/);
  await press(page, 'Open Account');
  await expectDetailsLoaded(page);
  await expect(page.locator('#app-patient')).toContainText('Kabelo Mabena');
});

test('there it can be saved for later, but reception can neither publish nor save', async ({ page }) => {
  await logIn(page);
  await startFromSearch(page, 'Kabelo');
  await press(page, 'Go Back');
  // What is stored for later includes the header, so yesterday's date must be found inside the
  // saved data.
  expect(await posted(page, 'CacheNew', () => press(page, 'Save For Later'))).toMatchObject({
    cache_new_type: 'script',
    'cache_new_blob[script_new_script_meta][script_meta_dos]': day(daysAgo(1)),
  });
  await expect(page.locator('#scriptnewaccount')).toHaveCount(0);

  await logOut(page);
  await logIn(page, 'reception');
  await startFromSearch(page, 'Kabelo');
  // Begun after the login and the searches, so any POST from here on could only come from the
  // refused buttons.
  const requests = watchRequests(page);
  for (const buttons of [['Complete Script'], ['Go Back', 'Save For Later']]) {
    // Saving is offered only after Go Back, so the second attempt takes two presses. Escape clears
    // the refusal in between.
    for (const name of buttons) await press(page, name);
    await expect(dialog(page).locator('[id^="insufficientprivileges"]').first()).toBeVisible();
    await page.keyboard.press('Escape');
  }
  expect(requests.filter((request) => request.startsWith('POST'))).toEqual([]);
});

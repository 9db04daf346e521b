/** What one click and a few keys make of a number, a reference and a person. */
import type { Locator, Page } from '@playwright/test';
import { seededBill } from '../../server/bills/demoBooks';
import { expectDetailsLoaded, openAccount, openPatients } from '../accounts/steps';
import { openCapture } from '../bills/steps';
import { expect, test } from '../fixtures';
import { gridRows, openPayments, pickClaim, shown } from '../payments/captureSteps';
import { choose, dialog, enter, holdAnswers, logIn, patientSelect, press, watchRequests } from '../steps';

/**
 * Finds a line by its code, because the inputs inside have the same ids on each line.
 */
const line = (page: Page, code: string) => page.locator('.bill-item', { hasText: code });

/** Presses on the figure and releases beside it, as hands do that mark what they put right. */
async function dragOver(input: Locator, distance = 12): Promise<void> {
  const { mouse } = input.page();
  // Once nothing moves or covers it.
  await input.hover();
  // Measured in the page, since the digits sit at the left or the right end depending on the
  // alignment. With a left edge at 100 and a padding of 8 the press lands at 111, just inside the
  // first digit, and a distance of 12 ends at 123.
  const text = await input.evaluate((el: HTMLInputElement) => {
    const { paddingLeft, paddingRight, textAlign } = getComputedStyle(el);
    const { left, right, top, height } = el.getBoundingClientRect();
    const isAtEnd = ['right', 'end'].includes(textAlign);
    return {
      x: isAtEnd ? right - parseFloat(paddingRight) - 3 : left + parseFloat(paddingLeft) + 3,
      y: top + height / 2,
    };
  });
  await mouse.move(text.x, text.y);
  await mouse.down();
  // Several steps send moves in between, as a hand does, instead of one jump.
  await mouse.move(text.x + distance, text.y, { steps: 4 });
  await mouse.up();
}

/** As from another page. */
async function copy(page: Page, text: string): Promise<void> {
  // A page of the same context shares the clipboard, and what was copied stays there after that
  // page is closed.
  const other = await page.context().newPage();
  await other.setContent('<input>');
  await other.locator('input').fill(text);
  await other.locator('input').selectText();
  await other.keyboard.press('Control+C');
  await other.close();
}

async function openNewAccount(page: Page): Promise<void> {
  await openPatients(page);
  await page.locator('#userbar-meta-location select').selectOption({ index: 1 });
  await choose(page, 'Add');
}

test('a click selects a quantity of 1 and a price of nothing, but no other figure, and no line takes that away', async ({
  page,
}) => {
  await logIn(page);
  await openCapture(page, 'Imraan Essop');
  await enter(page.locator('#billitem_search'), '0190\n');
  const qty = line(page, '0190').locator('#bill_item_qty');
  const price = line(page, '0190').locator('#bill_item_value');
  await enter(qty, '2');
  await expect(qty).toHaveValue('2');
  await price.fill('0.00');
  // The click lands before the digit, so typing 1 turns 2 into 12. Had the click selected the
  // figure, only the 1 would be left.
  await qty.click({ position: { x: 4, y: 4 } });
  await page.keyboard.type('1');
  await expect(qty).toHaveValue('12');
  await enter(price, '50');
  await expect(price).toHaveValue('50');
  await qty.fill('1');

  // Each row names the code to add, the input in use, what is typed before and after the new line
  // appears, and the result. In the first row nothing is typed before, so the selection itself has
  // to survive: otherwise the 3 would join the 1 instead of replacing it.
  for (const [code, input, before, after, typed] of [
    ['0255', qty, '', '3', '3'],
    ['0191', qty, '3.', '5', '3.5'],
    ['0192', price, '60', '.5', '60.5'],
  ] as const) {
    // The answer is held so that the line arrives in the middle of the typing. With 3. typed
    // before and 5 after, the input must keep its focus and its cursor to reach 3.5.
    const search = await holdAnswers(page, 'ProcedureSearch');
    await enter(page.locator('#billitem_search'), `${code}\n`);
    await input.selectText();
    await page.keyboard.type(before);
    search();
    await expect(line(page, code)).toBeVisible();
    await page.keyboard.type(after);
    await expect(input).toHaveValue(typed);
  }
});

test('a click into a total of nothing selects it, also where it has the focus already', async ({ page }) => {
  await openPayments(page);
  await page.locator('#medical_scheme_admin_id').selectOption({ label: 'Baobab Health' });
  await press(page, 'Auto Allocate');
  await press(page, 'Change Total');
  await enter(dialog(page).getByRole('textbox'), '900');
  await page.keyboard.press('Enter');
  // Had the click not selected the old total, the 900 would have been joined to its digits.
  await expect(page.locator('#pay_total')).toHaveText('R900.00');
});

test('a click selects any amount of an allocation, and a made-up reference, which then cannot be dragged away', async ({
  page,
  server,
}) => {
  await openPayments(page);
  await enter(shown(page, 'Payment Ref'), 'EFT 4471');
  await expect(shown(page, 'Payment Ref')).toHaveValue('EFT 4471');
  await enter(shown(page, 'Payment Total'), '900');
  await expect(shown(page, 'Payment Total')).toHaveValue('900');
  await pickClaim(page, seededBill(server.db, 'openPrivate').bill_number);
  // Picking the claim overwrites the 900 that was typed, so the total is again a figure that the
  // page has filled in.
  await expect(shown(page, 'Payment Total')).toHaveValue('540.00');
  await enter(shown(page, 'Payment Ref'), 'B');
  // The reference is now one that the user typed, so a click no longer selects it and the B joins
  // the text.
  await expect(shown(page, 'Payment Ref')).toHaveValue(/^EFT.*B/);
  await press(page, 'Auto Allocate');
  const amount = gridRows(page).getByLabel('Payment');
  await enter(amount, '45');
  await expect(amount).toHaveValue('45');
  await amount.press('Tab');
  // Browsers move selected text that is dragged from one input into another. The 45 has to stay
  // where it is.
  await amount.dragTo(gridRows(page).getByLabel('Journal'));
  await expect(amount).toHaveValue('45');
});

test('the reference that is suggested for a new account is replaced, also where somebody stands when it comes', async ({
  page,
}) => {
  await logIn(page);
  // Held before the form opens, so that the click surely comes before the suggestion.
  const suggestion = await holdAnswers(page, 'AccountRef');
  await openNewAccount(page);
  const reference = page.getByLabel('Account Ref');
  await reference.click();
  suggestion();
  await expect(reference).not.toHaveValue('');
  await page.keyboard.type('77');
  // Nothing but 77 is left, so the suggestion was selected on arrival, although the input had the
  // focus already.
  await expect(reference).toHaveValue('77');
});

test('digits choose a dependant code by all of them, and a diagnosis is found by its letter and digits', async ({
  page,
}) => {
  await logIn(page);
  await openNewAccount(page);
  const code = page.getByLabel('Dependant Code');
  // Browsers take a repeated character in a select as a step to the next option that begins with
  // it, which makes 00 and 22 the hard cases. The second 00 is typed while 10 is chosen.
  for (const typed of ['00', '22', '01', '10', '00']) {
    await code.focus();
    await page.keyboard.type(typed);
    await expect(code).toHaveValue(typed);
    await page.keyboard.press('Tab');
  }

  await openCapture(page, 'Imraan Essop');
  for (const diagnosis of ['I10', 'J45.9', 'J06.9']) await enter(page.locator('#diagnosis_search'), `${diagnosis}\n`);
  await enter(page.locator('#billitem_search'), '0190\n');
  const diagnosis = line(page, '0190').locator('select');
  await diagnosis.focus();
  // Two of the three diagnoses begin with J, so the digits have to count as well as the letter.
  await page.keyboard.type('J45');
  await expect(diagnosis.locator(':checked')).toHaveText(/J45/);
});

test("the digits of somebody's code open nobody else's form", async ({ page }) => {
  await logIn(page);
  await openAccount(page, 'Themba Ndlovu');
  // Watching starts once the account is open, so its own loading is not counted.
  const requests = watchRequests(page);
  await patientSelect(page).focus();
  await page.keyboard.type('00');
  await expect(patientSelect(page).locator(':checked')).toHaveText(/^00 - Themba/);
  // Gives the first code time to be over, so that 02 is read as a new code and not as the end of
  // 0002.
  await page.waitForTimeout(1100);
  await page.keyboard.type('02');
  await expect(page.getByLabel('First Name')).toHaveValue('Ayanda');
  await expectDetailsLoaded(page);
  // Each form that opens reads the people once.
  expect(requests.filter((request) => request === 'GET MedicalSchemeDependentList')).toHaveLength(1);
});

test('a figure that is dragged over is replaced by what is typed next', async ({ page, server }) => {
  await openPayments(page);
  await pickClaim(page, seededBill(server.db, 'openPrivate').bill_number);
  const total = shown(page, 'Payment Total');
  await expect(total).toHaveValue('540.00');
  // The drag covers a few pixels only, yet the whole 540.00 has to give way to the 60.
  await dragOver(total);
  await page.keyboard.type('60');
  await expect(total).toHaveValue('60');
  await press(page, 'Auto Allocate');
  const amount = gridRows(page).getByLabel('Payment');
  // Here the input has the focus before the drag, unlike the total above.
  await amount.click();
  await dragOver(amount);
  await page.keyboard.type('50');
  await expect(amount).toHaveValue('50');

  await openCapture(page, 'Imraan Essop');
  await enter(page.locator('#billitem_search'), '0190\n');
  const qty = line(page, '0190').locator('#bill_item_qty');
  await qty.click();
  await dragOver(qty);
  await page.keyboard.type('2');
  await expect(qty).toHaveValue('2');

  // The first press, and the mouse leaves the input.
  await enter(page.locator('#billitem_search'), '0191\n');
  const other = line(page, '0191').locator('#bill_item_qty');
  await dragOver(other, 90);
  await page.keyboard.type('3');
  await expect(other).toHaveValue('3');
});

test('a click selects a figure anew once its user has left it, and a second click places the cursor, also after a key', async ({
  page,
  server,
}) => {
  // Leaves and returns by keyboard, so the click that follows belongs to a new visit. A figure
  // that was not selected again would read 54 instead of 4.
  const comeBack = async (input: Locator, text: string) => {
    await input.press('Tab');
    await page.keyboard.press('Shift+Tab');
    await enter(input, text);
    await expect(input).toHaveValue(text);
  };
  await openPayments(page);
  await pickClaim(page, seededBill(server.db, 'openPrivate').bill_number);
  await press(page, 'Auto Allocate');
  const amount = gridRows(page).getByLabel('Payment');
  await enter(amount, '5');
  await comeBack(amount, '4');

  await openCapture(page, 'Imraan Essop');
  await enter(page.locator('#billitem_search'), '0190\n');
  const qty = line(page, '0190').locator('#bill_item_qty');
  await qty.click();
  await comeBack(qty, '2');
  await qty.fill('1');
  await page.locator('#billitem_search').click();
  await qty.click();
  // A key that changes nothing must not make the next click count as a first one. That click
  // places the cursor, and the typed 1 gives 11; a renewed selection would leave 1.
  await page.keyboard.press('Control+C');
  await qty.click({ position: { x: 4, y: 4 } });
  await page.keyboard.type('1');
  await expect(qty).toHaveValue('11');
});

test('a click selects a figure anew also when its user comes back from a select or a dialog', async ({
  page,
  server,
}) => {
  await openPayments(page);
  await pickClaim(page, seededBill(server.db, 'openPrivate').bill_number);
  await press(page, 'Auto Allocate');
  const amount = gridRows(page).getByLabel('Payment');
  await enter(amount, '5');
  await amount.press('Tab');
  await amount.click();
  await page.locator('#journal_type_description').click();
  await enter(amount, '4');
  await expect(amount).toHaveValue('4');

  await openCapture(page, 'Imraan Essop');
  for (const diagnosis of ['I10', 'J45.9']) await enter(page.locator('#diagnosis_search'), `${diagnosis}\n`);
  await enter(page.locator('#billitem_search'), '0190\n');
  const qty = line(page, '0190').locator('#bill_item_qty');
  // Two ways of leaving without the Tab key: into the select of the same line, and into a dialog
  // that is closed again.
  const waysAway = [
    () => line(page, '0190').locator('select').click(),
    async () => {
      await page.locator('#billinfo-btn-modifier').click();
      await press(page, 'Go Back');
    },
  ];
  for (const leave of waysAway) {
    // Each round starts from 1 and from outside the input, so that no state of the round before
    // helps it.
    await qty.fill('1');
    await page.locator('#billitem_search').click();
    await qty.click();
    await leave();
    await enter(qty, '2');
    await expect(qty).toHaveValue('2');
  }
});

test('unseen marks around a pasted number are left out, and Undo takes back what was pasted alone', async ({
  page,
}) => {
  await logIn(page);
  await openNewAccount(page);
  const number = page.locator('#phone_number').first();
  await enter(number, '0');
  // The text is wrapped in two Unicode direction marks, which show nothing but would count as
  // characters of the number.
  await copy(page, '\u202a82 555 0123\u202c');
  await page.keyboard.press('Control+V');
  await expect(number).toHaveValue('082 555 0123');
  await page.keyboard.press('Control+Z');
  // The paste has to be a step of its own in the undo history, or the typed 0 would go with it.
  await expect(number).toHaveValue('0');
});

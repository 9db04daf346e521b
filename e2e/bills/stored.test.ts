/*
 * Takes stored bills through the browser: they are listed, opened, deleted, archived, copied and
 * repeated, and both the screen and what is posted are checked. The numbers of particular bills
 * are read from the database with seededBill, while counts and amounts such as 23 rows or R540.00
 * are written out and hold only for the seeded books. The helpers below find rows and lines on
 * whichever screen is up. Within a test each step starts from the state that the one before left,
 * so the order matters.
 */
import type { Page } from '@playwright/test';
import { seededBill } from '../../server/bills/demoBooks';
import { day, daysAgo } from '../../server/frame/clock';
import { openAccount } from '../accounts/steps';
import { expect, test } from '../fixtures';
import { choose, choosePatient, dialog, expectFitsEveryWidth, logIn, posted, press, watchRequests } from '../steps';
import {
  addDiagnosis,
  addLine,
  chosenIn,
  expectCaptureLoaded,
  expectDoctorFound,
  lineOf,
  openCapture,
  openWizard,
} from './steps';

/**
 * Rows that are in the page but hidden do not match, so a count is of what the user can see.
 */
const rows = (page: Page) => page.locator('.bill-row:visible');
/**
 * The match is exact so that bill 12 does not also find the row of 112 or 120.
 */
const rowOf = (page: Page, number: number) => rows(page).filter({ has: page.getByText(`${number}`, { exact: true }) });
/**
 * The lines of an opened bill have another container than those of a bill being captured, which
 * lineOf finds.
 */
const lines = (page: Page) => page.locator('#bill-billitem .bill-item');
const total = (page: Page) => page.locator('#bill-billitem .row-totals .cell-money').first();
/**
 * Drops the currency sign and rounds to whole cents, so that differences compare exactly:
 * "R540.00" gives 54000. Without the rounding, 1.15 * 100 would be 114.99999999999999. A separator
 * between thousands would give NaN.
 */
const cents = (money: string) => Math.round(Number(money.slice(1)) * 100);

/**
 * Ends only when the first line is drawn, so a caller can go straight on to the buttons of the
 * bill. A deleted or archived bill needs withDeleted, or its row is not in the list to be clicked.
 */
async function openFromHistory(page: Page, patient: string, number: number, withDeleted = false): Promise<void> {
  await openAccount(page, patient, 'History');
  if (withDeleted) await page.getByLabel('Show Deleted').check();
  await rowOf(page, number).click();
  await expect(lines(page).first()).toBeVisible();
}

/** Presses the screen's button, and then the one that confirms. */
async function confirm(page: Page, action: string, caption: string): Promise<void> {
  await page.locator(`#bill_${action}`).click();
  // Waiting for the question keeps the second press from running ahead of the dialog.
  await expect(dialog(page)).toContainText('Are You Sure');
  await press(page, caption);
}

test('an account’s bills are counted and listed, and each leads back to where it was picked', async ({
  page,
  server,
}) => {
  const settled = seededBill(server.db, 'remitted').bill_number;
  await logIn(page);
  await openAccount(page, 'Ayanda Ndlovu');
  await press(page, '23 Bills');
  await expect(rows(page)).toHaveCount(23);
  await expectFitsEveryWidth(page);
  await rowOf(page, settled).click();
  await expect(page.locator('.row-totals')).toBeVisible();
  await choose(page, 'Go Back');
  // The first Go Back has to land on the list and not on the account, or the second would have
  // nothing to leave.
  await expect(rows(page)).toHaveCount(23);
  await press(page, 'Go Back');

  await choose(page, 'History');
  await expect(rows(page)).toHaveCount(24);
  const dates = await page.locator('.bill-row .cell-date').allTextContents();
  // Text order stands in for date order, which holds for dates written year first with padded
  // months and days. Bills of the same day are equal strings, so their order among themselves is
  // left open.
  expect(dates).toEqual(dates.toSorted().reverse());
  await expect(rowOf(page, settled)).toHaveClass(/color-green/);
  await expectFitsEveryWidth(page);
  const people = page.locator('#accounthistory-patient select');
  // A label has to match the whole text of an option, so the full text is read from the page by
  // the first name.
  await people.selectOption({ label: await people.locator('option', { hasText: 'Ayanda' }).innerText() });
  // An array is compared in number as well as in content: exactly seven rows are left, and each is
  // Ayanda's.
  await expect(rows(page).locator('.cell-main')).toHaveText(Array(7).fill('Ayanda Ndlovu'));
  await rows(page).first().click();
  await expect(page.locator('#claim-controls')).toBeVisible();
  await choose(page, 'Go Back');
  // The list returns with all 24 rows, not with the seven that the choice of patient had left.
  await expect(rows(page)).toHaveCount(24);

  // The click takes no first row, so it also fails if more than one draft is listed. Such a row
  // opens the capture screen rather than a stored bill.
  await rows(page).filter({ hasText: 'Send Later' }).click();
  await expect(chosenIn(page, 'billinfo-patientedit')).toContainText('Themba');
  await expect(lineOf(page, '0190')).toBeVisible();
});

test('a private bill is opened from its result', async ({ page }) => {
  await logIn(page);
  await openCapture(page, 'Imraan Essop');
  await page.locator('#bill_meta_pos_input select').selectOption('Mamelodi Clinic');
  await addDiagnosis(page, 'J06.9');
  await addLine(page, '0190');
  await press(page, 'Save Claim');
  await press(page, 'Open Bill');
  // The s flag lets the pattern run across line breaks between the parts of the heading.
  await expect(page.locator('#bill-heading')).toContainText(/Private Claim.*Imraan Essop.*R540\.00/s);
  await expect(lines(page)).toHaveText([/0190/]);
  await expect(total(page)).toHaveText('R540.00');
  await expectFitsEveryWidth(page);
  // The captions must be these four in this order, so Archive or Repeat, which the same patient's
  // bill has when opened from the history, would fail here.
  await expect(page.locator('#bill-controls button:visible')).toHaveText([
    'Statement',
    'Sick Note',
    'Delete',
    'Go Back',
  ]);
  // The first Go Back turns down the question that Delete asks, and the second leaves the bill.
  await press(page, 'Delete');
  await press(page, 'Go Back');
  await press(page, 'Go Back');
  await expect(page.locator('#accountinfo')).toBeVisible();
});

test('a paid line cannot be deleted, nor its bill; another line is deleted and restored', async ({ page, server }) => {
  await logIn(page);
  await openFromHistory(page, "Megan Claire O'Connor", seededBill(server.db, 'partlyPaidPrivate').bill_number);
  // The total and the price are read before anything is deleted, so that the later total can be
  // reckoned from them.
  const whole = await total(page).innerText();
  const price = await lines(page).last().locator('.cell-money').first().innerText();
  await page.locator('#claim-toggle input').check();
  // With the toggle on, payments are listed among the lines, here directly after the first one.
  // That is the line whose deletion is refused next.
  await expect(lines(page).nth(1)).toHaveText(/Private Patient Payment.*R200\.00/);
  await expectFitsEveryWidth(page);
  await lines(page).first().click();
  await page.locator('#billitem-btn-delete').click();
  await expect(dialog(page)).toContainText('Cannot Delete Claim Item With Allocated Payments.');
  await press(page, 'Go Back');

  await lines(page).last().click();
  await page.locator('#billitem-btn-delete').click();
  await expect(lines(page).last()).toHaveClass(/color-dark-red/);
  const rest = await total(page).innerText();
  // A total of R500.00 with a last line of R120.00 would have to leave 38000 cents.
  expect(cents(rest)).toBe(cents(whole) - cents(price));
  await expect(page.locator('#bill-heading')).toContainText(rest);
  // check() does nothing to a box that is already on, so this holds whether or not the deletion
  // has reset the toggle. The deleted line stays listed but outside the total.
  await page.locator('#claim-toggle input').check();
  await expect(lines(page)).toHaveCount(4);
  await expect(lines(page).last()).toHaveClass(/color-dark-red/);
  await expect(total(page)).toHaveText(rest);
  await lines(page).last().click();
  await page.locator('#billitem-btn-undelete').click();
  await expect(total(page)).toHaveText(whole);

  // A bill with money on it is refused only after the question is confirmed, and the reason
  // appears in #debug instead of a dialog.
  await confirm(page, 'delete', 'Delete Bill');
  await expect(page.locator('#debug')).toContainText('cannot be deleted: money has been received on it.');
  await expect(dialog(page)).toHaveCount(0);
});

test('a bill is deleted and undeleted; archived, unarchived and archived again', async ({ page, server }) => {
  const number = seededBill(server.db, 'openPrivate').bill_number;
  const acknowledge = async (text: string) => {
    await expect(dialog(page)).toContainText(text);
    await press(page, 'Go Back');
  };
  await logIn(page);
  await openFromHistory(page, 'Imraan Essop', number);
  await confirm(page, 'delete', 'Delete Bill');
  await acknowledge('Bill Has Been Deleted From The Patient Account.');

  await openAccount(page, 'Imraan Essop', 'History');
  // A list that is not drawn yet has no rows either, so without this wait the count of 0 below
  // would prove nothing.
  await expect(rows(page).first()).toBeVisible();
  await expect(rowOf(page, number)).toHaveCount(0);
  await page.getByLabel('Show Deleted').check();
  await rowOf(page, number).filter({ hasText: '( deleted )' }).click();
  await confirm(page, 'undelete', 'Undelete Claim');
  await acknowledge('Undelete Successful');
  await expect(page.locator('#bill-heading')).toContainText(/Total Patient Liable\s*R540\.00/);
  await expect(page.locator('#bill_undelete')).toBeHidden();

  const hidden = 'Bill Has Been Hidden From The Patient Account.';
  // Each round finds the bill in the history again. An archived bill is listed only with Show
  // Deleted ticked, so the second round ticks it. The third does not, which also proves that
  // unarchiving has put the bill back in the plain list.
  for (const [action, caption, text] of [
    ['archive', 'Archive Claim', hidden],
    ['unarchive', 'Unarchive Claim', 'Unarchive Claim Successful'],
    ['archive', 'Archive Claim', hidden],
  ] as const) {
    await openFromHistory(page, 'Imraan Essop', number, action === 'unarchive');
    await confirm(page, action, caption);
    await acknowledge(text);
  }
});

test('a parent’s draft is copied for a child, and stays a draft', async ({ page }) => {
  await logIn(page);
  await openCapture(page, 'Themba Ndlovu');
  await choosePatient(page, 'Ayanda');
  await expect(rows(page)).toHaveCount(10);
  // The draft is the parent's, yet it is offered among the ten rows shown once the child is
  // chosen.
  await rows(page).filter({ hasText: 'Send Later' }).click();
  await press(page, 'Copy Full Claim');
  await expectCaptureLoaded(page);
  await expect(page.locator('#billitem_search')).toBeFocused();
  await expect(chosenIn(page, 'billinfo-patientedit')).toContainText('Ayanda');
  const sent = await posted(page, 'BillNew', () => press(page, 'Submit Claim'));
  // Only the named fields are compared. The copy must carry the child's name and today's date,
  // whatever the draft says.
  expect(sent).toMatchObject({
    'bill_new_medical_dependent[person_first_name]': 'Ayanda',
    'bill_new_bill_meta[bill_meta_dos]': day(),
  });
  await press(page, 'Open Claim');
  await expect(page.locator('#claim-claims')).toContainText(/Ayanda.*0190/s);

  await openAccount(page, 'Themba Ndlovu', 'History');
  // One more than the 24 rows of the untouched books: the copy is added, and the draft is not used
  // up by it.
  await expect(rows(page)).toHaveCount(25);
  await expect(rows(page).first()).toContainText(new RegExp(`${day()}.*Ayanda`));
  await expect(rows(page).filter({ hasText: 'Send Later' })).toHaveCount(1);
});

// The count is how many bills the wizard offers for the patient, and the caption is that of the
// button which ends the capture: one patient's bill is completed, the other's is submitted.
for (const [patient, count, submit] of [
  ['Imraan Essop', 6, 'Complete Bill'],
  ['Ayanda Ndlovu', 7, 'Submit Claim'],
] as const) {
  test(`the wizard repeats one of the bills of ${patient}, for the day of the visit`, async ({ page }) => {
    await logIn(page);
    await openWizard(page, patient);
    // Three days back, so that a date which fell back to today would be noticed, both after
    // leaving the list and after picking from it.
    await page.getByLabel('DOS').fill(day(daysAgo(3)));
    await page.getByLabel('DOS').blur();
    await press(page, 'Repeat Visit');
    await expect(rows(page).locator('.cell-main')).toHaveText(Array(count).fill(patient));
    await press(page, 'Go Back');
    await expect(page.getByLabel('DOS')).toHaveValue(day(daysAgo(3)));

    await press(page, 'Repeat Visit');
    // Read before the click, to be compared with the total that the wizard then shows.
    const amount = await rows(page).last().locator('.cell-money').first().innerText();
    await rows(page).last().click();
    await expect(page.getByLabel('DOS')).toHaveValue(day(daysAgo(3)));
    await expect(page.locator('.row-totals')).toContainText(amount);
    await expectDoctorFound(page);
    await press(page, submit);
    await expect(page.locator('#billnew-result')).toBeVisible();
  });
}

test('without the rights, delete, archive, repeat and copy are refused and send nothing', async ({ page, server }) => {
  // The rights are taken from all users, and before the login. Of Claim only the EDIT action goes,
  // so the capture screen can still be opened below.
  server.db.exec(`DELETE FROM user_privileges WHERE privilege_id IN (SELECT privilege_id FROM privileges
    WHERE privilege_name IN ('ClaimDelete', 'ClaimArchive') OR (privilege_name = 'Claim' AND privilege_action = 'EDIT'))`);
  // Watching starts before the act and the list is read once the refusal is up, so a request sent
  // on the way would be in it. Each call has a list of its own, and Escape clears the dialog for
  // the next act.
  const expectRefused = async (act: () => Promise<void>) => {
    const requests = watchRequests(page);
    await act();
    await expect(dialog(page)).toContainText('Does Not Have Permission');
    expect(requests).toEqual([]);
    await page.keyboard.press('Escape');
    await expect(dialog(page)).toHaveCount(0);
  };
  await logIn(page);
  await openFromHistory(page, 'Imraan Essop', seededBill(server.db, 'openPrivate').bill_number);
  for (const action of ['delete', 'archive', 'repeat'])
    await expectRefused(() => page.locator(`#bill_${action}`).click());

  await openCapture(page, 'Imraan Essop');
  await rows(page).first().click();
  await expectRefused(() => press(page, 'Copy Header'));
  await page.evaluate('BillNew.handleSetViewBillNew(JSON.parse(sessionStorage.BillNew))');
  // The wizard is let finish finding the doctor before requests are counted.
  await expectDoctorFound(page);
  await expectRefused(() => press(page, 'Repeat Visit'));
});

test('markup in a name or in a scheme’s result shows as typed', async ({ page, server }) => {
  // The name holds a tag and an entity: the five characters of &amp; have to appear as they are,
  // not as a single ampersand.
  server.db.exec(`UPDATE persons SET person_last_name = 'Ndlovu <i>&amp;' WHERE person_first_name = 'Ayanda'`);
  await page.route('**/api/BillList?*', async (route) => {
    const response = await route.fetch();
    // The quotes are part of the search, so only whole JSON values are replaced. The new text
    // looks like a placeholder too, and must come through unfilled.
    await route.fulfill({ response, body: (await response.text()).replaceAll('"Processed"', '"Rej <i>%bill_id%"') });
  });
  const expectAsTyped = async () => {
    await expect(rows(page).filter({ hasText: 'Ayanda' }).first()).toHaveText(/Ndlovu <i>&amp;.*Rej <i>%bill_id%/);
    // Catches a tag that was turned into an element anywhere in the app, not just in the row
    // checked above.
    await expect(page.locator('#app i')).toHaveCount(0);
  };
  await logIn(page);
  await openAccount(page, 'Ayanda Ndlovu');
  await press(page, '23 Bills');
  await expectAsTyped();
  await press(page, 'Go Back');
  await choose(page, 'History');
  await expectAsTyped();
  await choose(page, 'Bills');
  await expectAsTyped();
  await rows(page).filter({ hasText: 'Ayanda' }).first().click();
  await expect(dialog(page)).toContainText('Ayanda Ndlovu <i>&amp;');
});

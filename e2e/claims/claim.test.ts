/*
 * Follows claims after they were sent: deleting, reversing, resubmitting, correcting and repeating
 * them, and what the page shows when an answer is lost or fails. Each test starts logged in and
 * opens a seeded bill by its key; seededBill reads the same bill from the database, so expected
 * numbers and amounts come from the data. The tests check the status, the totals and the buttons
 * on offer together, because an action changes which others are possible. Corrections lead on into
 * the capture screen and back to the claim.
 */
import type { Page } from '@playwright/test';
import { seededBill } from '../../server/bills/demoBooks';
import { day } from '../../server/frame/clock';
import { openAccount } from '../accounts/steps';
import { addDiagnosis, expectCaptureLoaded, expectDoctorFound } from '../bills/steps';
import { expect, test } from '../fixtures';
import { dialog, expectFitsEveryWidth, logIn, posted, press, tabStorage } from '../steps';
import { openBill, pickBill } from './steps';

/**
 * Amounts are stored in cents, so 54000 becomes R540.00.
 */
const money = (cents: number) => `R${(cents / 100).toFixed(2)}`;
/**
 * The entries that Detailed View adds have the class of a claim line too, and would otherwise be
 * counted as lines.
 */
const lines = (page: Page) => page.locator('#claim .bill-item:not(.audit-entry)');
const offered = (page: Page) => page.locator('#claim-controls button:visible');
/**
 * Finds a total by its label and returns the element with the amount beside it.
 */
const figure = (page: Page, label: string) => page.locator('#claims-totals div', { hasText: label }).locator('dd');

/** Presses an action's button, confirms, and closes the result. */
async function act(page: Page, button: string, confirmation: string, result: string): Promise<void> {
  await press(page, button);
  await expect(dialog(page)).toContainText('Are You Sure');
  await press(page, confirmation);
  await expect(dialog(page)).toContainText(result);
  await dialog(page).getByRole('button', { name: 'Go Back' }).click();
}

// The promise is returned, so a test starts only when the login is complete.
test.beforeEach(({ page }) => logIn(page));

test('a claim of two pages shows whole, and is deleted, restored and deleted again', async ({ page, server }) => {
  const { bill_number, charged } = seededBill(server.db, 'twelveLines');
  await openBill(page, server, 'twelveLines');
  await expect(page.locator('#claims h2')).toHaveText(`Claim ${bill_number}`);
  await expect(page.locator('#claims-status')).toHaveText('Processed');
  await expect(page.locator('#app-patient')).toContainText('Lerato', { ignoreCase: true });
  await expect(lines(page)).toHaveCount(12);
  await expect(page.locator('#claim .row-totals')).toContainText(money(charged));
  await expectFitsEveryWidth(page);

  await act(page, 'Delete', 'Delete Claim', 'The Claim Has Been Deleted.');
  await expect(page.locator('#bill_status_description')).toHaveText('( Deleted )');
  // The pattern matches without regard to case and so finds Undelete as well. That it is the
  // single match proves that deleting, archiving and paying are no longer offered.
  await expect(offered(page).filter({ hasText: /delete|archive|pay/i })).toHaveText(['Undelete']);
  await act(page, 'Undelete', 'Undelete Claim', 'Undelete Successful');
  await expect(figure(page, 'Total Scheme Liable')).toHaveText(money(charged));
  await act(page, 'Delete', 'Delete Claim', 'The Claim Has Been Deleted.');
  // The bill is read from the database again, because the values taken at the start do not change
  // with it.
  expect(seededBill(server.db, 'twelveLines').bill_stands).toBeFalsy();
});

test('a remitted line cannot be deleted until its remittance is hidden, and is then owed again', async ({
  page,
  server,
}) => {
  const {
    lines: [first],
    cover,
  } = seededBill(server.db, 'remitted');
  // The charge on the seeded line is both what the remittance paid and what the scheme owes again
  // once that is deleted.
  const amount = money(first?.charged ?? 0);
  await openBill(page, server, 'remitted');
  await expect(figure(page, 'Total Scheme Liable')).toHaveText('R0.00');
  await expect(page.locator('#claims_pay')).toBeHidden();
  await page.getByLabel('Detailed View').check();
  const entry = page.locator('.audit-entry').first();
  await expect(entry).toContainText(`ERA : ${cover?.membership.medical_scheme_admin}`);
  await expect(entry).toContainText(amount);

  // The order is the point here: with the remittance in place the line cannot be deleted, and the
  // refusal must be closed before the line can be opened again.
  await lines(page).first().click();
  await press(page, 'Delete Claim Item');
  await expect(dialog(page)).toContainText('Cannot Delete Claim Item With Allocated Payments.');
  await page.keyboard.press('Escape');
  await lines(page).first().click();
  await press(page, 'Delete ERA');
  await expect(figure(page, 'Total Scheme Liable')).toHaveText(amount);
  await expect(lines(page).first().locator('[data-label="Scheme Liable"]')).toHaveText(amount);
  await expect(page.locator('#claims_pay')).toBeVisible();
  await expect(page.getByLabel('Detailed View')).not.toBeChecked();

  await lines(page).first().click();
  await press(page, 'Delete Claim Item');
  // A deleted line stays in the list and is marked by its colour, so its removal shows in the
  // totals and not in the number of lines.
  await expect(lines(page).first()).toHaveClass(/color-dark-red/);
  await expect(page.locator('#claim .row-totals [data-label="Scheme Liable"]')).toHaveText('R0.00');
  await expect(page.locator('#claims_pay')).toBeHidden();
});

test('a processed claim is reversed, and a bill that never became one is resubmitted', async ({ page, server }) => {
  await openBill(page, server, 'processed');
  // The button and its confirmation have the same name, so it is passed twice: once to open the
  // question and once to answer it.
  await act(page, 'Reverse Claim', 'Reverse Claim', 'Reversal Successful');
  await expect(page.locator('#claims-status')).toHaveText('Reversed');
  await expect(figure(page, 'Total Scheme Liable')).toHaveText('R0.00');
  await expect(offered(page).filter({ hasText: /Reverse|Pay|Journal/ })).toHaveCount(0);

  await openBill(page, server, 'responsePending');
  await expect(page.locator('#claim-bill')).toContainText('Response Pending');
  // The first press opens the question and the second confirms it.
  await press(page, 'Resubmit Claim');
  await press(page, 'Resubmit Claim');
  await expect(page.locator('#billnew-result')).toContainText('Processed');
  await dialog(page)
    .getByRole('button', { name: /Open Claim/ })
    .click();
  await expect(page.locator('#claims-status')).toHaveText('Processed');
});

test('a reversal whose answer is lost shows what became of it', async ({ page, server }) => {
  await openBill(page, server, 'processed');
  // The request reaches the server and is carried out there, and then its answer is dropped. The
  // page cannot tell success from failure, so it has to read the claim again, which is how it
  // comes to show Reversed.
  await page.route('**/api/ClaimsReverse*', async (route) => {
    await route.fetch();
    await route.abort();
  });
  await press(page, 'Reverse Claim');
  await press(page, 'Reverse Claim');
  await expect(page.locator('#debug')).toContainText('It is not known whether this was stored.');
  await expect(page.locator('#claims-status')).toHaveText('Reversed');
  await expect(page.locator('#claims_pay')).toBeHidden();
});

test('a rejected claim is corrected under its own date and number, and repeated under today', async ({
  page,
  server,
}) => {
  // Read before the correction, so the date and number compared below are those of the rejected
  // claim.
  const rejected = seededBill(server.db, 'rejected');
  await page.clock.install();
  await openBill(page, server, 'rejected');
  await expect(lines(page).first()).toContainText('Diagnosis J06 is not valid for billing');
  await press(page, 'Edit Claim');
  await press(page, 'Edit Claim');
  await expectCaptureLoaded(page);
  await expect(page.locator('#bill_meta_dos')).toHaveValue(rejected.bill_meta_dos);
  // The valid code goes in before the refused one is taken out. Finding J06 needs the exact match,
  // because J06.9 contains it.
  await addDiagnosis(page, 'J06.9');
  await page.locator('#billinfo-diagnosisoutput').getByText('J06', { exact: true }).click();
  await press(page, 'Delete Item');
  await press(page, 'Submit Claim');
  // Each try moves the page's clock on by four seconds and then looks for just 200 milliseconds,
  // so a result that needs several rounds is still reached quickly. Without a limit of its own,
  // toPass goes on until the test's time is up.
  await expect(async () => {
    await page.clock.runFor(4000);
    await expect(page.locator('#billnew-result')).toContainText(String(rejected.bill_number), { timeout: 200 });
  }).toPass();
  await dialog(page)
    .getByRole('button', { name: /Open Claim/ })
    .click();
  await expect(page.locator('#claims h2')).toHaveText(`Claim ${rejected.bill_number}`);
  await expect(page.locator('#claims-status')).toHaveText('Processed');
  // Several bills may carry one number, so the count is of those that stand. One means that the
  // correction replaced the rejected claim and the amount is not owed twice.
  const owed = server.db.prepare('SELECT count(*) FROM bills WHERE bill_number = ? AND bill_stands').pluck();
  expect(owed.get(rejected.bill_number)).toBe(1);

  await press(page, 'Repeat');
  await expectCaptureLoaded(page);
  // Repeating makes a new claim, so unlike the correction above it does not take over the old
  // date.
  await expect(page.locator('#bill_meta_dos')).toHaveValue(day(new Date()));
});

test("a claim corrected from its account's own bills goes to today's scheme, and keeps its number", async ({
  page,
  server,
}) => {
  const { bill_number } = seededBill(server.db, 'rejected');
  // The patient's plan and membership code change after the claim was rejected, so the old claim
  // and the account now disagree. The submitted fields show that the account's present scheme is
  // used.
  server.db.exec(`UPDATE memberships SET medical_scheme_membership_code = 'NEW-1', medical_scheme_plan_id =
      (SELECT medical_scheme_plan_id FROM scheme_plans WHERE medical_scheme_plan_name = 'Karoo Plus')
    WHERE medical_scheme_membership_code = '7300419'`);
  await openAccount(page, 'Lerato Mabena');
  await page.locator('#accountinfo-bills [data-click]').click();
  await page.locator('.bill-row', { hasText: String(bill_number) }).click();
  await press(page, 'Edit Claim');
  await press(page, 'Edit Claim');
  await expect(page.locator('#billnewmedical-wrapper')).toContainText('NEW-1');
  await expectDoctorFound(page);
  // The correction is tied to the old claim by its number, which goes out as text like the other
  // form fields.
  expect(await posted(page, 'BillNew', () => press(page, 'Submit Claim'))).toMatchObject({
    'bill_new_medical_scheme[medical_scheme_plan]': 'Karoo Plus',
    'bill_new_medical_scheme[medical_scheme_membership_code]': 'NEW-1',
    'bill_new_bill_edit[bill_edit_bill_id]': String(bill_number),
  });
  await press(page, 'Open Bill');
  await expect(page.locator('#bill-heading')).toContainText(`Bill Ref ${bill_number}`);
});

test('a claim that cannot be read offers no action, least of all on the one before', async ({ page, server }) => {
  // One claim is loaded properly before the requests are made to fail, so there are buttons that
  // could wrongly stay behind for the next.
  await openBill(page, server, 'processed');
  await page.route('**/api/Claims?*', (route) => route.fulfill({ status: 500, body: 'The switch is down.' }));
  await pickBill(page, server, 'twelveLines');
  await expect(page.locator('#claim-claims')).toContainText('Not everything could be loaded');
  await expect(page.locator('#debug')).toContainText('The switch is down.');
  // Neither the failed claim nor the one before it may leave a control that can be used.
  await expect(page.locator('#claim').locator('button:visible, input:visible')).toHaveCount(0);
  // The claim that failed to load must not be remembered for the tab either.
  expect(await tabStorage(page)).not.toHaveProperty('Claims');
});

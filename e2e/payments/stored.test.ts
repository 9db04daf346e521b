/*
 * These tests work through stored payments, journals, movements and drafts as a user would, in a
 * real browser. The first three read the bill from the server's database before touching the page
 * and again at the end, so what the screens say is checked against the books. The other two look
 * at the payment log alone, one of them with an altered answer from the server. Locators are
 * looked up afresh at each use, so one made early still works after the list is redrawn.
 */
import type { Page } from '@playwright/test';
import { seededBill } from '../../server/bills/demoBooks';
import { day, daysAgo } from '../../server/frame/clock';
import { fromCents, sortOutRounding } from '../../src/models/money/rounding';
import { expect, test } from '../fixtures';
import { choose, dialog, expectFitsEveryWidth, logIn, press, watchRequests } from '../steps';
import { gridRows, openClaim, openPayments } from './captureSteps';

/**
 * Expected amounts go through the app's own rounding code, so they follow its format. The input is
 * in cents, as in the bill's figures.
 */
const rand = (cents: number) => `R${sortOutRounding(fromCents(cents))}`;

/**
 * Filling puts the focus in the field, so Enter submits from there. Other fields keep their
 * values, which is how a date range is searched: End Date is filled first, then Start Date is
 * passed here.
 */
async function search(page: Page, label: string, text: string): Promise<void> {
  await page.getByLabel(label).fill(text);
  await page.keyboard.press('Enter');
}

test('a payment is found by its reference and deleted, and its lines owe what they did before', async ({
  page,
  server,
}) => {
  // Read before the deletion, because the last comparison needs the amounts billed at the start.
  const bill = seededBill(server.db, 'partlyPaidPrivate');
  await openPayments(page);
  await choose(page, 'Search Payments');
  await search(page, 'Payment Ref', 'nothing like it');
  await expect(page.locator('#search-validation')).toHaveText('No results found for selected search criteria.');
  await search(page, 'Payment Ref', `REC${bill.bill_number}`);
  const found = page.locator('#paymentsearch-result .pay-row').filter({ hasText: 'R200.00' });
  await found.click();

  // Going back must keep the search: the reference is still in its field, and the same row opens
  // again without a new search.
  await choose(page, 'Go Back');
  await expect(page.getByLabel('Payment Ref')).toHaveValue(`REC${bill.bill_number}`);
  await found.click();
  await expect(page.locator('#pay-wrapper')).toContainText('Total Paid R200.00');
  await expect(page.locator('#pay-wrapper')).toContainText('Megan');
  await expect(page.locator('#payinfo-payitemlist .row[data-click]')).toHaveText([/R200\.00/]);
  await expectFitsEveryWidth(page);

  // The first attempt is given up with Go Back. The second opens the question again, and the third
  // press, on a button of the same name, confirms it.
  await press(page, 'Delete Payment');
  await press(page, 'Go Back');
  await press(page, 'Delete Payment');
  await expect(dialog(page)).toContainText('Are You Sure');
  await press(page, 'Delete Payment');
  await expect(dialog(page)).toContainText('Payment Successfully Deleted.');
  await press(page, 'Go Back');

  // With the R200.00 gone, the open amounts must equal the billed ones, for scheme and patient
  // separately.
  expect(seededBill(server.db, 'partlyPaidPrivate').figures.open).toEqual(bill.figures.billed);
  await choose(page, 'Payments', 'Search Payments');
  await search(page, 'Bill Ref', String(bill.bill_number));
  await expect(page.locator('#search-validation')).toContainText('No results found');
});

test('a journal is written on a bill, shows there at once, and is found and deleted', async ({ page, server }) => {
  const bill = seededBill(server.db, 'openPrivate');
  await logIn(page);
  await openClaim(page, bill.bill_number);
  await page.locator('#bill_journal').click();
  await page.getByLabel('Journal Type').selectOption('Other');
  await press(page, 'Proceed');
  await expect(page.locator('#journaltype-validation')).toHaveText('All inputs are required.');
  // No field is clicked here, so the text arrives only if the focus is already in the input that
  // was missing.
  await page.keyboard.type('Goodwill');
  await page.keyboard.press('Enter');

  await expect(page.locator('#journaladd-wrapper')).toContainText('Other - Goodwill');
  await press(page, 'Save Journal');
  await expect(page.locator('#allocatenew-validation')).toHaveText('Allocations required.');
  // Tab reaches an amount that offers all that is open, 540. Tabbing into an input selects its
  // content, so typing 40.50 replaces it and leaves 540 - 40.50 = 499.50.
  await page.keyboard.press('Tab');
  await expect(page.getByLabel('Allocate', { exact: true })).toHaveValue('540');
  await page.keyboard.type('40.50');
  await expect(gridRows(page)).toContainText('R499.50');
  await expectFitsEveryWidth(page);
  // Enter in the amount only moves on to the button; it takes a second Enter to save.
  await page.keyboard.press('Enter');
  await expect(page.getByRole('button', { name: 'Save Journal' })).toBeFocused();
  await page.keyboard.press('Enter');
  await expect(dialog(page)).toContainText('R40.50');
  await press(page, 'Go Back');
  await expect(page.locator('#claim-bill')).toContainText('R40.50');
  await expect(page.locator('#claim-bill')).toContainText('R499.50');

  await choose(page, 'Home', 'Payments', 'Search Journals');
  await search(page, 'Claim Number', String(bill.bill_number));
  const found = page.locator('#journalsearch-result .row[data-click]');
  // A list of one pattern also demands exactly one row, so a journal written twice would fail
  // here.
  await expect(found).toHaveText([/R40\.50.*Other - Goodwill/]);
  await found.click();
  await expect(page.locator('#menu-qov-sub-items .menu-item:visible')).toHaveText(['Info']);
  await expect(page.locator('#controller-description')).toHaveText('General Overview Of Processed Journal');
  // The amounts are matched in column order, and they add up: 540.00 - 40.50 - 0.00 = 499.50.
  await expect(page.locator('#journalinfo-list .row[data-click]')).toHaveText([/R540\.00.*R40\.50.*R0\.00.*R499\.50/]);
  await expectFitsEveryWidth(page);
  await press(page, 'Delete Journal');
  await press(page, 'Delete Journal');
  await expect(dialog(page)).toContainText('Journal Successfully Deleted.');
  // All the figures are compared, not just the open amount, so deleting must undo the journal
  // completely.
  expect(seededBill(server.db, 'openPrivate').figures).toEqual(bill.figures);
});

test('a movement refuses more than is open, and leaves the patient owing the claim', async ({ page, server }) => {
  const bill = seededBill(server.db, 'processed');
  // Watching starts before the login, so the later check for a missing request covers the whole
  // visit.
  const requests = watchRequests(page);
  await logIn(page);
  await openClaim(page, bill.bill_number);
  await page.locator('#claims_movement').click();
  await gridRows(page).first().locator('#pay_item_total_scheme').fill('99999');
  await page.keyboard.press('Enter');
  await expect(page.getByRole('button', { name: 'Save Movement' })).toBeFocused();
  await page.keyboard.press('Enter');
  await expect(page.locator('#allocatenew-validation')).toHaveText('Invalid Input, Over Allocation.');
  // Checked once the message is there: the page itself turned the amount down, and nothing was
  // sent.
  expect(requests).not.toContain('POST FinancialMovementAdd');
  await expectFitsEveryWidth(page);

  // This has to replace the 99999 typed before, or saving would be refused again. It allocates
  // every line of the bill, hence the count in the dialog.
  await press(page, 'Shift To Patient');
  await press(page, 'Save Movement');
  await expect(dialog(page)).toContainText('Financial Movement Sucessfully Allocated');
  await expect(dialog(page)).toContainText(`Allocations Made : ${bill.lines.length}`);
  await press(page, 'Go Back');
  // The two totals are adjacent cells whose texts run together without a space: nothing for the
  // scheme, then the full charge for the patient.
  await expect(page.locator('#claim-claims .row-totals')).toContainText(`R0.00${rand(bill.charged)}`);
  expect(seededBill(server.db, 'processed').figures.open).toEqual({ scheme: 0, patient: bill.charged });
});

test('of the drafts in the log, only fully allocated ones go in bulk, and leave the drafts', async ({ page }) => {
  const rows = page.locator('.pay-row:visible');
  const drafts = rows.filter({ hasText: 'Incomplete Payment' });
  await openPayments(page);
  await page.locator('#userbar-meta-location select').selectOption('Brooklyn Rooms');
  await choose(page, 'Filter');
  await expect(rows).toHaveCount(4);
  await page.getByLabel('Filter Items').selectOption('Incomplete');
  await expect(rows).toHaveCount(3);
  await page.getByLabel('Select All').check();
  await expectFitsEveryWidth(page);
  await press(page, 'Bulk Submit');
  await expect(dialog(page)).toContainText('Payment Not Fully Allocated.');
  await press(page, 'Go Back');

  // A row ending in R0.00 has nothing left to allocate. Just one draft does not, since unchecking
  // fails on more than one match, so 3 - 1 = 2 are sent.
  await drafts
    .filter({ hasNotText: /R0\.00$/ })
    .getByRole('switch')
    .uncheck();
  await expect(page.getByLabel('Select All')).not.toBeChecked();
  await press(page, 'Bulk Submit');
  // More than one dialog may be open for a moment, so the first is read before the count must
  // settle at one.
  await expect(page.locator('dialog').first()).toContainText('Sent To The Server : 2');
  await expect(page.locator('dialog')).toHaveCount(1);
  await press(page, 'Go Back');
  await expect(drafts).toHaveCount(1);
  await expect(rows.filter({ hasText: /DRAFT10[12]/ })).toHaveCount(2);
});

test('a remittance over fifty accounts names the first few, and the keyboard unfolds the rest', async ({ page }) => {
  // Set up before the log is opened, so its first list is altered too. Each row gets fifty
  // accounts, A0 to A49; three are named, which leaves 47 More.
  await page.route('**/api/PayList?*', async (route) => {
    const answer = await (await route.fetch()).json();
    for (const row of answer.pay_list_results) row.pay_account_uuid = Array.from({ length: 50 }, (_, i) => `1@A${i}`);
    await route.fulfill({ json: answer });
  });
  await page.setViewportSize({ width: 1366, height: 625 });
  await openPayments(page);
  await choose(page, 'Filter');
  await page.getByLabel('End Date').fill('2000-01-01');
  await search(page, 'Start Date', '2000-01-01');
  await expect(page.locator('#paymentfilter-none')).toHaveText('No Results Found For Selected Search Criteria.');
  await page.getByLabel('End Date').fill(day());
  await search(page, 'Start Date', day(daysAgo(300)));
  const row = page.locator('.pay-row').filter({ hasText: '47 More' }).first();
  await row.focus();
  for (const key of ['ArrowRight', 'ArrowRight', 'Enter']) await page.keyboard.press(key);
  await expect(row.locator('details')).toHaveJSProperty('open', true);
  // The key is pressed on the row itself, not on the unfolded part that had the focus, and so
  // opens the payment.
  await row.press('Enter');
  await expect(page.locator('#payinfo-reference summary')).toHaveText('A0, A1, A2, 47 More');
  // Even in a window 625 pixels high, the folded accounts must leave the second item in view.
  await expect(page.locator('#payinfo-payitemlist .row').nth(1)).toBeInViewport();
});

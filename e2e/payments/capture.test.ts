/*
 * Drives the payment form in a browser and checks both what the page says and what the bills still
 * owe afterwards. A test opens the form or a claim, lets the total be spread over the outstanding
 * lines, corrects amounts and processes the payment; some hold back or drop the server's answers
 * on the way. Balances come from the database in cents while the page shows rand, so small helpers
 * convert between the two. A bill's figures are read afresh at each lookup, so whatever is needed
 * from before a payment has to be kept before it is processed.
 */
import type { Page, Route } from '@playwright/test';
import { seededBill } from '../../server/bills/demoBooks';
import { accountOfBill } from '../../server/ledger/shapes';
import type { BillName } from '../../server/seed/bills';
import { withoutLocation } from '../../src/models/accounts/reference';
import { fromCents, sortOutRounding } from '../../src/models/money/rounding';
import { expect, type TestServer, test } from '../fixtures';
import { choose, expectFitsEveryWidth, holdAnswers, leaveOutcome, logIn, press } from '../steps';
import {
  changeTotal,
  expectPaid,
  gridRows,
  openClaim,
  openPayments,
  pickAccount,
  pickClaim,
  shown,
} from './captureSteps';

/**
 * Turns cents from the database into the text the page shows, so that 54000 is compared as 540.00.
 */
const rand = (cents: number) => sortOutRounding(fromCents(cents));
const message = (page: Page) => page.locator('#allocatenew-validation');
const errors = (page: Page) => page.locator('#debug-error');
const logRows = (page: Page, text: string) => page.locator('#paymentfilter-result .row').filter({ hasText: text });
const amountCell = (page: Page, row = 0) => gridRows(page).nth(row).getByLabel('Payment');

/**
 * Reads the bill again at each call, so the same expression gives the old balance before a payment
 * and the new one after it.
 */
const owed = ({ db }: TestServer, name: BillName) => seededBill(db, name).figures.open;
const accountOf = ({ db }: TestServer, name: BillName) =>
  withoutLocation(accountOfBill(db, seededBill(db, name)).account_uuid);

/** Up to the allocation of the private bill of R540.00, on an open form. */
async function allocateOpenBill(page: Page, server: TestServer, total?: string): Promise<void> {
  // Picking a claim fills in the total by itself. The wait for 540.00 keeps a total given by the
  // caller from being typed first and then overwritten by that late balance.
  await pickClaim(page, seededBill(server.db, 'openPrivate').bill_number);
  await expect(shown(page, 'Payment Total')).toHaveValue('540.00');
  if (total) await shown(page, 'Payment Total').fill(total);
  await press(page, 'Auto Allocate');
  await expect(gridRows(page)).toHaveCount(1);
}

test('the form starts private, follows the payer, and takes its total from the picked claim', async ({
  page,
  server,
}) => {
  await openPayments(page);
  const [payer, method] = [page.locator('#medical_scheme_admin_id'), page.locator('#pay_meta_method')];
  await expect(payer.locator(':checked')).toHaveText('Private Payment');
  await expect(method).toHaveValue('Cash');
  // The Swedish locale writes a day as year-month-day, the form a date field holds. It is worked
  // out inside the page, so that the browser's time zone decides which day it is, and not that of
  // the test runner.
  await expect(shown(page, 'Payment Date')).toHaveValue(await page.evaluate(() => new Date().toLocaleDateString('sv')));
  await expect(shown(page, 'Payment Ref')).toHaveValue(/^[0-9a-f]{10}$/);
  await expect(page.locator('.block-icon')).toBeHidden();

  await payer.selectOption({ label: 'Marula Medical Aid' });
  await expect(method).toHaveValue('Electronic Payment');
  await expect(method).toBeDisabled();
  await expect(page.locator('dialog')).toHaveCount(0);

  // With a scheme as payer, the total is the scheme's open share of the bill and not the
  // patient's. The claim also settles whose account it is, which is why both searches are locked
  // afterwards.
  const bill = seededBill(server.db, 'twelveLines');
  await pickClaim(page, bill.bill_number);
  await expect(shown(page, 'Payment Total')).toHaveValue(rand(bill.figures.open.scheme));
  await expect(page.locator('#edi_search')).toBeDisabled();
  await expect(page.locator('#patient_search')).toBeDisabled();
  await expect(page.locator('#patient_search')).toHaveValue(accountOf(server, 'twelveLines') ?? '');
  await expectFitsEveryWidth(page);

  // The total is emptied on purpose: it shows that allocation insists on one, and gives the
  // balance buttons below a blank field to fill.
  await shown(page, 'Payment Total').fill('');
  await press(page, 'Allocate');
  await expect(page.locator('#paymentadd-paytypevalidation')).toHaveText('Input required.');

  await press(page, 'Outstanding Balance');
  await press(page, 'Account Scheme Outstanding');
  await expect(shown(page, 'Payment Total')).not.toHaveValue('');
  // Going back to private has to undo both effects of the scheme, the method it chose and the lock
  // on that field.
  await payer.selectOption({ label: 'Private Payment' });
  await expect(method).toHaveValue('Cash');
  await expect(method).toBeEnabled();
});

test('automatic allocation pays the oldest lines first, and only a payment allocated to the cent is stored', async ({
  page,
  server,
}) => {
  await openPayments(page);
  await pickAccount(page, accountOf(server, 'openPrivate'));
  // The thousands comma is part of the test: the amount must be read as 1000.50, as the log shows
  // it later.
  await shown(page, 'Payment Total').fill('1,000.50');
  await press(page, 'Auto Allocate');
  // Reading all texts at once does not wait for rows, so the eleventh row is awaited first.
  // Otherwise the order could be checked on an empty list, which would pass.
  await expect(gridRows(page).nth(10)).toBeAttached();
  const days = await gridRows(page).locator('[data-label="DOS"]').allTextContents();
  expect(days).toEqual(days.toSorted());
  // Of the 1000.50, the first line takes its full 540, leaving 460.50 for those after it. The last
  // line shows 0 because the money has run out before it.
  await expect(amountCell(page)).toHaveValue('540');
  await expect(gridRows(page).last().getByLabel('Payment')).toHaveValue('0');

  // One cent less on a line leaves R0.01 unallocated, which is enough to refuse the payment.
  // Putting the cent back makes the same button work.
  await amountCell(page).fill('539.99');
  await expect(page.locator('#pay_unallocated')).toHaveText('R0.01');
  await press(page, 'Process Payment');
  await expect(message(page)).toHaveText('Payment not fully allocated.');
  await amountCell(page).fill('540');
  await press(page, 'Process Payment');
  await expectPaid(page, 'R1000.50');
  await expect(logRows(page, 'R1000.50')).toHaveCount(1);
  // This bill still owes its whole R540.00, although the first row was paid 540: that row was an
  // older line of the same amount, and the money never got as far as this bill.
  expect(owed(server, 'openPrivate').patient).toBe(54_000);
});

test('a bill is paid in part from its screen, and then offers the rest', async ({ page, server }) => {
  const { bill_number } = seededBill(server.db, 'openPrivate');
  await logIn(page);
  await openClaim(page, bill_number);
  await press(page, 'Pay');
  await expect(amountCell(page)).toHaveValue('540');
  await expect(page.locator('#pay_meta_method')).toHaveValue('Cash');
  // Lowering the total leaves the line at 540, more than the 200 there is, hence the message. The
  // next keystrokes name no field: they rely on the focus having moved to the line's amount with
  // its old value ready to be replaced.
  await changeTotal(page, '200');
  await expect(message(page)).toHaveText('Exceed available funds.');
  await page.keyboard.type('200');
  await press(page, 'Process Payment');
  await expectPaid(page, 'R200.00');

  await openClaim(page, bill_number);
  await press(page, 'Pay');
  // What is left of the bill is offered as the new total: 540 less the 200 just paid.
  await expect(page.locator('#pay_total')).toHaveText('R340.00');
  await choose(page, 'Go Back');
  await expect(page.locator('#claim')).toContainText('R340.00');
});

test("a processed claim is paid from its screen as its scheme's remittance", async ({ page, server }) => {
  // These figures are taken before the payment. At the end, what was open here must be exactly
  // what the bill counts as paid, for the scheme and for the patient alike.
  const { bill_number, figures } = seededBill(server.db, 'processed');
  await logIn(page);
  await openClaim(page, bill_number);
  await press(page, 'Pay');
  await expect(gridRows(page)).toHaveCount(3);
  await expect(page.locator('#pay_meta_method')).toHaveValue('Electronic Payment');
  await press(page, 'Process Payment');
  await expectPaid(page, rand(figures.open.scheme));
  expect(seededBill(server.db, 'processed').figures.paid).toEqual(figures.open);
});

test("a family's former scheme pays the claims of its time, and the present one its own", async ({ page, server }) => {
  const { db } = server;
  // Rewrites the scheme stored with two of the family's bills, as if they dated from an earlier
  // membership. The third bill keeps the present scheme, so one account now has claims for two
  // payers.
  const change = db.prepare(`UPDATE bill_headers SET cover = json_set(cover, '$.membership.medical_scheme_admin_id', 6,
    '$.membership.medical_scheme_admin', 'Tugela Workers Scheme') WHERE bill_id = ?`);
  for (const name of ['corrected', 'partlyPaidClaim'] as const) change.run(seededBill(db, name).bill_id);
  // Both sums are taken before any payment, as they serve as the expected totals and, at the end,
  // as the balance that must not have moved.
  const former = owed(server, 'corrected').scheme + owed(server, 'partlyPaidClaim').scheme;
  const present = owed(server, 'twelveLines').scheme;
  await openPayments(page);
  await pickAccount(page, accountOf(server, 'corrected'));
  const payer = page.locator('#medical_scheme_admin_id');
  // Only payers that can be chosen are listed: private, the present scheme and the former one. Any
  // other that could be picked would break the match.
  await expect(payer.locator('option:enabled')).toHaveText([/Private/, 'Marula Medical Aid', 'Tugela Workers Scheme']);
  await payer.selectOption({ label: 'Tugela Workers Scheme' });
  await expect(shown(page, 'Payment Total')).toHaveValue(rand(former));
  await payer.selectOption({ label: 'Marula Medical Aid' });
  await expect(shown(page, 'Payment Total')).toHaveValue(rand(present));
  await press(page, 'Auto Allocate');
  // More lines are listed than the twelve of the bill being paid, so the balances at the end have
  // to prove that the money went to the right claim.
  await expect(gridRows(page)).toHaveCount(17);
  await press(page, 'Process Payment');
  await expectPaid(page, rand(present));
  // The former scheme's claims owe what they did before, while the present scheme's bill is
  // cleared for both scheme and patient.
  expect([
    owed(server, 'corrected').scheme + owed(server, 'partlyPaidClaim').scheme,
    owed(server, 'twelveLines'),
  ]).toEqual([former, { scheme: 0, patient: 0 }]);
});

test("a remittance over two accounts leaves a short-paid line's rest to the patient, where it is written off", async ({
  page,
  server,
}) => {
  const bills = [seededBill(server.db, 'twelveLines'), seededBill(server.db, 'processed')] as const;
  // The remittance is 1000 cents, or R10.00, less than the two claims together, so exactly one
  // line comes up short.
  const total = bills[0].figures.open.scheme + bills[1].figures.open.scheme - 1000;
  await openPayments(page);
  await page.locator('#medical_scheme_admin_id').selectOption({ label: 'Marula Medical Aid' });
  await shown(page, 'Payment Total').fill(rand(total));
  await press(page, 'Auto Allocate');
  for (const [index, { bill_number }] of bills.entries()) {
    await press(page, 'Add Outstanding Items');
    await pickClaim(page, bill_number);
    // The first claim brings 12 lines and the second adds 3. Row 0 and then row 12 are the first
    // of each batch, and each must be scrolled wholly into view once added.
    await expect(gridRows(page)).toHaveCount(index ? 15 : 12);
    await expect(gridRows(page).nth(index * 12)).toBeInViewport({ ratio: 1 });
  }

  const short = gridRows(page).last();
  const shares = short.locator('#pay_item_scheme_liable, #pay_item_patient_liable');
  // The line that ran short owes nothing more from the scheme: its missing R10.00 has moved to the
  // patient's share.
  await expect(shares).toHaveText(['R0.00', 'R10.00']);
  // A click into the empty journal field fills in the rest of the line, here 10. A write-off also
  // needs a type, so processing is refused until one is chosen.
  await short.getByLabel('Journal').click();
  await expect(short.getByLabel('Journal')).toHaveValue('10');
  await press(page, 'Process Payment');
  await expect(message(page)).toHaveText('Invalid Input, Journal Type required.');
  await page.getByLabel('Journal Type').selectOption('Bad Debt');

  // Raising the total by 500 cents shows as R5.00 unallocated and is not spread over the lines.
  // Once the total is back, the write-off of 10 must have survived the change.
  await changeTotal(page, rand(total + 500));
  await expect(page.locator('#pay_unallocated')).toHaveText('R5.00');
  await changeTotal(page, rand(total));
  await expect(short.getByLabel('Journal')).toHaveValue('10');
  await expect(shares).toHaveText(['R0.00', 'R0.00']);
  await press(page, 'Process Payment');
  await expectPaid(page, rand(total));
  // Both bills end at nothing owed, the last R10.00 by the write-off and not by money received.
  expect([owed(server, 'twelveLines'), owed(server, 'processed')]).toEqual(Array(2).fill({ scheme: 0, patient: 0 }));

  await openClaim(page, bills[1].bill_number);
  await expect(page.locator('#claim .row-totals')).toContainText('R10.00');
});

test('a payment saved for later comes back with its amounts, and its draft goes when it is finished', async ({
  page,
  server,
}) => {
  // A locator is looked up anew at each use, so this one finds the draft once it is saved and can
  // later show that it is gone.
  const draft = logRows(page, 'Incomplete Payment').filter({ hasText: accountOf(server, 'openPrivate') });
  await openPayments(page);
  await allocateOpenBill(page, server);
  // Half of the R540.00 is left unallocated. The draft has to bring back this unfinished state,
  // with R270.00 still to place, and not a fresh allocation.
  await amountCell(page).fill('270');
  await shown(page, 'Payment Ref').fill('LATER1');
  await press(page, 'Save For Later');
  await press(page, 'Save For Later');

  await draft.getByText('Incomplete Payment').click();
  await expect(amountCell(page)).toHaveValue('270');
  await expect(shown(page, 'Payment Ref')).toHaveValue('LATER1');
  await expect(page.locator('#pay_unallocated')).toHaveText('R270.00');
  await amountCell(page).fill('540');
  // Listening starts before the button is pressed, or a quick answer could slip by unseen and the
  // wait would never end.
  const retired = page.waitForResponse('**/api/CacheEdit*');
  await press(page, 'Process Payment');
  await retired;
  await expectPaid(page, 'R540.00');
  await expect(logRows(page, 'LATER1')).toHaveCount(1);
  await expect(draft).toHaveCount(0);
});

test('a saved remittance goes on without the claim that was paid elsewhere since, once that is added again', async ({
  page,
  server,
}) => {
  const [open, settled] = [seededBill(server.db, 'twelveLines'), seededBill(server.db, 'processed')];
  const total = open.figures.open.scheme + settled.figures.open.scheme;
  const draft = logRows(page, 'Incomplete Payment').filter({ hasText: rand(total) });
  await openPayments(page);
  await page.locator('#medical_scheme_admin_id').selectOption({ label: 'Marula Medical Aid' });
  await shown(page, 'Payment Total').fill(rand(total));
  await press(page, 'Auto Allocate');
  // Each claim's lines must have arrived before the next is added or the draft is saved, or the
  // draft could lack some of them.
  for (const { bill_number } of [settled, open]) {
    await press(page, 'Add Outstanding Items');
    await pickClaim(page, bill_number);
    await expect(gridRows(page).filter({ hasText: String(bill_number) })).not.toHaveCount(0);
  }
  await press(page, 'Save For Later');
  await press(page, 'Save For Later');
  await expect(draft).toHaveCount(1);

  // The claim is now paid on its own, behind the draft's back, so the draft still holds lines with
  // balances that no longer apply.
  await openClaim(page, settled.bill_number);
  await press(page, 'Pay');
  await expect(gridRows(page)).toHaveCount(3);
  await press(page, 'Process Payment');
  await expectPaid(page, rand(settled.figures.open.scheme));

  await draft.getByText('Incomplete Payment').click();
  await press(page, 'Process Payment');
  // The whole remittance is refused, not just the stale claim. Adding that claim again finds
  // nothing outstanding and frees the money its lines held, which then shows as unallocated.
  await expect(errors(page)).toContainText('has changed since it was read');
  await press(page, 'Add Outstanding Items');
  await page.locator('#edi_search:visible').fill(String(settled.bill_number));
  await page.locator('#edinew-result:visible [data-click]').first().click();
  await expect(page.locator('dialog')).toContainText('No Outstanding Claim Items');
  await page.keyboard.press('Escape');
  await expect(page.locator('#pay_unallocated')).toHaveText(`R${rand(settled.figures.open.scheme)}`);
  // The total is lowered to the open claim's share, so that nothing is left over and the payment
  // can go through.
  await changeTotal(page, rand(open.figures.open.scheme));
  await press(page, 'Process Payment');
  await expectPaid(page, rand(open.figures.open.scheme));
  expect(owed(server, 'twelveLines').scheme).toBe(0);
});

test('of two tabs that allocate the same bill, the second is refused', async ({ page, server, context }) => {
  const second = await context.newPage();
  await openPayments(page);
  await openPayments(second);
  // Both tabs read the bill at R540.00 before either pays. Were the second to allocate after the
  // first payment, it would see the new balance and there would be no conflict.
  for (const tab of [page, second]) await allocateOpenBill(tab, server, '200');
  await press(page, 'Process Payment');
  await expectPaid(page, 'R200.00');
  await press(second, 'Process Payment');
  await expect(errors(second)).toContainText('has changed since it was read');
  await expect(second.locator('#paynew-result')).toHaveCount(0);
  await expect(second.locator('#button-receipt-payment')).toBeFocused();
  // Only one payment of R200.00 counts: 54000 less 20000 cents.
  expect(owed(server, 'openPrivate').patient).toBe(34_000);
});

test('a part payment whose answer is lost is booked once, however it is sent again', async ({ page, server }) => {
  await openPayments(page);
  await allocateOpenBill(page, server, '200');
  await shown(page, 'Payment Ref').fill('LOST1');
  await page.route(
    '**/api/PayNew*',
    async (route) => {
      // The request does reach the server and is carried out there, but the page is told that it
      // failed. This happens once only, so later attempts go through normally.
      await route.fetch();
      await route.abort();
    },
    { times: 1 },
  );
  const newest = errors(page).locator('> *').first();
  // Three presses give three different messages: the outcome is unknown, then the page holds the
  // payment back, then the bill is found to have changed. The newest message is read from the top
  // of the list.
  for (const text of [
    'It is not known whether this was stored',
    'so it was not sent',
    'has changed since it was read',
  ]) {
    await press(page, 'Process Payment');
    await expect(newest).toContainText(text);
  }

  await choose(page, 'Go Back');
  await expect(shown(page, 'Payment Ref')).toHaveValue('LOST1');
  await press(page, 'Auto Allocate');
  // The fresh allocation starts from the true balance: 540 less the 200 already booked is 340, and
  // another 200 would leave 140. It is then the repeated reference, date and total that stop a
  // second booking.
  await expect(gridRows(page).locator('#pay_item_patient_liable')).toHaveText('R140.00');
  await press(page, 'Process Payment');
  await expect(newest).toContainText('already has a payment with this reference, date and total');

  await choose(page, 'Filter');
  await expect(logRows(page, 'LOST1')).toHaveCount(1);
  expect(owed(server, 'openPrivate').patient).toBe(34_000);
});

test('a payment under way cannot be edited, and its late answer leads nobody away from other work', async ({
  page,
  server,
}) => {
  await openPayments(page);
  await allocateOpenBill(page, server, '200');
  // The route handler merely hands over the held request, so the payment stays under way until the
  // test lets it continue.
  const posted = new Promise<Route>((hold) => page.route('**/api/PayNew*', hold));
  await press(page, 'Process Payment');
  await page.keyboard.press('Escape');
  await expect(page.locator('dialog')).toHaveCount(0);
  await amountCell(page).focus();
  // The typed digit must have no effect: the line keeps 200 while its payment is being sent.
  await page.keyboard.type('1');
  await expect(page.locator('#pay_item_total')).toHaveValue('200');

  await choose(page, 'Add');
  await shown(page, 'Payment Ref').fill('NEXT1');
  // The answer comes when the user is already filling in the next payment. It may announce itself,
  // but must open no dialog and leave the new reference alone.
  await (await posted).continue();
  await expect(page.locator('#popup')).toHaveText('Your Earlier Request Has Been Carried Out');
  await expect(page.locator('dialog')).toHaveCount(0);
  await expect(shown(page, 'Payment Ref')).toHaveValue('NEXT1');
});

test('a total is typed as it stands where the user has not waited for the balance', async ({ page }) => {
  await openPayments(page);
  // This handler never answers, so the balance cannot arrive and the waiting dialog stays until
  // Escape closes it. The typed 800 must then land in the total without a click.
  await page.route('**/api/Liable?*', () => {});
  await page.locator('#patient_search').fill('000104');
  await page.locator('#patientnew-result [data-click]').first().click();
  await expect(page.locator('dialog')).toBeVisible();
  await page.keyboard.press('Escape');
  await page.keyboard.type('800');
  await expect(shown(page, 'Payment Total')).toHaveValue('800');
});

test('a patient and a total are typed in one go, however late the patient is found, and a reader says whose', async ({
  page,
}) => {
  await openPayments(page);
  // Holds just the search for the full name; those sent for its first letters go through. The
  // Enter and the 800 are therefore typed before the patient is known, and must not be lost.
  const search = new Promise<Route>((resolve) => page.route('**/api/PatientSearch?*Imraan%20Essop&*', resolve));
  await page.locator('#patient_search').focus();
  await page.keyboard.type('Imraan Essop\n800');
  await (await search).continue();
  await expect(shown(page, 'Payment Total')).toHaveValue('800');
  await expect(shown(page, 'Payment Total')).toHaveAccessibleDescription(/^Imraan Essop, \d+$/);
});

test('the buttons of an allocation come with its lines, and Enter leads to none before', async ({ page, server }) => {
  await openPayments(page);
  await pickClaim(page, seededBill(server.db, 'openPrivate').bill_number);
  await expect(shown(page, 'Payment Total')).toHaveValue('540.00');
  // With the lines held back, Enter in the reference field has no button to move to and must stay
  // where it is. After their release the same key leads to the processing button.
  const answer = await holdAnswers(page, 'BillItemList');
  await press(page, 'Auto Allocate');
  await shown(page, 'Payment Ref').press('Enter');
  await expect(shown(page, 'Payment Ref')).toBeFocused();
  await expect(page.locator('#button-receipt-payment')).toBeHidden();
  answer();
  await expect(amountCell(page)).toHaveValue('540');
  await page.keyboard.press('Enter');
  await expect(page.locator('#button-receipt-payment')).toBeFocused();
});

test('a payment with a write-off is taken by keyboard alone, on a phone', async ({ page, server }) => {
  await openPayments(page);
  await page.setViewportSize({ width: 360, height: 740 });
  const { keyboard } = page;
  async function tabTo(selector: string): Promise<void> {
    const target = page.locator(`${selector}:focus`);
    // The focus is checked before each press, so a field that already has it costs no Tab. Twenty
    // presses are the limit, after which the expectation below fails instead of the loop running
    // on.
    for (let tabs = 0; tabs < 20 && !(await target.count()); tabs++) await keyboard.press('Tab');
    await expect(target).toBeFocused();
  }

  await tabTo('#edi_search');
  await keyboard.type(String(seededBill(server.db, 'openPrivate').bill_number));
  // The arrow key needs a result to move to, so the single match is awaited first.
  await expect(page.locator('#edinew-result [data-click]')).toHaveCount(1);
  await keyboard.press('ArrowDown');
  await keyboard.press('Enter');
  await expect(page.locator('#pay_total_total:focus')).toHaveValue('540.00');
  await expect(page.locator('#pay_total_total')).toBeInViewport({ ratio: 1 });
  // The field already has the focus, and typing replaces its 540.00. Enter then allocates the 500,
  // leaving 40 of the line unpaid.
  await keyboard.type('500');
  await keyboard.press('Enter');
  await expect(amountCell(page)).toHaveValue('500');
  await expect(page.getByRole('button', { name: 'Process Payment' })).toBeInViewport({ ratio: 1 });

  await tabTo('#journal_type_description');
  await keyboard.type('Disc');
  await tabTo('#pay_item_total_journal');
  // Reaching the field by keyboard fills in the open rest, 540 less 500, just as a click does.
  await expect(page.locator('#pay_item_total_journal')).toHaveValue('40');
  await expect(page.locator('#pay_item_total_journal')).toHaveAccessibleDescription(
    /^[\d-]{10} Imraan Essop Consultation 0190$/,
  );
  await expectFitsEveryWidth(page);
  // The phone's size is set again, so that the steps left do not depend on the width at which the
  // check before ended.
  await page.setViewportSize({ width: 360, height: 740 });
  await keyboard.press('Enter');
  await expect(page.getByRole('button', { name: 'Process Payment' })).toBeFocused();
  await keyboard.press('Enter');
  await expect(page.locator('#paynew-result')).toContainText('R500.00');
  await leaveOutcome(page);
  await expect(logRows(page, 'R500.00')).toHaveCount(1);
  // The 500 paid and the 40 written off together clear the R540.00.
  expect(owed(server, 'openPrivate').patient).toBe(0);
});

test('a click on what was found for an earlier text presses nothing beneath it, and the answer shows', async ({
  page,
  server,
}) => {
  const number = String(seededBill(server.db, 'twelveLines').bill_number);
  await openPayments(page);
  // The last digit is left out so that several bills match, at least three of them, and their rows
  // stand in the way of a click.
  await page.locator('#edi_search').pressSequentially(number.slice(0, -1));
  const rows = page.locator('#edinew-result [data-click]');
  await expect(rows.nth(2)).toBeVisible();
  const answer = await holdAnswers(page, 'EdiSearch');
  await page.keyboard.type(number.slice(-1));
  // The places of the rows are measured once, before the first click. Clicking bare coordinates
  // skips the usual wait for an element, so each click lands there whether or not a row still
  // takes it.
  for (const { x, y } of await rows.evaluateAll((all) => all.map((row) => row.getBoundingClientRect())))
    await page.mouse.click(x + 60, y + 10);
  // The focus still being in the search shows that no outdated row was picked and nothing below
  // was pressed.
  await expect(page.locator('#edi_search')).toBeFocused();
  answer();
  await expect(rows).toHaveCount(1);
  // The row that matches the full number does take a click: the search locks, as it does whenever
  // a claim is picked.
  await rows.click();
  await expect(page.locator('#edi_search')).toBeDisabled();
});

/*
 * Prints statements and sick notes from seeded claims and checks their amounts, names, page breaks
 * and e-mailed form. The usual path is to open a seeded bill through its account's history, press
 * a button on the claim, and read the page that printed returns. The seeded bill supplies the
 * expected figures, so the tests compare the paper with the database and not with fixed text
 * alone. Page breaks are tested by altering the printed page's own markup and turning it into
 * sheets again.
 */
import type { Page } from '@playwright/test';
import { seededBill } from '../../server/bills/demoBooks';
import { insert } from '../../server/frame/database';
import type { BillName } from '../../server/seed/bills';
import { GENERAL_PRACTICE } from '../../server/seed/practices';
import { readOutbox } from '../../server/test/outbox';
import { inCents } from '../../src/models/money/rounding';
import { openAccount } from '../accounts/steps';
import { expect, type TestServer, test } from '../fixtures';
import { printToSheets } from '../pdf';
import { dialog, expectFitsEveryWidth, logIn, posted, press } from '../steps';
import { expectFitForPaper, factOf, printed } from './paperSteps';

/**
 * Needs a logged-in page. The bill number is matched exactly, so that a longer number containing
 * it is not clicked, and the wait for a first line makes the claim ready for the buttons that
 * follow. The returned bill serves as the source of expected values.
 */
async function openSeeded(page: Page, { db }: TestServer, fullName: string, name: BillName) {
  const bill = seededBill(db, name);
  await openAccount(page, fullName, 'History');
  await page.locator('#accounthistory-content .row').getByText(String(bill.bill_number), { exact: true }).click();
  await expect(page.locator('#claim .bill-item').first()).toBeVisible();
  return bill;
}

/**
 * Expects a claim to be open. Each name is clicked, which flips that switch from its default; with
 * no names the statement is printed with the dialog as it opens.
 */
async function printStatement(page: Page, ...switches: string[]): Promise<Page> {
  await press(page, 'Statement');
  for (const name of switches) await dialog(page).getByText(name, { exact: true }).click();
  return printed(page, () => press(page, 'Print'));
}

/**
 * Drops the currency letter before converting, so "R540.00" is read as "540.00" and gives 54000.
 */
const centsOf = async (paper: Page, label: string) => inCents((await factOf(paper, label).innerText()).slice(1));

test("a partly paid claim's statement adds up, and an injury claim's names the employer", async ({ page, server }) => {
  // Without this row the statement would have no account number to show under its banking details.
  insert(server.db, 'bank_details', {
    practice_id: GENERAL_PRACTICE,
    bank_detail_account_name: 'Jacaranda Family Practice',
    bank_detail_account_number: '0798765432',
    bank_detail_bank_name: 'Protea Bank',
    bank_detail_branch_code: '051001',
    bank_detail_branch_name: 'Brooklyn',
  });
  await logIn(page);
  const bill = await openSeeded(page, server, 'Kabelo Mabena', 'partlyPaidClaim');
  const paper = await printStatement(page, 'Detailed');
  await expect(factOf(paper, 'Practice Number')).toHaveText('0142857');
  await expect(paper.locator('.paper-name')).toHaveText([/Kabelo.*Mabena/, /Marula/]);
  await expect(factOf(paper, 'Claim Number')).toHaveText(String(bill.bill_number));
  await expect(factOf(paper, 'Phone')).toContainText('0725550333');
  await expect(paper.locator('.bill-item:not(.audit-entry)')).toHaveCount(3);
  // Two entries are expected, in this order: the scheme's payment and the cash.
  await expect(paper.locator('.audit-entry')).toContainText([/Marula.*R350\.00/, /Cash/]);
  expect(await centsOf(paper, 'Total')).toBe(bill.charged);
  expect(await centsOf(paper, 'Paid')).toBe(40_000);
  // How the rest is split between scheme and patient is left open; together they must make up the
  // charge less the R400.00 paid.
  expect((await centsOf(paper, 'Owed By Scheme')) + (await centsOf(paper, 'Owed By Patient'))).toBe(
    bill.charged - 40_000,
  );
  await expect(paper.locator('#report-bankdetail-wrapper')).toHaveText(/Banking Details.*0798765432/s);
  // Matching an array of one also fixes the number of sheets at one.
  expect(await expectFitForPaper(paper)).toMatchObject([{ pictures: 1 }]);
  await expectFitsEveryWidth(page);
  await press(page, 'Go Back');

  // Within this test the name posted now means the bill's stored claim and hides the imported
  // helper.
  const { posted } = await openSeeded(page, server, 'Solomon Mahlaba', 'injuryOnDuty');
  const injury = await printStatement(page);
  const employer = posted.bill_new_patient_employer?.patient_employer_employer;
  // A seeded claim without an employer would fail here, as the paper would have to read "?".
  await expect(factOf(injury, 'Company Name')).toHaveText(employer?.employer_company_name ?? '?');
  await expectFitForPaper(injury);
});

test('the totals share a sheet with the last line, and are whole on any', async ({ page, server }) => {
  await logIn(page);
  await openSeeded(page, server, 'Lerato Mabena', 'twelveLines');
  const paper = await printStatement(page);
  expect(await expectFitForPaper(paper)).toHaveLength(1);
  // A growing margin under the head pushes the lines down. Each added style has the same selector,
  // so the latest one wins. Wherever the break falls, the last line's medicine and the totals must
  // be on the same final sheet.
  for (const room of [100, 150, 200, 250]) {
    await paper.addStyleTag({ content: `.paper-head { margin-bottom: ${room}px }` });
    expect((await printToSheets(paper)).at(-1)?.text, `with ${room} px less`).toMatch(/Loratadine.*OwedByPatient/);
  }

  // The first child is the heading and is not copied. Each pass appends a copy of all present
  // rows, so twelve become 24 and then 48.
  await paper.locator('.paper-lines > .list').evaluate((list) => {
    for (let i = 0; i < 2; i++) list.append(...[...list.children].slice(1).map((row) => row.cloneNode(true)));
  });
  // Steps that are lower than the totals, over the height of a sheet.
  for (let room = 0; room < 900; room += 100) {
    await paper.addStyleTag({ content: `.paper-head { margin-bottom: ${room}px }` });
    const sheets = await printToSheets(paper);
    expect(sheets.length).toBeGreaterThan(2);
    // Sheets are matched one at a time, so a block of totals cut in two would not give the whole
    // sequence on the last one.
    expect(sheets.at(-1)?.text, `with ${room} px less`).toMatch(/TotalR.*Paid.*Journals.*OwedByPatient/);
  }
});

test('a statement is e-mailed once the account has an address, and reads alone as it does on paper', async ({
  page,
  server,
  browser,
}) => {
  await logIn(page, 'reception');
  await openSeeded(page, server, 'Solomon Mahlaba', 'processed');
  await printStatement(page);
  // The account has no address yet, so a message must appear in place of an e-mail.
  await press(page, 'Email Statement');
  await expect(dialog(page)).toContainText(/There is no email address linked to the account\./i);
  await press(page, 'Go Back');

  await openAccount(page, 'Solomon Mahlaba');
  await page.locator('#email_description').first().selectOption('Primary');
  await page.locator('#email_address').first().fill('solomon@example.com');
  await press(page, 'Update Account');
  await expect(page.locator('#alert-content')).toHaveText('Account Updated');
  // The claim is opened and its statement made anew, now that the account has been updated.
  await openSeeded(page, server, 'Solomon Mahlaba', 'processed');
  const paper = await printStatement(page);
  // Whoever sends it from a phone sends the same.
  await page.setViewportSize({ width: 360, height: 740 });
  // Catches the fields sent with the request, so that the very markup being mailed can be
  // examined.
  const { email_send_attachment = '' } = await posted(page, 'EmailSend', () => press(page, 'Email Statement'));
  await expect(dialog(page)).toContainText(/Email has been sent\./i);
  const mails = await readOutbox(server.dataDir);
  expect(mails).toMatchObject([{ subject: 'Claim Statement', to: [{ address: 'solomon@example.com' }] }]);

  // Finds whatever depends on the app or the network: addresses other than data ones, style
  // variables, data attributes, icons and buttons. No match may remain.
  const unknownElsewhere = /(src|href)="(?!data:)|url\(|https?:|data-\w+=|var\(|<(svg|button)/g;
  expect(email_send_attachment.match(unknownElsewhere)).toBeNull();
  // Being offline, the reader can show only what the attachment carries within itself.
  const reader = await browser.newPage({ offline: true });
  await reader.setContent(email_send_attachment);
  // Both are turned into sheets in the same way and only the first of each is compared.
  const [[sheet], [printedSheet]] = [await printToSheets(reader), await printToSheets(paper)];
  // On paper there is a running foot as well.
  expect(printedSheet?.text).toContain(sheet?.text);
  expect(sheet?.pictures).toBe(1);
  // A tab stands between cells that are laid out side by side.
  const line = (on: Page) =>
    on
      .locator('li', { hasText: /^\d{4}-\d\d-\d\d.*ICD10/ })
      .first()
      .innerText();
  expect(await line(reader)).toMatch(/^\d{4}-\d\d-\d\d\t.*\tR/s);
  await reader.close();
});

test("sick notes have their bill's diagnoses, and a private bill's papers no scheme", async ({ page, server }) => {
  await logIn(page);
  await openSeeded(page, server, 'Solomon Mahlaba', 'processed');
  const claim = await printed(page, () => press(page, 'Sick Note'));
  await expect(claim.locator('#report-diagnosis .cell-code')).toHaveText(['E11.9']);
  // Patient and scheme are both named here, whereas the private papers below may name the patient
  // only.
  await expect(claim.locator('.paper-name:visible')).toHaveText([/Solomon/, /Marula/]);
  expect(await expectFitForPaper(claim)).toMatchObject([{ text: expect.stringContaining('SIGNATURE') }]);

  await openSeeded(page, server, 'Megan', 'discounted');
  const note = await printed(page, () => press(page, 'Sick Note'));
  await expect(note.locator('#report-diagnosis .cell-code')).toHaveText(['S61.0']);
  const statement = await printStatement(page, 'Detailed');
  // The discount of R100.00 stands under journals and leaves nothing for the patient to pay.
  expect([await centsOf(statement, 'Journals'), await centsOf(statement, 'Owed By Patient')]).toEqual([10_000, 0]);
  for (const paper of [note, statement]) {
    await expect(paper.locator('.paper-name:visible')).toHaveText([/Megan/]);
    expect(await expectFitForPaper(paper)).toHaveLength(1);
  }
});

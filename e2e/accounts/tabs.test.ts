/*
 * Exercises the SMS, Notes, Documents and Employer tabs of an opened account. A login runs before
 * each test, so the tests begin by opening an account on a tab. The usual pattern is to submit
 * empty or wrong input, then good input, and to read the result from the tab's list, where markup
 * must show as typed. Messages are also checked in the server's outbox, and documents in the
 * window that they open.
 */
import type { Page } from '@playwright/test';
import { readTextMessages } from '../../server/test/outbox';
import { expect, test } from '../fixtures';
import { choose, expectFitsEveryWidth, logIn, patientSelect, press, watchRequests } from '../steps';
import { openAccount } from './steps';

const MARKUP = '<b>Bold</b> & <img src=x>';

/**
 * Leaves out heading and hidden rows, so an empty list counts as zero.
 */
const rowsOf = (page: Page, list: string) => page.locator(`${list} .row:not(.row-heading):visible`);

test.beforeEach(({ page }) => logIn(page));

test("a message goes to the open account's own cell number, into the history and the outbox", async ({
  page,
  server,
}) => {
  await openAccount(page, 'Themba Ndlovu', 'SMS');
  await expect(page.getByLabel('To', { exact: true })).toHaveValue('0825550311');
  await page.locator('#sms_message').fill(MARKUP);
  await press(page, 'Send SMS');
  await expect(rowsOf(page, '#accountsms-smslist')).toContainText([MARKUP]);
  await expect(page.locator('#sms_message')).toHaveValue('');
  // Compares the whole outbox, so a second copy of the message would fail here as well.
  expect(readTextMessages(server.dataDir)).toEqual([`To: 0825550311\n\n${MARKUP}\n`]);

  // A click needs exactly one matching row, so this also shows that the history holds one message.
  // Clicking it puts its text back into the input.
  await rowsOf(page, '#accountsms-smslist').click();
  await expect(page.locator('#sms_message')).toHaveValue(MARKUP);
  await expectFitsEveryWidth(page);

  // The second account has no cell number, and its empty list shows that the first account's
  // history is not carried over.
  await openAccount(page, 'Solomon Mahlaba', 'SMS');
  await expect(page.locator('#accountsms-smsnew')).toHaveText('This Account Is Missing A Cell Contact Number.');
  await expect(rowsOf(page, '#accountsms-smslist')).toHaveCount(0);
});

test('a note is listed as typed, with its author', async ({ page }) => {
  await openAccount(page, 'Themba Ndlovu', 'Notes');
  await press(page, 'Add Note');
  await expect(page.locator('#notenew-validation')).toHaveText('All inputs are required.');
  for (const text of ['Pays on the 25th.\nPhone first.', MARKUP]) {
    await page.locator('#note_note').fill(text);
    await press(page, 'Add Note');
    await expect(page.locator('#note_note')).toHaveValue('');
  }
  // The note added last comes first. The author and the text run together because the cells of a
  // row are joined without a space.
  await expect(rowsOf(page, '#accountnote-notelist')).toContainText([`Thandiwe Mokoena${MARKUP}`, 'Phone first.']);
  await expectFitsEveryWidth(page);
});

test('without a server, a message and a note keep their text', async ({ page }) => {
  await openAccount(page, 'Themba Ndlovu');
  // Cut off after the account has opened, since opening it needs the server.
  await page.route('**/api/**', (route) => route.abort());
  for (const [tab, input, send] of [
    ['SMS', '#sms_message', 'Send SMS'],
    ['Notes', '#note_note', 'Add Note'],
  ] as const) {
    await choose(page, tab);
    await page.locator(input).fill('Your results are in.');
    // A new recording for each tab keeps the first round's requests out of the second. The \1 in
    // the pattern below ties the list to the same kind as the post: SmsNew must be followed by
    // SmsList, not by NoteList.
    const requests = watchRequests(page);
    await page.getByRole('button', { name: send }).press('Enter');
    // The list is read again once the post has failed.
    await expect.poll(() => requests.join()).toMatch(/POST (Sms|Note)New,GET \1List/);
    await expect(page.locator('#debug')).toBeVisible();
    await expect(page.locator(input)).toHaveValue('Your results are in.');
  }
});

test('documents are uploaded for one person, and open in a window that cannot reach this one', async ({
  page,
  context,
}) => {
  async function select(...names: string[]): Promise<void> {
    // The wait for the file chooser has to be in place before the button is pressed. The files
    // exist in memory only, with their own name as content and a neutral type, so nothing but the
    // name tells what they are.
    const chooser = page.waitForEvent('filechooser');
    await press(page, 'Select Documents');
    await (await chooser).setFiles(
      names.map((name) => ({ name, mimeType: 'application/octet-stream', buffer: Buffer.from(name) })),
    );
  }
  await openAccount(page, 'Themba Ndlovu', 'Documents');
  // One unsupported file stops the whole upload. The PDF beside it is not stored either, as the
  // count of three rows near the end confirms.
  await select('scan.pdf', 'photo.gif');
  await press(page, 'Upload Documents');
  await expect(page.locator('#documentnew-validation')).toHaveText('Invalid input, File type not supported.');

  // The new choice replaces the refused one, and an extension in capitals is accepted.
  await select('Referral.PDF', 'x-ray.pdf');
  await expect(page.locator('#documentnew-file-output')).toHaveText('Referral.PDF x-ray.pdf');
  await page.locator('#documentnew select').selectOption({ index: 3 });
  await expectFitsEveryWidth(page);
  await press(page, 'Upload Documents');
  const rows = rowsOf(page, '#document-list');
  await expect(rows).toContainText(['x-ray.pdfAyanda Ndlovu', 'Referral.PDFAyanda Ndlovu']);
  // Listens on the context, not the page, because the document is requested by a new window. It
  // was uploaded with a neutral type, yet must be served as a PDF.
  const opened = context.waitForEvent('request', (request) => request.url().endsWith('/x-ray.pdf'));
  await rows.first().click();
  expect((await (await opened).response())?.headers()['content-type']).toBe('application/pdf');

  await choose(page, 'Documents');
  // The person picked for the upload has become the patient in view, so the next document goes to
  // her without being assigned.
  await expect(patientSelect(page).locator(':checked')).toContainText('Ayanda');
  await select('letter.txt');
  await press(page, 'Upload Documents');
  await expect(rows).toContainText(['letter.txtAyanda Ndlovu', 'x-ray.pdf', 'Referral.PDF']);
  await rows.first().click();
  const letter = () => context.pages().find((other) => other.url().endsWith('/letter.txt'));
  await expect.poll(() => Boolean(letter())).toBe(true);
  await letter()?.waitForLoadState();
  // A null opener means that the document's window has no handle on the application that opened
  // it.
  expect(await letter()?.evaluate(() => [document.body.textContent, window.opener])).toEqual(['letter.txt', null]);
  // The first page is the application itself and has to stay open for the steps below.
  for (const other of context.pages().slice(1)) await other.close();

  await choose(page, 'Documents');
  await expect(rows).toHaveCount(3);
  // Another person is chosen, and the list empties: it shows the documents of one person, not of
  // the family.
  await page.locator('#documentnew select').selectOption({ index: 1 });
  await expect(rows).toHaveCount(0);
});

test('an employer is added, changed back and forth, deleted and added again', async ({ page }) => {
  const rows = rowsOf(page, '#patientemployer-list');
  const company = page.getByLabel('Company Name');
  // Used twice with the same values, to show that a deleted employer does not stand in the way of
  // an identical new one.
  async function add(): Promise<void> {
    const values = {
      'Employer Claim Number': 'IOD-1',
      'Injury Date': '2024-03-07',
      'Employee Number': 'E-7',
      'Company Name': MARKUP,
      'Company Registration Number': '2001/1/07',
    };
    for (const [label, value] of Object.entries(values)) await page.getByLabel(label).fill(value);
    await page.locator('#employer_employer_name').fill('Ann Tau');
    await page.keyboard.press('Enter');
    await expect(rows).toContainText([`Nokuthula Grace NdlovuAnn Tau${MARKUP}2001/1/07IOD-12024-03-07`]);
  }
  await openAccount(page, 'Nokuthula Ndlovu', 'Employer');
  await press(page, 'Save');
  await expect(page.locator('#patientemployernew-validation')).toHaveText('All inputs are required.');
  await add();
  await expect(page.getByText('Account Updated')).toBeVisible();
  await expect(company).toHaveValue('');

  await rows.click();
  // Ends on the name it began with, so a change back to an earlier value must be saved too. The
  // array holds one pattern, so there must be exactly one row: saving edits the entry and does not
  // add another.
  for (const name of ['Steel Works', 'Brick Works', 'Steel Works']) {
    await company.fill(name);
    await press(page, 'Save');
    await expect(rows).toHaveText([new RegExp(name)]);
  }
  await expectFitsEveryWidth(page);

  await press(page, 'Delete');
  await expect(page.getByRole('dialog')).toContainText('Your Want To Delete Employer Data');
  await press(page, 'Proceed');
  await expect(rows).toHaveCount(0);
  await add();
});

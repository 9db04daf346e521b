/*
 * Drives a running app in a browser and checks the papers printed from a claim that is still being
 * captured, against both the printed page and its paper sheets. The invoice and quotation tests
 * print from the unsaved capture, change it and print again, so the order of steps matters: later
 * totals, sheet counts and quotation numbers build on earlier lines and quotes. The dentist's test
 * crosses from capture to account and compares one text on papers made before and after saving.
 * Each paper comes back from printed as a page of its own, while the capture remains in the first
 * page.
 */
import type { Page } from '@playwright/test';
import { addDiagnosis, addLine, expectCaptureLoaded, lineOf, openCapture, totalsOf } from '../bills/steps';
import { expect, test } from '../fixtures';
import { choose, dialog, expectFitsEveryWidth, logIn, press } from '../steps';
import { expectFitForPaper, factOf, printed } from './paperSteps';
import { enterPeriod, generate } from './reportSteps';

/**
 * Gives the codes in document order, so comparing them with an array checks their number and order
 * at once.
 */
const codesOn = (paper: Page) => paper.locator('.bill-item > .cell-code');

test('an invoice follows the capture, which stays as it was, and a long one keeps its headings', async ({
  page,
  server,
}) => {
  // Tags, a quote, a backslash, an entity and the replacement pattern $& all have to reach the
  // paper as literal characters.
  const name = '<u>Imraan</u> "\\ &amp; $&';
  await logIn(page, 'reception');
  // Renamed before the capture is opened, so that the capture starts with the new name; binding it
  // keeps its quote out of the SQL.
  server.db.prepare("UPDATE persons SET person_first_name = ? WHERE person_first_name = 'Imraan'").run(name);
  await openCapture(page, 'Essop');
  await addDiagnosis(page, 'J06.9');
  await addLine(page, '0190');
  const first = await printed(page, () => choose(page, 'Invoice'));
  await expect(factOf(first, 'Claim Number')).toHaveText('TBA');
  await expect(first.locator('.paper-name:visible')).toContainText([name]);
  await expect(factOf(first, 'Phone')).toContainText('0845550344');
  await expect(first.locator('.bill-item')).toHaveText([/0190.*J06\.9.*R540\.00/s]);
  await expect(factOf(first, 'Total')).toHaveText('R540.00');
  // Printing must leave the capture where it was, with its first menu item still current.
  await expect(page.locator('#menu-qov-sub-items .menu-item').first()).toHaveAttribute('aria-current', 'true');

  await addLine(page, '0190');
  // Only the second of the two equal lines is repriced: 540.00 + 10.45 gives the 550.45 expected
  // below.
  await lineOf(page, '0190').last().getByLabel('Price').fill('10.45');
  const second = await printed(page, () => choose(page, 'Invoice'));
  await expect(factOf(second, 'Total')).toHaveText('R550.45');
  expect(await expectFitForPaper(second)).toHaveLength(1);

  // Codes cycle through 019, 020, 030 and 014, six times each; with the two lines from before that
  // makes 26.
  for (let line = 0; line < 24; line++) await addLine(page, `0${[19, 20, 30, 14][line % 4]}`);
  const long = await printed(page, () => choose(page, 'Invoice'));
  const sheets = await expectFitForPaper(long);
  // Two values mean exactly two sheets, and the heading must be repeated on the second.
  expect(sheets.map(({ text }) => text.includes('DESCRIPTION'))).toEqual([true, true]);
  // Sheet text is matched without spaces, which is why the name is written closed up here.
  for (const { text } of sheets) expect(text).toMatch(/<u>Imraan<\/u>"\\&amp;\$&Essop·\d+·Invoice/);
});

test("a dentist's teeth stand on the invoice and on both forms of the account's statement", async ({ page }) => {
  const TEETH = 'Tooth : 26, 36 - Surface : D';
  await logIn(page, 'otherPractice');
  await openCapture(page, 'Luca Ferreira');
  await addDiagnosis(page, 'K02.1');
  await addLine(page, '8341');
  // Code, surface and both teeth are chosen before the changes are applied and saved.
  await dialog(page).getByRole('switch', { name: '8341' }).check();
  await dialog(page).getByRole('switch', { name: 'Distal' }).check();
  for (const name of ['Tooth 26', 'Tooth 36', 'Apply Changes', 'Save Changes']) await press(page, name);
  await page.locator('#bill_meta_pos_input select').selectOption({ index: 1 });
  // The invoice is printed while the claim is unsaved, the two statements only after it has been
  // saved.
  const papers = [await printed(page, () => choose(page, 'Invoice'))];
  await press(page, 'Save Claim');
  await press(page, 'Open Account');
  for (const isDetailed of [false, true]) {
    await choose(page, 'Statement');
    await enterPeriod(page, 1);
    // Setting the switch outright makes each round independent of how the last one left it.
    await page.getByRole('switch', { name: 'Detailed' }).setChecked(isDetailed);
    papers.push(await printed(page, () => generate(page)));
  }
  // Hidden copies are filtered out, so the teeth must be visible once, neither missing nor
  // repeated.
  for (const paper of papers) await expect(paper.getByText(TEETH).filter({ visible: true })).toHaveCount(1);
});

test('a quotation is saved, printed again, copied and deleted', async ({ page }) => {
  await logIn(page);
  await openCapture(page, 'Ayanda Ndlovu');
  await addDiagnosis(page, 'S61.0');
  await addLine(page, '910034001', 'Material');
  await addLine(page, '9423541', 'Medicine');
  await addLine(page, '0190', 'Proc');
  await expect(lineOf(page, '0190')).toBeVisible();
  // Kept for the comparison with the copied claim, which therefore also reads inner text.
  const totals = await totalsOf(page).innerText();
  const quote = async () => {
    await choose(page, 'Quotation');
    await expect(page.getByRole('dialog')).toContainText('You Want To Save New Quote From Current Claim?');
    await press(page, 'Proceed');
  };

  // Answers just the first save with a refusal, without reaching the server; the next one goes
  // through.
  await page.route('**/api/QuoteNew?*', (route) => route.fulfill({ status: 422, body: 'Not now.' }), { times: 1 });
  const unsaved = await printed(page, quote);
  // A quotation that could not be saved is still printed, but without a number.
  await expect(factOf(unsaved, 'Quotation Ref')).toHaveText('TBA');
  await expect(page.locator('#debug')).toContainText('Not now.');
  await press(page, 'REMOVE ERROR CONSOLE');

  const paper = await printed(page, async () => {
    await quote();
    await expect(page.locator('#alert-content')).toHaveText('Quotation Saved');
  });
  // The refused attempt used up no number.
  await expect(factOf(paper, 'Quotation Ref')).toHaveText('Q000001');
  // The lines were entered as material, medicine and procedure, yet are printed the other way
  // round, with a dash for the material's code.
  await expect(codesOn(paper)).toHaveText(['0190', '9423541', '-']);
  expect(await expectFitForPaper(paper)).toHaveLength(1);
  const row = page.locator('#accountquote [data-click]');
  await expect(row).toHaveText([/Q000001.*Ayanda.*S61\.0/s]);
  await expect(row).toContainText(await factOf(paper, 'Total').innerText());
  await expectFitsEveryWidth(page);

  await row.click();
  const again = await printed(page, () => press(page, 'Print Quote'));
  expect(await again.locator('body').innerText()).toBe(await paper.locator('body').innerText());

  await row.click();
  await press(page, 'Copy Full Claim');
  await expectCaptureLoaded(page);
  await expect(page.locator('#billinfo-invoiceitem .bill-item')).toHaveCount(3);
  await expect(totalsOf(page)).toHaveText(totals, { useInnerText: true });

  // A second quote now heads the list, so deleting the first row must leave Q000001.
  await printed(page, quote);
  await row.first().click();
  await press(page, 'Delete Quote');
  await expect(row).toHaveText([/Q000001/]);
});

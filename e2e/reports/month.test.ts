/*
 * Makes last month's transactions report and checks it against sums taken straight from the
 * ledger. Queries and report use the same first and last day, so the grand total, payer sections
 * and detail lines can each be compared with the same booked figures. The first part covers the
 * whole practice; the second picks two doctors, meets an empty period and then narrows the same
 * month to them.
 */
import type { Locator, Page } from '@playwright/test';
import { day } from '../../server/frame/clock';
import { GENERAL_PRACTICE } from '../../server/seed/practices';
import { expect, test } from '../fixtures';
import { expectFitsEveryWidth, logIn } from '../steps';
import { expectFitForPaper, printed } from './paperSteps';
import { centsIn, enterPeriod, figureOf, generate, openReport } from './reportSteps';

const TITLE = 'Monthly Transactions Report';

/**
 * Starts from 0, so a locator that finds nothing adds up to 0 and does not throw.
 */
const sumOf = async (amounts: Locator) =>
  (await Promise.all((await amounts.all()).map(centsIn))).reduce((sum, cents) => sum + cents, 0);

/**
 * Returns the debit first and the credit second, in the order they stand on the paper.
 */
const grandTotal = async (paper: Page) =>
  Promise.all((await paper.locator('#report-grandtotal .cell-money').all()).map(centsIn));

test('last month in detail agrees with the ledger, line by line; picked doctors head and narrow it', async ({
  page,
  server,
}) => {
  const now = new Date();
  const start = day(new Date(now.getFullYear(), now.getMonth() - 1, 1, 12));
  // Day 0 of a month is the last day of the one before: in March this gives the end of February.
  // Noon keeps the date clear of midnight when it is converted.
  const end = day(new Date(now.getFullYear(), now.getMonth(), 0, 12));
  // Returns the first column as a flat array. Column and condition are pasted into the SQL as
  // text, while practice and dates are bound.
  const ofMonth = (what: string, condition: string) =>
    server.db
      .prepare(
        `SELECT ${what} FROM counted_entries AS entry JOIN bills USING (bill_id)
        WHERE entry.practice_id = ? AND date(captured) BETWEEN ? AND ? AND ${condition}`,
      )
      .pluck()
      .all(GENERAL_PRACTICE, start, end);
  // The query yields an array of one, which Number turns into its value. SQLite's total gives 0
  // where sum would give null, and abs lets credits be compared without their sign.
  const booked = (condition: string) => Number(ofMonth('abs(total(scheme_cents + patient_cents))', condition));
  const doctor = page.getByLabel('Attending Doc');
  async function printLastMonth() {
    await page.getByLabel('Start Date').fill(start);
    await page.getByLabel('End Date').fill(end);
    await page.keyboard.press('Escape');
    return printed(page, () => generate(page));
  }

  server.db.prepare('UPDATE bank_details SET practice_id = ?').run(GENERAL_PRACTICE);
  await logIn(page);
  await openReport(page, TITLE);
  await expect(page.locator('#practice-contact-output span')).toHaveCount(1);
  await expectFitsEveryWidth(page);
  // Clears the doctor chosen at the start, as the figures below are for the whole practice.
  await doctor.selectOption('Undo');
  await page.getByText('Detailed').click();
  const paper = await printLastMonth();

  const billed = booked(`kind = 'bill'`);
  expect(await grandTotal(paper)).toEqual([billed, booked(`kind IN ('payment', 'remittance', 'journal')`)]);
  const payers = ofMonth(
    `DISTINCT ifnull(cover ->> '$.membership.medical_scheme_admin', 'Private Account')`,
    `kind = 'bill'`,
  );
  // Other headings and any order are accepted, but each payer billed in the month must have one.
  expect(await paper.locator('#report-bill h3').allTextContents()).toEqual(
    expect.arrayContaining([...payers, 'Private Account']),
  );
  expect(await sumOf(figureOf(paper.locator('#report-bill'), 'Total Debit'))).toBe(billed);
  // The totals row is left out, or the amounts would be counted twice.
  expect(await sumOf(paper.locator('#report-summary .row:not(.row-totals) > [data-label="Debit"]'))).toBe(billed);
  // Pairs each group of detail lists with its kind of ledger entry and the column that holds its
  // amounts; the lines must add up to what was booked.
  for (const [list, kind, column] of [
    ['service', 'bill', 'Debit'],
    ['payment', 'payment', 'Credit'],
    ['era', 'remittance', 'Credit'],
  ]) {
    const lines = paper.locator(`[id^="report-${list}-"] .bill-row-lines [data-label="${column}"]`);
    expect(await sumOf(lines), `the lines of each ${kind}`).toBe(booked(`kind = '${kind}'`));
  }
  const accounts = ofMonth('DISTINCT account_id', `kind = 'bill'`);
  await expect(figureOf(paper.locator('#report-content-total'), 'Number Of Accounts')).toHaveText(`${accounts.length}`);
  await expect(paper.locator('.report-subject')).toContainText('0142857');
  const sheets = await expectFitForPaper(paper);
  expect(sheets.at(-1)?.text).toMatch(/BankingDetails.*0712345678/);
  await expectFitsEveryWidth(page);

  await openReport(page, TITLE);
  await doctor.selectOption('Undo');
  // Selections add up, so after the reset both doctors are picked together.
  for (const name of [/Moosa/i, /Merwe/i])
    await doctor.selectOption({ label: await doctor.getByText(name).innerText() });
  await enterPeriod(page, 400, 390);
  await generate(page);
  await expect(page.getByRole('alert')).toHaveText('No results found for selected search criteria.');
  // Changes only the dates, so the doctors must still be picked after the empty result.
  const ofColleagues = await printLastMonth();
  await expect(ofColleagues.locator('.report-subject')).toHaveText(/^DR [^,]*MOOSA \d+, DR [^,]*MERWE \d+$/);
  const colleagues = `SELECT practice_contact_id FROM doctor_contacts WHERE practice_contact_doctor_last_name IN ('Moosa', 'van der Merwe')`;
  // Only the debit is compared, with the bills of these two doctors.
  expect((await grandTotal(ofColleagues))[0]).toBe(booked(`kind = 'bill' AND practice_contact_id IN (${colleagues})`));
});

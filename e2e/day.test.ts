/** One family, from the front desk to the books, on a client that is deployed apart from its two servers. */

import type { BrowserContext, Locator, Page } from '@playwright/test';
import { openAccount } from './accounts/steps';
import { totalsOf } from './bills/steps';
import { act, openCalendar } from './calendar/steps';
import { logRows, openEdiLog } from './claims/steps';
import { ACCOUNT, CHILD, carryOut, chooseLocation, openClaim, REFERRAL, writes } from './daySteps';
import { type Origins, test } from './deployment';
import { expect } from './fixtures';
import { factOf, printed } from './reports/paperSteps';
import { generate, openReport } from './reports/reportSteps';
import { dialog, logIn, logOut, press } from './steps';

// Fynbos Complete pays 97 % of the private price, and a medicine sells at its cost and 30 %.
const EXCISION = 'R460.94'; // 475.20 x 0.97
const DRAINAGE = 'R256.08'; // 352.00 x 0.97 = 341.44, less a quarter as the second procedure
/**
 * The price of one is rounded before it is multiplied: 1.53 x 15 = 22.95, whereas 1.534 x 15 would
 * give 23.01.
 */
const CAPSULES = 'R22.95'; // 1.18 x 1.30 = 1.53, fifteen times
/**
 * 460.94 + 256.08 + 22.95, the three lines of the bill.
 */
const BILLED = 'R739.97';
const BY_SCHEME = 'R500.01';
const IN_CASH = 'R200.50';
/**
 * 500.01 + 200.50, both payments together.
 */
const PAID = 'R700.51';
// The scheme's money runs out on the drainage, whose rest falls to the patient. The capsules stay the scheme's debt.
const LEFT_TO_MOTHER = 'R16.51'; // 460.94 + 256.08 - 700.51
/**
 * Also what is left of the bill: 739.97 - 700.51.
 */
const REST = 'R39.46'; // 16.51 + 22.95
const NOTHING = 'R0.00';

const OF_SCHEMES = '#report_age_analysis_account';

// Each test walks through a whole day with several logins and printed papers, in one go.
test.describe.configure({ timeout: 240_000 });

async function takeOver(page: Page, role: 'reception' | 'admin'): Promise<void> {
  await logOut(page);
  await logIn(page, role);
  await chooseLocation(page);
}

/**
 * The caller says how a figure is found from its label, so one table of expected values works for
 * definition lists, rows of cells and printed statements. The label is passed on as the message,
 * to show which figure was wrong.
 */
async function expectFigures(figureOf: (label: string) => Locator, figures: Record<string, string>): Promise<void> {
  for (const [label, text] of Object.entries(figures)) await expect(figureOf(label), label).toHaveText(text);
}

/**
 * Needs the exact text of the term and takes the description right behind it, so "Total" would not
 * also find "Total Paid".
 */
const termIn = (block: Locator) => (label: string) => block.locator(`dt:text-is("${label}") + dd:visible`);
const cellIn = (row: Locator) => (label: string) => row.locator(`[data-label="${label}"]`);

/**
 * The option, if there is one, is chosen before the report is generated. What comes back is the
 * printed page, on which the figures are then looked up.
 */
async function report(page: Page, title: string, option?: string): Promise<Page> {
  await openReport(page, title);
  if (option) await page.locator(option).click();
  return printed(page, () => generate(page));
}

interface Day {
  page: Page;
  context: BrowserContext;
  origins: Origins;
}

/**
 * Serves as the body of both tests. Playwright reads the names in the first parameter to know
 * which fixtures to provide, so it has to stay destructured. The steps share one page and one set
 * of data, and each builds on what the earlier ones stored.
 */
async function workTheDay({ page, context, origins }: Day): Promise<void> {
  // A set keeps the order in which its values first came, and each origin once.
  const postedTo = new Set<string>();
  page.on('request', (request) => request.method() === 'POST' && postedTo.add(new URL(request.url()).origin));

  await logIn(page, 'admin');
  // Comes before the first takeOver, which chooses a location after its login.
  await carryOut(page, writes.location);

  await test.step('the receptionist creates the family, files a referral and books the child', async () => {
    await takeOver(page, 'reception');
    // The order matters: the referral and the appointment are for the child who is created with
    // the account.
    await carryOut(page, writes.account);
    await carryOut(page, writes.referral);
    await carryOut(page, writes.appointment);
    // Also checks the order: the REST server was posted to first, and the file server came in with
    // the referral. No third origin got a POST.
    expect([...postedTo]).toEqual([origins.rest, origins.files]);
  });

  await test.step('the doctor reads the referral, records the visit and prints a prescription', async () => {
    await takeOver(page, 'admin');
    await openAccount(page, CHILD, 'Documents');
    // Listening starts together with the click, as the document opens in a new page.
    const [letter] = await Promise.all([context.waitForEvent('page'), writes.referral.success(page).click()]);
    await expect(letter.locator('body')).toHaveText(REFERRAL.buffer.toString());
    // The document must come from the file server itself, not from the client's origin.
    expect(new URL(letter.url()).origin).toBe(origins.files);
    await letter.close();

    await carryOut(page, writes.healthRecord);
    await carryOut(page, writes.prescription, async () => {
      const paper = await printed(page, () => press(page, 'Print Script'));
      // One expression for name, number, medicine and dosage, so they must stand in this order.
      // The s flag lets the gaps span several lines.
      await expect(paper.locator('body')).toContainText(
        /Lunga\s+Zwane.*4499001.*Amoxicillin 500.*One with every meal/s,
      );
    });
  });

  await test.step('the bill is started from the appointment, saved, resumed from the EDI log and submitted', async () => {
    // One bill in three stages. The later ones take up what the earlier ones saved, so none can be
    // left out or moved.
    await carryOut(page, writes.draft);
    await carryOut(page, writes.draftWithModifier);
    await carryOut(page, writes.bill, async () => {
      await expect(page.locator('#billinfo-invoiceitem .modifier')).toContainText('0005 ( 0307, 0255 )');
      await expect(totalsOf(page)).toContainText(BILLED);
      await expect(dialog(page)).toContainText(BILLED);
    });
    await openEdiLog(page);
    // A list of one demands exactly one matching row, so the saved drafts may not have left others
    // in the log.
    await expect(logRows(page).filter({ hasText: 'Lunga' })).toHaveText([/Processed/]);
  });

  await test.step('the scheme pays a part, the mother a part, and the rest is written off', async () => {
    await takeOver(page, 'reception');
    await carryOut(page, writes.schemePayment, () => expect(dialog(page)).toContainText(BY_SCHEME));
    await carryOut(page, writes.cashPayment, () => expect(dialog(page)).toContainText(IN_CASH));

    await takeOver(page, 'admin');
    // Has to come between the payments and the write-off, the only time when both debts are open.
    // The account owes 16.51 and the scheme 22.95, which together are the 39.46 written off below.
    for (const [debtor, option, owed] of [
      [ACCOUNT, undefined, LEFT_TO_MOTHER],
      ['Fynbos Medical Fund', OF_SCHEMES, CAPSULES],
    ] as const) {
      const ages = await report(page, 'Age Analysis Report', option);
      // Current and Total are equal, as the whole debt is from today.
      await expectFigures(cellIn(ages.locator('.age-rows .row', { hasText: debtor })), {
        Current: owed,
        Total: owed,
      });
    }
    await carryOut(page, writes.writeOff, () => expect(dialog(page)).toContainText(REST));
  });

  await test.step('the claim, to which the appointment now leads, and its statement', async () => {
    await openCalendar(page);
    await act(page, CHILD, 'Bill');
    // The bill is settled: 739.97 - 700.51 - 39.46 leaves 0.00 for the scheme as well as the
    // patient.
    await expectFigures(cellIn(page.locator('#claim .row-totals')), {
      Price: BILLED,
      'Total Paid': PAID,
      'Total Journal': REST,
      'Scheme Liable': NOTHING,
      'Patient Liable': NOTHING,
    });

    await openClaim(page);
    await press(page, 'Statement');
    const statement = await printed(page, () => press(page, 'Print'));
    await expect(statement.locator('.paper-name')).toHaveText([CHILD, 'Fynbos Medical Fund']);
    // The list fixes the number of lines and their order, and shows that the reduction lies on the
    // second line alone.
    await expect(cellIn(statement.locator('.bill-item'))('Price')).toHaveText([EXCISION, DRAINAGE, CAPSULES]);
    await expectFigures((label) => factOf(statement, label), {
      Total: BILLED,
      Paid: PAID,
      Journals: REST,
      'Owed By Scheme': NOTHING,
      'Owed By Patient': NOTHING,
    });
    await press(page, 'Go Back');
  });

  await test.step('the reports agree, and the account owes nothing', async () => {
    const claims = await report(page, 'Day Summary Report');
    await expectFigures(termIn(claims.locator('#report-summary')), {
      'Number Of Claims': '1',
      'Amount Claimed': BILLED,
      'Owed By Scheme': NOTHING,
      'Owed By Patient': NOTHING,
    });
    // The same report once more, with the option that turns it from claims to payments.
    const payments = await report(page, 'Day Summary Report', '#report_day_summary_is_claims');
    // The two payments of 500.01 and 200.50 have to add up to the 700.51 that the claim showed as
    // paid.
    await expectFigures(termIn(payments.locator('#report-summary')), {
      'Number Of Payments': '2',
      'Scheme Payments': BY_SCHEME,
      'Private Payments': IN_CASH,
      'Payments Received': PAID,
    });

    const status = await report(page, 'Financial Status Report');
    // Opening balance plus billed, less payments and journals, gives the closing balance: 0.00 +
    // 739.97 - 700.51 - 39.46 = 0.00.
    await expectFigures((label) => status.locator(`.row:has(:text-is("${label}")) .cell-money`), {
      'Practice Opening Balance': NOTHING,
      'Total Billed': BILLED,
      'Scheme Payments': BY_SCHEME,
      'Private Payments': IN_CASH,
      'Total Paid': PAID,
      'Total Journals': REST,
      'Practice Closing Balance': NOTHING,
    });

    // Both views of the debts again, after the write-off. One Total cell with R0.00 is expected in
    // each, so no debtor's row may be left beside it.
    for (const option of [undefined, OF_SCHEMES]) {
      const ages = await report(page, 'Age Analysis Report', option);
      await expect(cellIn(ages.locator('.age-rows'))('Total')).toHaveText([NOTHING]);
    }

    await openAccount(page, CHILD);
    // The ages load by themselves, so their figures are read only after the loading sign has gone.
    await expect(page.locator('.age-table .report-loading')).toBeHidden();
    await expectFigures(cellIn(page.locator('.age-table')), {
      Outstanding: NOTHING,
      'Owed By Scheme': NOTHING,
      'Owed By Patient': NOTHING,
    });
    // At the end of the day no error message may be left on the screen.
    await expect(page.locator('#debug')).toBeHidden();
  });
}

test('a day in the practice adds up to the cent', workTheDay);

test.describe('with a server that takes every liberty', () => {
  // Only this setting differs from the test above. The steps and the expected amounts are the
  // same, so a difference in the result comes from how the client copes with the server.
  test.use({ isContrary: true });

  test('the day comes out the same', workTheDay);
});

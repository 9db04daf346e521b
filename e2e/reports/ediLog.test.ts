/*
 * Selects rows in the EDI log, prints them and compares the paper with the list on screen. Both
 * tests filter the log first, one by period and one through a line on the dashboard, then tick
 * rows and print. What the paper says about its selection and period must follow from the rows
 * ticked.
 */
import { seededBill } from '../../server/bills/demoBooks';
import { logRows, openEdiLog, openEditionDashboard } from '../claims/steps';
import { expect, test } from '../fixtures';
import { choose, logIn } from '../steps';
import { expectFitForPaper, printed } from './paperSteps';
import { enterPeriod } from './reportSteps';

test('the selected rows of the EDI log are printed, and each still opens its own bill', async ({ page }) => {
  await logIn(page);
  const numbers: string[] = [];
  // Each round repeats the whole selection and then opens another of its three rows.
  for (const position of [0, 1, 2]) {
    await openEdiLog(page);
    await enterPeriod(page, 12, 5);
    await page.keyboard.press('Enter');
    // This and the next check wait for the filtered list. The Swedish locale writes dates as
    // year-month-day, and today lies outside a period of 12 to 5 days ago, so a first row with
    // today's date is still the old list.
    await expect(page.getByLabel('Attending Doc').locator('option').first()).toHaveText('All Doctors');
    await expect(logRows(page).first()).not.toContainText(new Date().toLocaleDateString('sv'));
    const stored = logRows(page).filter({ hasNotText: 'Send Later' });
    // Positions count from zero and skip the fourth row, so the paper has to follow the ticks and
    // not a run of rows.
    const rows = [1, 2, 4].map((index) => stored.nth(index));
    for (const [i, row] of rows.entries()) {
      await row.getByRole('switch').check();
      numbers[i] = await row.locator('[data-label="Claim Number"]').innerText();
    }

    const paper = await printed(page, () => page.getByRole('button', { name: 'Print Report' }).click());
    await expect(paper.locator('#report-headder')).toContainText('Jacaranda Family Practice');
    // Keeps just the digits of the total, which the paper must repeat after the slash.
    const found = (await page.locator('#edifilter-total').innerText()).replace(/\D/g, '');
    await expect(paper.locator('.report-filtered')).toHaveText(`Total Selected: 3 / ${found}`);
    await expect(paper.locator('[data-label="Claim Number"]')).toHaveText(numbers);
    await expectFitForPaper(paper);

    // The row is opened while still ticked and after printing, and must lead to the bill whose
    // number was noted.
    await rows[position]?.locator('.cell-main').click();
    await expect(page.locator('#claim')).toContainText(String(numbers[position]));
    await choose(page, 'Home');
  }
});

test('a printed attention line is named, and its period begins with its oldest row', async ({ page, server }) => {
  await logIn(page);
  await openEditionDashboard(page);
  await page.locator('#practicerequiresattention-notification').getByText('Rejected').click();
  await logRows(page).filter({ hasText: 'Lerato' }).getByRole('switch').check();
  const paper = await printed(page, () => page.getByRole('button', { name: 'Print Report' }).click());
  // With a single row ticked, the period must start on that bill's own date.
  await expect(paper.locator('#report-headder')).toContainText(`${seededBill(server.db, 'rejected').bill_meta_dos} / `);
  await expect(paper.locator('.report-filtered')).toHaveText(/^Filtered By Rejected: 1 \/ \d+$/);
});

/*
 * Checks that an account's age table and its printed statement show the same debts, and that late
 * answers for one account never end up on the screen or paper of the next. The first half compares
 * the figures of one account over a long period. The second half holds back a statement batch and
 * an age table batch of that account, moves on to another one, and lets the old answers arrive at
 * the worst moment.
 */
import type { Page } from '@playwright/test';
import { openAccount } from '../accounts/steps';
import { expect, test } from '../fixtures';
import { choose, expectFitsEveryWidth, logIn } from '../steps';
import { expectFitForPaper, factOf, printed } from './paperSteps';
import { enterPeriod, generate } from './reportSteps';

const aged = (page: Page, column: string) => page.locator(`.age-table [data-label="${column}"]`);

/** Holds back the type's next batch until the function that it gives is called. */
async function holdBatches(page: Page, type: string) {
  // The Promise runs its function at once, so release is replaced before anyone can call it.
  let release = () => {};
  const released = new Promise<void>((resolve) => {
    release = resolve;
  });
  const isBatch = (url: URL) => url.pathname.endsWith(type) && url.search.includes('ctx_data=BIL');
  // Not awaited here: it starts to listen now and settles with the first matching request, which
  // the route below compares with its own.
  const held = page.waitForRequest((request) => isBatch(new URL(request.url())));
  await page.route(isBatch, async (route) => {
    // Only that first request waits. Later ones of the same type, such as those of the second
    // account, pass straight on.
    if (route.request() === (await held)) await released;
    await route.fallback();
  });
  return {
    held,
    async release() {
      release();
      // Waits until the late answer has arrived in full; otherwise the caller would look at the
      // page too early.
      await (await (await held).response())?.finished();
    },
  };
}

test('the age table agrees with the statement over all time, and neither shows another account', async ({ page }) => {
  await logIn(page);
  await openAccount(page, 'Ayanda Ndlovu');
  await expect(page.locator('.age-table .report-loading')).toBeHidden();
  const owed = await Promise.all(
    ['Outstanding', 'Owed By Scheme', 'Owed By Patient'].map((column) => aged(page, column).innerText()),
  );
  // With no zero among the three amounts, the comparison with the paper can't succeed on empty
  // figures.
  expect(owed).not.toContain('R0.00');
  await expectFitsEveryWidth(page);

  await choose(page, 'Statement');
  await enterPeriod(page, 400, 390);
  await generate(page);
  await expect(page.getByRole('alert')).toHaveText('No results found for selected search criteria.');
  await enterPeriod(page, 1000);
  await page.getByText('Detailed').click();
  const paper = await printed(page, () => generate(page));
  // In the order of the table's columns, since the lists are compared place by place; 'Owed Now'
  // on paper stands against 'Outstanding'.
  const sums = ['Owed Now', 'Owed By Scheme', 'Owed By Patient'];
  expect(await Promise.all(sums.map((label) => factOf(paper, `${label} On These Claims`).innerText()))).toEqual(owed);
  await expect(paper.locator('.paper-name').first()).toContainText(/Themba/i);
  const sheets = await expectFitForPaper(paper);
  expect(sheets.length).toBeGreaterThan(1);
  await expect(page.getByRole('button', { name: 'Email Statement' })).toBeVisible();

  const statement = await holdBatches(page, 'ReportAccountStatement');
  await choose(page, 'Statement');
  await enterPeriod(page, 1000);
  await generate(page);
  await statement.held;
  const table = await holdBatches(page, 'ReportAgeAnalysisAccount');
  // Leaves the statement unfinished, and the next step leaves the age table unfinished in the same
  // way.
  await choose(page, 'Go Back');
  await table.held;
  await openAccount(page, 'Megan');
  await expect(page.locator('.age-table .report-loading')).toBeHidden();
  const own = await page.locator('.age-table').innerText();
  await table.release();
  // The first account's batch is in by now and must not have altered the second account's table.
  expect(await page.locator('.age-table').innerText()).toBe(own);
  const outstanding = await aged(page, 'Outstanding').innerText();

  await choose(page, 'Statement');
  await enterPeriod(page, 1000);
  // The old statement batch is let go only after the new statement has been started, so that both
  // are under way together.
  const other = await printed(page, () => generate(page).then(statement.release));
  await expect(other.locator('body')).not.toContainText(/Ndlovu/i);
  await expect(other.locator('#report-bill')).toContainText('Journal ( Bad Debt )');
  await expect(factOf(other, 'Owed Now On These Claims')).toHaveText(outstanding);
  await expectFitsEveryWidth(page);
});

/*
 * Checks what happens when the browser refuses to open the print window because the data came too
 * late after the click. A shared helper holds one request until the click no longer counts, lets
 * it go, and waits for the dialog that offers to print again. Both tests then print from that
 * dialog and look at the paper: one for a quotation, one for an account statement.
 */
import type { Page, Route } from '@playwright/test';
import { launchOptions } from '../../scripts/chromium';
import { openAccount } from '../accounts/steps';
import { addLine, openCapture } from '../bills/steps';
import { expect, test } from '../fixtures';
import { choose, dialog, logIn, press } from '../steps';
import { factOf, printed } from './paperSteps';
import { generate } from './reportSteps';

// Playwright turns the pop-up blocker off by default. Dropping that argument brings it back, and
// without it no window would be refused.
test.use({ launchOptions: { ...launchOptions({ whole: true }), ignoreDefaultArgs: ['--disable-popup-blocking'] } });

/** Holds the one request with this address until the action's click has lapsed, and expects the dialog. */
async function answerTooLate(page: Page, address: string, action: () => Promise<void>): Promise<void> {
  const held: Route[] = [];
  // The handler only stores the route, so the request stays open until continue() is called.
  await page.route(address, (route) => held.push(route));
  await action();
  // Whatever the test asks of the page counts as a click, so the page itself says when the dialog is there.
  const told = page.waitForEvent('console', (message) => message.text() === 'refused');
  // The observer is in place before the request is let go, so the dialog can't slip by. The loop
  // then waits until the browser stops counting the last click as a user's action.
  await page.evaluate(async () => {
    new MutationObserver(() => document.getElementById('print-blocked') && console.log('refused')).observe(
      document.body,
      {
        childList: true,
      },
    );
    while (navigator.userActivation.isActive) await new Promise((next) => setTimeout(next, 100));
  });
  // Exactly one request may match, since only the first is let go.
  await expect.poll(() => held.length).toBe(1);
  await held[0]?.continue();
  await told;
  await expect(dialog(page)).toContainText('Please Allow Pop-ups For This Site And Print Again.');
  await expect(page.locator('#debug')).toBeHidden();
}

test('a paper that a slow server brings too late for the blocker is printed from the dialog', async ({ page }) => {
  await logIn(page);
  await openCapture(page, 'Imraan Essop');
  await addLine(page, '0190');
  await choose(page, 'Quotation');

  await answerTooLate(page, '**/api/BankDetail?*', () => press(page, 'Proceed'));

  // Pressing Print is a new click, so this time the window may open.
  const paper = await printed(page, () => press(page, 'Print'));
  await expect(factOf(paper, 'Total')).toHaveText('R540.00');
  await expect(page.locator('#accountquote [data-click]')).toHaveCount(1);
});

test('an account statement ends in the dialog, over its finished preview', async ({ page }) => {
  await logIn(page);
  await openAccount(page, 'Megan', 'Statement');
  // Narrowed to the batch with the bills; the statement's other requests are answered as usual.
  await answerTooLate(page, '**/api/ReportAccountStatement?*ctx_data=BIL*', () => generate(page));

  const paper = await printed(page, () => press(page, 'Print'));
  await expect(paper.locator('#report-bill')).toContainText('Private Patient Payment ( Debit Card )');
  await expect(page.getByRole('button', { name: 'Email Statement' })).toBeVisible();
});

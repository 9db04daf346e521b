import type { Page } from '@playwright/test';
import { launchOptions } from '../../scripts/chromium';
import { openAccount } from '../accounts/steps';
import { expect, test } from '../fixtures';
import { logIn, logOut } from '../steps';

// The browser keeps a page alive that was left. Only a whole one does.
test.use({
  launchOptions: { ...launchOptions({ whole: true }), ignoreDefaultArgs: ['--disable-back-forward-cache'] },
});

const note = (page: Page) => page.locator('#note_note');

/**
 * Playwright waits for a page to load, which one that was kept alive does not do. The page may be gone before it has
 * answered, unless it leaves later.
 */
async function goBack(page: Page): Promise<void> {
  await page.evaluate('void setTimeout(() => history.back(), 50)');
  await expect(page).toHaveURL('/');
}

test.beforeEach(async ({ page }) => {
  await logIn(page);
  await openAccount(page, 'Themba Ndlovu', 'Notes');
  await note(page).fill('Phone fir');
});

test('what was typed is still there after a look at another site, and at the dashboard', async ({ page }) => {
  for (const address of ['data:text/html,Elsewhere', '/?dashboard']) {
    await page.goto(address);
    await goBack(page);
    await expect(note(page)).toHaveValue('Phone fir');
  }
});

for (const [happened, meanwhile, shown] of [
  ['the user has logged out', logOut, '#login'],
  ['another patient was opened', (page: Page) => openAccount(page, 'Imraan Essop', 'Notes'), '#dashboard-welcome'],
] as const) {
  test(`Back does not bring the patient again once ${happened}`, async ({ page }) => {
    await page.goto('/?next');
    await meanwhile(page);
    await goBack(page);
    await expect(page.locator(shown)).toBeVisible();
    await expect(note(page)).toHaveCount(0);
  });
}

/*
 * Logs in, opens Settings and compares the practice's details with the seeded ones, then makes
 * sure that nothing there can be edited or clicked.
 */
import { expect, test } from '../fixtures';
import { choose, expectFitsEveryWidth, logIn } from '../steps';

test("Settings opens on the practice's details, read-only", async ({ page }) => {
  await logIn(page);
  await choose(page, 'Settings');

  const pane = page.locator('#practicedetails-wrapper');
  await expect(pane.getByRole('heading', { name: 'Jacaranda Family Practice' })).toBeVisible();
  // Exactly five values in this order; the first is checked only for its seven digits.
  await expect(pane.getByRole('definition')).toHaveText([/^\d{7}$/, '014', '4120256789', 'MP0456123', '100481']);
  await expect(pane.locator('#employer-phonelist li')).toHaveText([/Work\s*0125550142/, /Cell\s*0825550142/]);
  await expect(pane.locator('#employer-addresslist')).toContainText('214 Jacaranda Avenue');
  await expect(pane.locator('#employer-emaillist')).toContainText('reception@jacaranda.example');
  // Only visible placeholders count, as hidden ones may stay in the page.
  await expect(pane.getByText('None On Record').filter({ visible: true })).toHaveCount(0);
  await expect(pane.locator('input, select, textarea, button, [data-click]')).toHaveCount(0);
  await expectFitsEveryWidth(page);
});

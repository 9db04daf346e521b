/*
 * Walks through several screens of the app with the keyboard, and judges them mostly by where the
 * focus ends up. Each test starts logged in and sends its keys in quick succession, so a screen
 * has to cope with a key that follows before the last one has settled. Expectations between the
 * keys wait for what the next key needs, such as rows to move into.
 */
import type { Page } from '@playwright/test';
import { openAccount } from '../accounts/steps';
import { expect, test } from '../fixtures';
import { openReport } from '../reports/reportSteps';
import { choose, logIn, type Scope } from '../steps';

const focused = (page: Page) => page.locator(':focus');

async function press(page: Page, ...keys: string[]): Promise<void> {
  for (const key of keys) await page.keyboard.press(key);
}

test.beforeEach(({ page }) => logIn(page));

test('the tabs are one stop, entered at the current one, with the arrows inside', async ({ page }) => {
  await choose(page, 'Settings', 'Locations');
  await page.getByLabel('Current Location').focus();
  // One step back from the input behind the tabs must land on the current tab, whichever place it
  // has in the row.
  await press(page, 'Shift+Tab');
  await expect(focused(page)).toHaveText('Locations');
  await press(page, 'ArrowRight', 'Enter');
  await expect(page.getByRole('heading', { name: 'Attending Doctors' })).toBeVisible();
  await press(page, 'Home');
  await expect(focused(page)).toHaveText('Practice');
  await press(page, 'Tab');
  await expect(page.getByLabel('Current Location')).toBeFocused();
});

test('Down leads from a search into its results, Enter picks, Up leads back, and Tab leaves', async ({ page }) => {
  await page.evaluate(() =>
    (window as Scope).Search.handleSetViewPallet({ search: { search_type: 'Procedure' } }, () => {}),
  );
  const rows = page.locator('#search-result .row[data-click]');
  await page.keyboard.type('consultation\n');
  // The arrows need rows to go to, so the third has to be there first.
  await expect(rows.nth(2)).toBeVisible();
  // The first Down reaches the first row and the second Down the next, so Enter picks the row with
  // index 1.
  await press(page, 'ArrowDown', 'ArrowDown', 'Enter');
  await expect(rows.nth(1)).toHaveClass(/row-picked/);
  await press(page, 'ArrowUp', 'ArrowUp');
  await expect(page.getByRole('textbox')).toBeFocused();
  // From inside the results Tab goes on to the button, and not to the next row.
  await press(page, 'ArrowDown', 'Tab');
  await expect(page.locator('#search-pallet button')).toBeFocused();
});

test('a blank after an Enter goes on with the search, and presses a result once an arrow key was used', async ({
  page,
}) => {
  await openAccount(page, 'Themba Ndlovu', 'Scripts');
  const lines = page.locator('[data-line]');
  // Those of the text before are inert.
  const rows = page.locator('#scriptitemnew-result > :not([inert]) .row[data-click]');
  await page.locator('#scriptitem_search').focus();
  await page.keyboard.type('losartan');
  await expect(rows).toHaveCount(3);
  await press(page, 'Home', 'Enter');
  // The blank has to continue the search as losartan 100, although Home and Enter came before it.
  await page.keyboard.type(' 100');
  await expect(rows).toHaveCount(1);
  await expect(page.locator('#scriptitem_search')).toHaveValue('losartan 100');
  await press(page, 'Control+a');
  await page.keyboard.type('losartan');
  await expect(rows).toHaveCount(3);
  // Down and Up cancel each other out, but they show that the arrows are in use, so the blank
  // picks a result instead of being typed.
  await press(page, 'Enter', 'ArrowDown', 'ArrowUp', 'Space');
  await expect(lines).toHaveText([/Losartan 50/]);
});

test('a failed check puts the focus on the first input at fault, and marks only its own', async ({ page }) => {
  await choose(page, 'Settings', 'Doctors');
  await page.getByRole('button', { name: 'Add Attending Doctor' }).click();
  await page.keyboard.type('Anna\n');
  await expect(page.getByLabel('Surname')).toBeFocused();
  for (const text of ['Smit', '12x']) {
    await page.keyboard.type(text);
    await press(page, 'Tab');
  }
  await page.keyboard.type('MP1\n');
  // This expectation accepts a single match only, so the mark that the empty surname had must be
  // gone by now.
  await expect(page.locator('[aria-invalid]')).toBeFocused();
  await expect(focused(page)).toHaveValue('12x');
});

test("a screen reader gets each cell with its column's name", async ({ page, context }) => {
  await choose(page, 'Settings', 'Doctors');
  // The tree below is read once and not retried, so the row has to be there before.
  await expect(page.getByText('MP0512377')).toBeVisible();
  const { nodes } = await (await context.newCDPSession(page)).send('Accessibility.getFullAXTree');
  const byId = new Map(nodes.map((node) => [node.nodeId, node]));
  // Goes through the accessibility tree depth first from its root and joins the static texts
  // without a gap, which is why the number and the next heading run together below. A child that
  // the tree does not list adds nothing.
  const spoken = (node = nodes[0]): string =>
    node?.role?.value === 'StaticText'
      ? node.name?.value
      : (node?.childIds ?? []).map((id) => (byId.has(id) ? spoken(byId.get(id)) : '')).join('');
  expect(spoken()).toContain('Practice Number: 0148821Mp Number: MP0512377');
});

test('in a select that acts on a choice at once, the arrow keys lead past options, and Enter or leaving chooses', async ({
  page,
}) => {
  await openReport(page, 'Monthly Transactions Report');
  const picks = page.locator('#pos-output span');
  await expect(page.locator('#medical_scheme_admin_id')).toBeVisible();
  await page.locator('#report_transaction_month_pos_input select').focus();
  await press(page, 'ArrowDown', 'ArrowDown');
  // Passing over options must not choose them, as each choice would add an entry here.
  await expect(picks).toHaveCount(0);
  await press(page, 'Enter');
  await expect(picks).toHaveText(['Mamelodi Clinic']);
  // Leaving chooses the option that was reached, and the focus still moves on to the next field.
  await press(page, 'ArrowDown', 'Tab');
  await expect(picks).toHaveCount(2);
  await expect(page.locator('#medical_scheme_admin_id')).toBeFocused();

  await page.evaluate('App.init("Settings")');
  await choose(page, 'Tariffs');
  await page.getByRole('button', { name: 'Add Tariff Adjustment' }).click();
  await page.locator('#medical_scheme_admin_id').selectOption('Baobab Health');
  await page.locator('#medical_scheme_plan_id').focus();
  await press(page, 'ArrowDown', 'ArrowDown', 'Tab');
  await expect(page.getByLabel('Percentage')).toBeFocused();
  await expect(page.locator('#tarrifadjustmentmanage-list')).toContainText('Baobab Family');
});

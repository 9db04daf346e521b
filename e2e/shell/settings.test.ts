/*
 * Walks through the Settings tabs from one table, which gives both the menu's expected titles and
 * the texts to look for in each pane. A tab that is added, renamed or moved needs its row here
 * changed too.
 */
import { expect, test } from '../fixtures';
import { choose, expectFitsEveryWidth, logIn } from '../steps';

/** Each tab's title and description, and something that only its finished pane shows. */
const tabs = [
  ['Practice', 'Practice Name And Registration Numbers', 'MP0456123'],
  ['My Settings', 'Your Own Login Settings', 'Update Password'],
  ['Banking Details', 'Practice Bank Details Shown On Statements', 'Add Banking Details'],
  ['Tariffs', 'Raise Or Lower Tariffs Per Scheme And Plan', 'There Are No Tariff Adjustments.'],
  ['Users', 'User Accounts And Their Privileges', 'Elmarie van Wyk'],
  ['Locations', 'Places Where The Practice Sees Patients', 'Mamelodi Clinic'],
  ['Doctors', 'Attending Doctors Of The Practice', 'Mokoena'],
  ['Script Totals', 'Show Or Hide Medicine And Material Totals', 'Baobab Family'],
  ['Billing', 'How Medicine Prices Show While Billing', 'Hide Totals While Scripting'],
  ['Appointments', 'Appointment Statuses And Their Colours', 'Did not arrive'],
] as const;

test('Settings opens on its first tab; every tab shows its pane alone, with its description', async ({ page }) => {
  await logIn(page);
  await choose(page, 'Settings');
  // Given a list, `toHaveText` compares count and order as well, so an extra, missing or moved tab
  // fails here.
  await expect(page.locator('#menu-qov-sub-items .menu-item:visible')).toHaveText(tabs.map(([title]) => title));

  for (const [title, description, content] of tabs) {
    // The first tab is not clicked, which proves that Settings opens on it by itself.
    if (title !== 'Practice') await choose(page, title);
    // The locator must match a single element, so a second visible pane fails this line even if
    // the text is there.
    await expect(page.locator('.settings-form-step:visible')).toContainText(content);
    await expect(page.locator('#controller-description')).toHaveText(description);
    await expectFitsEveryWidth(page);
  }
  await expect(page.locator('#debug')).toBeHidden();
});

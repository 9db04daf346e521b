import type { Page } from '@playwright/test';
import { expect, test } from '../fixtures';
import { choose, logIn, watchRequests } from '../steps';

test('a write that never arrived is not called processed, and what was removed can be added again', async ({
  page,
}) => {
  const rows = page.locator('#practicelocation-list .row', { hasText: 'Annex' });
  const errors = page.locator('#debug-error');
  const openDialog = () => page.getByRole('button', { name: 'Add Location' }).press('Enter');
  const input = page.getByRole('dialog').getByRole('textbox');
  await logIn(page);
  await choose(page, 'Settings', 'Locations');
  await expect(page.locator('#practicelocation-list')).toContainText('Mamelodi Clinic');

  await openDialog();
  await input.fill('Annex');
  await page.context().setOffline(true);
  await input.press('Enter');
  await expect(errors).toContainText('It is not known whether this was stored. Please check before you send it again.');
  await page.context().setOffline(false);

  const requests = watchRequests(page);
  await openDialog();
  await expect(input).toHaveValue('Annex');
  await input.press('Enter');
  await expect(errors).toContainText(
    'This may have been stored already, so it was not sent. If it was not stored, try once more.',
  );
  await expect(errors).not.toContainText('Previously Processed');
  expect(requests).toEqual([]);

  await openDialog();
  await input.press('Enter');
  await expect(rows).toHaveCount(1);

  await rows.getByRole('button').press('Enter');
  await page.getByRole('button', { name: 'Delete Item' }).click();
  await expect(rows).toHaveCount(0);
  await openDialog();
  await input.fill('Annex');
  await input.press('Enter');
  await expect(rows).toHaveCount(1);
});

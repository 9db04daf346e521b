/*
 * Exercises the search dialog that collects several codes and returns them together. A helper
 * opens it through the page's own search object, and picks are followed across pages, through
 * removal, to the rows handed back. The last test does the same with keys alone and checks where
 * the focus lands after each change.
 */
import type { Page } from '@playwright/test';
import { expect, test } from '../fixtures';
import { expectFitsEveryWidth, logIn, type Scope } from '../steps';

type Row = Record<string, unknown>;

const results = (page: Page) => page.locator('#search-result [data-click]');
const pickedCodes = (page: Page) => page.locator('#search-pallet .code-caption');
const control = (page: Page, name: string) => page.getByRole('button', { name });

/** Opens the palette as a bill screen does. The handle's list fills when the picks are handed back. */
function openPalette(page: Page, type: string) {
  // The function runs in the browser, so the type is passed in as an argument. It returns a handle
  // to the live array: a plain evaluation would copy it while still empty, before the callback has
  // added anything.
  return page.evaluateHandle((search_type) => {
    const handedBack: Row[] = [];
    const search = { search_type, search_title: `%stringz_search_searchfor${search_type.toLowerCase()}%` };
    (window as Scope).Search.handleSetViewPallet<Row>({ search }, (_error, rows) => handedBack.push(...(rows ?? [])));
    return handedBack;
  }, type);
}

async function searchFor(page: Page, text: string): Promise<void> {
  await expect(page.getByLabel('Code Or Description')).toBeFocused();
  await page.keyboard.type(text);
  await page.keyboard.press('Enter');
}

test.beforeEach(({ page }) => logIn(page));

// One test is registered for each kind of code, with a search text that gives more than one page.
for (const [type, text] of [
  ['Diagnosis', 'acute'],
  ['Medicine', 'tab'],
] as const) {
  test(`${type}: picks from two pages are kept, one is removed, and the rest handed back`, async ({ page }) => {
    const handedBack = await openPalette(page, type);
    await expect(page.getByRole('dialog', { name: `Search For ${type}` })).toBeVisible();
    await searchFor(page, text);
    await expect(results(page)).toHaveCount(10);
    await expect(control(page, 'Previous')).toBeHidden();
    const firstPage = await results(page).locator('.cell-code').allTextContents();
    await results(page).nth(0).click();
    await results(page).nth(3).click();

    await control(page, 'Next').click();
    await expect(results(page).first()).toBeVisible();
    const [later = ''] = await results(page).locator('.cell-code').allTextContents();
    expect(firstPage).not.toContain(later);
    await results(page).first().click();
    // Picks are listed in the order they were made: the first and fourth of page one, then the
    // first of page two.
    await expect(pickedCodes(page)).toHaveText([firstPage[0] ?? '', firstPage[3] ?? '', later]);
    await expectFitsEveryWidth(page);

    // A double click may remove only the entry it started on. The third pick moves up into that
    // place and must survive the second click.
    await control(page, 'Click To Remove').nth(1).dblclick();
    await control(page, 'Previous').click();
    // Back on page one, the fourth row has lost its mark and only the first still has it.
    await expect(page.locator('.row-picked .cell-code')).toHaveText(firstPage.slice(0, 1));
    await control(page, 'Use Search').click();
    await expect(page.getByRole('dialog')).toHaveCount(0);
    // The array is copied only now, after the dialog has closed and the picks have been delivered.
    const rows = await handedBack.jsonValue();
    expect(rows.map((row) => row[`${type.toLowerCase()}_code`])).toEqual([firstPage[0], later]);
  });
}

test('the keyboard keeps its place through searching, paging, picking and removing', async ({ page }) => {
  const press = async (...keys: string[]) => {
    for (const key of keys) await page.keyboard.press(key);
  };
  await openPalette(page, 'Medicine');
  await searchFor(page, 'no such medicine');
  await expect(page.getByRole('alert')).toHaveText('No results found for selected search criteria.');
  // From the search field, two tabs and Enter lead back to a search that is ready for typing.
  await press('Tab', 'Tab', 'Enter');
  await searchFor(page, 'tab');
  await expect(results(page)).toHaveCount(10);

  await press('Tab', 'Tab', 'Tab', 'Enter');
  await expect(control(page, 'Previous')).toBeVisible();
  // Previous has just appeared in front of Next, yet the focus stays on Next, so one Shift+Tab
  // reaches it.
  await expect(control(page, 'Next')).toBeFocused();
  await press('Shift+Tab', 'Enter');
  // Page one has no Previous button, so the focus moves to the first result instead of vanishing
  // with the button.
  await expect(results(page).first()).toBeFocused();

  // Enter picks the first row, the arrow moves down, and Space picks the second.
  await press('Enter', 'ArrowDown', 'Space');
  await expect(results(page).nth(1)).toBeFocused();
  await expect(pickedCodes(page)).toHaveCount(2);
  await press('Tab', 'Enter');
  // One of two picks is gone and the focus is on the remaining remove button. Removing that one as
  // well sends the focus back to the results.
  await expect(control(page, 'Click To Remove')).toBeFocused();
  await press('Enter');
  await expect(results(page).first()).toBeFocused();
  await press('Escape');
  await expect(page.getByRole('dialog')).toHaveCount(0);
});

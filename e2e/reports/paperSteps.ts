/** What tests do with a print-out. A browser without a screen has no print dialog, so the print window is caught. */
import type { Locator, Page } from '@playwright/test';
import { expect } from '../fixtures';
import { printToSheets, type Sheet } from '../pdf';

/** Does what prints, and gives a page with the document that the print window printed, laid out for paper. */
export async function printed(page: Page, action: () => Promise<unknown>): Promise<Page> {
  const caught = await page.evaluateHandle(() => {
    const open = window.open;
    const document = new Promise<string>((resolve) => {
      window.open = (...args) => {
        const opened = open(...args);
        if (!opened) return null;
        window.open = open;
        opened.print = () => resolve(opened.document.documentElement.outerHTML);
        return opened;
      };
    });
    return { document };
  });
  await action();
  const body = `<!doctype html>${await caught.evaluate(({ document }) => document)}`;

  const paper = await page.context().newPage();
  await paper.route('**/paper', (route) => route.fulfill({ contentType: 'text/html', body }));
  await paper.emulateMedia({ media: 'print' });
  // A4 within the narrowest margins that a paper has.
  await paper.setViewportSize({ width: 680, height: 990 });
  await paper.goto('/paper');
  await paper.evaluate(() => document.fonts.ready);
  await page.bringToFront();
  return paper;
}

/** The value beside or under a label of the paper. */
export const factOf = (paper: Page, label: string): Locator =>
  paper.locator('.facts > div:visible', { has: paper.locator('dt').getByText(label, { exact: true }) }).locator('dd');

/** The words in a table's cells that are broken over two lines. */
function tornWords(): string[] {
  const texts = document.createTreeWalker(document.body, NodeFilter.SHOW_TEXT);
  const range = document.createRange();
  const torn: string[] = [];
  for (let node = texts.nextNode(); node; node = texts.nextNode()) {
    if (!node.parentElement?.closest('.cell')) continue;
    for (const { 0: word, index } of (node.textContent ?? '').matchAll(/[\p{L}\d.]+/gu)) {
      range.setStart(node, index);
      range.setEnd(node, index + word.length);
      if (new Set([...range.getClientRects()].map(({ top }) => top)).size > 1) torn.push(word);
    }
  }
  return torn;
}

/** No control, placeholder, cut column or torn word, and every row whole on one sheet. Gives the sheets. */
export async function expectFitForPaper(paper: Page): Promise<Sheet[]> {
  await expect(paper.locator('button:visible, input:visible, select:visible')).toHaveCount(0);
  expect(await paper.locator('body').innerText()).not.toMatch(/%\w+%|undefined|NaN/);
  const isCut = await paper.evaluate(
    () =>
      document.documentElement.scrollWidth > innerWidth ||
      [...document.querySelectorAll('.cell')].some((cell) => cell.getBoundingClientRect().right > innerWidth + 1),
  );
  expect(isCut, 'something is cut off').toBe(false);
  expect(await paper.evaluate(tornWords), 'torn words').toEqual([]);

  const sheets = await printToSheets(paper);
  for (const row of await paper.locator('.bill-item:visible > .cell-main').allInnerTexts()) {
    const text = row.replace(/\s/g, '');
    expect(
      sheets.some((sheet) => sheet.text.includes(text)),
      `${row} is on one sheet`,
    ).toBe(true);
  }
  return sheets;
}

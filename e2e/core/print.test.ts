/*
 * Runs the app's print helper on a small piece of markup and looks at the window that it opens.
 * The helper is called in the page through the utils that addUtils puts there, after the login in
 * beforeEach, and its print window is seen either by replacing window.open or by waiting for the
 * popup. The last test needs no print window: it switches the dashboard itself to print media.
 */
import { headingRow, row } from '../../src/views/core/parts';
import { expect, test } from '../fixtures';
import { addUtils, logIn, type UtilsScope } from '../steps';

const columns = [
  { label: 'Patient', value: 'Zoë Naidoo' },
  { label: 'Total', value: 'R450.00' },
];
const statement = `
  <div id="print-logo"><img src="./bin/images/bureau-info-png.png" alt=""></div>
  <ul class="list">${headingRow(columns)}${row(columns)}</ul>
  <p class="display-none">Hidden</p>
  <button class="button">Print</button>`;

test.beforeEach(async ({ page }) => {
  await logIn(page);
  await addUtils(page);
});

test('the print window prints with its styles, font and pictures there, then closes and calls back', async ({
  page,
  context,
}) => {
  const outcome = await page.evaluate(async (markup) => {
    // In a document that loads nothing, so that the print window is the first to ask for the picture.
    const el = document.implementation.createHTMLDocument().body;
    el.innerHTML = markup;
    const printed: object[] = [];
    const open = window.open;
    let opened: Window | null = null;
    // A browser without a screen has no print dialog: note what it would have been given.
    window.open = (...args) => {
      // The real window is opened and only its print is replaced, before the helper gets hold of
      // it, so loading, styling and closing stay genuine.
      opened = open(...args);
      const paper = opened?.document;
      if (!opened || !paper) return null;
      // Everything is noted inside the call to print, so what arrives a moment later counts as
      // missing. The logo's width is 0 while the picture has not loaded, because styles alone
      // could already give the element its width.
      opened.print = () =>
        printed.push({
          shown: [...paper.querySelectorAll('.cell, p, button')]
            .filter((el) => el.checkVisibility())
            .map((el) => el.textContent),
          logoWidth: paper.images[0]?.naturalWidth && paper.images[0].width,
          fonts: [...paper.fonts].map(({ family, status }) => `${family} ${status}`),
        });
      return opened;
    };
    // The helper answers by callback. Its arguments are kept as a list, so the test sees both the
    // null and the 'quote' that was passed in.
    const answer = await new Promise((resolve) =>
      (window as UtilsScope).utils.print.handleDoPrint(el, 'quote', (...args) => resolve(args)),
    );
    return { printed, answer };
  }, statement);

  // A single entry means that print was called once. The headings come before the values, and
  // neither "Hidden" nor the button's "Print" is among the visible texts.
  expect(outcome).toEqual({
    printed: [{ shown: ['Patient', 'Total', 'Zoë Naidoo', 'R450.00'], logoWidth: 150, fonts: ['Inter loaded'] }],
    answer: [null, 'quote'],
  });
  // Polled, because the window may still be closing when the callback comes. The page that is left
  // is the opener.
  await expect.poll(() => context.pages().length).toBe(1);
});

test.describe('in another browser than Chrome', () => {
  // Only the user agent string differs here; the browser that runs the test stays the same.
  test.use({ userAgent: 'Mozilla/5.0 Gecko/20100101 Firefox/130.0' });

  test('the window stays open, and the next document replaces the last', async ({ page, context }) => {
    const print = (text: string) =>
      page.evaluate((textContent) => {
        (window as UtilsScope).utils.print.handleDoPrint(Object.assign(document.createElement('p'), { textContent }));
      }, text);

    // The wait for the popup starts before the call that opens it, or the event could pass
    // unheard.
    const [printWindow] = await Promise.all([page.waitForEvent('popup'), print('First')]);
    await expect(printWindow.locator('body')).toHaveText('First');
    await print('Second');
    await expect(printWindow.locator('body')).toHaveText('Second');
    // The opener and one print window: the second document went into the window of the first.
    expect(context.pages()).toHaveLength(2);
  });
});

test('a screen on paper is its content without the menu and the bars', async ({ page }) => {
  await page.emulateMedia({ media: 'print' });
  await expect(page.locator('#dashboard-welcome')).toBeVisible();
  await expect(page.locator('header:visible, footer:visible')).toHaveCount(0);
});

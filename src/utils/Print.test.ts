/*
 * Checks both ways of printing: the page itself with its bottom bar hidden, and markup written
 * into a separate window. For the latter, `window.open` and `fetch` are replaced before each test.
 * `print` starts the work and waits a moment, after which the window's document, its mocks and the
 * error console show how far it came.
 */
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { click, consoleLines, host, texts } from '../test/page';
import { handleDoPrint, handleDoPrintStatic } from './Print';
import { controller } from './registry';

// `cb` of the print window tests is created once for all of them, so its calls must be cleared for
// the "exactly once" checks to hold.
afterEach(() => {
  vi.restoreAllMocks();
  vi.clearAllMocks();
});

it('hides the bottom bar while the page prints, and calls back for that print alone', () => {
  document.body.innerHTML = '<div id="layout-qov-bottombar"></div>';
  const isHidden = () => document.querySelector('.display-none') !== null;
  // The mock returns whether the bar is hidden at the moment of printing, which could not be seen
  // afterwards.
  const print = vi.spyOn(window, 'print').mockImplementation(isHidden);
  const cb = vi.fn();
  handleDoPrintStatic(cb);
  expect(print).toHaveReturnedWith(true);
  expect(cb).not.toHaveBeenCalled();

  window.onafterprint?.(new Event('afterprint'));
  // The handler removes itself on its first run, so this second event finds none.
  window.onafterprint?.(new Event('afterprint'));
  expect(isHidden()).toBe(false);
  expect(cb).toHaveBeenCalledOnce();
});

describe('the print window', () => {
  const cb = vi.fn();
  // Long enough for the mocked fetches and promises, and far below the five seconds after which
  // printing goes ahead without fonts.
  const settle = () => new Promise((resolve) => setTimeout(resolve, 20));
  let fonts: { ready?: Promise<void> };
  let printWindow: { document: Document; closed: boolean; print(): void; close(): void };

  function print(userAgent = 'Chrome/140') {
    vi.spyOn(navigator, 'userAgent', 'get').mockReturnValue(userAgent);
    const el = host();
    el.innerHTML = '<p>Statement</p>';
    handleDoPrint(el, 'quote', cb);
    // Emptied at once, while the style sheets are still being fetched: the markup must have been
    // read before that.
    el.innerHTML = '';
    return settle();
  }

  beforeEach(() => {
    // The page holds this same object, so a test can still set `ready` before it prints. Left
    // undefined, it counts as settled.
    fonts = {};
    const page = Object.assign(document.implementation.createHTMLDocument(), { fonts });
    printWindow = { document: page, closed: false, print: vi.fn(), close: vi.fn() };
    vi.spyOn(window, 'open').mockReturnValue(printWindow as Window);
    vi.spyOn(globalThis, 'fetch').mockImplementation(
      async (address) => new Response(String(address).includes('print') ? 'b{}' : 'a{src:url(./inter.woff2)}'),
    );
  });

  it('gets the markup and both sheets, and prints once the fonts are there', async () => {
    let fontsLoaded = () => {};
    fonts.ready = new Promise((resolve) => {
      fontsLoaded = resolve;
    });
    await print();
    expect(printWindow.document.body.innerHTML).toBe('<p>Statement</p>');
    // The font's address is resolved against the sheet's folder, not the page's, and the sheets
    // keep their order.
    expect(printWindow.document.querySelector('style')?.textContent).toBe(
      `a{src:url("${location.origin}/bin/build/inter.woff2")}\nb{}`,
    );
    expect(printWindow.print).not.toHaveBeenCalled();

    fontsLoaded();
    await settle();
    expect(printWindow.print).toHaveBeenCalledBefore(vi.mocked(printWindow.close));
    expect(cb).toHaveBeenCalledExactlyOnceWith(null, 'quote');
  });

  it('stays open for the user outside Chrome', async () => {
    await print('Firefox/140');
    expect(printWindow.document.body.textContent).toBe('Statement');
    for (const step of [printWindow.print, printWindow.close, cb]) expect(step).not.toHaveBeenCalled();
  });

  it('that was refused opens within the click on "Print", and the dialog beneath stays', async () => {
    controller('Lightbox').setViewFullscreen('<h2>Statement</h2>');
    // Refuses one window for each of the two `print` calls below. The click on "Print" then gets
    // the real mock window.
    vi.mocked(window.open).mockReturnValueOnce(null).mockReturnValueOnce(null);
    await print();
    click('Go Back');
    expect(texts('dialog h2')).toEqual(['Statement']);

    await print();
    expect(texts('dialog h2')).toEqual(['Statement', 'The Document Could Not Be Printed.']);
    click('Print');
    // Checked without waiting: the page must be written in the same turn as the click.
    expect(printWindow.document.body.textContent).toBe('Statement');
    await settle();
    expect(cb).toHaveBeenCalledExactlyOnceWith(null, 'quote');
    expect(texts('dialog h2')).toEqual(['Statement']);
    expect(consoleLines()).toEqual([]);
  });

  // The arrangements are functions because the table is built before `beforeEach` has mocked
  // `fetch`. Either failure stops the work before a window is opened, so the body stays empty.
  it.each([
    ['a missing sheet', () => vi.mocked(fetch).mockResolvedValueOnce(new Response('', { status: 404 })), '404'],
    ['a lost connection', () => vi.mocked(fetch).mockRejectedValue(new TypeError('offline')), 'offline'],
  ])('reports %s', async (_, arrange, reason) => {
    arrange();
    await print();
    expect(consoleLines()).toEqual([expect.stringContaining(reason)]);
    expect(printWindow.document.body.textContent).toBe('');
    expect(cb).not.toHaveBeenCalled();
  });
});

import type { Callback } from '../models';
import { find } from '../toolkit';
import { setViewError } from './Error';
import { controller } from './registry';
import { escapeText } from './Viewmodel';

const STYLE_SHEETS = ['./bin/build/build.min.css', './bin/build/build.print.min.css'];
/** A picture or font that takes longer is left out: the user is waiting for the print dialog. */
const LOAD_LIMIT_MS = 5000;
const UNLOAD_WARNING =
  'Warning... \nPlease select "Stay on this Page" option and use the\nCancel button instead to close the Print Preview Window.\n';

/** Prints the page as it is shown, without the bottom bar. */
export function handleDoPrintStatic(cb?: (() => void) | null): void {
  const bottomBar = document.getElementById('layout-qov-bottombar');
  bottomBar?.classList.add('display-none');
  window.onafterprint = () => {
    window.onafterprint = null;
    bottomBar?.classList.remove('display-none');
    cb?.();
  };
  window.print();
}

/**
 * Puts the element's markup into the print window. Chrome then prints it, closes it and calls back with the argument.
 * Other browsers do not wait for the print dialog, so there the window stays open for the user and nothing calls back.
 * A failure goes to the error console, also without a call back.
 */
export function handleDoPrint<T>(el: Element, argument: T | null = null, cb?: Callback<T> | null): void {
  const markup = el.innerHTML;
  const foot = el.querySelector<HTMLElement>('[data-running-foot]')?.dataset.runningFoot;
  paperStyles().then((styles) => {
    const page = `<!doctype html>${pageStart(foot)}<style>${styles}</style></head><body>${markup}</body></html>`;
    openAndPrint(page, () => cb?.(null, argument));
  }, reportFailure);
}

/**
 * The running foot says on every sheet whose it is. It is also the title: a saved PDF is named after that, and a
 * browser that cannot write in the margins prints it there by itself.
 */
function pageStart(runningFoot = ''): string {
  const foot = runningFoot.replace(/\s+/g, ' ').trim();
  const style = escapeText(`--running-foot: ${JSON.stringify(foot)}`);
  return `<html lang="en-ZA" style="${style}"><head><meta charset="utf-8"><title>${escapeText(foot || 'Orbenta')}</title>`;
}

const reportFailure = (error: Error) => setViewError(`%stringz_print_failed% ${error.message}`);

/** A browser refuses a window that opens long after the last click. The user is then asked for one more. */
function openAndPrint(page: string, onPrinted: () => void): void {
  const printWindow = window.open('', 'printwindow');
  if (printWindow) printIn(printWindow, page).then((printed) => printed && onPrinted(), reportFailure);
  else controller('Print').setViewBlocked(() => openAndPrint(page, onPrinted));
}

async function printIn(printWindow: Window, page: string): Promise<boolean> {
  // Opening the document gives it this page's address, which is what the pictures' relative addresses need.
  printWindow.document.open();
  printWindow.document.write(page);
  printWindow.document.close();
  if (!navigator.userAgent.toLowerCase().includes('chrome')) return false;

  await picturesAndFonts(printWindow.document);
  if (printWindow.closed) return false;
  printWindow.onbeforeunload = () => UNLOAD_WARNING;
  printWindow.print();
  printWindow.onbeforeunload = null;
  printWindow.close();
  return true;
}

/** All that a page needs to look as it does on paper. */
export const paperStyles = async (): Promise<string> => (await Promise.all(STYLE_SHEETS.map(fetchStyles))).join('\n');

/** The sheet's text with its addresses made absolute: once inlined, it no longer stands in its own folder. */
async function fetchStyles(path: string): Promise<string> {
  const address = new URL(path, document.baseURI);
  const response = await fetch(address);
  if (!response.ok) throw new Error(`${path} - ${response.status}`);
  return (await response.text()).replace(
    /url\((["']?)([\w./-]+)\1\)/g,
    (_, __, relative: string) => `url("${new URL(relative, address)}")`,
  );
}

function picturesAndFonts(page: Document): Promise<unknown> {
  // Fonts are asked for only when the text is laid out, which measuring forces.
  page.body.getBoundingClientRect();
  return Promise.race([
    Promise.allSettled([page.fonts.ready, ...Array.from(page.images, (picture) => picture.decode())]),
    new Promise((resolve) => setTimeout(resolve, LOAD_LIMIT_MS)),
  ]);
}

/** Makes the markup the content of the print region, which it answers. Without any, it empties the region. */
export function setPrintRegion(markup = ''): HTMLElement {
  const region = find(document, '#print');
  region.innerHTML = markup;
  return region;
}

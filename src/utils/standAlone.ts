import { findAll } from '../toolkit';
import { convertImageToBase64 } from './File';
import { paperStyles } from './Print';

const words = (...lines: string[]) => lines.flatMap((line) => line.split(' '));

/** What shows on paper. Each property stands after those that its value is measured by. */
const PROPERTIES = words(
  'color font-family font-size font-weight font-variant-numeric line-height letter-spacing text-align text-transform',
  'white-space overflow-wrap vertical-align list-style-type display box-sizing width min-width max-width height',
  'min-height max-height margin padding border-top border-right border-bottom border-left border-radius',
  'border-collapse border-spacing background-color break-before break-after break-inside',
);
/** These mean nothing to the rows and cells of a table, of which a list may have thousands. */
const BOX_PROPERTIES = words(
  'overflow object-fit flex flex-flow order gap align-items align-content align-self justify-content',
  'grid-template-columns grid-column',
);

/** Controls, icons, and what only a screen reader reads. */
const NOT_FOR_PAPER = 'button, input, select, textarea, script, svg, .screen-reader-only';
const KEPT_ATTRIBUTES = ['src', 'alt', 'colspan', 'rowspan', 'scope'];

/** The styles that have been worked out, by all that they depend on: the rows of a list are mostly alike. */
type Known = Map<string, { className: string; rules: string }>;

/**
 * What the element shows, as a page that needs no other file and names none. Its reader may be a mail program or a
 * maker of PDFs that knows no style sheet of today, so each element has its style spelt out, as it is on A4 paper.
 */
export async function standAlone(report: Element, isLandscape = false): Promise<string> {
  const markup = withPictures(report).innerHTML;
  // What is only for the screen must not apply, and no browser is of the type "tty".
  const styles = (await paperStyles())
    .replaceAll('@media print', '@media all')
    .replaceAll('@media screen', '@media tty');
  const frame = document.createElement('iframe');
  frame.style.width = isLandscape ? '277mm' : '190mm';
  document.body.append(frame);
  const page = frame.contentDocument as Document;
  page.open();
  // Of what is not laid out, the browser tells the styles as they were meant: "50%", and not so many pixels.
  page.write(`<!doctype html><html style="display: none"><style>${styles}</style><body>${markup}</body></html>`);
  page.close();

  // The copy grows where no style sheet reaches, so that whatever it lacks there must be spelt out.
  const bare = page.documentElement.appendChild(page.createElement('div'));
  bare.style.all = 'initial';
  const copy = bare.attachShadow({ mode: 'open' }).appendChild(page.createElement('div'));
  copyInto(copy, page.body, new Map());
  frame.remove();
  const head = `<meta charset="utf-8"><title>Orbenta</title><style>${takeStyles(copy)}</style>`;
  return `<!doctype html><html lang="en-ZA"><head>${head}</head><body>${copy.outerHTML}</body></html>`;
}

/** A copy whose pictures are data addresses. One that has not loaded is left out. */
function withPictures(report: Element): Element {
  const copy = report.cloneNode(true) as Element;
  const originals = findAll<HTMLImageElement>(report, 'img');
  for (const [i, picture] of findAll<HTMLImageElement>(copy, 'img').entries()) {
    const original = originals[i];
    if (picture.src.startsWith('data:')) continue;
    if (original?.naturalWidth) picture.src = convertImageToBase64(original);
    else picture.remove();
  }
  return copy;
}

function copyInto(copy: HTMLElement, el: Element, known: Known): void {
  const style = getComputedStyle(el);
  copyStyle(copy, style, known);
  copyContent(copy, el, known);
  if (style.display.endsWith('flex')) setGaps(copy, style);
}

function copyContent(copy: HTMLElement, el: Element, known: Known): void {
  const before = getComputedStyle(el, '::before');
  const [, text] = before.content.match(/^"([^"]*)"$/) ?? [];
  if (text !== undefined) {
    const span = copy.appendChild(document.createElement('span'));
    span.textContent = text;
    copyStyle(span, before, known);
  }
  for (const node of el.childNodes) {
    if (node.nodeType === Node.TEXT_NODE) copy.append(node.textContent ?? '');
    if (node.nodeType !== Node.ELEMENT_NODE) continue;
    const inner = node as HTMLElement;
    const { display } = getComputedStyle(inner);
    if (display === 'none' || inner.matches(NOT_FOR_PAPER)) continue;
    if (display === 'contents') copyContent(copy, inner, known);
    else {
      const innerCopy = copy.appendChild(inner.cloneNode() as HTMLElement);
      for (const name of inner.getAttributeNames()) {
        if (!KEPT_ATTRIBUTES.includes(name)) innerCopy.removeAttribute(name);
      }
      copyInto(innerCopy, inner, known);
    }
  }
}

function copyStyle(copy: HTMLElement, wanted: CSSStyleDeclaration, known: Known): void {
  const isOfTable = wanted.display.startsWith('table');
  const names = isOfTable ? PROPERTIES : [...PROPERTIES, ...BOX_PROPERTIES];
  // A legend's text is painted in another colour than its dot.
  const values = names.map((name) => wanted.getPropertyValue(name === 'color' ? '-webkit-text-fill-color' : name));
  const key = [copy.parentElement?.className, copy.localName, ...values].join();
  const same = known.get(key);
  if (same) {
    copy.className = same.className;
    copy.style.cssText = same.rules;
    return;
  }
  const given = getComputedStyle(copy);
  for (const [i, value] of values.entries()) {
    const name = names[i] ?? '';
    if (value !== given.getPropertyValue(name)) copy.style.setProperty(name, value);
  }
  // Many makers of PDFs break a block over two sheets, but no column of boxes.
  if (wanted.display === 'flex' && wanted.flexDirection === 'column') copy.style.display = 'block';
  copy.className = `s${known.size}`;
  known.set(key, { className: copy.className, rules: copy.style.cssText });
}

/** As margins, which are older than gaps. Boxes that fill their lines keep the gaps: margins would leave uneven ends. */
function setGaps(copy: HTMLElement, { flexDirection, flexWrap, rowGap, columnGap }: CSSStyleDeclaration): void {
  const items = findAll(copy, ':scope > *');
  if (flexWrap !== 'nowrap' && items.some((item) => getComputedStyle(item).flexGrow !== '0')) return;
  const [side, gap] = flexDirection === 'column' ? ['margin-bottom', rowGap] : ['margin-right', columnGap];
  copy.style.columnGap = '0';
  for (const item of items.slice(0, -1)) {
    const margin = Number.parseFloat(getComputedStyle(item).getPropertyValue(side)) + Number.parseFloat(gap);
    if (margin) item.style.setProperty(side, `${margin}px`);
  }
}

/** Leaves each element a class in place of its style, and answers the style sheet. */
function takeStyles(page: HTMLElement): string {
  const classes = new Map<string, string>();
  for (const el of [page, ...findAll(page, '*')]) {
    const rules = el.getAttribute('style') ?? '';
    const name = classes.get(rules) ?? `s${classes.size}`;
    classes.set(rules, name);
    el.removeAttribute('style');
    el.className = name;
  }
  const sheet = [...classes].map(([rules, name]) => `.${name}{${rules}}`).join('\n');
  // The older words for the same.
  return sheet
    .replace(/ break-/g, ' page-break-')
    .replace(/(align-items|justify-content): (start|end)/g, '$1: flex-$2');
}

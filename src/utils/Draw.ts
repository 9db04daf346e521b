/** The steps by which markup reaches the page: fill the structure, bind the data, resolve the keys, enhance. */
import { enhance, find, parse, searchList } from '../toolkit';
import { List } from '../views/core/List';
import { colorOrange } from './Colors';
import { bindStringsToUi } from './Stringz';
import { binderOf } from './Viewmodel';

/** Replaces structural placeholders with markup, unescaped. Data goes in by binding, or through `escapeText`. */
export function fill(template: string, parts: Record<string, string>): string {
  const placeholders = new RegExp(`%(${Object.keys(parts).join('|')})%`, 'g');
  return template.replace(placeholders, (placeholder, name: string) => parts[name] ?? placeholder);
}

/** A template object's wrapper around its content, or around other markup. */
export function wrapped(view: { wrapper: string; content?: string }, content = view.content ?? ''): string {
  return view.wrapper.replace(/%\w+-content%/, () => content);
}

/** A line icon of the icon set, as it stands at the head of a row. */
export const listIcon = (icon: string, svg_color = colorOrange): string =>
  fill(icon, { class: 'list-item-image', svg_color });

const drawn = (markup: string, data?: object) => parse(bindStringsToUi(data ? binderOf(markup)(data) : markup));

/** Makes the markup the element's content, with the data bound into it. The data is not changed. */
export function draw(el: Element, markup: string, data?: object): void {
  el.replaceChildren(drawn(markup, data));
}

/** Leaves `el` with one new, empty child to draw into. Answers that are still out for the one before are dropped. */
export function freshHost(el: Element): HTMLElement {
  const host = document.createElement('div');
  el.replaceChildren(host);
  return host;
}

/** Adds to the element's content as `draw` does, without touching what is there. */
export function drawMore(el: Element, markup: string, data?: object): void {
  el.append(drawn(markup, data));
}

export interface ListDrawing {
  rows: readonly object[];
  /** The template of one row. */
  item: string;
  /** The heading row. */
  headings?: string;
  /** Holds "%list-items%" inside a list element; the shared list frame unless given. */
  frame?: string;
  /** Add the rows to the list that is in the element already. */
  append?: boolean;
}

/** Finished markup, keys resolved, which goes into the page as it is: a long list is parsed once and never moved. */
function markupOf(frame: string, headings: string, { rows, item }: ListDrawing): string {
  const bind = binderOf(item, bindStringsToUi);
  const [before = '', after = ''] = bindStringsToUi(frame).split('%list-items%');
  let markup = before + bindStringsToUi(headings);
  for (const row of rows) markup += bind(row);
  return markup + after;
}

/** Draws rows as a list or table. The rows are not changed, so they stay fit to be summed or sent. */
export function drawList(el: Element, drawing: ListDrawing): void {
  const { headings = '', frame = List.list, append } = drawing;
  if (append) find(el, 'ul').insertAdjacentHTML('beforeend', markupOf('', '', drawing));
  else el.innerHTML = markupOf(frame, headings, drawing);
  enhance(el);
}

const PAGES_TOGETHER = 10;

/** Where the next page of a list goes. */
function groupIn(list: Element): Element {
  const last = list.lastElementChild?.matches('.list-pages') && find(list.lastElementChild, 'ul');
  if (last && last.childElementCount < PAGES_TOGETHER) return last;
  list.append(parse(List.listPages));
  return groupIn(list);
}

/**
 * Draws one page of a list that may grow very long. A later page is added as one block, which the browser passes
 * over as a whole while it is out of sight; loose rows it would go through one by one, each time that any are added. It
 * goes through the blocks in the same way, so that these stand in groups. Gives the element that holds the new rows.
 */
export function drawPage(el: Element, page: ListDrawing): Element {
  if (!page.append) {
    drawList(el, page);
    return el;
  }
  const list = find(el, 'ul');
  const group = groupIn(list);
  group.append(parse(markupOf(List.listPage, '', page)));
  const added = group.lastElementChild ?? el;
  // Looked for in all of `el`, it would cost each page a walk through those before it.
  const box = list.previousElementSibling as HTMLInputElement | null;
  if (box?.matches('.list-box') && box.value) searchList(box, added);
  return added;
}

/** Ends the list in `el` with its totals row. */
export function drawTotals(el: Element, template: string, totals: object): void {
  drawMore(find(el, 'ul'), template, totals);
}

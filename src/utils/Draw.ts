/** The steps by which markup reaches the page: fill the structure, bind the data, resolve the keys, enhance. */
import { find, parse } from '../toolkit';
import { List } from '../views/core/List';
import { bindStringsToUi } from './Stringz';
import { bindDataToListUi, copyOf } from './Viewmodel';

/** Replaces structural placeholders with markup, unescaped. Data goes in by binding, or through `escapeText`. */
export function fill(template: string, parts: Record<string, string>): string {
  const placeholders = new RegExp(`%(${Object.keys(parts).join('|')})%`, 'g');
  return template.replace(placeholders, (placeholder, name: string) => parts[name] ?? placeholder);
}

/** Makes the markup the element's content. */
export function draw(el: Element, markup: string): void {
  el.replaceChildren(parse(bindStringsToUi(markup)));
}

/** Adds the markup to the element's content, without touching what is there. */
export function drawMore(el: Element, markup: string): void {
  el.append(parse(bindStringsToUi(markup)));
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

/** Draws rows as a list or table. It binds copies, so the rows stay fit to be summed or sent. */
export function drawList(el: Element, { rows, item, headings = '', frame = List.list, append }: ListDrawing): void {
  const items = bindDataToListUi(rows.map(copyOf), null, item);
  if (append) drawMore(find(el, 'ul'), items);
  else draw(el, fill(frame, { 'list-items': headings + items }));
}

/**
 * Draws one page of a list that may grow very long. A later page is added as one block, which the browser passes
 * over as a whole while it is out of sight; loose rows it would go through one by one, each time that any are added.
 */
export function drawPage(el: Element, page: ListDrawing): void {
  if (page.append) drawMore(find(el, 'ul'), bindDataToListUi(page.rows.map(copyOf), List.listPage, page.item));
  else drawList(el, page);
}

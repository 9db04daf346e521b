/**
 * A list or a row of tabs is one stop of the Tab key, with the arrow keys inside it. It is all worked out from the page
 * at the moment of the key, so rows need no preparation and may come and go. Where there is anything to type into, the
 * arrow keys are the browser's.
 */
import { findAll, focusSelected, keptFor } from './dom';

const LIST = '.list:not(.list .list)';
const ROW = 'li';
/** What is typed into or chosen from. A list that has any is a form, through which Tab goes as through any other. */
const FIELD = 'input:not([type="checkbox"], [type="radio"]), select, textarea';
const STOP = `[data-click]:not([data-click=""]), a[href], button, summary, input, ${FIELD}`;
const STRIP_ITEM = '.menu-item, .menu-tab-item';
const CURRENT = '[aria-current]:not([aria-current="false"])';
const PAGE_OF_ROWS = 10;

const isUsable = (el: HTMLElement) => !el.closest('.display-none, [inert]') && !el.matches(':disabled');

const stopsOf = (root: Element) => [root, ...findAll(root, STOP)].filter((el): el is HTMLElement => el.matches(STOP));

/** Leaves each list one stop: where the focus is, else its current item, else its first. */
function narrowStops(): void {
  for (const list of findAll(document, LIST)) {
    if (list.querySelector(FIELD)) continue;
    const stops = stopsOf(list);
    const only =
      stops.find((el) => el === document.activeElement) ??
      stops.find((el) => el.matches(CURRENT) && isUsable(el)) ??
      stops.find(isUsable);
    for (const el of stops) {
      const tabIndex = el === only ? 0 : -1;
      if (el.tabIndex !== tabIndex) el.tabIndex = tabIndex;
    }
  }
}

function stepped<T>(items: T[], from: T, step: number): T | undefined {
  return items[Math.max(0, Math.min(items.length - 1, items.indexOf(from) + step))];
}

const ENDS: Record<string, number> = { Home: -Infinity, End: Infinity };
const ACROSS: Record<string, number> = { ArrowLeft: -1, ArrowRight: 1 };
const DOWN: Record<string, number> = { ArrowUp: -1, ArrowDown: 1, PageUp: -PAGE_OF_ROWS, PageDown: PAGE_OF_ROWS };

const resultsOf = new WeakMap<Element, () => HTMLElement | undefined>();

/**
 * Lets Down lead from a search input, or from any in a form, into its results. `results` gives the element that holds
 * them, unless they were found for another text than what is typed now.
 */
export function leadDown(search: Element, results: () => HTMLElement | undefined): void {
  resultsOf.set(search, results);
}

/** The search input from which a list was entered. Up from its first row leads back there, and so does typing. */
const cameFrom = new WeakMap<Element, HTMLElement>();

function firstResult(results: Element, input: HTMLElement): HTMLElement | undefined {
  const first = findAll(results, STOP).find(isUsable);
  const list = first?.closest(LIST);
  if (list) cameFrom.set(list, input);
  return first;
}

/** The result to which an Enter has led, until an arrow key or Tab is used. */
let ledTo: HTMLElement | undefined;

/** Leads from a search input to the first of its results. */
export function focusResults(results: HTMLElement, input: HTMLElement): void {
  ledTo = firstResult(results, input);
  ledTo?.focus();
}

function withinList(list: Element, el: HTMLElement, key: string): HTMLElement | undefined {
  const stops = stopsOf(list).filter(isUsable);
  if (el.matches(STRIP_ITEM)) {
    const step = ACROSS[key] ?? ENDS[key];
    return step ? stepped(stops, el, step) : undefined;
  }

  const rowOf = (stop: HTMLElement) => stop.closest(ROW);
  const beside = stops.filter((stop) => rowOf(stop) === rowOf(el));
  if (ACROSS[key]) return stepped(beside, el, ACROSS[key]);

  const step = DOWN[key] ?? ENDS[key];
  if (!step) return undefined;
  const row = stepped([...new Set(stops.map(rowOf))], rowOf(el), step);
  if (row === rowOf(el)) return (key === 'ArrowUp' && cameFrom.get(list)) || el;
  const there = stops.filter((stop) => rowOf(stop) === row);
  return there[beside.indexOf(el)] ?? there.at(-1);
}

function targetOf(el: HTMLElement, key: string): HTMLElement | undefined {
  if (el.matches(FIELD)) {
    if (key !== 'ArrowDown') return undefined;
    const results = el.matches('.list-box') ? el.nextElementSibling : keptFor(resultsOf, el)?.();
    return results ? firstResult(results, el) : undefined;
  }
  const list = el.closest(LIST);
  return list && !list.querySelector(FIELD) && el.matches(STOP) ? withinList(list, el, key) : undefined;
}

/** Whoever types on over the results has not seen them. The key goes into the input, in place of what was searched. */
function typeInSearch(row: HTMLElement, event: KeyboardEvent): void {
  const list = row.closest(LIST);
  const input = list && !row.matches(FIELD) && cameFrom.get(list);
  if (!(input instanceof HTMLInputElement)) return;
  focusSelected(input);
  if (event.key !== ' ') return;
  // It goes on with that text, and does not press the result.
  input.setSelectionRange(input.value.length, input.value.length);
  event.stopImmediatePropagation();
}

function moveFocus(event: KeyboardEvent): void {
  const { key, target } = event;
  const isStep = key in ENDS || key in ACROSS || key in DOWN;
  if (isStep || key === 'Tab') ledTo = undefined;
  if (key === 'Tab') return narrowStops();
  if (!(target instanceof HTMLElement)) return;
  if (event.defaultPrevented || event.altKey || event.ctrlKey || event.metaKey) return;
  if (key === ' ' ? target === ledTo : key.length === 1) return typeInSearch(target, event);
  if (!isStep || event.shiftKey) return;
  const next = targetOf(target, key);
  if (!next) return;
  event.preventDefault();
  next.focus();
  if (next instanceof HTMLInputElement) next.select();
}

const PAUSE_MS = 600;
let lastKeyAt = 0;

/** How long the user must still press no key to have paused. A dialog that opens sooner takes what is typed next. */
export function msUntilPause(): number {
  return Math.max(0, lastKeyAt + PAUSE_MS - performance.now());
}

export function listenForKeys(): void {
  const onAnyKey = (event: KeyboardEvent) => {
    if (event.key) lastKeyAt = performance.now();
    // Chromium fills in a saved login with a `keydown` that has no key, for which no listener is prepared.
    else event.stopImmediatePropagation();
  };
  document.addEventListener('keydown', onAnyKey, { capture: true });
  document.addEventListener('keydown', moveFocus);
}

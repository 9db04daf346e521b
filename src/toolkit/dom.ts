import { scrollToTop } from './standing';

const HIDDEN = 'display-none';

/** The element that a template promises. Ids repeat on this page, so search from the nearest root you hold. */
export function find<E extends HTMLElement = HTMLElement>(root: ParentNode, selector: string): E {
  const found = root.querySelector<E>(selector);
  if (!found) throw new Error(`Nothing matches ${selector}`);
  return found;
}

export function findAll<E extends HTMLElement = HTMLElement>(root: ParentNode, selector: string): E[] {
  return [...root.querySelectorAll<E>(selector)];
}

/** An element's text as its user sees it, and would type it: with one blank between two words. */
export const shownText = (el: Element): string => el.textContent.replace(/\s+/g, ' ');

/** What is kept for the element, or else for the nearest one around it. */
export function keptFor<T>(kept: WeakMap<Element, T>, el: Element | null): T | undefined {
  return el ? (kept.get(el) ?? keptFor(kept, el.parentElement)) : undefined;
}

/** An element, or the selector of one that may have left the page. */
export type Target = HTMLElement | string;

export function resolveTarget(target: Target): HTMLElement | null {
  return typeof target === 'string' ? document.querySelector(target) : target;
}

export function toggle(el: Element | null | undefined, visible: boolean): void {
  el?.classList.toggle(HIDDEN, !visible);
}

export function show(...els: (Element | null | undefined)[]): void {
  for (const el of els) toggle(el, true);
}

export function hide(...els: (Element | null | undefined)[]): void {
  for (const el of els) toggle(el, false);
}

/** Shows one step of a screen and hides its siblings. One that was not on show begins at its top. */
export function showOnly(el: Element): void {
  if (el.classList.contains(HIDDEN)) scrollToTop();
  for (const sibling of el.parentElement?.children ?? []) toggle(sibling, sibling === el);
}

/** Whether the focus has fallen back to the page, because what had it is gone. */
export const isFocusLost = (): boolean => document.activeElement === document.body;

/** Moves the focus to a heading or a region: a screen reader reads it out, and Tab goes on from there. */
export function focusPlace(el: HTMLElement | null | undefined): void {
  if (!el) return;
  el.tabIndex = -1;
  el.focus({ preventScroll: true });
}

export function focusScreen(): void {
  focusPlace(document.querySelector<HTMLElement>('#app h1'));
}

/** Leads into an input as Tab does. Unselected, what stands there would stay behind what is typed: a 2 before a 1 is 21. */
export function focusSelected(input: HTMLInputElement | null | undefined): void {
  input?.focus();
  input?.select();
}

export const isForFingers = (): boolean => matchMedia('(pointer: coarse)').matches;

/** Moves the focus to the box in which the user starts, except on a phone: its keyboard would cover the screen. */
export function focusFirstBox(box: HTMLElement): void {
  if (!isForFingers()) box.focus();
}

/** Takes the focus from the form's input, where a keyboard would cover what the form has found. */
export function lowerKeyboard(form: HTMLElement): void {
  if (isForFingers()) form.querySelector<HTMLElement>(':focus')?.blur();
}

/** Names a control of a row that has a `data-line`, wherever that row stands. */
function lineControl(control: HTMLElement): string | undefined {
  const line = control.closest<HTMLElement>('[data-line]')?.dataset.line;
  return line && `${line} ${control.id}`;
}

/**
 * Draws a region anew. If one of its controls had the focus, it keeps it, with the same selected: the user may be typing
 * there. If its line is gone, or lines have no names, the one of its kind that now stands in its place gets it.
 */
export function keepingFocus(el: HTMLElement, redraw: () => void): void {
  const { localName: kind } = document.activeElement ?? el;
  const controls = () => findAll(el, `${kind}:is(input, select, button):enabled`);
  const before = controls();
  const position = before.findIndex((control) => control.isSameNode(document.activeElement));
  const focused = before[position];
  const name = focused && lineControl(focused);
  const input = focused instanceof HTMLInputElement ? focused : undefined;
  // Once it leaves the page, it is tidied as if its user had left it.
  const { value: typed = '', selectionStart: start = null, selectionEnd: end = null } = input ?? {};
  redraw();
  if (!focused) return;
  const after = controls();
  const same = name && after.find((control) => lineControl(control) === name);
  const control = same || (after[position] ?? after.at(-1));
  if (control) control.focus({ preventScroll: true });
  else focusPlace(el);
  if (!(same instanceof HTMLInputElement) || end === null) return;
  // What now fills an empty input is not its user's.
  if (!typed) return same.select();
  // It is drawn without a blank at its end, and "1." as 1: more may follow.
  if (typed.trim() === same.value || Number(typed) === Number(same.value)) same.value = typed;
  same.setSelectionRange(start, end);
}

/** Scrolls a row sideways until its item is in the middle. The row is the item's offset parent. */
export function centreInRow(item: HTMLElement | undefined): void {
  const row = item?.parentElement;
  if (item && row) row.scrollLeft = item.offsetLeft - (row.clientWidth - item.offsetWidth) / 2;
}

let headerObserver: ResizeObserver | undefined;

/**
 * Keeps the style sheets told of the header's height, so that other things can stay in view below it, and its current
 * tab in view when a phone is turned.
 */
export function measureHeader(header: HTMLElement): void {
  headerObserver?.disconnect();
  headerObserver = new ResizeObserver(() => {
    const { height } = header.getBoundingClientRect();
    document.documentElement.style.setProperty('--measured-header-height', `${height}px`);
    centreInRow(findAll(header, '[aria-current="true"]')[0]);
  });
  headerObserver.observe(header);
}

/** Marks of the items those that are current, also with the classes if any are given. */
export function markCurrent(
  items: Element[],
  isCurrent: (item: Element, i: number) => boolean,
  ...classes: string[]
): void {
  items.forEach((item, i) => {
    const current = isCurrent(item, i);
    item.setAttribute('aria-current', String(current));
    for (const name of classes) item.classList.toggle(name, current);
  });
}

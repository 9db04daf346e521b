/**
 * The stack of open dialogs. Only the top one can be used: the rest of the page is inert beneath it.
 * `showModal` would do this too, but it also buries the date picker, the alert and the error console.
 */
import { findAll, focusPlace, focusScreen, isFocusLost } from './dom';

interface OpenDialog {
  el: HTMLElement;
  opener: Element | null;
}

let stack: OpenDialog[] = [];
let waiting: (() => void)[] = [];

function settle(): void {
  stack = stack.filter(({ el }) => el.isConnected);
  const top = stack.at(-1)?.el;
  for (const { el } of stack) el.toggleAttribute('inert', el !== top);
  document.getElementById('app')?.toggleAttribute('inert', top !== undefined);
  if (top) return;
  for (const cb of waiting) setTimeout(cb);
  waiting = [];
}

/** Calls back when no dialog is open any more, after what the last one has led to. */
export function afterDialogs(cb: () => void): void {
  waiting.push(cb);
}

function closeOnEscape(event: KeyboardEvent): void {
  if (event.key === 'Escape') stack.at(-1)?.el.querySelector<HTMLElement>('.close-cross')?.click();
}

/** An Enter that comes sooner after a dialog has opened was meant for what the user saw before. */
const TIME_TO_SEE_MS = 300;

/** Something has ended, and the user goes on from its first button. A screen reader reads out first what is told. */
function focusOutcome(dialog: HTMLElement, button: HTMLElement): void {
  const opened = Date.now();
  button.addEventListener('keydown', (event) => {
    if (event.key !== 'Tab' && Date.now() - opened < TIME_TO_SEE_MS) event.preventDefault();
  });
  button.ariaDescribedByElements = findAll(dialog, '.outcome :is(p, dl)');
  button.focus();
}

/** Puts a dialog over the page and over every dialog, and moves the focus into it. */
export function openDialog(el: HTMLElement): void {
  stack.push({ el, opener: document.activeElement });
  document.body.append(el);
  document.addEventListener('keydown', closeOnEscape);
  const heading = el.querySelector('h1, h2, h3')?.textContent;
  if (heading) el.setAttribute('aria-label', heading);
  settle();
  el.tabIndex = -1;
  const wayOn = el.querySelector<HTMLElement>('.outcome button');
  if (wayOn) focusOutcome(el, wayOn);
  else (el.querySelector<HTMLElement>('input:enabled:not(.date-picker, [type="checkbox"])') ?? el).focus();
}

/** Removes dialogs, and gives the focus back to where it was before the lowest of them opened, or near it. */
export function closeDialogs(els: Element[]): void {
  const opener = stack.find(({ el }) => els.includes(el))?.opener;
  for (const el of els) el.remove();
  settle();
  if (opener instanceof HTMLElement && !opener.matches('.date-picker')) opener.focus({ preventScroll: true });
  if (!opener || !isFocusLost()) return;
  if (stack.length) focusPlace(stack.at(-1)?.el);
  else focusScreen();
}

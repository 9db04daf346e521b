/**
 * The stack of open dialogs. Only the top one can be used: the rest of the page is inert beneath it.
 * `showModal` would do this too, but it also buries the date picker, the alert and the error console.
 */
import { findAll, focusPlace, focusScreen, isFocusLost } from './dom';
import { endTopMeanwhile, holdHeight, showTopMeanwhile } from './standing';

interface OpenDialog {
  el: HTMLElement;
  opener: Element | null;
  /** For the input that had the focus: see `holdTyping`. */
  typed: string;
  /** For one that only says to wait. */
  wait?: Wait;
}

/** What the page has shown since before a wait: this one, or others right before it, and a dialog right before those. */
interface Wait {
  isSeen: boolean;
  isDark: boolean;
}

let stack: OpenDialog[] = [];
let waiting: (() => void)[] = [];

function settle(): void {
  stack = stack.filter(({ el }) => el.isConnected);
  const top = stack.at(-1)?.el;
  for (const { el } of stack) el.toggleAttribute('inert', el !== top);
  document.getElementById('app')?.toggleAttribute('inert', top !== undefined);
  if (top) return;
  endTopMeanwhile();
  for (const cb of waiting) setTimeout(cb);
  waiting = [];
}

/** Calls back when no dialog is open any more, after what the last one has led to. */
export function afterDialogs(cb: () => void): void {
  waiting.push(cb);
}

/** A key that is held down closes one dialog: the next may hold what was typed. */
function closeOnEscape({ key, repeat }: KeyboardEvent): void {
  if (key === 'Escape' && !repeat) stack.at(-1)?.el.querySelector<HTMLElement>('.close-cross')?.click();
}

/** An Enter that comes sooner after a dialog has opened was meant for what the user saw before. */
const TIME_TO_SEE_MS = 300;

/** Something has ended, and the user goes on from its first button. */
function focusOutcome(button: HTMLElement): void {
  const opened = performance.now();
  button.addEventListener('keydown', (event) => {
    if (event.key !== 'Tab' && performance.now() - opened < TIME_TO_SEE_MS) event.preventDefault();
  });
  button.focus();
}

/** Puts a dialog over the page and over every dialog, and moves the focus into it. */
export function openDialog(el: HTMLElement): void {
  stack.push({ el, opener: document.activeElement, typed: '' });
  document.body.append(el);
  document.addEventListener('keydown', closeOnEscape);
  const heading = el.querySelector('h1, h2, h3')?.textContent;
  if (heading) el.setAttribute('aria-label', heading);
  settle();
  el.tabIndex = -1;
  const wayOn = el.querySelector<HTMLElement>('.outcome button');
  // A screen reader reads out with it what is told or asked.
  (wayOn ?? el).ariaDescribedByElements = findAll(el, ':is(.outcome, .notice) :is(p, dl):not(.display-none)');
  if (wayOn) focusOutcome(wayOn);
  else (el.querySelector<HTMLElement>('input:enabled:not(.date-picker, [type="checkbox"])') ?? el).focus();
}

/** Types into an input, unless the focus has moved on. No other way counts as typing: leaving it must be a change. */
function typeInto(input: Element | null, text: string): void {
  if (!(input instanceof HTMLInputElement) || input !== document.activeElement || input.selectionStart === null) return;
  document.execCommand('insertText', false, text);
}

/** Until then, the overlay of a wait is still transparent. */
const UNSEEN_MS = 300;
/** What was closed last, until the page has been drawn without it. */
let closed: Wait | undefined;

function keepUntilDrawn(last: Wait): void {
  closed = last;
  const forget = () => {
    if (closed === last) closed = undefined;
  };
  requestAnimationFrame(() => setTimeout(forget));
}

/** Waits that follow each other, or a dialog, look like one: in between, the page would turn bright and dark again. */
function beginWait(el: HTMLElement): Wait {
  const wait = { isSeen: !!closed?.isSeen, isDark: !!closed?.isDark };
  el.classList.toggle('after-wait', wait.isSeen);
  el.classList.toggle('after-dialog', wait.isDark);
  if (wait.isDark) showTopMeanwhile();
  setTimeout(() => {
    wait.isSeen = true;
  }, UNSEEN_MS);
  return wait;
}

const HELD_KEYS = /^(.|Backspace|Enter|Tab)$/;

/**
 * For a dialog that only says to wait, which a quick typist does not. Text is kept for the input that had the focus, up
 * to an Enter or a Tab: those were meant for what is covered, and so was the rest. Escape still closes the dialog.
 */
export function holdTyping(el: HTMLElement): void {
  const dialog = stack.find((it) => it.el === el);
  if (dialog) dialog.wait = beginWait(el);
  let isOver = false;
  el.addEventListener('keydown', (event) => {
    const { key } = event;
    if (!dialog || !HELD_KEYS.test(key) || event.altKey || event.ctrlKey || event.metaKey) return;
    event.preventDefault();
    isOver ||= key === 'Enter' || key === 'Tab';
    if (!isOver) dialog.typed = key === 'Backspace' ? dialog.typed.slice(0, -1) : dialog.typed + key;
  });
}

/** Types what was meant for the input that has the focus by now, or gets it back when a wait is over. */
export function typeOn(text: string): void {
  const top = stack.at(-1);
  if (top?.wait) top.typed += text;
  else typeInto(document.activeElement, text);
}

/** Removes dialogs, and gives the focus back to where it was before the lowest of them opened, or near it. */
export function closeDialogs(els: Element[]): void {
  const lowest = stack.find(({ el }) => els.includes(el));
  const { opener, typed } = lowest ?? {};
  if (lowest) keepUntilDrawn(lowest.wait ?? { isSeen: false, isDark: lowest.el.matches('.lightbox-fullscreen') });
  if (els.length) holdHeight();
  for (const el of els) el.remove();
  settle();
  if (opener instanceof HTMLElement && !opener.matches('.date-picker')) opener.focus({ preventScroll: true });
  // Whoever closes it may yet fill the input.
  if (opener && typed) queueMicrotask(() => typeInto(opener, typed));
  if (!opener || !isFocusLost()) return;
  if (stack.length) focusPlace(stack.at(-1)?.el);
  else focusScreen();
}

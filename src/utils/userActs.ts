/** What the user has done since a request was sent: the last click wins, and what was typed since stays. */
import { findAll } from '../toolkit';

/** What a click can open, or choose in. One on blank space is none. */
const CONTROL = '[data-click]:not([data-click=""]), a[href], button, .time-grid, .air-datepicker';

/**
 * Whoever closes the loading overlay still waits for the answer. A message is only put away, or a paper let through. The
 * location is for later searches, and the zoom for the eyes.
 */
const ASIDE = '#loading, #debug, .alert-fullscreen, #print-blocked, #userbar-meta-location, #qovzoom';

let acts = 0;
/** The number of the last act in each input. */
const typedAt = new WeakMap<Element, number>();

function note(event: Event): void {
  const { target, type } = event;
  if (!(target instanceof Element) || target.closest(ASIDE)) return;
  if (type === 'click' && !target.closest(CONTROL)) return;
  // The browser tells of a change only after its input, and often late. The page also changes a select that it fills. But
  // of a picked date nothing else tells, nor of one that has followed the day.
  if (type === 'change' && (event.isTrusted || !target.matches('.date-picker'))) return;
  acts++;
  if (type !== 'click') typedAt.set(target, acts);
}

/** For a choice that is mostly made aside, where the screen follows it. */
export function noteAct(): void {
  acts++;
}

/** Before anything that answers these events. */
export function noteUserActs(): void {
  for (const type of ['click', 'input', 'change']) document.addEventListener(type, note, { capture: true });
}

/** Tells later whether the user still waits: has neither clicked on, nor typed or chosen anything. */
export function staysWaiting(): () => boolean {
  const before = acts;
  return () => acts === before;
}

/** Tells later whether the user has left the inputs of `el` alone. Those that are drawn or filled since don't count. */
export function staysAsTyped(el: Element, inputs = 'input, select, textarea'): () => boolean {
  const before = acts;
  return () => findAll(el, inputs).every((input) => (typedAt.get(input) ?? 0) <= before);
}

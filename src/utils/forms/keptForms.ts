/**
 * Nothing typed is lost: what was typed into a dialog outlives a failure that closes it, and is back when the dialog
 * next opens.
 */
import { findAll } from '../../toolkit';

interface Form {
  el: Element;
  key: string;
  /** The closed forms of the screen on which this one was opened. */
  kept: Map<string, Element>;
}

type Input = HTMLInputElement | HTMLSelectElement | HTMLTextAreaElement;

const INPUTS = 'input:not([type="password"], [type="file"]), select, textarea';

const keptByScreen = new WeakMap<Element, Map<string, Element>>();
let watched: Form[] = [];

function copyInput(from: Input, to: Input): void {
  const member = to.matches('[type="checkbox"], [type="radio"]') ? 'checked' : 'value';
  if (Reflect.get(to, member) === Reflect.get(from, member)) return;
  Reflect.set(to, member, Reflect.get(from, member));
  for (const kind of ['input', 'change']) to.dispatchEvent(new Event(kind, { bubbles: true }));
}

/** Input by input, as a user would: a choice may draw the inputs that follow it. Ids repeat in repeated blocks. */
function refill(closed: Element, el: Element): void {
  const namesakes = (root: Element, { id }: Input) => findAll<Input>(root, INPUTS).filter((input) => input.id === id);
  for (const from of findAll<Input>(closed, INPUTS)) {
    const to = namesakes(el, from)[namesakes(closed, from).indexOf(from)];
    if (to) copyInput(from, to);
  }
  findAll(closed, '[aria-pressed]').forEach((from, i) => {
    const to = findAll(el, '[aria-pressed]')[i];
    if (from.matches('[aria-pressed="true"]') && to?.matches('[aria-pressed="false"]')) to.click();
  });
}

/**
 * Call it once the dialog's inputs are drawn. The key names the form and the record that it edits, "PersonEdit 12":
 * only a form of the same key, on the same visit to the screen, gets the text back.
 */
export function keepsTyped(el: Element, key: string): void {
  const screen = document.querySelector('#app > *') ?? document.body;
  const kept = keptByScreen.get(screen) ?? new Map<string, Element>();
  keptByScreen.set(screen, kept);
  const closed = kept.get(key);
  kept.delete(key);
  if (closed) refill(closed, el);
  watched = [...watched.filter((form) => form.el.isConnected), { el, key, kept }];
}

/** Before something that may fail. If it does, call the result, which keeps those forms that have been closed since. */
export function noteOpenForms(): () => void {
  const open = watched.filter(({ el }) => el.isConnected);
  return () => {
    for (const { el, key, kept } of open) if (!el.isConnected) kept.set(key, el);
  };
}

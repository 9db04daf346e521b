/** Shows the outcome of a form's checks on its inputs and in its message element. */
import { hide, show, toggle } from '../../toolkit';
import { Validation as view } from '../../views/core/Validation';
import { get as storedText } from '../Stringz';
import { isUnchosen } from '../Viewmodel';

type Input = HTMLInputElement | HTMLSelectElement | HTMLTextAreaElement;
/** Field names, which are the ids of their inputs. */
type Names = readonly string[] | null;

export interface Check {
  fails(): boolean;
  /** The inputs to mark, and the string-table key of the message. */
  fields: readonly string[];
  key: string;
}

const FAILED = 'border-red';

/** Ids repeat where a page holds a form more than once, so only the container is searched. */
function inputsOf(container: Element | null, names: Names): Input[] {
  return (names ?? []).flatMap((name) => container?.querySelector<Input>(`[id="${name}"]`) ?? []);
}

/** A select or a checkbox is drawn by the element around it. */
function controlOf(input: Input): Element {
  return (input.matches('select, [type="checkbox"]') && input.parentElement) || input;
}

function setMark(input: Input, marked: Element, failed: boolean): void {
  marked.classList.toggle(FAILED, failed);
  if (failed) input.setAttribute('aria-invalid', 'true');
  else input.removeAttribute('aria-invalid');
}

/** What a screen reader needs to notice that something is gone. */
const UNHEARD_MS = 100;

function showMessage(element: Element | null, key?: string): void {
  if (!element || !key) return;
  element.textContent = storedText(key) ?? '';
  show(element);
  // A form that is sent again is refused aloud again. What is typed is not talked over at each key.
  if (!/click|submit/.test(window.event?.type ?? '')) return;
  element.ariaHidden = 'true';
  setTimeout(() => {
    element.ariaHidden = null;
  }, UNHEARD_MS);
}

function hideMessage(element: Element | null): void {
  element?.replaceChildren();
  hide(element);
}

const isEmpty = (input: Input) => !input.value.trim() || isUnchosen(input);

/** A check marks all its inputs, of which the first empty one is at fault. An earlier block that failed keeps the focus. */
function focusFault(container: Element | null, inputs: Input[]): void {
  const focused = document.activeElement;
  const fault = inputs.find(isEmpty) ?? inputs[0];
  if (!fault || !focused) return;
  const isEarlier = focused.compareDocumentPosition(fault) & Node.DOCUMENT_POSITION_FOLLOWING;
  if (!(isEarlier && focused.matches('[aria-invalid]') && !container?.contains(focused))) fault.focus();
}

/** Marks the inputs, shows the message, and moves the focus to the input at fault. */
export function setUiFailed(container: Element | null, names: Names, message: Element | null, key?: string): void {
  const inputs = inputsOf(container, names);
  for (const input of inputs) setMark(input, controlOf(input), true);
  showMessage(message, key);
  focusFault(container, inputs);
}

export function setUiPassed(container: Element | null, names: Names, message: Element | null): void {
  for (const input of inputsOf(container, names)) setMark(input, controlOf(input), false);
  hideMessage(message);
}

/** As `setUiFailed`, but the mark always goes on the input itself, and the focus stays where it is. */
export function setUiError(container: Element | null, names: Names, message: Element | null, key: string): void {
  for (const input of inputsOf(container, names)) setMark(input, input, true);
  showMessage(message, key);
}

export function removeUiError(container: Element | null, names: Names, message: Element | null): void {
  for (const input of inputsOf(container, names)) setMark(input, input, false);
  hideMessage(message);
}

/** Runs the checks in order and shows the first that fails, in place of the marks and the message of the last run. */
export function passesChecks(container: Element | null, message: Element | null, checks: readonly Check[]): boolean {
  const failed = checks.find((check) => check.fails());
  const allFields = checks.flatMap((check) => check.fields);
  setUiPassed(container, allFields, message);
  if (failed) setUiFailed(container, failed.fields, message, failed.key);
  return !failed;
}

const requiredMarks = new WeakMap<Input, { mark: Element | null; update(): void }>();

/** Puts an asterisk beside each input, shown while the input has no value. Safe to repeat. */
export function setUiRequired(container: Element | null, names: Names): void {
  for (const input of inputsOf(container, names)) {
    const { update } = requiredMarks.get(input) ?? addRequiredMark(input);
    input.addEventListener('blur', update);
    update();
  }
}

function addRequiredMark(input: Input): { update(): void } {
  const isSelect = input instanceof HTMLSelectElement;
  const beside = isSelect ? controlOf(input) : input;
  beside.insertAdjacentHTML('afterend', isSelect ? view.requiredSelect : view.required);
  const mark = beside.nextElementSibling;
  const required = { mark, update: () => toggle(mark, isEmpty(input)) };
  requiredMarks.set(input, required);
  return required;
}

export function removeUiRequired(container: Element | null, names: Names): void {
  for (const input of inputsOf(container, names)) {
    const required = requiredMarks.get(input);
    if (!required) continue;
    hide(required.mark);
    input.removeEventListener('blur', required.update);
  }
}

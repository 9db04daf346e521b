/**
 * Controls name their operation as data, never as script: `data-click="PosList.handleDoSelectPosListAction"`, with
 * `data-arg`, `data-arg2`, ... for its arguments. The operation gets those texts, then the element.
 */
import {
  chooseByDigits,
  isForFingers,
  leaveChosenSelects,
  listenForKeys,
  NATIVE_CONTROLS,
  pasteWithoutUnseen,
  refuseDropsFromInputs,
  selectOnEntry,
} from '../toolkit';
import { findOperation } from './registry';
import { noteUserActs } from './userActs';

/** The word after "data-", and the event that it stands for. */
const KINDS = {
  click: 'click',
  change: 'change',
  input: 'input',
  submit: 'submit',
  focus: 'focusin',
  blur: 'focusout',
};

function argumentsOf({ dataset }: HTMLElement): string[] {
  const args: string[] = [];
  for (let arg = dataset.arg; arg !== undefined; arg = dataset[`arg${args.length + 1}`]) args.push(arg);
  return args;
}

function answer(kind: string, event: Event): void {
  if (!(event.target instanceof Element)) return;
  // The page itself is never submitted: that would put what was typed into the address.
  if (kind === 'submit') event.preventDefault();

  const named = `[data-${kind}]:not([data-${kind}=""])`;
  // A click on a select or a switch inside a clickable row is not a click on the row.
  const el = event.target.closest<HTMLElement>(kind === 'click' ? `${named}, ${NATIVE_CONTROLS}` : named);
  const action = el?.dataset[kind];
  if (!el || !action) return;

  const [name, operation = ''] = action.split('.');
  const run = findOperation(name, operation);
  if (!run) throw new Error(`No operation is named ${action}`);
  run(...argumentsOf(el), el);
}

const OPERATED = '[data-click]:not([data-click=""]), button, .air-datepicker-cell';
/** A second click would submit it again, or take back what the first has chosen. */
const CLICKED_ONCE = '[type="submit"], [aria-pressed], .air-datepicker-cell';

let firstClicked: Element | null = null;

/** When and where the last click was. */
let last = { timeStamp: 0, clientX: 0, clientY: 0 };

/** An iPad says of every tap that it is the first. */
const followsTap = ({ timeStamp, clientX, clientY }: MouseEvent) =>
  isForFingers() && timeStamp - last.timeStamp < 400 && Math.hypot(clientX - last.clientX, clientY - last.clientY) < 20;

/**
 * The second click of a double click may only repeat the first, as on a zoom button. It must not reach what the first has
 * drawn under the pointer: the next screen's Home, or a button that deletes. Nor may its press, which moves the focus:
 * what is typed next would go into a price.
 */
function dropStrayClick(event: MouseEvent): void {
  const control = event.target instanceof Element ? event.target.closest(OPERATED) : null;
  // Without a pointer, it counts as none.
  if (!event.detail || (event.detail === 1 && !followsTap(event))) firstClicked = control;
  else if (control !== firstClicked || control?.matches(CLICKED_ONCE)) {
    event.preventDefault();
    event.stopImmediatePropagation();
  }
  if (event.type === 'click') last = { timeStamp: event.timeStamp, clientX: event.clientX, clientY: event.clientY };
}

const isPress = ({ key }: KeyboardEvent) => key === 'Enter' || key === ' ';

/**
 * A key that is held down presses once. Its repeats would submit a form again after each failure, or press what has
 * the focus by then.
 */
function dropRepeatedPress(event: KeyboardEvent): void {
  if (!event.repeat || !isPress(event)) return;
  const typing = event.key === ' ' ? 'input:not([type="checkbox"], [type="radio"]), textarea' : 'textarea';
  if (event.target instanceof Element && event.target.matches(typing)) return;
  event.preventDefault();
  event.stopPropagation();
}

function clickFromKeyboard(event: KeyboardEvent): void {
  const el = event.target;
  if (!isPress(event)) return;
  if (!(el instanceof HTMLElement) || !el.dataset.click || el.matches(NATIVE_CONTROLS)) return;
  event.preventDefault();
  el.click();
}

export function listenForActions(): void {
  for (const type of ['mousedown', 'click'] as const)
    document.addEventListener(type, dropStrayClick, { capture: true });
  noteUserActs();
  leaveChosenSelects();
  for (const [kind, type] of Object.entries(KINDS)) document.addEventListener(type, (event) => answer(kind, event));
  document.addEventListener('keydown', dropRepeatedPress, { capture: true });
  // First, as a blank may go on with a search instead of pressing what was found.
  listenForKeys();
  document.addEventListener('keydown', clickFromKeyboard);
  chooseByDigits();
  selectOnEntry();
  refuseDropsFromInputs();
  pasteWithoutUnseen();
}

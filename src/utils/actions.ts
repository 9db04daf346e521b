/**
 * Controls name their operation as data, never as script: `data-click="PosList.handleDoSelectPosListAction"`, with
 * `data-arg`, `data-arg2`, ... for its arguments. The operation gets those texts, then the element.
 */
import { NATIVE_CONTROLS } from '../toolkit';
import { findOperation } from './registry';

const KINDS = ['click', 'change', 'input', 'submit', 'mouseover', 'mouseout'] as const;

function argumentsOf({ dataset }: HTMLElement): string[] {
  const args: string[] = [];
  for (let arg = dataset.arg; arg !== undefined; arg = dataset[`arg${args.length + 1}`]) args.push(arg);
  return args;
}

let firstClicked: string | undefined;

/**
 * The second click of a double click may only repeat the first one's operation, as on a zoom button. It must not submit
 * a form again, nor reach what the first has drawn under the pointer: that may be a button that deletes.
 */
function isStrayClick({ detail: count }: MouseEvent, control: HTMLElement | null): boolean {
  if (count <= 1) firstClicked = control?.dataset.click;
  if (count <= 1 || !control) return false;
  return control.dataset.click ? control.dataset.click !== firstClicked : control.matches('[type="submit"]');
}

function answer(event: Event): void {
  if (!(event.target instanceof Element)) return;
  // The page itself is never submitted: that would put what was typed into the address.
  if (event.type === 'submit') event.preventDefault();

  const named = `[data-${event.type}]:not([data-${event.type}=""])`;
  // A click on a select or a switch inside a clickable row is not a click on the row.
  const el = event.target.closest<HTMLElement>(event.type === 'click' ? `${named}, ${NATIVE_CONTROLS}` : named);
  if (event.type === 'click' && isStrayClick(event as MouseEvent, el)) return event.preventDefault();
  const action = el?.dataset[event.type];
  if (!el || !action) return;

  const [name, operation = ''] = action.split('.');
  const run = findOperation(name, operation);
  if (!run) throw new Error(`No operation is named ${action}`);
  run(...argumentsOf(el), el);
}

const OPERATED = '[data-click]:not([data-click=""]), button.button';

let lastClicked: Element | null | undefined;

/**
 * The first click of a double click may put another control under the pointer: the next screen's Home, the next row's
 * remove button. The user has not chosen that one.
 */
function dropStrayClick(event: MouseEvent): void {
  const first = lastClicked;
  lastClicked = event.target instanceof Element ? event.target.closest(OPERATED) : null;
  if (event.detail !== 2 || !first || first === lastClicked) return;
  event.preventDefault();
  event.stopPropagation();
}

function clickFromKeyboard(event: KeyboardEvent): void {
  const el = event.target;
  if (event.key !== 'Enter' && event.key !== ' ') return;
  if (!(el instanceof HTMLElement) || !el.dataset.click || el.matches(NATIVE_CONTROLS)) return;
  event.preventDefault();
  if (!event.repeat) el.click();
}

export function listenForActions(): void {
  document.addEventListener('click', dropStrayClick, { capture: true });
  for (const kind of KINDS) document.addEventListener(kind, answer);
  document.addEventListener('keydown', clickFromKeyboard);
}

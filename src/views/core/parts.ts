/**
 * The pieces from which templates are put together, so that every control looks and works alike.
 * They run once, when the script loads, and give template text: their arguments are keys and placeholders, never data.
 */

import type { Action } from '../../utils/registry';

/** What a control calls, "Controller.operation", or a placeholder for it. */
export type Operation = Action | `%${string}`;

/** An operation whose name is put together. That there is one, a test checks, and not the compiler. */
export const joined = (controller: string, operation: string) => `${controller}.${operation}` as Operation;

type Operations = { [event in 'change' | 'input' | 'focus' | 'blur' as `data-${event}`]?: Operation };

export type Attributes = Record<string, string | boolean | undefined> & Operations;

function attributes(all: Attributes): string {
  let text = '';
  for (const name in all) {
    const value = all[name];
    if (value === true) text += ` ${name}`;
    else if (typeof value === 'string') text += ` ${name}="${value}"`;
  }
  return text;
}

const classes = (...names: (string | false | undefined)[]) => names.filter(Boolean).join(' ');

/** An operation, and the arguments that it gets. */
export interface Click {
  click?: Operation;
  args?: string[];
}

function clickAttributes({ click, args = [] }: Click): Attributes {
  return {
    'data-click': click,
    ...Object.fromEntries(args.map((arg, i) => [i ? `data-arg${i + 1}` : 'data-arg', arg])),
  };
}

export interface Button extends Click {
  /** The tool tip's key. */
  tip?: string;
  id?: string;
  /** One primary button to a form or dialog. */
  kind?: 'primary' | 'secondary' | 'danger' | 'quiet';
  hidden?: boolean;
  /** The id of the form that it submits, if it stands outside it. */
  form?: string;
}

/** Without `click`, it submits the `form` around it. */
export function button(label: string, { kind = 'primary', tip, id, hidden, form, ...click }: Button = {}): string {
  return `<button${attributes({
    type: click.click ? 'button' : 'submit',
    id,
    form,
    class: classes('button', `button-${kind}`, hidden && 'display-none'),
    title: tip,
    ...clickAttributes(click),
  })}>${label}</button>`;
}

export function goBackButton(click: Operation = 'Lightbox.removeViewFullscreen'): string {
  return button('%stringz_app_goback%', { kind: 'secondary', tip: '%stringz_btn_back%', click });
}

export function iconButton(
  icon: string,
  tip: string,
  { id, hidden, ...click }: Omit<Button, 'tip' | 'kind' | 'form'>,
): string {
  return `<button${attributes({
    type: 'button',
    id,
    class: classes('icon-button', hidden && 'display-none'),
    title: tip,
    'aria-label': tip,
    ...clickAttributes(click),
  })}>${icon}</button>`;
}

export function closeCross(id: string, click: Click): string {
  return `<button${attributes({
    type: 'button',
    id,
    class: 'icon-button close-cross',
    'aria-label': '%stringz_app_close%',
    ...clickAttributes(click),
  })}>&#x2716;&#xFE0E;</button>`;
}

/** Its submit button and the Enter key both call the operation, with the form. */
export function form(submit: Operation, content: string, id?: string): string {
  return `<form${attributes({ id, class: 'stack', novalidate: true, 'data-submit': submit })}>${content}</form>`;
}

/** A form's message element, hidden until a check fails. */
export function message(id: string): string {
  return `<p id="${id}" class="message color-dark-red display-none" role="alert"></p>`;
}

/** The end of a form: its buttons and its message element. */
export function formFoot(messageId: string, ...buttons: string[]): string {
  return `<div class="controls">${buttons.join('')}</div>${message(messageId)}`;
}

/** Keeps the foot of a form that may be longer than the window in reach. */
export function actionBar(foot: string, id?: string): string {
  return `<div${attributes({ id, class: 'action-bar' })}>${foot}</div>`;
}

/** The element that a list is drawn into, and the sentence that stands in for a list without rows. */
export function listHost(id: string, none: string): string {
  return `<div id="${id}" class="list-host"></div><p class="empty">${none}</p>`;
}

/** A sentence that stands out from what is around it. For failures there is `message`. */
export function note(text: string, kind: 'info' | 'warning' = 'info'): string {
  return `<p class="note note-${kind}">${text}</p>`;
}

/** A status in a word or two, tinted by a colour class. */
export function badge(text: string, colourClass = 'color-grey'): string {
  return `<span class="badge ${colourClass}">${text}</span>`;
}

/** The label holds its control rather than naming its id, because repeated blocks repeat their ids. */
export function field(label: string, control: string, labelClass = ''): string {
  return `<label class="field"><span class="${classes('field-label', labelClass)}">${label}</span>${control}</label>`;
}

/** Despite "off", Chrome would keep a patient's name and address, and offer them for the next patient. */
const NOT_KEPT = 'one-time-code';

/** The input of a record field, showing that field's value. Without a `field` around it, give it an `aria-label`. */
export function input(name: string, extra: Attributes = {}): string {
  return `<input${attributes({ type: 'text', id: name, name, value: `%${name}%`, autocomplete: NOT_KEPT, ...extra })}>`;
}

export function textField(name: string, label: string, extra: Attributes = {}): string {
  return field(label, input(name, extra));
}

export function dateField(name: string, label: string, extra: Attributes = {}): string {
  return textField(name, label, { class: 'date-picker', placeholder: 'yyyy-mm-dd', ...extra });
}

export function option(value: string, text = value): string {
  return `<option value="${value}">${text}</option>`;
}

/** A select that always has a choice. */
export function plainSelect(id: string, options: string, extra: Attributes = {}): string {
  return `<span class="select"><select${attributes({ id, ...extra })}>${options}</select></span>`;
}

/** A select whose first option, "Default", counts as no choice. */
export function select(id: string, options: string, extra: Attributes = {}, prompt = '%string_btn_select%'): string {
  return plainSelect(id, option('Default', prompt) + options, extra);
}

/**
 * An on/off switch, with the texts of its two sides. If they are more than yes and no, its `aria-label` must say what "on"
 * means, and stays the same when it is switched.
 */
export function switchInput(id: string, [off, on]: [string, string], extra: Attributes = {}): string {
  const track = attributes({ class: 'switch-track', 'aria-hidden': 'true', 'data-off': off, 'data-on': on });
  const control = attributes({ type: 'checkbox', role: 'switch', id, ...extra });
  return `<span class="switch"><input${control}><span${track}></span></span>`;
}

/** A switch with its caption beside it. */
export function captionedSwitch(id: string, caption: string, handler?: Operation, checked = false): string {
  const control = switchInput(id, ['N', 'Y'], { 'data-change': handler, checked });
  return `<label class="captioned-switch">${control}<span>${caption}</span></label>`;
}

/** Read-only values, each under its label. */
export function facts(pairs: [label: string, value: string, className?: string][], listClass = 'facts'): string {
  const items = pairs.map(
    ([label, value, name]) => `<div${attributes({ class: name })}><dt>${label}</dt><dd>${value}</dd></div>`,
  );
  return `<dl class="${listClass}">${items.join('')}</dl>`;
}

export interface Column {
  /** The heading's key. On a phone, where a row is a small card, it stands beside the value. */
  label?: string;
  value: string;
  /**
   * `main` is the widest column, which names the row. `code`, `date`, `stamp` (a date with its time), `icon` and
   * `action` (a button) do not grow.
   */
  kind?: 'main' | 'narrow' | 'wide' | 'code' | 'date' | 'stamp' | 'number' | 'money' | 'icon' | 'action';
  class?: string;
}

/** Amounts stand right-aligned, in figures of equal width, and never break. */
export function moneyColumn(label: string, value: string, extraClass?: string): Column {
  return { label, value, kind: 'money', class: extraClass };
}

const cellClass = ({ kind }: Column) => classes('cell', kind && `cell-${kind}`);

const headingCells = (columns: Column[]) =>
  columns.map((column) => `<span class="${cellClass(column)}">${column.label ?? ''}</span>`).join('');

export const headingRow = (columns: Column[]): string => `<li class="row row-heading">${headingCells(columns)}</li>`;

/** For the lists in a `report-list`, and only there: every printed page has the headings, as with a `fitted-table`. */
export const reportHeadingRow = (columns: Column[]): string =>
  `<li class="row row-heading"><div class="heading-cells">${headingCells(columns)}</div></li>`;

export interface Row extends Click {
  id?: string;
  class?: string;
  tip?: string;
}

export function row(columns: Column[], { id, class: extraClass, tip, ...click }: Row = {}): string {
  const cells = columns.map(
    (column) =>
      `<span${attributes({ class: classes(cellClass(column), column.class), 'data-label': column.label })}>${column.value}</span>`,
  );
  // `enhance` would add it, but row by row. An operation that is a placeholder may turn out to be none.
  const tabindex = click.click && !click.click.startsWith('%') ? '0' : undefined;
  const item = { id, class: classes('row', extraClass), title: tip, tabindex, ...clickAttributes(click) };
  return `<li${attributes(item)}>${cells.join('')}</li>`;
}

/** The row under a table: its title under the first column, and the sums under the last ones. */
export function totalsRow(columns: Column[], title: string, sums: string[]): string {
  const first = columns.length - sums.length;
  const cells = columns.map(({ label, kind }, i) => ({ label, kind, value: i ? (sums[i - first] ?? '') : title }));
  return row(cells, { class: 'row-totals' });
}

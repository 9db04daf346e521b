/**
 * Selects and tables that answer with one of their rows. Each keeps its own rows and listener for as long as it is in
 * the page, so two of a kind never mix, and none minds its controller being replaced.
 */

import type { Callback, Id } from '../../models';
import { find, resolveTarget, setSelect, type Target } from '../../toolkit';
import {
  type Action,
  bindDataToListUi,
  controller,
  draw,
  drawList,
  escapeText,
  fill,
  isSameId,
  type ListDrawing,
  latest,
  orReport,
  shownIf,
} from '../../utils';
import { views } from '../../views';

/** The id to show as chosen. "...", like nothing, stands for none. */
export type Preselection = Id | null | undefined;

export type Fetch<Row> = (cb: Callback<Row[]>) => void;

const listeners = new WeakMap<Element, (value: string) => void>();

export const isPreselected = (val: Preselection): val is Id => !!val && val !== '...';

/** Why no select was drawn: the practice has nothing to choose from, or the list could not be read. */
export type OnMissing = (reason: 'none' | 'failed') => void;

export type SelectState = 'loading' | 'none' | 'failed' | 'drawn';

const states = new WeakMap<Element, SelectState>();

/** How the location or doctor select that was asked for in `target` stands. Only "none" means that there is no choice. */
export function selectState(target: Target): SelectState {
  const el = resolveTarget(target);
  return (el && states.get(el)) ?? 'loading';
}

/** The kept rows, or none if the one to show is not among them: a colleague may have added it since they were read. */
export function keptWith<Row>(kept: Row[], val: Preselection, idOf: (row: Row) => Id | undefined): Row[] {
  return !isPreselected(val) || kept.some((row) => isSameId(idOf(row), val)) ? kept : [];
}

/** Draws from the kept rows at once, or else from those that `fetch` brings. Without rows nothing is drawn. */
export function drawFromKept<Row>(
  target: Target,
  kept: Row[],
  fetch: Fetch<Row>,
  drawRows: (el: HTMLElement, rows: Row[]) => void,
  onMissing?: OnMissing,
): void {
  const el = resolveTarget(target);
  if (!el) return;
  states.set(el, 'loading');
  const miss: OnMissing = (reason) => {
    states.set(el, reason);
    onMissing?.(reason);
  };
  const onRows = (rows: Row[] | null) => {
    if (!rows?.length) return miss('none');
    states.set(el, 'drawn');
    drawRows(el, rows);
  };
  const deliver = latest<Row[]>(
    el,
    orReport(onRows, () => miss('failed')),
  );
  if (kept.length) deliver(null, kept);
  else fetch(deliver);
}

interface Options<Row> {
  id: string;
  /** The operation that the select names. It is `answerSelect`. */
  handler: Action;
  rows: readonly Row[];
  textOf(row: Row): string | undefined;
  /** An option's value is its row's id where this is given, else the row's position. */
  idOf?(row: Row): Id | undefined;
  classOf?(row: Row): string;
}

interface SelectDrawing<Row> extends Options<Row> {
  template: string;
  showLabel?: boolean;
  /** The value to show as chosen. */
  val?: Preselection;
}

/** `onChange` gets the chosen option's value, and its row unless it is "Default". */
export function drawSelect<Row>(
  el: HTMLElement,
  { template, id, handler, showLabel, rows, textOf, idOf, classOf, val }: SelectDrawing<Row>,
  onChange: (value: string, row: Row | undefined) => void,
): HTMLSelectElement {
  const values = rows.map((row, i) => String(idOf ? idOf(row) : i));
  const options = rows.map((row, i) => ({ tmp_class: classOf?.(row), tmp_value: values[i], tmp_label: textOf(row) }));
  const frame = fill(template, {
    'select-id': id,
    'select-function': handler,
    'select-function-multi': handler,
    'show-label': shownIf(showLabel),
  });
  draw(el, bindDataToListUi(options, frame, views.List.selectItem));

  const select = find<HTMLSelectElement>(el, 'select');
  if (isPreselected(val)) setSelect(select, val);
  listeners.set(select, (value) => onChange(value, rows[values.indexOf(value)]));
  return select;
}

/** Every choice joins the picks that show below the select, which then returns to "Default". "Undo" clears them. */
export function drawMultiSelect<Row>(
  el: HTMLElement,
  { label, outputId, ...options }: Options<Row> & { label: string; outputId: string; val?: Preselection },
  onPicks: (picks: Row[]) => void,
): HTMLSelectElement {
  const template = fill(views.List.selectFunctInputMulti, { 'select-label': label, 'select-output-id': outputId });
  const picks = new Set<Row>();
  const select = drawSelect(el, { ...options, template }, (value, row) => {
    if (value === 'Default') return;
    if (row) picks.add(row);
    else picks.clear();
    draw(find(el, '.picks'), [...picks].map((pick) => `<span>${escapeText(options.textOf(pick))}</span>`).join(''));
    onPicks([...picks]);
    setSelect(select, 'Default');
  });
  return select;
}

export function answerSelect(select: HTMLSelectElement): void {
  listeners.get(select)?.(select.value);
}

interface TableDrawing<Row> extends Pick<ListDrawing, 'item' | 'headings' | 'frame'> {
  rows: readonly Row[];
  /** What the item template binds. */
  displayOf(row: Row, position: number): object;
}

/** A table whose controls name `answerRow`, with their row's position as the argument. */
export function drawTable<Row>(
  el: HTMLElement,
  { rows, displayOf, ...templates }: TableDrawing<Row>,
  onRow: (row: Row) => void,
): void {
  drawList(el, { ...templates, rows: rows.map(displayOf) });
  listeners.set(find(el, 'ul'), (position) => {
    const row = rows[Number(position)];
    if (row) onRow(row);
  });
}

export function answerRow(position: string, control: Element): void {
  const table = control.closest('ul');
  if (table) listeners.get(table)?.(position);
}

/** The error console passes over a time-out, and a select that is not there must not look like one without choices. */
export function noteFailureIn(host: HTMLElement): OnMissing {
  return (reason) => {
    if (reason === 'failed') controller('Loading').setViewFailure(host);
  };
}

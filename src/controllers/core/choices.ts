/**
 * Selects and tables that answer with one of their rows. Each keeps its own rows and listener for as long as it is in
 * the page, so two of a kind never mix, and none minds its controller being replaced.
 */

import type { Callback, Id } from '../../models';
import { find, holdPassedOptions, resolveTarget, setSelect, type Target } from '../../toolkit';
import {
  type Action,
  boundRows,
  controller,
  draw,
  drawPage,
  earlierFailureTeller,
  escapeText,
  fill,
  isSameId,
  type ListDrawing,
  latest,
  orReport,
  shownIf,
} from '../../utils';
import { views } from '../../views';

/**
 * The row to show as chosen, by its id or as a record names it. A named one shows even if the list has lost it, so that
 * what was stored is not replaced unseen. "...", like nothing, stands for none.
 */
export type Preselection<Row> = Row | Id | null | undefined;

export type Fetch<Row> = (cb: Callback<Row[]>) => void;

const listeners = new WeakMap<Element, (value: string, control: Element) => void>();

/** Why no select was drawn: the practice has nothing to choose from, or the list could not be read. */
export type OnMissing = (reason: 'none' | 'failed') => void;

export type SelectState = 'loading' | 'none' | 'failed' | 'drawn';

const states = new WeakMap<Element, SelectState>();

/** How the location or doctor select that was asked for in `target` stands. Only "none" means that there is no choice. */
export function selectState(target: Target): SelectState {
  const el = resolveTarget(target);
  return (el && states.get(el)) ?? 'loading';
}

/** A list that is read once, and the row of it that a select is to show as chosen. */
interface KeptList<Row extends object> {
  kept: Row[];
  fetch: Fetch<Row>;
  val?: Preselection<Row>;
  idOf(row: Row): Id | undefined;
  /** For rows that are known by their names too. */
  nameOf?(row: Row): string | undefined;
}

/**
 * Draws from the kept rows at once, or else from those that `fetch` brings: a colleague may have added the wanted one
 * since. Without rows nothing is drawn, but for a note if they could not be read: that must not look like no choice.
 * `chosen` is null if the wanted row is gone.
 */
export function drawFromKept<Row extends object>(
  target: Target,
  { kept, fetch, val, idOf, nameOf }: KeptList<Row>,
  drawRows: (el: HTMLElement, rows: Row[], chosen: Row | null | undefined) => void,
  onMissing?: OnMissing,
): void {
  const el = resolveTarget(target);
  if (!el) return;
  states.set(el, 'loading');
  const loading = controller('Loading');
  loading.removeViewFailure(el);
  const miss: OnMissing = (reason) => {
    states.set(el, reason);
    if (reason === 'failed') loading.setViewFailure(el);
    onMissing?.(reason);
  };

  // A server may send `{}` or `[]` in place of none.
  const isWanted = typeof val === 'object' ? Object.values(val ?? {}).some(Boolean) : !!val && val !== '...';
  const stored = isWanted && typeof val === 'object' && val ? val : undefined;
  const [id, name]: unknown[] = stored ? [idOf(stored), nameOf?.(stored)] : [val];
  const find = (rows: Row[]) =>
    rows.find((row) => isSameId(idOf(row), id)) ?? rows.find((row) => name && nameOf?.(row) === name);

  const onRows = (listed: Row[] | null) => {
    const found = find(listed ?? []);
    const rows = [...(listed ?? []), ...(stored && !found ? [stored] : [])];
    if (!rows.length) return miss('none');
    states.set(el, 'drawn');
    drawRows(el, rows, isWanted ? (found ?? stored ?? null) : undefined);
  };
  const deliver = latest<Row[]>(
    el,
    orReport(onRows, () => miss('failed'), earlierFailureTeller()),
  );
  if (kept.length && (!isWanted || find(kept))) deliver(null, kept);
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
  /** The row to show as chosen. With null, none shows. */
  chosen?: Row | null;
}

/** `onChange` gets the chosen option's value, and its row unless it is "Default". */
export function drawSelect<Row>(
  el: HTMLElement,
  { template, id, handler, showLabel, rows, textOf, idOf, classOf, chosen }: SelectDrawing<Row>,
  onChange: (value: string, row: Row | undefined) => void,
): HTMLSelectElement {
  const values = rows.map((row, i) => String((idOf ? idOf(row) : i) ?? ''));
  const options = rows.map((row, i) => ({ tmp_class: classOf?.(row), tmp_value: values[i], tmp_label: textOf(row) }));
  const frame = fill(template, {
    'select-id': id,
    'select-function': handler,
    'select-function-multi': handler,
    'show-label': shownIf(showLabel),
  });
  draw(el, boundRows(options, views.List.selectItem, frame));

  const select = find<HTMLSelectElement>(el, 'select');
  if (chosen !== undefined) setSelect(select, chosen ? values[rows.indexOf(chosen)] : 'Default');
  listeners.set(select, (value) => onChange(value, rows[values.indexOf(value)]));
  return select;
}

/** Every choice joins the picks that show below the select, which then returns to "Default". "Undo" clears them. */
export function drawMultiSelect<Row>(
  el: HTMLElement,
  { label, outputId, ...options }: Options<Row> & { label: string; outputId: string; chosen?: Row | null },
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
  holdPassedOptions(select);
  return select;
}

export function answerSelect(select: HTMLSelectElement): void {
  listeners.get(select)?.(select.value, select);
}

interface TableDrawing<Row> extends Omit<ListDrawing, 'rows'> {
  rows: readonly Row[];
  /** What the item template binds. */
  displayOf(row: Row, position: number): object;
}

/**
 * A table, or with `append` its next page. Its controls name `answerRow`, with their row's position in the page as the
 * argument. Gives the element that holds the new rows.
 */
export function drawTable<Row>(
  el: Element,
  { rows, displayOf, ...templates }: TableDrawing<Row>,
  onRow: (row: Row, control: Element) => void,
): Element {
  const page = drawPage(el, { ...templates, rows: rows.map(displayOf) });
  listeners.set(find(page, 'ul'), (position, control) => {
    const row = rows[Number(position)];
    if (row) onRow(row, control);
  });
  return page;
}

export function answerRow(position: string, control: Element): void {
  const table = control.closest('ul');
  if (table) listeners.get(table)?.(position, control);
}

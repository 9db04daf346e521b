import type { Callback } from '../../models';
import { findAll, hide } from '../../toolkit';
import { type Action, Controller, drawList, fill, type ListDrawing, listIcon, Store } from '../../utils';
import { type Amount, money } from '../../utils/money';
import { views } from '../../views';
import { billInProgress } from '../bills/billInProgress';
import type { TableCallback, TableOptions } from '../shell/searchTypes';

type Family = 'Diagnosis' | 'Procedure' | 'Material' | 'Medicine';

export type Rows<Row> = readonly Row[] | null | undefined;

type Results<F extends Family, Row> = { [Name in `${Lowercase<F>}ListResults`]?: Rows<Row> };

/** How prices show. */
export interface PriceDisplay {
  skipPricing?: boolean;
  scriptZero?: boolean;
}

interface Drawing<Row> extends Omit<ListDrawing, 'rows'>, PriceDisplay {
  rows: Rows<Row>;
  /** The operation that a click on a row calls; without one, rows do not answer. */
  click?: string;
}

/**
 * Each row on the page knows its code and its caller. One screen can hold several lists of a family, with a palette
 * over them, and a click must never hand over the code of another.
 */
const drawnRows = new WeakMap<Element, { row: object; cb: TableCallback<object> }>();

export function selectRow(_index: string, el: Element): void {
  const drawn = drawnRows.get(el);
  drawn?.cb(null, drawn.row);
}

/** Calls back the position that the row has now, after whatever was appended and removed. */
export function actOnRow(_index: string, action: string, id: string, control: Element): void {
  const el = control.closest('li');
  if (!el?.parentElement) return;
  const position = rowsIn(el.parentElement).indexOf(el);
  if (action === 'remove') el.remove();
  drawnRows.get(el)?.cb(null, position, action, id);
}

export function priceText(amount: Amount, { scriptZero }: PriceDisplay = {}): string {
  return money(scriptZero ? 0 : amount);
}

const rowsIn = (el: Element) => findAll(el, 'li:not(.row-heading)');

/** The layouts that all code families share. No drawing changes the rows that it is given. */
export abstract class CodeList<F extends Family, Row extends object> extends Controller {
  protected abstract readonly family: F;

  /** The row's display fields. */
  protected abstract decorate(row: Row, display: PriceDisplay): object;

  /** The palette's tables: its results, or with `remove` its picks. */
  setViewTable(options: { el: HTMLElement } & Results<F, Row> & TableOptions, cb: TableCallback<Row>): void {
    const { el, append, skipCb, remove, skipPricing } = options;
    const { view } = this;
    const drawing = {
      rows: this.resultsOf(options),
      headings: remove ? view.listHeadingsTableRemove : view.listHeadingsTable,
      item: remove ? view.listItemTableRemove : view.listItemTable,
      click: skipCb ? undefined : this.rowHandler,
    };
    this.drawRows(
      el,
      { ...drawing, append, skipPricing, scriptZero: !!billInProgress().bill.bill_new_script_zero },
      cb,
    );
    if (skipPricing && this.family === 'Medicine') hide(el.querySelector('.row-heading > .cell-number'));
  }

  /** The results of a full search. */
  setViewButton(
    options: { el: HTMLElement; append?: boolean; skipPricing?: boolean } & Results<F, Row>,
    cb: Callback<Row>,
  ): void {
    const { el, append, skipPricing } = options;
    const layout = { item: this.view.listItemButton, append, skipPricing };
    this.drawRows(el, { ...layout, rows: this.resultsOf(options), click: this.rowHandler }, cb);
  }

  /** The results of a live search. A click calls the operation `cb` with the row's index. */
  setViewResult(options: { el: HTMLElement; data: Rows<Row>; cb?: Action; skipPricing?: boolean }): void {
    const { el, data, cb, skipPricing } = options;
    const { view } = this;
    const item =
      'listItemTableResultSep' in view && billInProgress().showsSep
        ? view.listItemTableResultSep
        : view.listItemTableResult;
    this.drawRows(el, {
      rows: data,
      item,
      click: cb,
      skipPricing,
      scriptZero: !!billInProgress().bill.bill_new_script_zero,
    });
  }

  protected get rowHandler(): string {
    return `${this.family}List.handleDoSelect${this.family}List`;
  }

  protected drawRows(el: Element, drawing: Drawing<Row>, cb?: Callback<Row> | TableCallback<Row> | null): void {
    const rows = drawing.rows ?? [];
    const item = fill(drawing.item, {
      function: drawing.click ?? '',
      'function-remove': `${this.rowHandler}Action`,
      [`${this.prefix}-remove`]: views.Image.iconRemovePng,
    });
    drawList(el, { ...drawing, rows: this.describeAll(rows, drawing), item });
    el.querySelector('ul')?.classList.add('code-list', `code-list-${this.prefix}`);
    if (!cb) return;
    const drawn = rowsIn(el).slice(-rows.length);
    rows.forEach((row, i) => {
      if (drawn[i]) drawnRows.set(drawn[i], { row, cb: cb as TableCallback<object> });
    });
  }

  private describeAll(rows: readonly Row[], display: PriceDisplay): object[] {
    const tmp_svg_location = listIcon(views.Image[`${this.prefix}Icon`]);
    // What a code lacks shows as nothing, and not as its placeholder.
    const unset = Store[this.family]();
    return rows.map((row, index) => {
      const fields = this.decorate(row, display);
      return { ...unset, ...row, ...fields, [`tmp_${this.prefix}_array_index`]: index, tmp_svg_location };
    });
  }

  private get prefix(): Lowercase<Family> {
    return this.family.toLowerCase() as Lowercase<Family>;
  }

  private get view(): (typeof views)[`${Family}List`] {
    return views[`${this.family}List`];
  }

  private resultsOf(options: object): Rows<Row> {
    return Reflect.get(options, `${this.prefix}ListResults`);
  }
}

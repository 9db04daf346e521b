/** One list of bills on the screen. It keeps its own rows and selection, so two lists never mix. */

import type { Callback } from '../../models';
import { findAll, keptFor, toggle } from '../../toolkit';
import { drawPage, fill } from '../../utils';
import { views } from '../../views';
import { RowSelection } from '../core/selection';
import { describeBill } from './billRow';
import { asStored, type ListRow } from './storedBill';

const { BillList: view } = views;

const LAYOUTS = {
  setViewListButton: { item: view.listItemButton, headings: view.listHeadingsButton },
  setViewTable: { item: view.listItemTable, headings: view.listHeadingsTable },
  setViewTableSelect: { item: view.listItemTableSelect, headings: view.listHeadingsTableSelect },
  setViewResult: { item: view.listItemTableResult },
};

export type Layout = keyof typeof LAYOUTS;

const listings = new WeakMap<Element, BillListing>();

/** The list that is drawn in the element, or that the control belongs to. */
export const listingOf = (el: Element): BillListing | undefined => keptFor(listings, el);

const keyOf = (row: ListRow) => row.bill_new_cache_uuid ?? Number(row.bill_id ?? row.bill_bill?.bill_id);

export class BillListing {
  /** Of the rows with a switch. It outlasts the page on which a row was selected. */
  readonly selection: RowSelection<ListRow>;
  /** As the server sent them, each at the index that its row hands to its handler. */
  private rows: ListRow[] = [];
  private wanted = '';

  constructor(
    readonly el: HTMLElement,
    private readonly layout: Layout,
    private readonly cb?: Callback<ListRow>,
    onSelect: (selection: ListRow[]) => void = () => {},
  ) {
    this.selection = new RowSelection(keyOf, onSelect);
    listings.set(el, this);
  }

  /** The work done is that of the given rows alone, however many stand there already. */
  draw(rows: readonly ListRow[], append = false): void {
    if (!append) this.rows = [];
    const shown = rows.map((row, i) => describeBill(asStored(row), this.rows.length + i));
    const layout = LAYOUTS[this.layout];
    const item = fill(layout.item, {
      function: 'BillList.handleDoSelectBillList',
      'function-select': 'BillList.handleDoSelectBillListSelect',
    });
    const page = drawPage(this.el, { ...layout, item, frame: view.list, rows: shown, append });
    this.rows.push(...rows);
    this.selection.addPage(rows, findAll(page, 'input'), append);
    if (this.wanted) this.hideUnwanted(page);
  }

  clear(): void {
    this.rows = [];
    this.selection.addPage([], []);
    this.el.replaceChildren();
  }

  /** Whatever the case of the letters. It holds for the pages to come too, and an empty text shows all. */
  showOnlyRowsWith(text: string): void {
    this.wanted = text.toLowerCase();
    this.hideUnwanted(this.el);
  }

  pick(index: number): void {
    const row = this.rows[index];
    if (row) this.cb?.(null, row);
  }

  private hideUnwanted(root: Element): void {
    for (const row of findAll(root, '.bill-row')) toggle(row, !!row.textContent?.toLowerCase().includes(this.wanted));
  }
}

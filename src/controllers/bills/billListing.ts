/** One list of bills on the screen, with its own selection. */

import type { Callback } from '../../models';
import { findAll, toggle } from '../../toolkit';
import { fill } from '../../utils';
import { views } from '../../views';
import { drawTable } from '../core/choices';
import { nextHost } from '../core/nextHost';
import { RowSelection } from '../core/selection';
import { describeBill } from './billRow';
import { asStored, type ListRow } from './storedBill';

const { BillList: view } = views;

const LAYOUTS = {
  setViewListButton: { frame: view.listSearch, item: view.listItemButton, headings: view.listHeadingsButton },
  setViewTable: { item: view.listItemTable, headings: view.listHeadingsTable },
  setViewTableSelect: { item: view.listItemTableSelect, headings: view.listHeadingsTableSelect },
  setViewResult: { item: view.listItemTableResult },
};

export type Layout = keyof typeof LAYOUTS;

const keyOf = (row: ListRow) => row.bill_new_cache_uuid ?? Number(row.bill_id ?? row.bill_bill?.bill_id);

export class BillListing {
  /** Of the rows with a switch. It outlasts the page on which a row was selected. */
  readonly selection: RowSelection<ListRow>;
  /** Each page that takes the place of another has its own. */
  el: HTMLElement;
  private wanted = '';

  constructor(
    private readonly frame: HTMLElement,
    private readonly layout: Layout,
    private readonly cb?: Callback<ListRow>,
    onSelect: (selection: ListRow[]) => void = () => {},
  ) {
    this.el = frame;
    this.selection = new RowSelection(keyOf, onSelect);
  }

  /** A row that is picked is answered as the server sent it. */
  draw(rows: readonly ListRow[], append = false): void {
    const displayOf = (row: ListRow, position: number) => describeBill(asStored(row), position);
    const layout = LAYOUTS[this.layout];
    const item = fill(layout.item, {
      function: 'BillList.handleDoSelectBillList',
      'function-select': 'BillList.handleDoSelectBillListSelect',
    });
    const page = drawTable(this.el, { frame: view.list, ...layout, item, rows, displayOf, append }, (row) =>
      this.cb?.(null, row),
    );
    this.selection.addPage(rows, findAll(page, 'li input'), append);
    if (this.wanted) this.hideUnwanted(page);
  }

  /** The rows of before can be neither clicked nor selected. */
  begin(): void {
    this.selection.addPage([], []);
    this.el = nextHost(this.frame);
  }

  /** Whatever the case of the letters. It holds for the pages to come too, and an empty text shows all. */
  showOnlyRowsWith(text: string): void {
    this.wanted = text.toLowerCase();
    this.hideUnwanted(this.el);
  }

  private hideUnwanted(root: Element): void {
    for (const row of findAll(root, '.bill-row')) toggle(row, !!row.textContent?.toLowerCase().includes(this.wanted));
  }
}

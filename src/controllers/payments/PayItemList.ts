import type { Callback, Rec } from '../../models';
import type { StoredLine } from '../../models/bills/lines';
import { keptFor } from '../../toolkit';
import { boundRows, Controller, orReport, Store, utils, whileLoading } from '../../utils';
import { views } from '../../views';
import { answerRow } from '../core/choices';
import type { Cell } from './allocation';
import { AllocationGrid, type GridOptions } from './allocationGrid';
import { describePaidLine, drawSettledLines } from './settledLines';

/** Kept with its element, so that a grid answers its own cells whichever controller is registered. */
const grids = new WeakMap<Element, AllocationGrid>();

function drawGrid(options: GridOptions, headings: string, item: string, ...cells: Cell[]): AllocationGrid {
  const grid = new AllocationGrid(options, { headings, item, cells });
  grids.set(options.el, grid);
  grid.draw();
  return grid;
}

/** Allocation lines in every layout. */
export class PayItemList extends Controller {
  /** A journal's: one amount a line. */
  setViewListEdit(options: GridOptions): AllocationGrid {
    const { listHeadings, listItemEdit } = views.PayItemList;
    return drawGrid(options, listHeadings, listItemEdit, 'pay_item_total');
  }

  /** A payment's: an amount and a journal amount a line. The journal type's select among the headings is the caller's. */
  setViewListEditInclJol(options: GridOptions): AllocationGrid {
    const { listHeadingsPayJol, listItemEditPayJol } = views.PayItemList;
    return drawGrid(options, listHeadingsPayJol, listItemEditPayJol, 'pay_item_total', 'pay_item_total_journal');
  }

  /** A movement's: the two new shares of each line, which always add up to what is open on it. */
  setViewListEditMovement(options: GridOptions): AllocationGrid {
    const { listHeadingsMovement: headings, listItemEditMovement: item } = views.PayItemList;
    return drawGrid(options, headings, item, 'pay_item_total_scheme', 'pay_item_total_patient');
  }

  handleDoUpdateTotal(index: string, cell: Cell, input: Element): void {
    keptFor(grids, input)?.type(Number(index), cell);
  }

  handleDoUpdateAutoAllocate(index: string, cell: Cell, input: Element): void {
    keptFor(grids, input)?.fillIfEmpty(Number(index), cell);
  }

  handleDoLeaveCell(index: string, cell: Cell, input: Element): void {
    keptFor(grids, input)?.tidy(Number(index), cell);
  }

  /** A stored payment's. `cb` gets the line that is picked. */
  handleSetViewTable({ el, payUuid }: { el: HTMLElement; payUuid?: string }, cb: Callback<StoredLine>): void {
    const drawLines = (answer: Rec<'PayItemList'> | null) =>
      this.setViewTable(el, answer?.pay_item_list_results ?? [], cb);
    this.getPayItemList(Store.PayItemList({ pay_item_list_pay_uuid: payUuid }), whileLoading(el, orReport(drawLines)));
  }

  setViewTable(el: HTMLElement, rows: readonly StoredLine[], cb: Callback<StoredLine>): void {
    drawSettledLines(el, rows, views.PayItemList, cb);
  }

  readonly handleDoSelectPayItemList = answerRow;

  /** A stored payment's lines as markup for a report. Without lines there is none. */
  getViewListOutput(lines: readonly StoredLine[], item = views.PayItemList.listItemOutputNoTotal): string {
    if (lines.length === 0) return '';
    return utils.stringz.bindStringsToUi(boundRows(lines.map(describePaidLine), item, views.List.list));
  }
}

import { Controller } from '../../utils';
import { views } from '../../views';
import type { Cell } from './allocation';
import { AllocationGrid, type GridOptions } from './allocationGrid';

/** Kept with its element, so that a grid answers its own cells whichever controller is registered. */
const grids = new WeakMap<Element, AllocationGrid>();

function gridOf(control: Element | null): AllocationGrid | undefined {
  return control ? (grids.get(control) ?? gridOf(control.parentElement)) : undefined;
}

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
    gridOf(input)?.type(Number(index), cell);
  }

  handleDoUpdateAutoAllocate(index: string, cell: Cell, input: Element): void {
    gridOf(input)?.fillIfEmpty(Number(index), cell);
  }

  handleDoLeaveCell(index: string, cell: Cell, input: Element): void {
    gridOf(input)?.tidy(Number(index), cell);
  }
}

/*
 * Draws adjustments in two forms: a table of stored ones that answers clicks, and rows with inputs
 * for those still being entered. Both take their fields from `displayOf`, which adds the row's
 * position to the shared description.
 */
import { find, findAll, setSwitch } from '../../toolkit';
import { Controller, drawList, fill, newController } from '../../utils';
import { views } from '../../views';
import { answerRow, drawTable } from '../core/choices';
import type { RemovalCallback } from '../core/panes';
import { type Adjustment, describeAdjustment } from './TarrifAdjustment';

const displayOf = (adjustment: Adjustment, position: number) => ({
  ...describeAdjustment(adjustment),
  tmp_tarrif_adjustment_array_index: position,
});

export class TarrifAdjustmentList extends Controller {
  readonly handleDoSelectTarrifAdjustmentList = answerRow;

  /** Stored adjustments. A click opens the row's option menu, whose answer goes to `cb`. */
  setViewListDisabled(el: HTMLElement, rows: readonly Adjustment[], cb: RemovalCallback<Adjustment>): void {
    const { listHeadings: headings, listItemDisabled } = views.TarrifAdjustmentList;
    // The markup names its click handler as text, so renaming the field above means changing this
    // string too.
    const item = fill(listItemDisabled, { function: 'TarrifAdjustmentList.handleDoSelectTarrifAdjustmentList' });
    drawTable(el, { rows, headings, item, displayOf }, (row) =>
      newController('TarrifAdjustment').setViewOptionMenu(row, cb),
    );
  }

  /** Adjustments that are not stored yet. */
  setViewListEdit(el: HTMLElement, rows: readonly Adjustment[]): void {
    drawList(el, { rows: rows.map(displayOf), item: views.TarrifAdjustmentList.listItemEdit });
    // Switches are matched to adjustments by position, so the rows must be drawn in the order of
    // the array.
    findAll(el, '.row').forEach((item, i) => {
      setSwitch(find(item, '[role="switch"]'), rows[i]?.tarrif_adjustment_increase === true);
    });
  }
}

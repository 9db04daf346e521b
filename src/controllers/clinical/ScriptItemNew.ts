/*
 * Lets the user find medicines by typing or in the search palette, and hands them on as
 * prescription lines. `handleSetViewInput` has to run first: it keeps the callback and builds the
 * `LiveSearch` to which the handlers pass what the user does. Both ways end in `handOver`, which
 * converts the rows.
 */
import type { Callback } from '../../models';
import type { MedicineRow } from '../../models/codes/records';
import { find } from '../../toolkit';
import { Controller, controller, draw, newController, Store } from '../../utils';
import { views } from '../../views';
import { LiveSearch } from '../core/liveSearch';
import { convertCtxToScriptItem, type Item } from './scriptItems';

/**
 * Unwraps the answer to its list of rows; an answer without one is passed on as null, next to the
 * error.
 */
function findMedicines(medicine_search_code: string, cb: Callback<MedicineRow[]>): void {
  controller('MedicineSearch').getMedicineSearch(Store.MedicineSearch({ medicine_search_code }), (error, answer) =>
    cb(error, answer?.medicine_search_results ?? null),
  );
}

/** Where medicines enter a prescription: a live search and the search palette, both without prices. */
export class ScriptItemNew extends Controller {
  private live?: LiveSearch<MedicineRow>;
  private cb?: (error: null, items: Item[]) => void;

  handleSetViewInput({ el }: { el: HTMLElement }, cb: (error: null, items: Item[]) => void): void {
    draw(el, views.ScriptItemNew.contentInput);
    this.cb = cb;
    this.live = new LiveSearch({
      box: find(el, '#scriptitem_search'),
      results: find(el, '#scriptitemnew-result'),
      request: findMedicines,
      // The list reports a choice by this name, so the string must change along with the method,
      // which passes the position to `pick`.
      drawRows: (el, data) =>
        controller('MedicineList').setViewResult({
          el,
          data,
          cb: 'ScriptItemNew.handleDoSelectScriptItemResult',
          skipPricing: true,
        }),
      codeOf: (row) => row.medicine_code,
      onPick: (row) => this.handOver([row]),
    });
  }

  handleDoLiveSearch(): void {
    this.live?.search();
  }

  handleDoSubmitSearchUi(): void {
    this.live?.submit();
  }

  handleDoSelectScriptItemResult(position: string): void {
    this.live?.pick(position);
  }

  handleDoDismissUi(): void {
    this.live?.dismiss();
  }

  handleDoAddMoreUi(): void {
    this.live?.restart();
    const search = { search_title: '%stringz_search_searchformedicine%', search_type: 'Medicine' };
    newController('Search').handleSetViewPallet<MedicineRow>({ search, skipPricing: true }, (_, rows) => {
      // An empty or missing choice adds nothing. Otherwise `LiveSearch` gets the rows and runs the
      // callback that hands them over, all in one call.
      if (rows?.length) this.live?.add(rows, () => this.handOver(rows));
    });
  }

  private handOver(rows: MedicineRow[]): void {
    this.cb?.(
      null,
      rows.map((row) => convertCtxToScriptItem(row, 'medicine')),
    );
  }
}

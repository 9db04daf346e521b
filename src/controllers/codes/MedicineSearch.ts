/*
 * Searches medicines and gives each row found a quantity before the callback sees it.
 */
import type { Callback, Data, Rec } from '../../models';
import type { MedicineRow } from '../../models/codes/records';
import { Controller, Store } from '../../utils';
import { toNumber } from '../../utils/money';
import { searchAnswer } from '../shell/searchAnswer';

export class MedicineSearch extends Controller {
  handleMedicineSearchReq(search: Data<'MedicineSearch'>, cb: Callback<MedicineRow[]>): void {
    this.getMedicineSearch(Store.MedicineSearch(search), searchAnswer('medicine_search_results', cb));
  }

  /** A medicine is billed and prescribed by the pack. */
  override getMedicineSearch = (record: Rec<'MedicineSearch'>, cb: Callback<Rec<'MedicineSearch'>>): void => {
    // The rows are changed in place, before the callback reads them: a volume of 100 gives
    // quantity 100, a volume of 0 gives 1. Without an answer the loop is skipped and the error
    // still goes on.
    record.get(record, (error, answer) => {
      for (const row of answer?.medicine_search_results ?? []) row.medicine_qty = toNumber(row.medicine_volume) || 1;
      cb(error, answer);
    });
  };
}

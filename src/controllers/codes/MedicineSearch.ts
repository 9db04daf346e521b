import type { Callback, Data } from '../../models';
import type { MedicineRow } from '../../models/codes/records';
import { Controller, Store } from '../../utils';
import { searchAnswer } from '../shell/searchAnswer';

export class MedicineSearch extends Controller {
  handleMedicineSearchReq(search: Data<'MedicineSearch'>, cb: Callback<MedicineRow[]>): void {
    this.getMedicineSearch(Store.MedicineSearch(search), searchAnswer('medicine_search_results', cb));
  }
}

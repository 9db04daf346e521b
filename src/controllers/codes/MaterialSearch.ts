/*
 * Sends a material search as a store record; searchAnswer takes the rows under
 * material_search_results out of the answer for the callback.
 */
import type { Callback, Data } from '../../models';
import type { MaterialRow } from '../../models/codes/records';
import { Controller, Store } from '../../utils';
import { searchAnswer } from '../shell/searchAnswer';

export class MaterialSearch extends Controller {
  handleMaterialSearchReq(search: Data<'MaterialSearch'>, cb: Callback<MaterialRow[]>): void {
    this.getMaterialSearch(Store.MaterialSearch(search), searchAnswer('material_search_results', cb));
  }
}

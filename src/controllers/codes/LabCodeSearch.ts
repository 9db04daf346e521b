/*
 * Sends a lab code search as a store record; the rows under lab_code_search_results reach the
 * callback as procedure rows, through searchAnswer.
 */
import type { Callback, Data } from '../../models';
import type { ProcedureRow } from '../../models/codes/records';
import { Controller, Store } from '../../utils';
import { searchAnswer } from '../shell/searchAnswer';

export class LabCodeSearch extends Controller {
  handleLabCodeSearchReq(search: Data<'LabCodeSearch'>, cb: Callback<ProcedureRow[]>): void {
    this.getLabCodeSearch(Store.LabCodeSearch(search), searchAnswer('lab_code_search_results', cb));
  }
}

import type { Callback, Data, Rec } from '../../models';
import type { ProcedureRow } from '../../models/codes/records';
import { Controller, Store } from '../../utils';
import { searchAnswer } from '../shell/searchAnswer';

export class LabCodeSearch extends Controller {
  handleLabCodeSearchReq(search: Data<'LabCodeSearch'>, cb: Callback<ProcedureRow[]>): void {
    this.getLabCodeSearch(Store.LabCodeSearch(search), searchAnswer('lab_code_search_results', cb));
  }

  getLabCodeSearch(record: Rec<'LabCodeSearch'>, cb: Callback<Rec<'LabCodeSearch'>>): void {
    record.get(record, cb);
  }
}

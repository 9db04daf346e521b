import type { Callback, Data, Rec } from '../../models';
import type { ProcedureRow } from '../../models/codes/records';
import { Controller, Store } from '../../utils';
import { billInProgress } from '../bills/billInProgress';
import { searchAnswer } from '../shell/searchAnswer';

export class ProcedureSearch extends Controller {
  /** The scheme of the bill in progress chooses the tariff, whatever number the caller gave. */
  handleProcedureSearchReq(search: Data<'ProcedureSearch'>, cb: Callback<ProcedureRow[]>): void {
    const record = Store.ProcedureSearch(search);
    const scheme = billInProgress().bill.bill_new_medical_scheme;
    if (scheme) record.procedure_search_medical_scheme_number = scheme.medical_scheme_med_number;
    this.getProcedureSearch(record, searchAnswer('procedure_search_results', cb));
  }

  getProcedureSearch(record: Rec<'ProcedureSearch'>, cb: Callback<Rec<'ProcedureSearch'>>): void {
    record.get(record, cb);
  }
}

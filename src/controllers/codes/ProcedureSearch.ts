/*
 * Completes a procedure search from the bill in progress, sends it and hands the results on
 * through `searchAnswer`.
 */
import type { Callback, Data } from '../../models';
import type { ProcedureRow } from '../../models/codes/records';
import { Controller, Store } from '../../utils';
import { billInProgress } from '../bills/billInProgress';
import { tariffOf } from '../bills/payer';
import { searchAnswer } from '../shell/searchAnswer';

export class ProcedureSearch extends Controller {
  /** The scheme and the year of the bill in progress choose the tariff, whatever the caller gave. */
  handleProcedureSearchReq(search: Data<'ProcedureSearch'>, cb: Callback<ProcedureRow[]>): void {
    const record = Store.ProcedureSearch(search);
    const { bill } = billInProgress();
    const scheme = bill.bill_new_medical_scheme;
    // A scheme with number 22 replaces a caller's 11; without a scheme the 11 stays.
    if (scheme) record.procedure_search_medical_scheme_number = scheme.medical_scheme_med_number;
    // Taken from the bill's tariff if the record has no value here yet.
    record.procedure_search_old_value ??= tariffOf(bill).oldValue;
    this.getProcedureSearch(record, searchAnswer('procedure_search_results', cb));
  }
}

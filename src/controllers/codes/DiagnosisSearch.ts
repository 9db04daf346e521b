/*
 * Sends a diagnosis search as a store record and lets searchAnswer pick the rows under
 * diagnosis_search_results out of the answer for the callback.
 */
import type { Callback, Data } from '../../models';
import type { DiagnosisRow } from '../../models/codes/records';
import { Controller, Store } from '../../utils';
import { searchAnswer } from '../shell/searchAnswer';

export class DiagnosisSearch extends Controller {
  handleDiagnosisSearchReq(search: Data<'DiagnosisSearch'>, cb: Callback<DiagnosisRow[]>): void {
    this.getDiagnosisSearch(Store.DiagnosisSearch(search), searchAnswer('diagnosis_search_results', cb));
  }
}

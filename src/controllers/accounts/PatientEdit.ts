import type { Callback, Data, Rec } from '../../models';
import { Controller, orReport, Store, underOverlay } from '../../utils';

/** Updates a whole account. */
export class PatientEdit extends Controller {
  /** A failure goes to the error console, and `cb` is then not called. */
  handlePatientEditReq(request: Data<'PatientEdit'>, cb: Callback<Rec<'PatientEdit'>>): void {
    this.setPatientEdit(Store.PatientEdit(request), underOverlay(orReport((answer) => cb(null, answer))));
  }

  setPatientEdit(record: Rec<'PatientEdit'>, cb: Callback<Rec<'PatientEdit'>>): void {
    record.set(record, cb);
  }
}

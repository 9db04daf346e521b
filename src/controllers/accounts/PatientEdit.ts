import type { Data, Rec } from '../../models';
import { Controller, Store, type WriteEnds, written } from '../../utils';

/** Updates a whole account. */
export class PatientEdit extends Controller {
  handlePatientEditReq(request: Data<'PatientEdit'>, ends: WriteEnds<Rec<'PatientEdit'>>): void {
    this.setPatientEdit(Store.PatientEdit(request), written(ends));
  }
}

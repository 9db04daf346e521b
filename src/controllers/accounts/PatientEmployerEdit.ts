import type { Callback, Rec } from '../../models';
import { Controller } from '../../utils';

export class PatientEmployerEdit extends Controller {
  setPatientEmployerEdit(record: Rec<'PatientEmployerEdit'>, cb: Callback<Rec<'PatientEmployerEdit'>>): void {
    record.set(record, cb);
  }
}

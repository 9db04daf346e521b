import type { Callback, Rec } from '../../models';
import { Controller } from '../../utils';

export class ElectronicHealthRecordEdit extends Controller {
  setElectronicHealthRecordEdit(
    record: Rec<'ElectronicHealthRecordEdit'>,
    cb: Callback<Rec<'ElectronicHealthRecordEdit'>>,
  ): void {
    record.set(record, cb);
  }
}

import type { Callback, Rec } from '../../models';
import { Controller } from '../../utils';

export class FamilyCheckEdit extends Controller {
  setFamilyCheckEdit(record: Rec<'FamilyCheckEdit'>, cb: Callback<Rec<'FamilyCheckEdit'>>): void {
    record.set(record, cb);
  }
}

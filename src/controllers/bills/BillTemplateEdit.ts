import type { Callback, Rec } from '../../models';
import { Controller } from '../../utils';

export class BillTemplateEdit extends Controller {
  setBillTemplateEdit(record: Rec<'BillTemplateEdit'>, cb: Callback<Rec<'BillTemplateEdit'>>): void {
    record.set(record, cb);
  }
}

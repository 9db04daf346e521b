import type { Callback, Rec } from '../../models';
import { Controller } from '../../utils';

export class BillTemplateNew extends Controller {
  setBillTemplateNew(record: Rec<'BillTemplateNew'>, cb: Callback<Rec<'BillTemplateNew'>>): void {
    record.set(record, cb);
  }
}

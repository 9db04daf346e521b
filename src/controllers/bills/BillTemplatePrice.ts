import type { Callback, Rec } from '../../models';
import { Controller } from '../../utils';

export class BillTemplatePrice extends Controller {
  setBillTemplatePrice(record: Rec<'BillTemplatePrice'>, cb: Callback<Rec<'BillTemplatePrice'>>): void {
    record.set(record, cb);
  }
}

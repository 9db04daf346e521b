import type { Callback, Rec } from '../../models';
import { Controller } from '../../utils';

export class BillItemUndelete extends Controller {
  setBillItemUndelete(record: Rec<'BillItemUndelete'>, cb: Callback<Rec<'BillItemUndelete'>>): void {
    record.set(record, cb);
  }
}

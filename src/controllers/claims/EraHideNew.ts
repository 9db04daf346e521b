import type { Callback, Rec } from '../../models';
import { Controller } from '../../utils';

export class EraHideNew extends Controller {
  setEraHideNew(record: Rec<'EraHideNew'>, cb: Callback<Rec<'EraHideNew'>>): void {
    record.set(record, cb);
  }
}

import type { Callback, Rec } from '../../models';
import { Controller } from '../../utils';

export class Liable extends Controller {
  getLiable(record: Rec<'Liable'>, cb: Callback<Rec<'Liable'>>): void {
    record.get(record, cb);
  }
}

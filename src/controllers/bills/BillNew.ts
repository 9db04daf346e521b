import type { Callback, Rec } from '../../models';
import { Controller } from '../../utils';
import { BillInProgress } from './billInProgress';

export class BillNew extends Controller {
  cache = { inProgress: new BillInProgress() };

  setBillNew(record: Rec<'BillNew'>, cb: Callback<Rec<'BillNew'>>): void {
    record.set(record, cb);
  }
}

import type { Callback, Rec } from '../../models';
import { Controller } from '../../utils';

/** Records that an account was opened for a person, for the dashboard's list. */
export class AccountViewNew extends Controller {
  setAccountViewNew(record: Rec<'AccountViewNew'>, cb: Callback<Rec<'AccountViewNew'>>): void {
    record.set(record, cb);
  }
}

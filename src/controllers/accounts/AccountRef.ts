import type { Callback, Rec } from '../../models';
import { Controller } from '../../utils';

/** Asks for a free reference to suggest for a new account. */
export class AccountRef extends Controller {
  getAccountRef(record: Rec<'AccountRef'>, cb: Callback<Rec<'AccountRef'>>): void {
    record.get(record, cb);
  }
}

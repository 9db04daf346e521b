import type { Callback, Rec } from '../../models';
import { Controller } from '../../utils';

export class AccountDependentEdit extends Controller {
  setAccountDependentEdit(record: Rec<'AccountDependentEdit'>, cb: Callback<Rec<'AccountDependentEdit'>>): void {
    record.set(record, cb);
  }
}

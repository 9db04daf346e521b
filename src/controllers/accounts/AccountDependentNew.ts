import type { Callback, Rec } from '../../models';
import { Controller } from '../../utils';

export class AccountDependentNew extends Controller {
  setAccountDependentNew(record: Rec<'AccountDependentNew'>, cb: Callback<Rec<'AccountDependentNew'>>): void {
    record.set(record, cb);
  }
}

/*
 * Deletes a bill by way of the confirmation in `Removal`: this class only names the right and the
 * texts, and posts the uuid of the bill that `Removal` hands to `post`.
 */
import type { Callback } from '../../models';
import { Store } from '../../utils';
import { views } from '../../views';
import { Removal, type Subject, uuidOf } from './billStanding';

export class BillDelete extends Removal {
  protected readonly right = ['ClaimDelete', 'DO'] as const;
  protected readonly question = views.BillDelete.content;
  protected readonly success = views.BillDelete.contentSuccess;

  handleDoBillDeleteUi(): void {
    this.confirm();
  }

  protected post(bill: Subject, cb: Callback<object>): void {
    this.setBillDelete(Store.BillDelete({ bill_delete_bill_uuid: uuidOf(bill) }), cb);
  }
}

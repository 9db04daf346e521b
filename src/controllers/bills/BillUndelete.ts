/*
 * Restores a deleted bill after a confirmation, by way of the inherited confirm() and the request
 * in post(). The bill's own bill_id is preferred; idOf steps in when that is null or undefined.
 */
import type { Callback } from '../../models';
import { Store } from '../../utils';
import { views } from '../../views';
import { idOf, StandingAction, type Subject } from './billStanding';

export class BillUndelete extends StandingAction {
  protected readonly right = ['ClaimDelete', 'DO'] as const;
  protected readonly question = views.BillUndelete.content;
  protected readonly success = views.BillUndelete.contentSuccess;

  handleDoBillUndeleteUi(): void {
    this.confirm();
  }

  protected post(bill: Subject, cb: Callback<object>): void {
    this.setBillUndelete(Store.BillUndelete({ bill_undelete_bill_id: bill.bill_id ?? idOf(bill) }), cb);
  }
}

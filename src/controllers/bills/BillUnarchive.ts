/*
 * Takes a bill out of the archive after a confirmation. The click handler starts the inherited
 * confirm(), and this class supplies the right, the two texts and the request in post().
 */
import type { Callback } from '../../models';
import { Store } from '../../utils';
import { views } from '../../views';
import { idOf, StandingAction, type Subject } from './billStanding';

export class BillUnarchive extends StandingAction {
  protected readonly right = ['ClaimArchive', 'DO'] as const;
  protected readonly question = views.BillUnarchive.content;
  protected readonly success = views.BillUnarchive.contentSuccess;

  handleDoBillUnarchiveUi(): void {
    this.confirm();
  }

  protected post(bill: Subject, cb: Callback<object>): void {
    this.setBillUnarchive(Store.BillUnarchive({ bill_unarchive_bill_id: idOf(bill) }), cb);
  }
}

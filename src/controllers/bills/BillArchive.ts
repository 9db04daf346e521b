/*
 * Archives a bill after the user has confirmed it: the flow comes from `Removal`, to which this
 * class gives the right that is needed, the two texts and the request.
 */
import type { Callback } from '../../models';
import { Store } from '../../utils';
import { views } from '../../views';
import { Removal, type Subject, uuidOf } from './billStanding';

export class BillArchive extends Removal {
  protected readonly right = ['ClaimArchive', 'DO'] as const;
  protected readonly question = views.BillArchive.content;
  protected readonly success = views.BillArchive.contentSuccess;

  handleDoBillArchiveUi(): void {
    this.confirm();
  }

  protected post(bill: Subject, cb: Callback<object>): void {
    this.setBillArchive(Store.BillArchive({ bill_archive_bill_uuid: uuidOf(bill) }), cb);
  }
}

/*
 * Turns each bill of a bulk record into a sending of its own and leaves the sending, one request
 * per bill, to `run` of the base class. A record without bills gives an empty list.
 */
import type { Callback, Data } from '../../models';
import { withoutTmps } from '../../models/revive';
import { Store } from '../../utils';
import { BulkRun, type Sending } from './bulkRun';

type Bulk = Data<'BulkResubmit'>;

/** Sends again scheme bills that never became claims. */
export class BulkResubmit extends BulkRun {
  protected readonly name = 'BulkResubmit';

  handleBulkResubmitSync({ bulkResubmit }: { bulkResubmit: Bulk }, cb: Callback<Bulk>): void {
    const sendings = (bulkResubmit.bulk_resubmit_bill ?? []).map(
      (bill): Sending => ({
        bill,
        reference: bill.bill_bill?.bill_id,
        // The request is built when `send` is called, and holds this bill alone, without its
        // temporary fields.
        send: (done) => this.setBulkResubmit(Store.BulkResubmit({ bulk_resubmit_bill: [withoutTmps(bill)] }), done),
      }),
    );
    this.run(bulkResubmit, sendings, cb);
  }
}

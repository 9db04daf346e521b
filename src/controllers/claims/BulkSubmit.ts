import type { Callback, Data, Rec } from '../../models';
import { withoutTmps } from '../../models/revive';
import { Store, staysLoggedIn, utils, wording, written } from '../../utils';
import { fullNameOf } from '../accounts/people';
import { type BillData, withKinds } from '../bills/billInProgress';
import { billTotals, isDispensed, linesOf } from '../bills/lines';
import { isClaim, patientOf, tariffOf } from '../bills/payer';
import { billed, problemWith } from '../bills/submission';
import { readScriptZero } from '../codes/scriptSettings';
import { isFullyAllocated } from '../payments/allocation';
import { BulkRun, type Sending } from './bulkRun';

/** The answer of a run that did not start, because a bill failed its checks. */
export const FAILED_CHECK = 'ui validation';

type Bulk = Data<'BulkSubmit'>;

/** A private bill may have lines that are free, as in the wizard, unless it comes to nothing. */
const problemOf = (draft: BillData) =>
  problemWith(draft, { skipZero: !isClaim(draft) && Number(billTotals(draft).bill_total) > 0 });

/** Submits drafts, of bills or of payments. The server retires them. */
export class BulkSubmit extends BulkRun {
  protected readonly name = 'BulkSubmit';

  /** Bills, one request each. Nothing is sent unless all of them pass their checks. */
  handleBulkSubmitSync({ bulkSubmit }: { bulkSubmit: Bulk }, cb: Callback<Bulk>): void {
    const drafts = (bulkSubmit.bulk_submit_bill ?? []).map(withKinds);
    const refused = drafts.find(problemOf);
    if (refused) {
      const reason = [fullNameOf(patientOf(refused)), problemOf(refused)].filter(Boolean).join(': ');
      utils.validation.setUiFailedLightbox(reason);
      return cb(FAILED_CHECK, null);
    }
    this.run(
      bulkSubmit,
      drafts.map((draft) => this.sendingOf(draft)),
      cb,
    );
  }

  /**
   * Payments, all in one request. Unless every one is fully allocated, nothing is sent and `cb` is not called. A failure
   * is on the error console by the time it hears of it.
   */
  handleBulkSubmit(
    { el, bulkSubmit: { bulk_submit_pay = [] } }: { el?: Element; bulkSubmit: Bulk },
    cb: Callback<Rec<'BulkSubmit'>>,
  ): void {
    if (!bulk_submit_pay.every(isFullyAllocated)) {
      return utils.validation.setUiFailedLightbox('%stringz_validation_paynotfullyallocated%');
    }
    this.setBulkSubmit(Store.BulkSubmit({ bulk_submit_pay: withoutTmps(bulk_submit_pay) }), written({ el, onEnd: cb }));
  }

  private sendingOf(draft: BillData): Sending {
    return {
      bill: {
        bill_meta: draft.bill_new_bill_meta,
        bill_account: draft.bill_new_account,
        bill_person: patientOf(draft),
        bill_diagnosis: draft.bill_new_diagnosis,
      },
      reference: draft.bill_new_cache_uuid,
      send: (cb) => this.send(draft, cb),
    };
  }

  /** Script zero may have come since the draft was saved, unless that shows every price. */
  private send(draft: BillData, cb: Callback<Bulk>): void {
    const post = (bill: BillData) => this.setBulkSubmit(Store.BulkSubmit({ bulk_submit_bill: [bill] }), cb);
    if (draft.bill_new_script_zero === false || !linesOf(draft).some(isDispensed)) return post(draft);
    const isSameUser = staysLoggedIn();
    readScriptZero(tariffOf(draft).medicalSchemeMedNumber, (error, applies) => {
      if (!isSameUser()) return;
      if (error) cb(wording('%stringz_loading_failed%'), null);
      else post(applies ? billed({ ...draft, bill_new_script_zero: true }) : draft);
    });
  }
}

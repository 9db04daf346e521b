/*
 * Resubmits the bill held in billSession and passes the answer to BillNew's result dialogs. The
 * bill is read when the screen opens and given to the inherited open, and send later writes the
 * request under the bill's uuid. Going back is left to the Bill controller, which is told whether
 * anything changed.
 */
import type { Rec } from '../../models';
import { controller, Store } from '../../utils';
import { views } from '../../views';
import { setViewPerson } from '../accounts/openAccount';
import { ShownAction } from '../bills/shownAction';
import { billSession, type StoredBill, withAnswer } from '../bills/storedBill';

/** Sends the bill on show again, which never became a claim. It ends as a first submission does. */
export class ClaimsResubmit extends ShownAction<StoredBill> {
  protected readonly right = ['ClaimResubmit', 'DO'] as const;
  protected readonly question = views.ClaimsResubmit.content;

  handleSetViewQov(): void {
    const bill = billSession.read();
    // The person is set only when this action is a screen of its own. A missing bill skips this
    // step but is still passed to open.
    if (bill && this.isOwnScreen) setViewPerson(bill.bill_person, bill.bill_account?.account_uuid);
    this.open(bill);
  }

  handleDoClaimsResubmitUi(): void {
    this.confirm();
  }

  protected reopen(isChanged: boolean): void {
    controller('Bill').handleReopen(isChanged);
  }

  protected send(bill: StoredBill): void {
    const onAnswer = (answer: Rec<'ClaimsResubmit'> | null) => {
      // The dialogs' buttons lead on by these, which the answer need not repeat.
      const known = {
        bill_new_bill: bill.bill_bill,
        bill_new_bill_meta: bill.bill_meta,
        bill_new_type: bill.bill_type,
        bill_new_account: bill.bill_account,
        bill_new_account_dependent: bill.bill_person,
        bill_new_medical_scheme: bill.bill_medical_scheme,
      };
      const result = withAnswer(known, answer?.claim_resubmit_result);
      // The fields in known include no claim, so a claim uuid has to come from the answer. With
      // one the final result is shown, without one the pending result.
      if (result.bill_new_claim?.claim_uuid) controller('BillNew').handleSetViewResult(result);
      else controller('BillNew').handleSetViewResultPending(result);
    };
    const record = Store.ClaimsResubmit({ claims_resubmit_bill_uuid: bill.bill_bill?.bill_uuid });
    this.setClaimsResubmit(record, this.afterWrite(onAnswer, 'bill_resubmit'));
  }
}

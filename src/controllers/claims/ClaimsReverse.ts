/*
 * Reverses one claim and sorts the server's reply into done, refused or still pending. Both
 * callbacks of send read the same status: onAnswer picks the dialog, refusalIn the text for
 * afterWrite.
 */
import type { Rec } from '../../models';
import { Store } from '../../utils';
import { views } from '../../views';
import { ClaimAction } from './claimAction';
import type { ClaimData } from './claimDisplay';

export class ClaimsReverse extends ClaimAction {
  protected readonly right = ['ClaimReverse', 'DO'] as const;
  protected readonly question = views.ClaimsReverse.content;

  handleDoClaimsReverseUi(): void {
    this.confirm();
  }

  protected send({ Uniqueid }: ClaimData): void {
    const { contentResultSuccess, contentResultFail, contentResultPending } = views.ClaimsReverse;
    const onAnswer = (answer: Rec<'ClaimsReverse'> | null) => {
      const status = answer?.claim_reverse_response_status;
      if (status) this.setViewDialog(status === 'PRO' ? contentResultSuccess : contentResultFail);
      else this.setViewDialog(contentResultPending);
    };
    // Must split the statuses as onAnswer does, or dialog and text would disagree. 'PRO' gives
    // undefined, meaning no refusal; another status, say 'REJ', gives the failed text; a missing
    // status or null answer gives the pending text.
    const refusalIn = (answer: Rec<'ClaimsReverse'> | null) => {
      const status = answer?.claim_reverse_response_status;
      if (status === 'PRO') return undefined;
      return status ? '%stringz_claimsreverse_failedtext%' : '%stringz_claimsreverse_pendingtext%';
    };
    const record = Store.ClaimsReverse({ claims_reverse_claims_uuid: Uniqueid });
    this.setClaimsReverse(record, this.afterWrite(onAnswer, '', refusalIn));
  }
}

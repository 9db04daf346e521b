/*
 * Asks the server to rebuild a claim as a bill and opens the result for capture. The bill arrives
 * as a blob inside the answer, so it is parsed, completed and only then handed to the bill
 * controllers.
 */
import type { Rec } from '../../models';
import { awaited, controller, reportProblem, Store } from '../../utils';
import { views } from '../../views';
import { withKinds } from '../bills/billInProgress';
import { assignMissingItemUuids } from '../bills/lines';
import { parsedBlob } from '../core/drafts';
import { main } from '../shell/main';
import { ClaimAction } from './claimAction';
import type { ClaimData } from './claimDisplay';

/** Opens a rejected claim for capture, as the bill that will replace it. */
export class ClaimsEdit extends ClaimAction {
  protected readonly right = ['Claim', 'EDIT'] as const;
  protected readonly question = views.ClaimsEdit.content;

  handleDoClaimsEditUi(): void {
    this.confirm();
  }

  protected send({ Uniqueid }: ClaimData): void {
    const onAnswer = (answer: Rec<'ClaimsEdit'> | null) => {
      const rebuilt = parsedBlob(answer?.claim_edit_bill_new);
      // A null answer and a blob that yields no bill both end here: the problem is reported and
      // the action is left, so no empty capture opens.
      if (!rebuilt) {
        reportProblem('%stringz_bill_unreadable%');
        return this.leave();
      }
      const bill = withKinds(rebuilt);
      // The second spread wins, so what assignMissingItemUuids returns replaces the same fields of
      // bill.
      const correction = { ...bill, ...assignMissingItemUuids(bill) };
      if (main.navigation.cache.currentController === 'Claim') controller('AccountBill').handleOpenBill(correction);
      else controller('BillNew').handleOpenStored(correction, () => this.leave());
    };
    const query = Store.ClaimsEdit({ claims_edit_claims_uuid: Uniqueid });
    this.getClaimsEdit(
      query,
      awaited(onAnswer, () => this.leave()),
    );
  }
}

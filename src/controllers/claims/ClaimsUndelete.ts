/*
 * Takes back the deletion of one claim, in the same steps as deleting it: confirm from the button,
 * then a write under the claim's Uniqueid. It asks for the same ClaimDelete right.
 */
import { Store } from '../../utils';
import { views } from '../../views';
import { ClaimAction } from './claimAction';
import type { ClaimData } from './claimDisplay';

export class ClaimsUndelete extends ClaimAction {
  protected readonly right = ['ClaimDelete', 'DO'] as const;
  protected readonly question = views.ClaimsUndelete.content;

  handleDoClaimsUndeleteUi(): void {
    this.confirm();
  }

  protected send({ Uniqueid }: ClaimData): void {
    const onDone = () => this.setViewDialog(views.ClaimsUndelete.contentResultSuccess);
    this.setClaimsUndelete(
      Store.ClaimsUndelete({ claims_undelete_claims_uuid: Uniqueid }),
      this.afterWrite(onDone, 'claims_undelete'),
    );
  }
}

/*
 * Deletes one claim as a confirmed action: the button's handler calls the inherited confirm, while
 * send writes the deletion under the claim's Uniqueid and hands afterWrite the callback that draws
 * the success dialog.
 */
import { Store } from '../../utils';
import { views } from '../../views';
import { ClaimAction } from './claimAction';
import type { ClaimData } from './claimDisplay';

export class ClaimsDelete extends ClaimAction {
  protected readonly right = ['ClaimDelete', 'DO'] as const;
  protected readonly question = views.ClaimsDelete.content;

  handleDoClaimsDeleteUi(): void {
    this.confirm();
  }

  protected send({ Uniqueid }: ClaimData): void {
    const onDone = () => this.setViewDialog(views.ClaimsDelete.contentResultSuccess);
    this.setClaimsDelete(
      Store.ClaimsDelete({ claims_delete_claims_uuid: Uniqueid }),
      this.afterWrite(onDone, 'claims_delete'),
    );
  }
}

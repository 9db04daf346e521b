/*
 * Opens an action for the claim that the claim session holds, and has the claims controller reopen
 * once the action has ended.
 */
import { controller } from '../../utils';
import { ShownAction } from '../bills/shownAction';
import { claimSession } from './Claims';
import { accountRefOf, type ClaimData, patientNameOf } from './claimDisplay';

/** An action on the claim that is on show. */
export abstract class ClaimAction extends ShownAction<ClaimData> {
  handleSetViewQov(): void {
    const claim = claimSession.read();
    // Only an action on its own screen sets the patient view. `open` runs either way, even with no
    // claim.
    if (claim && this.isOwnScreen)
      controller('App').setViewPatient({ name: patientNameOf(claim), reference: accountRefOf(claim) });
    this.open(claim);
  }

  protected reopen(isChanged: boolean): void {
    controller('Claims').handleReopen(isChanged);
  }
}

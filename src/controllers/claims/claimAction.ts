import { controller } from '../../utils';
import { ShownAction } from '../bills/shownAction';
import { claimSession } from './Claims';
import type { ClaimData } from './claimDisplay';

/** An action on the claim that is on show. */
export abstract class ClaimAction extends ShownAction<ClaimData> {
  handleSetViewQov(): void {
    this.open(claimSession.read());
  }

  protected reopen(isChanged: boolean): void {
    controller('Claims').handleReopen(isChanged);
  }
}

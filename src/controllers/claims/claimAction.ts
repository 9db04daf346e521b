/** What the actions on the claim that is on show have in common. */
import type { Callback } from '../../models';
import { hide, show } from '../../toolkit';
import { controller, orReport, underOverlay } from '../../utils';
import { ConfirmedAction } from '../bills/confirmedAction';
import { main } from '../shell/main';
import { claimSession } from './Claims';
import type { ClaimData } from './claimDisplay';

/** Otherwise the action was opened as a screen of its own, and has nothing beneath its dialogs. */
export const isOverClaimScreen = (): boolean => main.navigation.cache.currentController === 'Claim';

/** The callback of an action's write. Its button is gone from now on, unless the write fails. */
export function withoutButton<T>(id: string, onAnswer: (answer: T | null) => void): Callback<T> {
  const button = document.getElementById(id);
  hide(button);
  return underOverlay(orReport(onAnswer, () => show(button)));
}

export abstract class ClaimAction extends ConfirmedAction<ClaimData> {
  handleSetViewQov(): void {
    const claim = claimSession.read();
    if (claim) this.open(claim);
    else this.handleGoBack();
  }

  handleGoBack(): void {
    controller('Lightbox').removeViewFullscreen();
    if (!isOverClaimScreen()) controller('App').init('Claims', { claims: claimSession.read() });
  }

  /** The error console has closed the dialogs, which would leave a screen of its own empty. */
  protected readonly onFailure = (): void => {
    if (main.navigation.cache.currentController === this.constructor.name) this.handleGoBack();
  };
}

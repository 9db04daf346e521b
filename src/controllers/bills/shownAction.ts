import type { Callback } from '../../models';
import { hide, show } from '../../toolkit';
import { controller, orReport, Store, staysOnScreen, underOverlay } from '../../utils';
import { ConfirmedAction } from '../core/confirmedAction';
import { main } from '../shell/main';

/**
 * An action on the bill or claim on show: over the claim screen, or as a screen with nothing beneath its dialogs.
 * What it has changed, or may have, is read again on the way back, so that no old amount is shown or offered.
 */
export abstract class ShownAction<Subject> extends ConfirmedAction<Subject> {
  private isChanged = false;

  /** From a screen of its own, back to the view that it was opened from. */
  protected abstract reopen(isChanged: boolean): void;

  protected get isOwnScreen(): boolean {
    return main.navigation.cache.currentController === this.constructor.name;
  }

  handleGoBack(): void {
    controller('Lightbox').removeViewFullscreen();
    this.leave();
  }

  protected override open(subject: Subject | undefined): void {
    if (!subject || !controller('UserPrivilege').holds(...this.right)) this.leave();
    super.open(subject);
  }

  /**
   * The callback of the action's write. The button with the id is gone from now on, unless the write fails.
   * Once the user has gone on, only bad news is told: a success would seem to be about the patient who is there now.
   */
  protected afterWrite<T>(
    onAnswer: (answer: T | null) => void,
    buttonId = '',
    isBadNews?: (answer: T | null) => boolean,
  ): Callback<T> {
    const button = document.getElementById(buttonId);
    const isShown = staysOnScreen();
    const onDone = (answer: T | null) => {
      this.isChanged = true;
      if (isShown() || isBadNews?.(answer)) onAnswer(answer);
      else this.leave();
    };
    const onFailure = (error: string) => {
      show(button);
      this.isChanged = Store.endOf(error) === 'unknown';
      this.leave();
    };
    hide(button);
    return underOverlay(orReport(onDone, onFailure));
  }

  /** A user who has gone on to another screen meanwhile stays there. */
  protected leave(): void {
    const { isChanged } = this;
    const screen = main.navigation.cache.currentController;
    this.isChanged = false;
    if (this.isOwnScreen) this.reopen(isChanged);
    else if (screen === 'Claim' && isChanged) controller('Claim').handleRefresh();
  }
}

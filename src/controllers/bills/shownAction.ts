import type { Callback } from '../../models';
import { hide, show } from '../../toolkit';
import { controller, Store, type WriteEnds, written } from '../../utils';
import { ConfirmedAction } from '../core/confirmedAction';
import { main } from '../shell/main';

/** Tells later whether the claim on show is the same in a newer drawing, which may still show it as it was. */
function watchReopening(): () => boolean {
  const { el, bill } = controller('Claim').cache;
  const uuid = bill?.bill_bill?.bill_uuid;
  return () => {
    const { cache } = controller('Claim');
    return !!uuid && cache.el !== el && !!cache.el?.isConnected && cache.bill?.bill_bill?.bill_uuid === uuid;
  };
}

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

  /** The callback of the action's write. The button with the id is gone from now on, unless the write fails. */
  protected afterWrite<T>(
    onAnswer: (answer: T | null) => void,
    buttonId = '',
    refusalIn?: WriteEnds<T>['refusalIn'],
  ): Callback<T> {
    const button = document.getElementById(buttonId);
    const isReopened = watchReopening();
    hide(button);
    return written({
      onAnswer,
      refusalIn,
      always: (error) => {
        this.isChanged = !error || Store.endOf(error) === 'unknown';
        if (error) show(button);
        if (isReopened()) this.leave();
      },
      onEnd: (error) => error && this.leave(),
    });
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

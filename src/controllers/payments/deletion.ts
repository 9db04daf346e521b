import type { Callback } from '../../models';
import { controller, orReport, staysOnScreen, underOverlay } from '../../utils';
import { ConfirmedAction } from '../core/confirmedAction';

/** Deletes the payment or journal that is on the screen. Afterwards there is nothing left to show, so it leads home. */
export abstract class Deletion extends ConfirmedAction<string> {
  protected abstract readonly success: string;

  protected abstract post(uuid: string, cb: Callback<object>): void;

  handleSetViewQov({ uuid }: { uuid?: string }): void {
    this.open(uuid);
  }

  handleRefreshApp(): void {
    controller('Lightbox').removeViewFullscreen();
    controller('App').init();
  }

  /** Once the user has gone on, only a failure is told: a success would seem to be about what is on the screen now. */
  protected send(uuid: string): void {
    const isShown = staysOnScreen();
    this.post(uuid, underOverlay(orReport(() => isShown() && this.setViewDialog(this.success))));
  }
}

import type { Callback } from '../../models';
import { controller, orReport, staysOnScreen, underOverlay } from '../../utils';
import { ConfirmedAction } from '../bills/confirmedAction';

/** Deletes the payment or journal that is on the screen. Afterwards there is nothing left to show, so it leads home. */
export abstract class Deletion extends ConfirmedAction<string> {
  protected abstract readonly success: string;
  private isShown = () => true;

  protected abstract post(uuid: string, cb: Callback<object>): void;

  handleSetViewQov({ uuid }: { uuid?: string }): void {
    this.open(uuid);
  }

  handleRefreshApp(): void {
    controller('Lightbox').removeViewFullscreen();
    if (this.isShown()) controller('App').init();
  }

  protected send(uuid: string): void {
    this.isShown = staysOnScreen();
    this.post(uuid, underOverlay(orReport(() => this.setViewDialog(this.success))));
  }
}

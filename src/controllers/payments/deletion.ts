import type { Callback } from '../../models';
import { controller, written } from '../../utils';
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

  protected send(uuid: string): void {
    this.post(uuid, written({ onAnswer: () => this.setViewDialog(this.success) }));
  }
}

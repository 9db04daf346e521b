/** The one mechanism behind removing an account, and behind changing the status of an account or a person. */
import type { Callback } from '../../models';
import { BILLS_EXIST } from '../../models/accounts/account';
import { Controller, controller, orReport, underOverlay, utils } from '../../utils';

export abstract class StatusRequest<Request> extends Controller {
  protected cache?: { record: Request; cb: Callback<Request> };

  /** The key of the text that says why bills stand in the way. */
  protected abstract readonly refusalText: string;
  protected abstract refusalIn(answer: Request): string | undefined;
  protected abstract post(record: Request, cb: Callback<Request>): void;

  /** Posts the kept record. Its callback hears only of a change that was made. */
  protected send(): void {
    if (!this.cache) return;
    const { record, cb } = this.cache;
    controller('Lightbox').removeViewFullscreen();
    const onAnswer = (answer: Request | null) => {
      if (answer && this.refusalIn(answer) === BILLS_EXIST) utils.validation.setUiFailedLightbox(this.refusalText);
      else cb(null, answer);
    };
    this.post(record, underOverlay(orReport(onAnswer)));
  }
}

/** The one mechanism behind removing an account, and behind changing the status of an account or a person. */
import type { Callback } from '../../models';
import { BILLS_EXIST } from '../../models/accounts/account';
import { Controller, controller, utils, written } from '../../utils';

export interface StatusOptions {
  /** The part of the screen that `cb` would draw anew, where that is less than the whole. */
  el?: Element;
  /** Hears of a change that was made, wherever the user is by then. `cb` hears of it on this screen. */
  onChanged?(): void;
}

export abstract class StatusRequest<Request> extends Controller {
  protected cache?: { record: Request; cb: Callback<Request>; options?: StatusOptions };

  /** The key of the text that says why bills stand in the way. */
  protected abstract readonly refusalText: string;
  protected abstract refusalIn(answer: Request): string | undefined;
  protected abstract post(record: Request, cb: Callback<Request>): void;

  /** Posts the kept record. */
  protected send(): void {
    if (!this.cache) return;
    const { record, cb, options: { el, onChanged } = {} } = this.cache;
    controller('Lightbox').removeViewFullscreen();
    const refusalIn = (answer: Request | null) => {
      const reason = (answer && this.refusalIn(answer)) || undefined;
      return reason === BILLS_EXIST ? this.refusalText : reason;
    };
    const ends = written<Request>({
      form: el,
      refusalIn,
      always: (error, answer) => !error && !refusalIn(answer) && onChanged?.(),
      onAnswer(answer) {
        const refusal = refusalIn(answer);
        if (refusal) utils.validation.setUiFailedLightbox(refusal);
        else cb(null, answer);
      },
    });
    this.post(record, ends);
  }
}

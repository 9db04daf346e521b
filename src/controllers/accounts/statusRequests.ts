/** The one mechanism behind removing an account, and behind changing the status of an account or a person. */
import type { Callback } from '../../models';
import { BILLS_EXIST } from '../../models/accounts/account';
import { Controller, controller, utils, written } from '../../utils';

export abstract class StatusRequest<Request> extends Controller {
  protected cache?: { record: Request; cb: Callback<Request>; onChanged?: () => void };

  /** The key of the text that says why bills stand in the way. */
  protected abstract readonly refusalText: string;
  protected abstract refusalIn(answer: Request): string | undefined;
  protected abstract post(record: Request, cb: Callback<Request>): void;

  /** Posts the kept record. `cb` hears only of a change that was made, and `onChanged` also once the user has gone on. */
  protected send(): void {
    if (!this.cache) return;
    const { record, cb, onChanged } = this.cache;
    controller('Lightbox').removeViewFullscreen();
    const refusalIn = (answer: Request | null) =>
      answer && this.refusalIn(answer) === BILLS_EXIST ? this.refusalText : undefined;
    const ends = written<Request>({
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

import type { Callback } from '../../models';
import { find, focusScreen, show } from '../../toolkit';
import { Controller, controller, Store, utils, written } from '../../utils';

interface Sending<Answer> {
  /** Holds the form. */
  el: HTMLElement;
  post(cb: Callback<Answer>): void;
  onStored(answer: Answer): void;
  /** Draws the form anew, with its lines read again and what was typed on them. */
  drawAgain(): void;
}

/** The form of a journal or a movement. One drawing sends one request, however that ends. */
export abstract class SendsOnce<Answer> extends Controller {
  private isSent = false;
  private drawAgain?: () => void;
  private onBack?: () => void;

  /** Nobody chooses its date, which is the first fact of the form: it is the day on which it is sent. */
  protected followToday(el: HTMLElement, take: (day: string) => void): void {
    const date = find(el, 'dd');
    utils.datetime.onNewDay(date, () => {
      date.textContent = utils.datetime.today();
      take(date.textContent);
    });
  }

  /** After a failure a note says how to go on. */
  protected sendOnce({ el, post, onStored, drawAgain }: Sending<Answer>): void {
    if (this.isSent) return;
    this.isSent = true;
    const [spent, refused] = [find(el, '.spent'), find(el, '.refused')];
    const onEnd = (error: string | null) => {
      if (!error) return;
      // What may have been stored is not offered a second time.
      if (Store.endOf(error) === 'unknown') return show(spent);
      this.drawAgain = drawAgain;
      show(refused);
      find(refused, 'button').focus();
    };
    post(written({ onAnswer: (answer) => answer && onStored(answer), onEnd }));
  }

  handleDoTryAgainUi(): void {
    const { drawAgain } = this;
    if (!drawAgain) return;
    this.drawAgain = undefined;
    this.isSent = false;
    drawAgain();
    focusScreen();
  }

  protected setViewResult(markup: string, onBack: () => void): void {
    this.onBack = onBack;
    controller('Lightbox').setViewFullscreen(markup, null, true);
  }

  handleGoBack(): void {
    controller('Lightbox').removeViewFullscreen();
    this.onBack?.();
  }
}

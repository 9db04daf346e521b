import type { Callback } from '../../models';
import { show } from '../../toolkit';
import { Controller, controller, orReport, staysOnScreen, underOverlay } from '../../utils';

/** The form of a journal or a movement. One drawing sends one request, however that ends: make a new one for each. */
export abstract class SendsOnce<Answer> extends Controller {
  private isSent = false;
  private onBack?: () => void;

  /** After a failure `spentNote` says how to go on. Whoever has left the screen meanwhile hears only of a failure. */
  protected sendOnce(
    post: (cb: Callback<Answer>) => void,
    onStored: (answer: Answer) => void,
    spentNote: Element,
  ): void {
    if (this.isSent) return;
    this.isSent = true;
    const isShown = staysOnScreen();
    post(
      underOverlay(
        orReport(
          (answer) => answer && isShown() && onStored(answer),
          () => show(spentNote),
        ),
      ),
    );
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

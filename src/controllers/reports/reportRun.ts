/** One run of a report, from its first row to the paper. */

import type { Callback } from '../../models';
import { find, hide, show } from '../../toolkit';
import { controller, draw, failureTeller, fill, utils } from '../../utils';
import { setPrintRegion } from '../../utils/Print';

/** Up to so many rows every answer is drawn. Beyond them only each doubling is, which keeps a run linear. */
const ALWAYS_DRAWN_ROWS = 100;

export interface Patience {
  /** How often a request that failed is sent again. */
  resends?: number;
  /** The resends are for the whole run: a good answer does not renew them. */
  forWholeRun?: boolean;
  /** Whether the run goes on out of sight once its preview has been replaced, and prints. A log-out ends it all the same. */
  goesOn?(isDrawn: boolean): boolean;
}

/**
 * A run lasts as long as its preview is in the page, unless it `goesOn`. Whatever replaces that (another report, account
 * or screen, the login) ends it: nothing more is sent, drawn or printed.
 */
export class ReportRun {
  /** Takes the report's page. */
  readonly preview: HTMLElement;
  private readonly loading: HTMLElement;
  private readonly controls: Element | null;
  /** Each login has an object of its own, by which a run knows that its user is still there. */
  private readonly session = controller('Session');
  /** Closes no dialog that was opened since the run began. */
  private readonly tell = failureTeller();
  private failures = 0;
  private drawnRows = 0;
  private isDrawn = false;

  /** Replaces the content of `el` by a template made with `reportPreview`. */
  constructor(
    el: HTMLElement,
    contentPreview: string,
    private readonly patience: Patience = {},
  ) {
    draw(el, fill(contentPreview, { 'report-loading': controller('Loading').getViewLoadingGif() }));
    this.preview = find(el, '.report-preview');
    this.loading = find(el, '.report-loading');
    this.controls = el.querySelector('.report-preview-controls');
  }

  private get isAlive(): boolean {
    const { goesOn } = this.patience;
    if (!goesOn) return this.preview.isConnected;
    const isTheirs = this.session === controller('Session') && !!this.session.getUser();
    return isTheirs && (this.preview.isConnected || goesOn(this.isDrawn));
  }

  /**
   * Sends a request until it is answered, or gives up. An answer of null is a failure, and so is one for which
   * `faultOf` has an error text.
   */
  ask<Answer>(
    send: (cb: Callback<Answer>) => void,
    onAnswer: (answer: Answer) => void,
    faultOf?: (answer: Answer) => string | undefined,
  ): void {
    const { resends = 4, forWholeRun } = this.patience;
    send((error, answer) => {
      if (!this.isAlive) return;
      const failure = error ?? (answer && faultOf?.(answer));
      if (answer && !failure) {
        if (!forWholeRun) this.failures = 0;
        onAnswer(answer);
      } else if (this.failures++ < resends) this.ask(send, onAnswer, faultOf);
      else this.giveUp(failure);
    });
  }

  /**
   * Says so in place of the loading block. What was drawn stays, and is not printed. A run that is out of sight says so
   * in the alert.
   */
  giveUp(error?: string | null): void {
    this.loading.replaceChildren();
    controller('Loading').setViewFailure(this.loading);
    if (!this.preview.isConnected || this.preview.closest('#report-output.display-none')) {
      controller('PopUp').handleSetViewLocal(
        '%stringz_report_title%',
        utils.stringz.get('%stringz_loading_failed%'),
        true,
      );
    } else if (error) this.tell(error);
  }

  setProgress(count: number, total: number): void {
    find(this.loading, '[id="loading-percent"]').textContent = `${count} / ${total}`;
  }

  /** Whether a page that is still growing should be drawn now, with so many rows collected. */
  isDrawingDue(rows: number): boolean {
    const isDue = rows <= ALWAYS_DRAWN_ROWS || rows >= 2 * this.drawnRows;
    if (isDue) this.drawnRows = rows;
    return isDue;
  }

  /** Takes the loading block away, and shows the controls that go with a finished page. */
  finish(): void {
    hide(this.loading);
    show(this.controls);
  }

  /** Finishes, and prints the preview as it stands. */
  print(delayMs = 0): void {
    this.isDrawn = true;
    const print = () => {
      if (!this.isAlive) return;
      this.finish();
      utils.print.handleDoPrint(setPrintRegion(this.preview.innerHTML));
    };
    if (delayMs) setTimeout(print, delayMs);
    else print();
  }
}

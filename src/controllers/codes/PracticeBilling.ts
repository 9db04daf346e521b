/*
 * Draws the billing pane, then lets a new `PracticeScriptSep` controller fill its block. The
 * markup must come first, because the block's element is looked up in it.
 */
import { find } from '../../toolkit';
import { Controller, draw, newController, wrapped } from '../../utils';
import { views } from '../../views';

/** The settings pane for billing. */
export class PracticeBilling extends Controller {
  handleSetView({ el }: { el: HTMLElement }, cb?: () => void): void {
    draw(el, wrapped(views.PracticeBilling));
    cb?.();
    newController('PracticeScriptSep').handleSetView({ el: find(el, '#practicebilling-practicescriptsep') });
  }
}

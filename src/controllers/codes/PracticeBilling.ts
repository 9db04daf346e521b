import { find } from '../../toolkit';
import { Controller, draw, fill, newController } from '../../utils';
import { views } from '../../views';

/** The settings pane for billing. */
export class PracticeBilling extends Controller {
  handleSetView({ el }: { el: HTMLElement }, cb?: () => void): void {
    const { wrapper, content } = views.PracticeBilling;
    draw(el, fill(wrapper, { 'practicebilling-content': content }));
    cb?.();
    newController('PracticeScriptSep').handleSetView({ el: find(el, '#practicebilling-practicescriptsep') });
  }
}

/*
 * Draws the frame of the practice details and lets a new `Employer` controller fill it, after `cb`
 * has run.
 */
import { find } from '../../toolkit';
import { Controller, draw, newController } from '../../utils';
import { views } from '../../views';

export class PracticeDetails extends Controller {
  handleSetView({ el }: { el: HTMLElement }, cb?: () => void): void {
    draw(el, views.PracticeDetails.wrapper);
    const host = find(el, '#practicedetails-employer');
    cb?.();
    newController('Employer').handleSetView({ el: host });
  }
}

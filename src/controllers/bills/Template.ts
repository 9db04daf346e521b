/*
 * Draws the screen's frame first and its tab on request. The frame must come first, since
 * handleSetViewQov stores the element in which the tab's place is looked up.
 */
import { find, showOnly } from '../../toolkit';
import { Controller, controller, draw, newController, wrapped } from '../../utils';
import { views } from '../../views';

/** The "Templates" screen, whose one tab is the manager of bill templates. */
export class Template extends Controller {
  cache: { el?: HTMLElement } = {};

  handleSetViewQov({ el }: { el: HTMLElement }, cb?: () => void): void {
    this.cache.el = el;
    draw(el, wrapped(views.Template));
    cb?.();
  }

  handleSetViewBillTemplate(): void {
    // Before the frame is drawn there is no place for the tab.
    if (!this.cache.el) return;
    const el = find(this.cache.el, '#template-billtemplate');
    showOnly(el);
    newController('BillTemplate').handleSetView({ el });
    controller('App').setViewQovDescription('BillTemplate');
  }

  handleGoBack(): void {
    controller('App').initEarlierScreen();
  }
}

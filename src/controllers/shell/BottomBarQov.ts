import { config } from '../../config';
import { find } from '../../toolkit';
import { Controller, controller, draw, escapeText, fill } from '../../utils';
import { views } from '../../views';

/** The product line and the zoom buttons, at the bottom of the window. */
export class BottomBarQov extends Controller {
  handleSetView({ el, qov }: { el: HTMLElement; qov?: boolean }): void {
    const markup = fill((qov ? views.BottomBarQov : views.BottomBar).content, {
      'app-logo': views.Image.logoThreePng,
      'app-version': escapeText(config.APP_VERSION),
      'app-type': config.APP_TYPE,
    });
    draw(el, markup);
    controller('QovZoom').handleSetViewMenu({ el: find(el, '#bottombar-menu') });
  }
}

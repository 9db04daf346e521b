import { Controller, fill } from '../../utils';
import { views } from '../../views';

/** The layout of every screen but the login: menu, user bar, content area and bottom bar. */
export class LayoutQov extends Controller {
  getViewWrapper(): string {
    return fill(views.LayoutQov.wrapper, { 'layout-qov-backdrop': views.Image.logoQovPng });
  }

  getPlainViewWrapper(marginTop = false): string {
    return fill(views.LayoutQov.wrapperPlain, { tmp_margin_top: marginTop ? 'margin-top-25-px' : '' });
  }
}

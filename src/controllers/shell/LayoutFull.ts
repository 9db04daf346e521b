import { Controller, fill } from '../../utils';
import { views } from '../../views';

/** The layout of the login screen. */
export class LayoutFull extends Controller {
  getViewWrapperBackground(styleClass: string): string {
    return fill(views.LayoutFull.wrapperImage, { 'background-image': styleClass });
  }
}

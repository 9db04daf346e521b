import { find } from '../../toolkit';
import { Controller, draw, newController } from '../../utils';
import { views } from '../../views';

/** The settings pane of the logged-in user's own account. */
export class UserSettings extends Controller {
  handleSetView({ el }: { el: HTMLElement }, cb?: () => void): void {
    draw(el, views.UserSettings.wrapper);
    cb?.();
    newController('PasswordEdit').setViewWidget({ el: find(el, '#settings-passwordedit') });
  }
}

/*
 * Draws its frame, then starts a new LoginLogList in it with a query from offset 0. The callback
 * runs at once, without waiting for the logins.
 */
import { find } from '../../toolkit';
import { Controller, draw, newController, Store, wrapped } from '../../utils';
import { views } from '../../views';

/** The logins of all practices. */
export class LoginLog extends Controller {
  handleSetView({ el }: { el: HTMLElement }, cb?: () => void): void {
    draw(el, wrapped(views.LoginLog));
    newController('LoginLogList').handleSetView({
      el: find(el, '#loginlog-loginloglist'),
      loginLogList: Store.LoginLogList({ login_log_list_current_ctx: 0 }),
    });
    cb?.();
  }
}

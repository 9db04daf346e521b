import { config } from '../../config';
import { Controller, controller, draw, fill, Store } from '../../utils';
import { views } from '../../views';

export class LogOut extends Controller {
  handleSetView({ el }: { el: HTMLElement }, cb?: () => void): void {
    draw(el, fill(views.LogOut.wrapper, { 'logout-content': views.LogOut.content }));
    cb?.();
  }

  /** The server ends the session that posts the log-out pair. The tab forgets it whatever the server answers. */
  handleDoLogOut(): void {
    const login = Store.Login({
      login_practice_number: config.LOGOUT_PRACTICE_NUMBER,
      login_password: config.LOGOUT_PASSWORD,
    });
    controller('Login').setLogin(login, () => {
      Store.killSession();
      controller('App').init();
    });
  }
}

import { config } from '../../config';
import { Controller, controller, draw, Store, underOverlay, wrapped } from '../../utils';
import { views } from '../../views';

/** Writes never time out, and whoever logs out walks away from the desk. */
const WAIT_AT_MOST_MS = 3000;

function forgetUser(): void {
  Store.killSession();
  controller('App').init();
}

export class LogOut extends Controller {
  handleSetView({ el }: { el: HTMLElement }, cb?: () => void): void {
    draw(el, wrapped(views.LogOut));
    cb?.();
  }

  /** The server ends the session that posts the log-out pair. The tab forgets it whatever the server answers. */
  handleDoLogOut(): void {
    const login = Store.Login({
      login_practice_number: config.LOGOUT_PRACTICE_NUMBER,
      login_password: config.LOGOUT_PASSWORD,
    });
    const finish = underOverlay(forgetUser);
    // Once: by the time of a late answer, the next user may have logged in.
    let waiting = true;
    const stopWaiting = () => {
      if (waiting) finish(null, null);
      waiting = false;
    };
    setTimeout(stopWaiting, WAIT_AT_MOST_MS);
    controller('Login').setLogin(login, stopWaiting);
  }
}

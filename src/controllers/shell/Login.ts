/*
 * Draws the login form and turns what is typed there into a session. Drawing the form stores its
 * element and the callback in `cache`; a submit is checked, sent, and judged in `admit`, which
 * reads that cache to show the error or to start the session. The form must therefore be drawn
 * before a login is sent from it.
 */
import { config } from '../../config';
import type { Rec } from '../../models';
import { find } from '../../toolkit';
import { awaited, Controller, controller, draw, escapeText, fill, getDataFromUi, Store, utils } from '../../utils';
import { views } from '../../views';
import { main } from './main';

interface LoginArguments {
  el: HTMLElement;
  login?: Rec<'Login'>;
}

const FIELDS = ['login_practice_number', 'login_password'] as const;

export class Login extends Controller {
  cache: { el?: HTMLElement; cb?: () => void } = {};

  /** `cb` is called once the user has logged in and the session is stored. */
  setViewWidget({ el, login }: LoginArguments, cb: () => void): void {
    // The form's place stays empty here because `setViewForm` fills it once the frame is drawn.
    const parts = { 'login-logo': views.Image.logoPng, 'login-form': '', 'app-type': config.APP_TYPE };
    draw(el, fill(views.Login.wrapper, { ...parts, 'app-version': escapeText(config.APP_VERSION) }));
    this.setViewForm({ el: find(el, '#login-content'), login }, cb);
  }

  setViewForm({ el, login }: LoginArguments, cb: () => void): void {
    this.cache = { el, cb };
    draw(el, fill(views.Login.content, { 'login-form': views.Login.form }), Store.Login(login));
    find(el, 'input').focus();
  }

  handleDoLoginUi(form: HTMLElement): void {
    const login = getDataFromUi(form, Store.Login());
    const passes = utils.validation.passesChecks(form, find(form, '#login-validation'), [
      utils.validation.requiredCheck(login, FIELDS),
    ]);
    // An empty field ends the attempt here, with its message shown and no request made.
    if (passes) this.handleLoginReq(login);
  }

  handleLoginReq(login: Rec<'Login'>): void {
    this.setLogin(
      login,
      awaited((user) => this.admit(user)),
    );
  }

  private admit(user: Rec<'User'> | null): void {
    const { el = null, cb } = this.cache;
    const message = el && find(el, '#login-validation');
    // No answer and a user without an id are treated alike, as a wrong login.
    if (!user?.user_id) {
      utils.validation.setUiError(el, FIELDS, message, '%stringz_validation_incorrectlogin%');
      Store.killSession();
      return;
    }
    utils.validation.removeUiError(el, FIELDS, message);
    utils.error._removeDebudUi();
    // After this, `controller('Login')` may return another object than `this`, hence the handover
    // below.
    main.clearCache();
    // The form stays in use if the session cannot be built, and with it this object's cache.
    controller('Login').cache = this.cache;
    controller('Session').handleInitSession(user, () => cb?.());
  }
}

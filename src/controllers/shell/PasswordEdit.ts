/*
 * Draws the form, has `Password` read and check it on save, and sends what passes. `setViewForm`
 * keeps its container in the cache, because the save handler is given only the form, while the
 * confirmation replaces the container's whole content.
 */
import type { Rec } from '../../models';
import { find } from '../../toolkit';
import { Controller, controller, draw, fill, Store, written } from '../../utils';
import { views } from '../../views';

interface PasswordArguments {
  el: HTMLElement;
  password?: Rec<'Password'>;
}

/** The form in which users change their own password. */
export class PasswordEdit extends Controller {
  cache: { el?: HTMLElement } = {};

  setViewWidget({ el, password }: PasswordArguments): void {
    draw(el, views.PasswordEdit.wrapper);
    this.setViewForm({ el: find(el, '#passwordedit-content'), password });
  }

  setViewForm({ el, password }: PasswordArguments): void {
    this.cache.el = el;
    const form = fill(views.PasswordEdit.content, { 'content-form': views.Password.form });
    draw(el, form, Store.Password(password));
  }

  handleDoSavePasswordUi(form: HTMLElement): void {
    const password = controller('Password').getDataFromUi(form, find(form, '#passwordedit-validation'));
    if (password) this.handlePasswordEditReq(password);
  }

  handlePasswordEditReq({ password_password }: Rec<'Password'>): void {
    // Taken before the request goes out, so the confirmation is drawn where this form stood even
    // if `setViewForm` has cached another container by then.
    const { el } = this.cache;
    this.setPasswordEdit(
      Store.PasswordEdit({ password_edit_password: password_password }),
      written({ onAnswer: () => el && draw(el, views.PasswordEdit.contentUpdated) }),
    );
  }
}

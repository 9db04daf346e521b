/*
 * Two password fields, one to retype the other. The new-password hint keeps the browser from
 * offering the stored password.
 */
import { textField } from '../core/parts';

const passwordField = (name: string, label: string) =>
  textField(name, label, { type: 'password', placeholder: label, autocomplete: 'new-password' });

export const Password = {
  form:
    passwordField('password_password', '%stringz_login_password%') +
    passwordField('password_password_retype', '%stringz_password_retypepassword%'),
};

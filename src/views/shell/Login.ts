/*
 * Builds the login screen in three layers: the wrapper with logo and version, the form with its
 * button, and the two fields. %login-form% stands in both wrapper and content, so putting content
 * into the wrapper leaves one more such token for the fields.
 */
import { button, form, message, textField } from '../core/parts';

/**
 * The autocomplete values mark the two fields as a pair that a password manager can fill.
 */
export const Login = {
  wrapper: `
    <div id="login-wrapper">
      <div id="login-logo">%login-logo%</div>
      <div id="login-content" class="card">%login-form%</div>
      <p id="app-version">%app-type% %app-version%</p>
    </div>`,
  content: form(
    'Login.handleDoLoginUi',
    `<div id="login-form" class="stack">%login-form%</div>
    <div id="login-controls" class="controls">${button('%stringz_login_login%', { tip: '%stringz_btn_login%' })}</div>
    ${message('login-validation')}`,
    'login',
  ),
  form:
    textField('login_practice_number', '%stringz_login_practice_number%', {
      placeholder: '%stringz_login_practice_number%',
      autocomplete: 'username',
      autocapitalize: 'none',
    }) +
    textField('login_password', '%stringz_login_password%', {
      type: 'password',
      placeholder: '%stringz_login_password%',
      autocomplete: 'current-password',
    }),
};

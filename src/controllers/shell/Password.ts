/*
 * Reads the two password boxes of a form into one record and hands it on only when three checks
 * pass, so a caller such as `PasswordEdit` needs no validation of its own.
 */
import type { Rec } from '../../models';
import { Controller, getDataFromUi, Store, utils } from '../../utils';

const fields = ['password_password', 'password_password_retype'] as const;

export class Password extends Controller {
  /** The new password and its repetition; nothing when they fail a check, whose message is then shown. */
  getDataFromUi(form: HTMLElement, message: HTMLElement): Rec<'Password'> | undefined {
    const { isInvalidPassword, passesChecks } = utils.validation;
    const password = getDataFromUi(form, Store.Password());
    const { password_password: typed = '', password_password_retype: retyped } = password;
    // The order decides which message shows: "abcdef" with "other" fails both the second and the
    // third check, and the user reads about complexity.
    const passes = passesChecks(form, message, [
      utils.validation.requiredCheck(password, fields),
      { fails: () => isInvalidPassword(typed), fields, key: '%stringz_validation_passwordcomplexity%' },
      { fails: () => typed !== retyped, fields, key: '%stringz_validation_inputsmustmatch%' },
    ]);
    return passes ? password : undefined;
  }
}

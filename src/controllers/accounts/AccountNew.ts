import type { Callback } from '../../models';
import type { AccountHeader } from '../../models/accounts/account';
import { Controller, controller, utils } from '../../utils';

/** The account part of a new account's form: its reference and its filing reference. */
export class AccountNew extends Controller {
  handleDoSaveAccountUiInput(container: Element, message: Element | null, cb: Callback<AccountHeader>): void {
    const header = controller('Account').getDataFromUi(container, message);
    if (header) cb(null, header);
    else cb('err', null);
  }

  handleSetViewDuplicateAccountUuid(container: Element, message: Element | null): void {
    utils.validation.setUiFailed(container, ['account_uuid'], message, '%stringz_validation_duplicateaccountuuid%');
  }
}

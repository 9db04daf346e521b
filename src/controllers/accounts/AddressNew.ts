/*
 * Lets the shared form for new contacts work on addresses. The two handlers only pass on to it,
 * the first with the account reference of the given address, if there is one.
 */
import type { Callback, Data } from '../../models';
import { addressKind } from './contactKinds';
import { ContactNew, type InputArguments } from './contacts';

export class AddressNew extends ContactNew<Data<'Address'>> {
  protected kind = addressKind;

  handleSetViewInput(args: InputArguments & { address?: Data<'Address'> | null }): void {
    this.setViewInput(args, args.address?.address_account_uuid);
  }

  handleDoSaveAddressUiInput(container: Element, message: Element | null, cb: Callback<Data<'Address'>[]>): void {
    this.save(container, message, cb);
  }
}

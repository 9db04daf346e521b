/*
 * Fits the shared contact form to phones: drawing passes on the phone's `phone_account_uuid`,
 * undefined when no phone is given, and saving is left to the inherited `save`.
 */
import type { Callback, Data } from '../../models';
import { phoneKind } from './contactKinds';
import { ContactNew, type InputArguments } from './contacts';

export class PhoneNew extends ContactNew<Data<'Phone'>> {
  protected kind = phoneKind;

  handleSetViewInput(args: InputArguments & { phone?: Data<'Phone'> | null }): void {
    this.setViewInput(args, args.phone?.phone_account_uuid);
  }

  handleDoSavePhoneUiInput(container: Element, message: Element | null, cb: Callback<Data<'Phone'>[]>): void {
    this.save(container, message, cb);
  }
}

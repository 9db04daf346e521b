import type { Callback, Data } from '../../models';
import { emailKind } from './contactKinds';
import { ContactNew, type InputArguments } from './contacts';

export class EmailNew extends ContactNew<Data<'Email'>> {
  protected kind = emailKind;

  handleSetViewInput(args: InputArguments & { email?: Data<'Email'> | null }): void {
    this.setViewInput(args, args.email?.email_account_uuid);
  }

  handleDoSaveEmailUiInput(container: Element, message: Element | null, cb: Callback<Data<'Email'>[]>): void {
    this.save(container, message, cb);
  }
}

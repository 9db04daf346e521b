import type { Callback, Data, Rec } from '../../models';
import { addressKind } from './contactKinds';
import { ContactList } from './contacts';

export class AddressList extends ContactList<Data<'Address'>> {
  protected kind = addressKind;

  getAddressList(record: Rec<'AddressList'>, cb: Callback<Rec<'AddressList'>>): void {
    record.get(record, cb);
  }
}

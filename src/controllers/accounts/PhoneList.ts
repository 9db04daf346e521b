import type { Callback, Data, Rec } from '../../models';
import { phoneKind } from './contactKinds';
import { ContactList } from './contacts';

export class PhoneList extends ContactList<Data<'Phone'>> {
  protected kind = phoneKind;

  getPhoneList(record: Rec<'PhoneList'>, cb: Callback<Rec<'PhoneList'>>): void {
    record.get(record, cb);
  }
}

import type { Callback, Data, Rec } from '../../models';
import { emailKind } from './contactKinds';
import { ContactList } from './contacts';

export class EmailList extends ContactList<Data<'Email'>> {
  protected kind = emailKind;

  getEmailList(record: Rec<'EmailList'>, cb: Callback<Rec<'EmailList'>>): void {
    record.get(record, cb);
  }
}

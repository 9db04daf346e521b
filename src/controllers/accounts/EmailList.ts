import type { Data } from '../../models';
import { emailKind } from './contactKinds';
import { ContactList } from './contacts';

export class EmailList extends ContactList<Data<'Email'>> {
  protected kind = emailKind;
}

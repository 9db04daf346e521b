/*
 * Supplies the shared `ContactList` base with the phone kind and inherits the rest.
 */
import type { Data } from '../../models';
import { phoneKind } from './contactKinds';
import { ContactList } from './contacts';

export class PhoneList extends ContactList<Data<'Phone'>> {
  protected kind = phoneKind;
}

/*
 * Lists addresses with the shared contact list, told apart by `addressKind`.
 */
import type { Data } from '../../models';
import { addressKind } from './contactKinds';
import { ContactList } from './contacts';

export class AddressList extends ContactList<Data<'Address'>> {
  protected kind = addressKind;
}

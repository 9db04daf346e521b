/*
 * Applies the shared contact behaviour to addresses, by way of `addressKind`.
 */
import type { Data } from '../../models';
import { addressKind } from './contactKinds';
import { Contact } from './contacts';

export class Address extends Contact<Data<'Address'>> {
  protected kind = addressKind;
}

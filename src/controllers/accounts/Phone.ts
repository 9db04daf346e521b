/*
 * Supplies the shared `Contact` base with the phone kind and inherits the rest.
 */
import type { Data } from '../../models';
import { phoneKind } from './contactKinds';
import { Contact } from './contacts';

export class Phone extends Contact<Data<'Phone'>> {
  protected kind = phoneKind;
}

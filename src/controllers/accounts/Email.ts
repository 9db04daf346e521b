import type { Data } from '../../models';
import { emailKind } from './contactKinds';
import { Contact } from './contacts';

export class Email extends Contact<Data<'Email'>> {
  protected kind = emailKind;
}

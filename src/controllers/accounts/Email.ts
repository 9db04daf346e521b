import type { Callback, Data, Rec } from '../../models';
import { controller, Store, utils } from '../../utils';
import { views } from '../../views';
import { Contact, type ContactKind, ContactList, ContactNew, type InputArguments } from './contacts';

type Entry = Data<'Email'>;

const kind: ContactKind<Entry> = {
  block: '.email',
  record: Store.Email,
  required: ['email_description', 'email_address'],
  format: {
    field: 'email_address',
    fails: utils.validation.isAnythingNotEmail,
    key: '%stringz_validation_invalidinputemailrequired%',
  },
  fetch(email_list_account_uuid, cb) {
    const query = Store.EmailList({ email_list_account_uuid });
    controller('EmailList').getEmailList(query, (error, answer) => cb(error, answer?.email_list_result));
  },
  templates: { ...views.Email, ...views.EmailNew, ...views.EmailList },
  icon: views.Image.emailIcon,
};

export class Email extends Contact<Entry> {
  protected kind = kind;
}

export class EmailNew extends ContactNew<Entry> {
  protected kind = kind;

  handleSetViewInput(args: InputArguments & { email?: Entry | null }): void {
    this.setViewInput(args, args.email?.email_account_uuid);
  }

  handleDoSaveEmailUiInput(container: Element, message: Element | null, cb: Callback<Entry[]>): void {
    this.save(container, message, cb);
  }
}

export class EmailList extends ContactList<Entry> {
  protected kind = kind;

  getEmailList(record: Rec<'EmailList'>, cb: Callback<Rec<'EmailList'>>): void {
    record.get(record, cb);
  }
}

import type { Callback, Data, Rec } from '../../models';
import { controller, Store, utils } from '../../utils';
import { views } from '../../views';
import { Contact, type ContactKind, ContactList, ContactNew, type InputArguments } from './contacts';

type Entry = Data<'Phone'>;

const kind: ContactKind<Entry> = {
  block: '.phone',
  record: Store.Phone,
  required: ['phone_description', 'phone_number'],
  format: {
    field: 'phone_number',
    fails: utils.validation.isAnythingNotPhoneNumber,
    key: '%stringz_validation_invalidinputphonenumberrequired%',
  },
  fetch(phone_list_account_uuid, cb) {
    const query = Store.PhoneList({ phone_list_account_uuid });
    controller('PhoneList').getPhoneList(query, (error, answer) => cb(error, answer?.phone_list_result));
  },
  templates: { ...views.Phone, ...views.PhoneNew, ...views.PhoneList },
  icon: views.Image.phoneIcon,
};

export class Phone extends Contact<Entry> {
  protected kind = kind;
}

export class PhoneNew extends ContactNew<Entry> {
  protected kind = kind;

  handleSetViewInput(args: InputArguments & { phone?: Entry | null }): void {
    this.setViewInput(args, args.phone?.phone_account_uuid);
  }

  handleDoSavePhoneUiInput(container: Element, message: Element | null, cb: Callback<Entry[]>): void {
    this.save(container, message, cb);
  }
}

export class PhoneList extends ContactList<Entry> {
  protected kind = kind;

  getPhoneList(record: Rec<'PhoneList'>, cb: Callback<Rec<'PhoneList'>>): void {
    record.get(record, cb);
  }
}

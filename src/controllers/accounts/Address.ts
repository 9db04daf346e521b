import type { Callback, Data, Rec } from '../../models';
import { controller, Store } from '../../utils';
import { views } from '../../views';
import { Contact, type ContactKind, ContactList, ContactNew, type InputArguments } from './contacts';

type Entry = Data<'Address'>;

const kind: ContactKind<Entry> = {
  block: '.address',
  record: Store.Address,
  required: ['address_description', 'address_line_1', 'address_city', 'address_post_code', 'address_province'],
  format: {
    field: 'address_post_code',
    fails: ({ address_post_code: code = '' }) => code.length > 4 || /[a-z]/.test(code),
    key: '%stringz_validation_invalidpostcode%',
  },
  fetch(address_list_account_uuid, cb) {
    const query = Store.AddressList({ address_list_account_uuid });
    controller('AddressList').getAddressList(query, (error, answer) => cb(error, answer?.address_list_result));
  },
  templates: { ...views.Address, ...views.AddressNew, ...views.AddressList },
  icon: views.Image.addressIcon,
};

export class Address extends Contact<Entry> {
  protected kind = kind;
}

export class AddressNew extends ContactNew<Entry> {
  protected kind = kind;

  handleSetViewInput(args: InputArguments & { address?: Entry | null }): void {
    this.setViewInput(args, args.address?.address_account_uuid);
  }

  handleDoSaveAddressUiInput(container: Element, message: Element | null, cb: Callback<Entry[]>): void {
    this.save(container, message, cb);
  }
}

export class AddressList extends ContactList<Entry> {
  protected kind = kind;

  getAddressList(record: Rec<'AddressList'>, cb: Callback<Rec<'AddressList'>>): void {
    record.get(record, cb);
  }
}

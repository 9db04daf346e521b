/** All that differs between addresses, e-mail addresses and phone numbers. */
import type { Data } from '../../models';
import { controller, Store, utils } from '../../utils';
import { views } from '../../views';
import type { ContactKind } from './contacts';

/**
 * The second address line and the country are not required, so a block that holds nothing else
 * counts as blank and is skipped on saving.
 */
export const addressKind: ContactKind<Data<'Address'>> = {
  block: '.address',
  record: Store.Address,
  required: ['address_description', 'address_line_1', 'address_city', 'address_post_code', 'address_province'],
  format: {
    field: 'address_post_code',
    // At most four characters and no lower-case letter: 4001 and ABCD pass, 40011 fails on its
    // length and 400a on its letter. A missing code becomes an empty string and passes here,
    // because the required check, which runs first, deals with it.
    fails: ({ address_post_code: code = '' }) => code.length > 4 || /[a-z]/.test(code),
    key: '%stringz_validation_invalidpostcode%',
  },
  fetch(address_list_account_uuid, cb) {
    const query = Store.AddressList({ address_list_account_uuid });
    // A missing list must stay undefined. With an empty array in its place, `load` could no longer
    // tell a failure from an account without addresses.
    controller('AddressList').getAddressList(query, (error, answer) => cb(error, answer?.address_list_result));
  },
  templates: { ...views.Address, ...views.AddressNew, ...views.AddressList },
  icon: views.Image.addressIcon,
};

/**
 * The templates of three views are merged into one object, so where two share a name the later
 * spread wins.
 */
export const emailKind: ContactKind<Data<'Email'>> = {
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

export const phoneKind: ContactKind<Data<'Phone'>> = {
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

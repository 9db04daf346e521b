/*
 * Describes the contact details of an account and the log of its openings, with the messages that
 * read them. The phone, email and address shapes are shared with the whole account and with the
 * requests that create and change a patient, and those requests are what carry edited details. The
 * messages here list the details by account, and record or list openings.
 */
import { count, flag, id, list, setsState, text } from '../fields';
import { Person } from './person';

/**
 * A field added here also enters `PatientEdit` twice, in the stored list and in the form's `_new`
 * list.
 */
export const Phone = {
  phone_id: id,
  phone_description: text,
  phone_number: text,
  phone_active: flag,
  phone_account_uuid: text,
};

export const Email = {
  email_id: id,
  email_description: text,
  email_address: text,
  email_active: flag,
  email_account_uuid: text,
};

export const Address = {
  address_id: id,
  address_description: text,
  address_line_1: text,
  address_line_2: text,
  address_city: text,
  address_post_code: text,
  address_province: text,
  address_country: text,
  address_active: flag,
  address_account_uuid: text,
};

/** One opening of an account for one of its people. */
export const AccountView = {
  account_uuid: text,
  account_active: flag,
  account_view_name: text,
  meta_timestamp: text,
  person_id: id,
  person_first_name: text,
  person_middle_names: text,
  person_last_name: text,
};

/**
 * The three contact lists are keyed by account uuid, while `AccountViewList` names a practice and
 * declares no key.
 */
export const accounts = {
  Person,
  Phone,
  PhoneList: {
    meta: { key: ['phone_list_account_uuid'] },
    phone_list_account_uuid: text,
    phone_list_result: list(Phone),
  },
  Email,
  EmailList: {
    meta: { key: ['email_list_account_uuid'] },
    email_list_account_uuid: text,
    email_list_result: list(Email),
  },
  Address,
  AddressList: {
    meta: { key: ['address_list_account_uuid'] },
    address_list_account_uuid: text,
    address_list_result: list(Address),
  },
  AccountViewNew: {
    meta: setsState(),
    account_view_new_account_uuid: text,
    account_view_new_person_id: id,
  },
  AccountViewList: {
    account_view_list_practice_id: text,
    account_view_list_result: list(AccountView),
    account_view_list_current_ctx: count,
  },
};

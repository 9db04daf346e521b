/** What the Account screen's tabs for notes, messages and documents keep, and what hands them the open account. */
import { count, flag, id, list, nested, text, type Values } from '../fields';
import { Account } from './account';
import { AccountDependent } from './dependants';
import { Person } from './person';

export const Note = {
  note_id: id,
  note_note: text,
  note_timestamp: text,
  note_active: flag,
  /** The author. */
  note_person: nested(Person),
};

export const Sms = {
  sms_id: id,
  sms_phone_number: text,
  sms_message: text,
  sms_timestamp: text,
  sms_active: flag,
  sms_person: text,
};

export const MAX_SMS_LENGTH = 200;

const storedFile = { document_name: text, document_location: text, document_size: count, document_timestamp: text };

/** A file of an account, with the person whom it belongs to. */
export const DocumentRow = { ...storedFile, document_person: nested(Person) };

export type DocumentRow = Values<typeof DocumentRow>;

export const accountTabs = {
  AccountDependent: { ...AccountDependent, account_dependent_account: nested(Account) },
  AccountHistory: { account_history_account: nested(Account) },
  AccountEmployer: { account_employer_account: nested(Account), account_employer_person: nested(Person) },

  AccountNote: { account_note_account: nested(Account) },
  Note,
  NoteNew: { note_new_practice_id: text, note_new_account_uuid: text, note_new_note: text, note_new_id: id },
  NoteList: {
    meta: { key: ['note_list_account_uuid'] },
    note_list_practice_id: text,
    note_list_account_uuid: text,
    note_list_result: list(Note),
    note_list_current_ctx: count,
  },

  AccountSms: { account_sms_account: nested(Account) },
  Sms,
  SmsNew: {
    sms_new_practice_id: text,
    sms_new_account_uuid: text,
    /** The patient's first and last name. */
    sms_new_person: text,
    sms_new_sms: nested(Sms),
    sms_new_id: id,
  },
  SmsList: {
    meta: { key: ['sms_list_account_uuid'] },
    sms_list_account_uuid: text,
    sms_list_result: list(Sms),
    sms_list_current_ctx: count,
  },

  /** Also the file server's answer to an upload, whose `document_document` is passed on as it came. */
  Document: {
    document_id: id,
    document_account: nested(Account),
    document_document: list(storedFile),
    document_size: count,
    document_timestamp: text,
    document_person: nested(Person),
  },
  DocumentList: {
    meta: { key: ['document_list_account_uuid'] },
    document_list_account_uuid: text,
    document_list_result: list(DocumentRow),
  },
  DocumentNew: {
    document_new_id: id,
    document_new_account: nested(Account),
    document_new_document: list(storedFile),
    /** The owner's `person_id`. */
    document_new_person: id,
  },
};

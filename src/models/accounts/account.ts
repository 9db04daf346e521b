/** The patient account, and the requests that find, create, change and remove one. */
import { count, flag, id, list, nested, setsState, text, type Values } from '../fields';
import { DependantPerson, MedicalScheme, MedicalSchemeDependent, NestedMedicalScheme } from '../membership/records';
import { AccountDependent } from './dependants';
import { Address, Email, Phone } from './records';

/** The form in which bills, prescriptions, payments and appointments carry their account. */
export const AccountHeader = {
  account_id: id,
  account_uuid: text,
  account_file_ref: text,
  account_active: flag,
};

/** Either a header, or a composite: the whole account as one of its people sees it, the header in `account_account`. */
export const Account = {
  ...AccountHeader,
  account_account: nested(AccountHeader),
  /** The first is the viewed patient. */
  account_dependent: list(DependantPerson),
  /** With the viewed patient's own dependant code and main-member flag. */
  account_medical_scheme: nested({ ...MedicalScheme, medical_scheme_dependent_main: flag }),
  account_medical_dependent: list(MedicalSchemeDependent),
  account_address: list(Address),
  account_phone: list(Phone),
  account_email: list(Email),
  account_location: nested({ pos_id: id, pos_location: text }),
  account_doctor: nested({ practice_contact_id: id }),
  account_status: nested({ account_status_name: text, account_status_stringz_key: text }),
};

export type AccountHeader = Values<typeof AccountHeader>;
export type Composite = Values<typeof Account>;

/** After one of these was sent, an account is no longer known by what was read of it before. */
export const ACCOUNT_WRITES = [
  'PatientEdit',
  'AccountDependentNew',
  'AccountDependentEdit',
  'MedicalSchemeDependentNew',
  'MedicalSchemeDependentEdit',
  'FamilyCheckEdit',
  'AccountStatusNew',
  'PersonStatusNew',
  'PatientEmployerNew',
  'PatientEmployerEdit',
];

/** In the `_err` field of an answer. Whatever stands there, the status change or the removal was refused. */
export const BILLS_EXIST = 'bills exist';

export const account = {
  Account,
  AccountFull: {
    meta: { key: ['account_full_account_uuid'] },
    account_full_account_uuid: text,
    account_full_res: list(Account),
  },
  AccountInfo: { account_info_account: nested(Account) },
  AccountRef: { account_ref_practice_id: text, account_ref_location_id: id, account_ref_id: text },

  PatientSearch: {
    patient_search_account_uuid: text,
    patient_search_account_file_ref: text,
    patient_search_person_last_name: text,
    patient_search_person_full_name: text,
    patient_search_person_id_number: text,
    patient_search_dependent_membership_code: text,
    patient_search_location_id: id,
    patient_search_current_ctx: count,
    patient_search_results: list(Account),
  },
  AccountSearch: {
    account_search_criteria: text,
    account_search_type_id: id,
    account_search_results: list(Account),
    account_search_current_ctx: count,
    account_search_location_id: id,
  },

  PatientNew: {
    patient_new_id: id,
    patient_new_account: nested(AccountHeader),
    /** The answer gives each person's new id as `person_id`. */
    patient_new_account_dependent: list({ ...AccountDependent, person_id: id }),
    patient_new_medical_scheme: nested(NestedMedicalScheme),
    patient_new_medical_dependent: list(MedicalSchemeDependent),
    patient_new_address: list(Address),
    patient_new_phone: list(Phone),
    patient_new_email: list(Email),
    patient_new_pos_id: id,
    patient_new_practice_contact_id: id,
  },
  /** Beside each `_new` value, which is the form's, stands the stored one. "orrig" is the server's spelling. */
  PatientEdit: {
    meta: setsState(),
    patient_edit_id: id,
    patient_edit_account: nested(AccountHeader),
    patient_edit_account_dependent: list(AccountDependent),
    patient_edit_account_dependent_orrig: list(DependantPerson),
    patient_edit_medical_scheme: Account.account_medical_scheme,
    patient_edit_medical_scheme_new: nested(NestedMedicalScheme),
    patient_edit_medical_dependent: list(MedicalSchemeDependent),
    patient_edit_address: list(Address),
    patient_edit_address_new: list(Address),
    patient_edit_phone: list(Phone),
    patient_edit_phone_new: list(Phone),
    patient_edit_email: list(Email),
    patient_edit_email_new: list(Email),
    patient_edit_pos_id: id,
    patient_edit_practice_contact_id: id,
  },

  AccountRemoveNew: {
    meta: setsState('PatientNew'),
    account_remove_new_account_uuid: text,
    account_remove_new_err: text,
  },
  /** The status is "inactive" or "reactive", here and for a person. */
  AccountStatusNew: {
    meta: setsState(),
    account_status_new_account_uuid: text,
    account_status_new_status: text,
    account_status_new_err: text,
  },
  PersonStatusNew: {
    meta: setsState(),
    person_status_new_person_id: id,
    person_status_new_status: text,
    person_status_new_err: text,
  },
};

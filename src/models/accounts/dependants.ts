import { flag, id, list, setsState, text } from '../fields';

/** A person on an account, without scheme data. */
export const AccountDependent = {
  account_dependent_id: id,
  account_dependent_person_id: id,
  account_dependent_person_title: text,
  account_dependent_person_first_name: text,
  account_dependent_person_middle_names: text,
  account_dependent_person_last_name: text,
  account_dependent_person_id_number: text,
  account_dependent_person_dob: text,
  /** False in an update: the person has become a scheme dependant, and stays on the account. */
  account_dependent_active: flag,
};

export const accountDependants = {
  AccountDependentList: {
    account_dependent_list_account_uuid: text,
    account_dependent_list_result: list(AccountDependent),
  },
  AccountDependentNew: {
    account_dependent_new_account_uuid: text,
    account_dependent_new_account_dependent: list(AccountDependent),
  },
  /** Either a removal (the person's id, and active false) or an update (the account and the list). */
  AccountDependentEdit: {
    meta: setsState('AccountDependentNew'),
    account_dependent_edit_id: id,
    account_dependent_edit_person_id: id,
    account_dependent_edit_person_title: text,
    account_dependent_edit_person_first_name: text,
    account_dependent_edit_person_middle_names: text,
    account_dependent_edit_person_last_name: text,
    account_dependent_edit_person_id_number: text,
    account_dependent_edit_person_dob: text,
    account_dependent_edit_active: flag,
    account_dependent_edit_inactive: flag,
    account_dependent_edit_account_uuid: text,
    account_dependent_edit_account_dependent: list(AccountDependent),
  },
};

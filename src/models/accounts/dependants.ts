import { flag, id, list, setsState, text, withPrefix } from '../fields';
import { DependantDetails } from './person';

/** A person on an account, without scheme data. */
export const AccountDependent = {
  account_dependent_id: id,
  ...withPrefix('account_dependent_', DependantDetails),
  /** False in an update: the person has become a scheme dependant, and stays on the account. */
  account_dependent_active: flag,
};

export const accountDependants = {
  AccountDependentList: {
    meta: { key: ['account_dependent_list_account_uuid'] },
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
    ...withPrefix('account_dependent_edit_', DependantDetails),
    account_dependent_edit_active: flag,
    account_dependent_edit_inactive: flag,
    account_dependent_edit_account_uuid: text,
    account_dependent_edit_account_dependent: list(AccountDependent),
  },
};

/** Asking the scheme whom a membership covers, and taking its answer onto the account. */
import { Account } from '../accounts/account';
import { flag, id, list, nested, repeatable, text, texts, type Values } from '../fields';
import { DependantRow, MedicalSchemeDependent } from './records';

/** The one result that counts as an answer without naming any dependant. */
export const REJECTED = 'Rejected';

/** The result is blank until the scheme has answered. */
const verdict = { Claim_result: text, Warning: texts };

/** One of an account's earlier checks. */
export const FamilyCheckRow = {
  family_check_id: id,
  ...verdict,
  family_check_timestamp: text,
  response_items: list(MedicalSchemeDependent),
};

export const MergedDependant = {
  ...MedicalSchemeDependent,
  /** The row is the scheme's. It is a new person, unless the two ids below name the one whom it replaces. */
  family_check_import: flag,
  family_check_update_person_id: id,
  family_check_update_medical_scheme_dependent_id: id,
};

export type FamilyCheckRow = Values<typeof FamilyCheckRow>;
export type MergedDependant = Values<typeof MergedDependant>;

export const familyCheck = {
  FamilyCheck: {
    meta: { key: ['family_check_uuid'] },
    family_check_account: nested(Account),
    family_check_main_member: nested(DependantRow),
    family_check_uuid: text,
    family_check_deps: list(MedicalSchemeDependent),
    Claim_number: text,
    ...verdict,
  },
  FamilyCheckNew: {
    meta: repeatable,
    family_check_new_id: id,
    family_check_new_account: nested(Account),
    family_check_new_main_member: nested(DependantRow),
    family_check_new_res: list(MedicalSchemeDependent),
    /** The path of a file that the server made in place of asking the scheme. */
    family_check_new_test: text,
    ...verdict,
    /** The key under which the result is fetched. */
    family_check_new_res_uuid: text,
    family_check_new_family_check_id: id,
  },
  FamilyCheckList: {
    meta: { key: ['family_check_list_account_uuid'] },
    family_check_list_account_uuid: text,
    family_check_list_result: list(FamilyCheckRow),
  },
  FamilyCheckCompare: {
    family_check_compare_account: nested(Account),
    family_check_compare_existing_dependents: list(MedicalSchemeDependent),
    family_check_compare_new_dependents: list(MedicalSchemeDependent),
    family_check_compare_family_check_id: id,
  },
  FamilyCheckEdit: {
    family_check_edit_id: id,
    family_check_edit_account: nested(Account),
    family_check_edit_dependent: list(MergedDependant),
    family_check_edit_active: flag,
    family_check_edit_family_check_id: id,
  },
};

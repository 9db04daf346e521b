/*
 * Declares, as plain data, the fields of the records on a practice's places, doctors, bank details
 * and users, along with lists of logins and usage. `defineRecordTypes` turns declarations of this
 * shape into functions that copy just the declared names, so a field left out here is dropped when
 * a record is built. The smaller shapes stand before `practice` because it spreads and nests them
 * while the module loads. `Practice`, `doctorContact` and `practice.BankDetail` also go into
 * report declarations, so a change to their fields reaches those reports too.
 */
import { Person } from '../accounts/person';
import { count, flag, id, list, nested, setsState, text } from '../fields';
import { Privilege, User } from '../shell/users';

/**
 * `Pos` spreads this flat among its own fields and also lists it in `pos_result`, while `PosNew`
 * nests it twice. A field added here therefore turns up at both levels of `Pos`.
 */
const place = { pos_id: id, pos_practice_number: text, pos_location: text, pos_active: flag };

/** The form in which a chosen doctor travels between screens. "practive" is the server's spelling. */
export const Practice = {
  practice_id: id,
  practice_name: text,
  practice_number: text,
  practice_hpcsa_number: text,
  practice_discipline_code: text,
  practice_account_number: text,
  practive_vat_number: text,
  practice_qtb_id: text,
  practice_active: text,
  practice_doctor_title: text,
  practice_doctor_initials: text,
  practice_doctor_first_name: text,
  practice_doctor_last_name: text,
  /** Still to be looked up among those whom the practice has now. Without an id, it is any of them. */
  tmp_is_sought: flag,
};

/**
 * Every name begins with `practice_contact_`, and no name in `Practice` does, so the two shapes
 * can be spread into one row without either overwriting the other. Keep that true when adding a
 * field: `PracticeContact` and the bill statements both merge them.
 */
export const doctorContact = {
  practice_contact_id: id,
  practice_contact_practice_number: text,
  practice_contact_practice_hpcsa_number: text,
  practice_contact_doctor_first_name: text,
  practice_contact_doctor_last_name: text,
};

/**
 * The person and the privileges come after the spread, so they win over fields of the same name in
 * `User`. A single user and the user list share this shape.
 */
const userAccount = { ...User, user_person: nested(Person), user_privilege: list(Privilege) };

/**
 * Each key is the type's name and so its endpoint too; renaming one changes where its records go.
 * `fieldPrefix` derives the usual start of the field names from it: `BankDetailEdit` becomes
 * `Bank_Detail_Edit`, then `bank_detail_edit`. `PosList` and `PracticeContactList` share both
 * field names, so only the type tells whether the rows are places or doctors. Names are copied by
 * exact spelling, so the capitals in the `UserQovList` rows matter.
 */
export const practice = {
  Pos: { meta: setsState('PosNew'), ...place, pos_result: list(place) },
  PosNew: { pos_new_pos: nested(place), pos_new_pos_new: nested(place) },
  PosList: { pos_list_bill_uuid: text, pos_list_result: list(place) },
  PracticeLocation: { practice_location_id: id, practice_location_location: text, practice_location_active: flag },

  Practice,
  PracticeContact: {
    meta: setsState('PracticeContactNew'),
    practice_contact_practice: text,
    practice_contact_type: text,
    /** Doctor contacts for the type "attending", else `Practice` rows. */
    practice_contact_result: list({ ...doctorContact, ...Practice }),
    practice_contact_id: id,
    practice_contact_active: flag,
  },
  PracticeContactNew: {
    practice_contact_new_practice: nested(Practice),
    practice_contact_new_type: text,
    practice_contact_new_practice_new: nested(Practice),
  },
  PracticeContactList: { pos_list_bill_uuid: text, pos_list_result: list(doctorContact) },
  PracticeSearch: {
    practice_search_criteria: text,
    practice_search_doctor_name: text,
    practice_search_practice_number: text,
    practice_search_results: list(Practice),
    practice_search_current_ctx: count,
  },

  BankDetail: {
    bank_detail_practice_id: text,
    bank_detail_id: id,
    bank_detail_account_name: text,
    bank_detail_account_number: text,
    bank_detail_bank_name: text,
    bank_detail_branch_code: text,
    bank_detail_branch_name: text,
    bank_detail_active: flag,
  },
  BankDetailNew: {
    bank_detail_new_account_name: text,
    bank_detail_new_account_number: text,
    bank_detail_new_bank_name: text,
    bank_detail_new_branch_code: text,
    bank_detail_new_branch_name: text,
  },
  BankDetailEdit: {
    meta: setsState('BankDetailNew'),
    bank_detail_edit_id: id,
    bank_detail_edit_account_name: text,
    bank_detail_edit_account_number: text,
    bank_detail_edit_bank_name: text,
    bank_detail_edit_branch_code: text,
    bank_detail_edit_branch_name: text,
    /** The text "false" deletes the details. */
    bank_detail_edit_active: text,
  },

  PracticeUser: {
    meta: setsState(),
    practice_user_id: id,
    practice_user_user: nested(userAccount),
    practice_user_active: flag,
  },
  PracticeUserList: { practice_user_list_practice_id: text, practice_user_list_result: list(userAccount) },

  LoginLogList: {
    login_log_list_results: list({
      login_log_practice_number: text,
      login_log_practice_name: text,
      login_log_practice_region: text,
      login_log_timestamp: text,
    }),
    login_log_list_current_ctx: count,
  },
  UserQovList: {
    user_qov_list_results: list({
      Practice_number: text,
      Practice_name: text,
      Discipline: text,
      Bus_Number: text,
      Cell_phone: text,
      Email: text,
      Region: text,
      user_qov_timestamp: text,
    }),
    user_qov_list_current_ctx: count,
  },
  PracticeBandwidth: { practice_bandwidth_start_date: text, practice_bandwidth_end_date: text },
  PracticeBandwidthList: {
    practice_bandwidth_list_start_date: text,
    practice_bandwidth_list_end_date: text,
    practice_bandwidth_list_result: list({
      practice_bandwidth_practice_id: id,
      practice_bandwidth_practice_number: text,
      practice_bandwidth_practice_name: text,
      practice_bandwidth_total_bills: count,
      practice_bandwidth_total_claims: count,
      practice_bandwidth_total_accounts: count,
      practice_bandwidth_total_patients: count,
      practice_bandwidth_total_documents: count,
      practice_bandwidth_total_documents_data: count,
      practice_bandwidth_total_http_get: count,
      practice_bandwidth_total_http_get_data: count,
      practice_bandwidth_total_http_post: count,
      practice_bandwidth_total_http_post_data: count,
      practice_bandwidth_total_score: count,
    }),
    practice_bandwidth_list_current_ctx: count,
  },
};

/*
 * Declares the records behind login, the user's employer, privileges, memos, notices and e-mails,
 * as field maps that give each field its kind. The shell object gathers them under their type
 * names, with a meta member where a record has settings besides its fields. User, Privilege and
 * Memo are declared once and reused, on their own and as rows of lists, so a change to one reaches
 * each place. Each field's name starts with its record's name in snake case.
 */
import { Address, Email, Phone } from '../accounts/records';
import { ScriptSep } from '../codes/settings';
import { count, flag, id, list, nested, repeatable, setsState, text } from '../fields';
import { Practice } from '../practice/records';
import { Privilege, User } from './users';

/** The practice that employs a user, as the session carries it. */
const employer = {
  employer_id: id,
  employer_practice: nested(Practice),
  employer_practice_id: id,
  employer_practice_name: text,
  employer_practice_number: text,
  employer_practice_hpcsa_number: text,
  employer_practice_active: text,
  employer_practice_doctor_title: text,
  employer_practice_doctor_initials: text,
  employer_practice_doctor_last_name: text,
  employer_practice_last_name: text,
  employer_address: list(Address),
  employer_phone: list(Phone),
  employer_email: list(Email),
  employer_practice_script_sep: nested(ScriptSep),
  employer_app_permission: nested({ app_permission_is_qov_king: flag, app_permission_is_qov_admin: flag }),
};

/**
 * Has no meta, which the Employee entry in shell adds. When revived, a missing employer stays
 * undefined, while an employer without addresses gets an empty list.
 */
export const Employee = { employee_user_id: id, employee_employer: nested(employer) };

/**
 * Also the row of PracticeMemo's result.
 */
const Memo = { memo_id: id, memo_memo: text, memo_timestamp: text, memo_active: flag, memo_person: text };

/**
 * Kinds decide what revive makes of a value: "12" stays a text in memo_new_practice_id but becomes
 * the number 12 in memo_new_id. PopUp and Notification name the user's id as key, not their own
 * id. The "as const" keeps words such as 'free' as literal types, which would otherwise widen to
 * string.
 */
export const shell = {
  Login: { meta: { returnType: 'User', write: 'free' } as const, login_practice_number: text, login_password: text },
  User,
  Employee: { meta: { key: ['employee_user_id'] }, ...Employee },
  Password: { password_password: text, password_password_retype: text },
  PasswordEdit: { meta: { write: 'unguarded' } as const, password_edit_password: text },

  Privilege,
  PrivilegeList: { privilege_list_account_uuid: text, privilege_list_result: list(Privilege) },
  UserPrivilege: {
    meta: { key: ['user_privilege_user_id'] },
    user_privilege_user_id: id,
    user_privilege_admin: flag,
    user_privilege_privilege: list(Privilege),
  },

  Memo,
  MemoNew: {
    meta: setsState(),
    memo_new_practice_id: text,
    memo_new_account_uuid: text,
    memo_new_memo: text,
    memo_new_id: id,
  },
  PracticeMemo: { practice_memo_practice_id: text, practice_memo_result: list(Memo) },
  PracticeRequiresAttention: {
    practice_requires_attention_practice_id: text,
    practice_requires_attention_type: text,
    practice_requires_attention_result: count,
  },

  PopUp: {
    meta: { key: ['pop_up_user_id'] },
    pop_up_user_id: id,
    pop_up_type: text,
    pop_up_id: id,
    pop_up_date: text,
    pop_up_active: flag,
    pop_up_title: text,
    pop_up_message: text,
    pop_up_ctx_id: id,
  },
  Notification: {
    meta: { key: ['notification_user_id'] },
    notification_user_id: id,
    notification_id: id,
    notification_start_date: text,
    notification_end_date: text,
    notification_repeat: flag,
    notification_title: text,
    notification_message: text,
    notification_active: flag,
  },

  Search: { search_label: text, search_type: text, search_criteria: text, search_title: text },
  EmailSend: {
    meta: repeatable,
    email_send_subject: text,
    email_send_content: text,
    email_send_recipient: text,
    email_send_attachment: text,
    email_send_account_uuid: text,
    email_send_error: text,
    email_send_attachment_land: flag,
  },
};

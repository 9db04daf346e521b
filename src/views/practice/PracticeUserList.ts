/*
 * Renders the users of a practice with their account type, privilege status and account status.
 */
import { type Column, headingRow, row } from '../core/parts';

const columns: Column[] = [
  { label: '%stringz_privilege_accounttype%', value: '%tmp_account_type%' },
  { label: '%stringz_person_full_name%', value: '%tmp_full_name%', kind: 'main' },
  { label: '%stringz_login_username%', value: '%tmp_user_name%' },
  { label: '%stringz_privilege_privilegestatus%', value: '%tmp_privilege_status%' },
  { label: '%stringz_privilege_accountstatus%', value: '%tmp_user_status%' },
];

/**
 * The click handler is itself a placeholder, so one row template can serve different screens. It
 * must be filled along with the index argument. `notSet` is a separate warning snippet for a
 * privilege that has no value.
 */
export const PracticeUserList = {
  listHeadingsTable: headingRow(columns),
  listItemTable: row(columns, {
    tip: '%stringz_btn_moreinfo%',
    click: '%function%',
    args: ['%tmp_practice_user_array_index%'],
  }),
  notSet: '<span class="color-warning">%stringz_privilege_notset%</span>',
};

/*
 * Lists viewed accounts with patient, account, reference and time opened, plus a text for an empty
 * list.
 */
import { type Column, headingRow, row } from '../core/parts';

const columns: Column[] = [
  { label: '%stringz_patient_patient%', value: '%tmp_person_name%', kind: 'main' },
  { label: '%stringz_account_account%', value: '%tmp_account_view_name%' },
  { label: '%stringz_account_accountref%', value: '%tmp_account_uuid%' },
  { label: '%stringz_accountviewlist_opened%', value: '%tmp_meta_timestamp%' },
];

/**
 * The clicked row passes its array index, so the index must refer to the same array that the rows
 * were drawn from.
 */
export const AccountViewList = {
  listHeadingsTable: headingRow(columns),
  listItemTable: row(columns, {
    class: '%tmp_class%',
    click: '%tmp_function%',
    args: ['%tmp_account_view_array_index%'],
  }),
  contentEmpty: '<p class="empty">%stringz_accountviewlist_none%</p>',
};

/*
 * Lists scripts with their date, dependent, diagnosis, number of items and whether they are acute
 * or chronic. One array of columns feeds headings and rows, so they cannot drift apart. A click
 * passes the script's index in the array.
 */
import { type Column, headingRow, row } from '../core/parts';

const columns: Column[] = [
  { label: '%stringz_report_received%', value: '%tmp_script_timestamp%', kind: 'date' },
  { label: '%stringz_report_dependent%', value: '%tmp_script_dependent_full_name%' },
  { label: '%stringz_diagnosis_diagnosis%', value: '%tmp_script_diagnosis%', kind: 'main' },
  { label: '%stringz_script_scriptitems%', value: '%tmp_script_item_length%', kind: 'code' },
  { label: '%stringz_script_acutechronic%', value: '%tmp_script_meta_is_acute%', kind: 'narrow' },
];

export const ScriptList = {
  listHeadingsTable: headingRow(columns),
  listItemTable: row(columns, {
    tip: '%stringz_btn_moreinfo%',
    click: 'ScriptList.handleDoSelectScriptList',
    args: ['%tmp_script_array_index%'],
  }),
};

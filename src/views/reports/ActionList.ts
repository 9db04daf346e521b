/*
 * Renders the user log, one row per action, telling when it happened, who did it, what was done
 * and to which kind of data. The heading and row share one column array, so their order cannot
 * drift apart.
 */
import { type Column, headingRow, row } from '../core/parts';

const columns: Column[] = [
  { label: '%stringz_reportuserlog_timestamp%', value: '%tmp_action_timestamp%', kind: 'stamp' },
  { label: '%stringz_reportuserlog_user%', value: '%tmp_action_person%' },
  { label: '%stringz_reportuserlog_action%', value: '%tmp_action_verb%' },
  { label: '%stringz_reportuserlog_data%', value: '%tmp_action_type%' },
  { label: '%stringz_reportuserlog_des%', value: '%tmp_action_description%', kind: 'main' },
];

export const ActionList = { listHeadingsTable: headingRow(columns), listItemTable: row(columns) };

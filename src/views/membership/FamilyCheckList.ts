/*
 * Builds the heading and the row of the list of family checks from one array of columns, so that
 * both keep the same order. A click on a row passes its index.
 */
import { type Column, headingRow, row } from '../core/parts';

const columns: Column[] = [
  { label: '%stringz_report_reference%', value: '%family_check_id%', kind: 'narrow' },
  { label: '%stringz_report_result%', value: '%tmp_result%', kind: 'main' },
  { label: '%stringz_report_received%', value: '%tmp_received%' },
  { label: '%stringz_report_dependentsfound%', value: '%tmp_dependents_found%', kind: 'number' },
];

export const FamilyCheckList = {
  listHeadingsTable: headingRow(columns),
  listItemTable: row(columns, { tip: '%tmp_tip%', click: '%tmp_function%', args: ['%tmp_index%'] }),
};

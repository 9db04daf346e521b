/*
 * Builds the table of bill templates, with headings and rows made from one array of columns so
 * that they stay aligned.
 */
import { type Column, headingRow, row } from '../core/parts';

const columns: Column[] = [
  {
    label: '%stringz_billtemplate_templatename%',
    value: '%tmp_bill_template_name% <small class="template-lines color-grey">%tmp_bill_template_lines%</small>',
    kind: 'main',
  },
  { label: '%stringz_diagnosisnew_title%', value: '%tmp_bill_diagnosis%' },
];

/**
 * A click on a row passes its array index to the handler.
 */
export const BillTemplateList = {
  listHeadingsTable: headingRow(columns),
  listItemTable: row(columns, {
    click: 'BillTemplateList.handleDoSelectBillTemplateList',
    args: ['%tmp_bill_template_array_index%'],
  }),
};

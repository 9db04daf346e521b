/*
 * Renders practices as a table whose rows can be clicked to select one. The cells read names
 * without the tmp_ prefix, but the click argument reads %tmp_practice_array_index%, so whoever
 * fills a row must supply both kinds.
 */
import { type Column, headingRow, row } from '../core/parts';

const columns: Column[] = [
  { label: '%stringz_assdoc_name%', value: '%practice_name%', kind: 'main' },
  { label: '%stringz_assdoc_practice_number%', value: '%practice_number%' },
  { label: '%stringz_assdoc_mp_number%', value: '%practice_hpcsa_number%' },
];

export const PracticeList = {
  listHeadingsTable: headingRow(columns),
  listItemTable: row(columns, {
    click: 'PracticeList.handleDoSelectPracticeList',
    args: ['%tmp_practice_array_index%'],
    tip: '%stringz_btn_select%',
  }),
};

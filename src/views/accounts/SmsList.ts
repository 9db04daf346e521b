/*
 * Tabulates text messages by time, number and text.
 */
import { type Column, headingRow, row } from '../core/parts';

const columns: Column[] = [
  { label: '%stringz_app_submission%', value: '%tmp_sms_timestamp%', kind: 'stamp' },
  { label: '%stringz_phone_number%', value: '%tmp_sms_phone_number%' },
  { label: '%stringz_sms_message%', value: '%tmp_sms_message%', kind: 'main', class: 'as-typed' },
];

/**
 * A click passes the row's array index to the select handler, and the tip tells the user that more
 * is to be seen.
 */
export const SmsList = {
  listHeadingsTable: headingRow(columns),
  listItemTable: row(columns, {
    click: 'SmsList.handleDoSelectSmsList',
    args: ['%tmp_sms_array_index%'],
    tip: '%stringz_btn_moreinfo%',
  }),
};

/*
 * Lists health records by date and diagnosis, with a text for an empty list. Headings and rows
 * come from the same columns, and a click passes the record's index in the array.
 */
import { type Column, headingRow, row } from '../core/parts';

const columns: Column[] = [
  { label: '%stringz_bill_dos%', value: '%tmp_electronic_health_record_timestamp%', kind: 'date' },
  { label: '%stringz_bill_diagnoses%', value: '%tmp_electronic_health_record_diagnosis%', kind: 'main' },
];

export const ElectronicHealthRecordList = {
  listHeadingsTableMini: headingRow(columns),
  listItemTableMini: row(columns, {
    tip: '%stringz_btn_moreinfo%',
    click: 'ElectronicHealthRecordList.handleDoSelectElectronicHealthRecordList',
    args: ['%tmp_electronic_health_record_array_index%'],
  }),
  contentEmpty: '<p class="empty">%stringz_electronichealthrecord_none%</p>',
};

/*
 * Tabulates documents by date, file name and owner.
 */
import { type Column, headingRow, row } from '../core/parts';

const columns: Column[] = [
  { label: '%stringz_schedule_date%', value: '%tmp_document_timestamp%', kind: 'date' },
  { label: '%stringz_document_filename%', value: '%tmp_document_name%', kind: 'main' },
  { label: '%stringz_document_owner%', value: '%tmp_document_person%' },
];

/**
 * Headings and rows share the columns, and a click hands the row's array index to the select
 * handler.
 */
export const DocumentList = {
  listHeadingsTable: headingRow(columns),
  listItemTable: row(columns, {
    click: 'DocumentList.handleDoSelectDocumentList',
    args: ['%tmp_document_array_index%'],
  }),
};

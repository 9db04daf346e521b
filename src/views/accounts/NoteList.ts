/*
 * Tabulates notes by time, user and text. The rows are given no click handler, so they are only
 * for reading.
 */
import { type Column, headingRow, row } from '../core/parts';

const columns: Column[] = [
  { label: '%stringz_reportuserlog_timestamp%', value: '%tmp_note_timestamp%', kind: 'stamp' },
  { label: '%stringz_reportuserlog_user%', value: '%tmp_note_full_name%', kind: 'narrow' },
  { label: '%stringz_reportuserlog_note%', value: '%tmp_note_note%', kind: 'main', class: 'as-typed' },
];

export const NoteList = { listHeadingsTable: headingRow(columns), listItemTable: row(columns) };

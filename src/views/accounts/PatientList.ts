/*
 * Lists found patients using the shared patient columns.
 */
import { badge, headingRow, type Row, row } from '../core/parts';
import { patientColumns } from './patientRows';

const { icon, idNumber, reference, scheme } = patientColumns;
/**
 * The spread makes a copy, so the location badge appears here without changing the name column
 * that other lists use.
 */
const name = { ...patientColumns.name, value: `${patientColumns.name.value} ${badge('%tmp_other_location%')}` };
const columns = [icon, name, idNumber, reference, scheme];

const pick: Row = { click: '%function%', args: ['%tmp_patient_array_index%'] };

/**
 * The result row has just three cells, against five headings.
 */
export const PatientList = {
  listHeadingsTable: headingRow(columns),
  listItemTable: row(columns, pick),
  listItemTableResult: row([name, idNumber, reference], pick),
};

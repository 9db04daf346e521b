/*
 * Tabulates quotes with their reference, dates, patient, diagnosis and the amounts owed by scheme
 * and patient.
 */
import { type Column, headingRow, moneyColumn, row } from '../core/parts';

const columns: Column[] = [
  { label: '%stringz_reportquote_quotationref%', value: '%tmp_quote_uuid%' },
  { label: '%stringz_quote_quotemade%', value: '%tmp_quote_timestamp%' },
  { label: '%stringz_paper_patient%', value: '%tmp_quote_bill_full_name%', kind: 'main' },
  { label: '%stringz_bill_dos%', value: '%tmp_quote_bill_dos%' },
  { label: '%stringz_responseitems_icd%', value: '%tmp_quote_bill_diag%' },
  moneyColumn('%stringz_responseitems_medaidliable%', '%tmp_quote_bill_scheme_liable%'),
  moneyColumn('%stringz_responseitems_patliable%', '%tmp_quote_bill_patient_liable%'),
];

/**
 * Headings and rows share the columns, so a new one is added in a single place. The row's index is
 * all that the select handler receives.
 */
export const QuoteList = {
  listHeadingsTable: headingRow(columns),
  listItemTable: row(columns, { click: 'QuoteList.handleDoSelectQuoteList', args: ['%tmp_quote_array_index%'] }),
  contentEmpty: '<p class="empty">%stringz_quote_none%</p>',
};

/*
 * Renders electronic remittances for reports as headings, rows and a closing total, all cut from
 * the same columns. The day summary report reuses the row and puts the remittance's items beneath
 * it.
 */
import { type Column, moneyColumn, reportHeadingRow, row, totalsRow } from '../core/parts';

const columns: Column[] = [
  { label: '%stringz_medicalscheme_medicalscheme%', value: '%tmp_era_medical_scheme_admin_name%', kind: 'main' },
  { label: '%stringz_report_reference%', value: '%tmp_era_uuid%' },
  { label: '%stringz_bill_accountref%', value: '%tmp_era_account_uuid%' },
  { label: '%stringz_bill_claimnumber%', value: '%tmp_era_bill_uuid%' },
  moneyColumn('%stringz_pay_total%', '%tmp_era_total%'),
];

/**
 * The total row gets a single amount because there is one money column; the number of items goes
 * into its caption instead.
 */
export const EraList = {
  listItemReportHeaddings: reportHeadingRow(columns),
  /** Fits the headings. A report adds its own place for `tmp_era_item`. */
  listItemReport: row(columns),
  listItemReportTotal: totalsRow(columns, '%stringz_pay_total% (%tmp_total_items%)', ['%tmp_total_total%']),
};

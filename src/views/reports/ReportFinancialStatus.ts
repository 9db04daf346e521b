/*
 * Builds the financial status report as a table running from the opening to the closing balance.
 * LINES fixes the order and the rank of each line, and `table` crosses it with the wanted money
 * columns. The plain version has one amount per line; the VAT version has three, and adds the
 * practice's VAT number and a legend.
 */
import type { FinancialAmount } from '../../models/reports/books';
import { type Column, captionedSwitch, headingRow, moneyColumn, row } from '../core/parts';
import { doctorField, legend, periodFields, reportForm, reportPage } from './reportParts';

/** The parts of a total stand beneath it. */
const LINES: [label: string, amount: FinancialAmount, kind: 'balance' | 'total' | 'part'][] = [
  ['%stringz_report_practiceopeningbalance%', 'report_financial_status_opening_balance', 'balance'],
  ['%stringz_reportfinancialstatus_billed%', 'report_financial_status_bill_total', 'total'],
  ['%stringz_reportfinancialstatus_billedtoschemes%', 'report_financial_status_bill_scheme_total', 'part'],
  ['%stringz_reportfinancialstatus_billedtopatients%', 'report_financial_status_bill_patient_total', 'part'],
  ['%stringz_reportfinancialstatus_paid%', 'report_financial_status_pay_total', 'total'],
  ['%stringz_report_erapayments%', 'report_financial_status_pay_era_total', 'part'],
  ['%stringz_report_schemepayments%', 'report_financial_status_pay_scheme_total', 'part'],
  ['%stringz_report_privatepayments%', 'report_financial_status_pay_patient_total', 'part'],
  ['%stringz_reportfinancialstatus_journals%', 'report_financial_status_journal_total', 'total'],
  ['%stringz_report_writeoffs%', 'report_financial_status_journal_writeoff_total', 'part'],
  ['%stringz_reportfinancialstatus_credits%', 'report_financial_status_journal_credit_total', 'part'],
  ['%stringz_report_practiceclosingbalance%', 'report_financial_status_closing_balance', 'balance'],
];

/** Each money column with the ending of its display fields. */
function table(...amounts: [label: string, ending: string][]): string {
  // A placeholder is the line's name plus the column's ending: report_financial_status_bill_total
  // with _vat gives %tmp_report_financial_status_bill_total_vat%. An empty ending reads the amount
  // without VAT. The defaults serve the heading row, whose captions come from `amounts` and need
  // no line.
  const columns = (label = '', name = ''): Column[] => [
    { value: label, kind: 'main' },
    ...amounts.map(([heading, ending]) => moneyColumn(heading, `%tmp_${name}${ending}%`)),
  ];
  // The kind becomes a class such as status-part, which lets the styling set parts apart from the
  // total above them.
  const rows = LINES.map(([label, name, kind]) => row(columns(label, name), { class: `status-${kind}` }));
  // Joined with an empty string, since putting an array straight into a template would leave
  // commas between the rows.
  return `<ul class="list financial-status">${headingRow(columns())}${rows.join('')}</ul>`;
}

const TITLE = '%stringz_reportfinancialstatus_title%';

/**
 * `wrapper` goes with `content`, and `wrapperVat` with `contentVat`. With the ending _total, the
 * billed line reads %tmp_report_financial_status_bill_total_total%; the doubled word is intended
 * by the naming scheme, so both halves must be kept when the fields are filled.
 */
export const ReportFinancialStatus = {
  contentControls: reportForm(
    'ReportFinancialStatus',
    periodFields('report_financial_status') + doctorField(),
    captionedSwitch('report_financial_status_vat', '%stringz_report_vat%'),
  ),
  wrapper: reportPage(TITLE, '%report-content%'),
  content: table(['%stringz_report_total%', '_total']),
  wrapperVat: reportPage(TITLE, '%report-content%', {
    subject:
      '%employer_practice_name% %employer_practice_number%<br>%stringz_employer_practicevatnumber% %tmp_practive_vat_number%',
  }),
  contentVat:
    table(['%stringz_report_novat%', ''], ['%stringz_report_vat%', '_vat'], ['%stringz_report_total%', '_total']) +
    legend('%stringz_reportfinancialstatus_vatpertotal%'),
};

/*
 * Builds the account statement, from the form that sets its period and options to the printed
 * sheet. On the sheet, `content` places the patient block and the claim rows above the totals, and
 * the amounts still owed in the foot. Claims and their lines use parallel column arrays so that
 * amounts line up. Class placeholders decide per statement which sums and notes are shown.
 */
import { LINES_BENEATH } from '../bills/billColumns';
import { TEETH } from '../bills/lineColumns';
import { button, type Column, headingRow, moneyColumn, row } from '../core/parts';
import { foot, linesBlock, narrowedBy, patientBlock, sheet, statementSwitches, sums } from './paper';
import { figures, periodFields, reportForm, reportPreview } from './reportParts';

/**
 * Prefix shared by the period fields, the dependent input's id, the statement switches and the
 * total placeholders, so a change here has to be matched where those names are filled.
 */
const FIELD = 'report_account_statement';

/**
 * Wraps a claim's amount in a span with a class that can hide it. The bill total is left
 * unwrapped, so it remains when the split between scheme and patient is hidden.
 */
const ofClaim = (amount: string) => `<span class="%tmp_bill_show_scheme_patient_liable%">${amount}</span>`;

/**
 * The details cell stacks the patient's name with diagnosis and dental notes, each with its own
 * class so that an empty note need not show.
 */
const columns: Column[] = [
  { label: '%stringz_date_date%', value: '%tmp_bill_dos%' },
  { label: '%stringz_report_reference%', value: '%tmp_bill_uuid% %tmp_bill_void_note%' },
  {
    label: '%stringz_report_details%',
    value: `%tmp_bill_full_name%
      <small class="bill-item-note color-grey %tmp_bill_show_diagnosis_list%">%stringz_responseitems_icd% : %tmp_bill_diagnosis%</small>
      <small class="bill-item-note color-grey %tmp_bill_show_dental_list%">%tmp_bill_dental_list%</small>`,
    kind: 'main',
  },
  moneyColumn('%stringz_bill_total%', '%tmp_bill_total%'),
  moneyColumn('%stringz_report_owedbyscheme%', ofClaim('%tmp_bill_scheme_liable%')),
  moneyColumn('%stringz_report_owedbypatient%', ofClaim('%tmp_bill_patient_liable%')),
  moneyColumn('%stringz_paper_paid%', ofClaim('%tmp_bill_pay_total%')),
  moneyColumn('%stringz_app_journal%', ofClaim('%tmp_bill_journal_total%')),
];

/**
 * Matched to `columns` by position: two blanks under date and reference, the item under details,
 * then five amounts. Index 3 is 'total', so %tmp_bill_item_total% falls under the bill total. A
 * column inserted above needs a value inserted here at the same index, or the later amounts shift.
 */
const lineValues = [
  '',
  '',
  `%tmp_bill_item_code% %tmp_bill_item_name%${TEETH}`,
  ...['total', 'scheme_liable', 'patient_liable', 'pay_total', 'journal_total'].map(
    (name) => `%tmp_bill_item_${name}%`,
  ),
];

/**
 * Copies each claim column, keeping its label and kind but replacing its value. A missing entry
 * becomes an empty cell instead of undefined.
 */
const lineColumns = columns.map((column, i) => ({ ...column, value: lineValues[i] ?? '' }));

/**
 * For example, total('journal') gives %tmp_report_account_statement_total_journal%.
 */
const total = (name: string) => `%tmp_${FIELD}_total_${name}%`;

/** Of a claim's payments and journals, if those are listed. */
const paid = '%tmp_show_report_pay% %tmp_show_report_sums%';

/**
 * The number of claims has no class of its own, the number of payments has one, and the `paid`
 * rows have two, so either setting can hide those.
 */
const contentTotal = figures([
  ['%stringz_bill_numberofclaims%', total('amount_bill')],
  ['%stringz_reportdaysummary_numberofpayments%', total('amount_pay'), '%tmp_show_report_pay%'],
  ['%stringz_reportaccountstatement_paidbyscheme%', total('scheme_liable_pay'), paid],
  ['%stringz_reportaccountstatement_paidbypatient%', total('patient_liable_pay'), paid],
  ['%stringz_reportaccountstatement_journalled%', total('journal'), paid],
  ['%stringz_reportaccountstatement_paidandcredited%', total('liable_pay'), paid],
]);

/**
 * Kept apart from the other totals because it stands in the foot and follows
 * %tmp_show_report_sums% rather than the class on report-content-total.
 */
const owed = sums([
  ['%stringz_reportaccountstatement_schemeowesnow%', total('scheme_liable')],
  ['%stringz_reportaccountstatement_patientowesnow%', total('patient_liable')],
  ['%stringz_reporttransactionmonth_owednow%', total('liable')],
]);

export const ReportAccountStatement = {
  contentControls: reportForm(
    'ReportAccountStatement',
    `${periodFields(FIELD)}<div id="${FIELD}_dependent_input"></div>`,
    statementSwitches(FIELD),
  ),
  contentPreview: reportPreview(
    'ReportAccountStatement',
    button('%stringz_reportaccountstatement_emailstatement%', {
      tip: '%stringz_btn_email%',
      click: 'ReportAccountStatement.handleDoEmailStatementUi',
    }),
  ),
  wrapper: sheet('%stringz_reportaccountstatement_reporttitle%', [
    ['%stringz_report_span%', '%tmp_span_date%'],
    ['%stringz_report_dependent%', '%tmp_report_dependent%'],
    narrowedBy,
  ]),
  content: `
    ${patientBlock}
    ${linesBlock('report-bill', 'statement-rows')}
    <div id="report-content-total" class="%tmp_show_report_bill_totals%">${contentTotal}</div>
    ${foot(`<div class="%tmp_show_report_sums%">${owed}</div>`)}`,
  listItemReportHeaddings: headingRow(columns),
  listItemReport: row(columns, { class: '%tmp_bill_show_payment_color%' }) + LINES_BENEATH,
  listItemReportInner: `${row(lineColumns, { class: 'statement-line %tmp_txt_bold%' })}%tmp_bill_item_audit_list%`,
};

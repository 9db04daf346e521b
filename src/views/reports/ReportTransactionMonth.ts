/*
 * Builds the controls, page and row templates of a monthly transaction report. The page holds a
 * host for sections, a grand total and the banking details. A section has four lists, for
 * services, payments, journals and ERA payments, and the rows of these lists share one set of six
 * columns. Claims, their lines and the totals therefore line up under the same debit and credit
 * headings.
 */
import { billColumns, LINES_BENEATH } from '../bills/billColumns';
import { type Column, captionedSwitch, moneyColumn, reportHeadingRow, row, totalsRow } from '../core/parts';
import { figures, periodFields, reportForm, reportPage, reportPreview } from './reportParts';

/**
 * Begins the ids of the period fields, pickers and switches as well as the names of the total
 * placeholders. Changing it renames them all at once, so whatever reads or binds them must follow.
 */
const FIELD = 'report_transaction_month';
/**
 * Put into element ids so that the lists of one section differ from those of the next. It has to
 * be bound before a list can be looked up by its id.
 */
const SECTION = '%tmp_report_section_id%';

/**
 * Unlike the switches of `ReportTransaction`, these name a change handler. `option('vat', …)`
 * gives the id `report_transaction_month_vat`, and it starts off because `isOn` defaults to false.
 */
const option = (name: string, caption: string, isOn = false) =>
  captionedSwitch(`${FIELD}_${name}`, caption, 'ReportTransactionMonth.handleDoUpdateMeta', isOn);

const pickers = `
  <div id="${FIELD}_att_doc_input"></div>
  <div id="${FIELD}_pos_input"></div>
  <div id="reporttransactionmonth-scheme-input"><div id="medicalscheme-admin"></div></div>`;

/**
 * The four kinds and both claim types start on, while the options on detail, dates and VAT start
 * off. The claim types sit in a wrapper with its own id, so they can be addressed together, apart
 * from the kinds.
 */
const switches = `
  <div class="report-switches">
    ${option('services', '%stringz_report_services%', true)}
    ${option('payments', '%stringz_pay_payments%', true)}
    ${option('journals', '%stringz_report_journals%', true)}
    ${option('era', '%stringz_report_erapayments%', true)}
  </div>
  <div id="reporttransactionmonth-services-input" class="report-switches">
    ${option('services_scheme', '%stringz_report_schemeclaims%', true)}
    ${option('services_private', '%stringz_report_privateclaims%', true)}
  </div>
  ${option('detailed', '%stringz_report_detailed%')}
  ${option('dos', '%stringz_reporttransactionmonth_claimsbydos%')}
  ${option('pay_dos', '%stringz_reporttransactionmonth_paymentsbydos%')}
  ${option('vat', '%stringz_report_vat%')}`;

/**
 * One source for the pair keeps debit before credit in the rows, the grand total and the summary.
 */
const debitAndCredit = (debit: string, credit: string) => [
  moneyColumn('%stringz_report_debit%', debit),
  moneyColumn('%stringz_report_credit%', credit),
];

/** A claim's payments are rows of their own, so it shows no credit. */
const columns: Column[] = [
  { label: '%stringz_schedule_date%', value: '%tmp_dos_or_sub%', kind: 'date' },
  { label: '%stringz_report_reference%', value: '%tmp_bill_uuid%' },
  billColumns.account,
  {
    label: '%stringz_report_details%',
    value: '<span class="month-kind">%tmp_bill_transaction_description%</span> %tmp_bill_full_name%',
    kind: 'main',
  },
  ...debitAndCredit('%tmp_bill_debit%', '%tmp_bill_credit_zero%'),
];

/**
 * Matched to `columns` by position: three blanks for date, reference and account, then the item,
 * its debit and its credit. When a column is added or moved, this list must change with it, since
 * a missing entry merely becomes an empty cell.
 */
const lineValues = [
  '',
  '',
  '',
  '%tmp_bill_item_code% %tmp_bill_item_name%',
  '%tmp_bill_item_debit%',
  '%tmp_bill_item_credit_zero%',
];

/**
 * The outer id covers the heading and the list, so a kind can be hidden with its title. The inner
 * id is the host of the rows alone.
 */
const kindList = (kind: string, title: string) =>
  `<div id="report-show-${kind}-${SECTION}" class="report-list"><h4>${title}</h4><div id="report-${kind}-${SECTION}"></div></div>`;

/**
 * For example, `total('debit')` gives `%tmp_report_transaction_month_total_debit%`.
 */
const total = (name: string) => `%tmp_${FIELD}_total_${name}%`;

const sumColumns = (label: string, debit: string, credit: string): Column[] => [
  { value: label, kind: 'main' },
  ...debitAndCredit(debit, credit),
];

/**
 * The grand total's three columns plus a balance.
 */
const summaryColumns = [
  ...sumColumns('%tmp_label%', '%tmp_debit%', '%tmp_credit%'),
  moneyColumn('%stringz_report_balance%', '%tmp_balance%'),
];

/**
 * The heading row needs only the debit and credit labels, hence the empty arguments. Stray
 * journals have a single sum, placed in the credit column, and their row carries a class
 * placeholder through which it can be hidden.
 */
const contentTotal = `
  <div class="report-list">
    <ul class="list">
      ${reportHeadingRow(sumColumns('', '', ''))}
      ${row(sumColumns('%stringz_reporttransactionmonth_strayjournals%', '', total('stray')), { class: '%tmp_show_stray%' })}
      ${row(sumColumns('%stringz_report_grandtotal%', total('debit'), total('credit')), { id: 'report-grandtotal', class: 'row-totals' })}
    </ul>
  </div>
  ${figures([
    ['%stringz_report_numberofaccounts%', total('accounts')],
    ['%stringz_report_numberofpatients%', total('patients')],
    ['%stringz_bill_numberofclaims%', total('amount_bill')],
    ['%stringz_reporttransactionmonth_paymentscounted%', total('amount_pay')],
    ['%stringz_report_journals%', total('amount_journal')],
    ['%stringz_reporttransactionmonth_owednow%', total('balance')],
  ])}
  <div class="report-list"><h4>%stringz_reporttransactionmonth_summary%</h4><div id="report-summary"></div></div>`;

const content = `
  <div id="report-bill" class="month-sections stack"></div>
  <section id="report-content-total" class="report-section report-grand">${contentTotal}</section>
  <section id="report-bankdetail-wrapper" class="report-section">
    <h3>%stringz_practicebankdetail_title%</h3>
    <div id="report-bankdetail"></div>
  </section>`;

/**
 * The sections' content is built into `wrapper` here, rather than left as a `%report-content%`
 * placeholder. The subject is a placeholder too, replacing the practice name and number that
 * `reportPage` would show by default.
 */
export const ReportTransactionMonth = {
  contentControls: reportForm('ReportTransactionMonth', periodFields(FIELD) + pickers, switches),
  contentPreview: reportPreview('ReportTransactionMonth'),
  wrapper: reportPage('%stringz_reporttransactionmonth_title%', content, { subject: `%${FIELD}_docloc%` }),

  listItem: `
    <section class="report-section">
      <h3>%tmp_report_section_title%</h3>
      ${kindList('service', '%stringz_report_services%')}
      ${kindList('payment', '%stringz_pay_payments%')}
      ${kindList('journal', '%stringz_report_journals%')}
      ${kindList('era', '%stringz_report_erapayments%')}
      ${figures([
        ['%stringz_report_totaldebit%', '%tmp_report_section_debit_total%'],
        ['%stringz_report_totalcredit%', '%tmp_report_section_credit_total%'],
      ])}
    </section>`,
  listItemReportHeaddings: reportHeadingRow(columns),
  listItemReport: row(columns, { class: '%tmp_bill_show_payment_color%' }) + LINES_BENEATH,
  listItemReportInner: row(columns.map((column, i) => ({ ...column, value: lineValues[i] ?? '' }))),
  listItemReportTotal: totalsRow(columns, '%stringz_report_total%', ['%tmp_total_debit%', '%tmp_total_credit_zero%']),

  listItemSummaryHeaddings: reportHeadingRow(summaryColumns),
  listItemSummary: row(summaryColumns),
  listItemSummaryTotal: row(summaryColumns, { class: 'row-totals' }),
};

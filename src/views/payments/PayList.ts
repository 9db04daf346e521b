/*
 * Templates for the payments list in three forms: a clickable table, the same table with a select
 * switch and the unallocated amount, and a printed report with totals. columnsWith supplies the
 * common columns; the forms differ in the account cell and in what is added around it.
 */
import { type Column, headingRow, moneyColumn, reportHeadingRow, row, switchInput, totalsRow } from '../core/parts';

const INDEX = '%tmp_pay_array_index%';

/**
 * The paid-by cell holds both the scheme and the private payer, and the class placeholder on each
 * span decides which one is seen.
 */
const columnsWith = (accounts: string): Column[] => [
  { label: '%stringz_payment_paymentdate%', value: '%tmp_pay_dos%', kind: 'date' },
  { label: '%stringz_pay_payref%', value: '%tmp_pay_uuid%' },
  {
    label: '%stringz_paylist_paidby%',
    value:
      '<span class="%tmp_pay_show_scheme%">%tmp_pay_medical_scheme_admin_name%</span>' +
      '<span class="%tmp_pay_show_privatepay%">%tmp_pay_patient_name%</span>',
    kind: 'main',
  },
  { label: '%stringz_bill_accountref%', value: accounts },
  { label: '%stringz_payment_paymentmethod%', value: '%tmp_pay_meta_method%' },
  moneyColumn('%stringz_pay_total%', '%tmp_pay_total%'),
];
const columns = columnsWith('%tmp_pay_accounts%');
/** Nothing unfolds on paper. */
const reportColumns = columnsWith('%tmp_pay_account_uuid%');

/**
 * The values N and Y stand for off and on. The switch has its own change handler, apart from the
 * click that opens the row.
 */
const rowSwitch = switchInput('pay_select', ['N', 'Y'], {
  'aria-label': '%stringz_btn_select%',
  'data-change': 'PayList.handleDoSelectPayListSelect',
});
const switched: Column[] = [
  { value: rowSwitch, kind: 'action' },
  ...columns,
  // Tells which drafts can go in bulk.
  moneyColumn('%stringz_pay_unallocated%', '%tmp_pay_unallocated%'),
];

/**
 * Used for rows with and without the switch, so both open a payment through the same handler and
 * index.
 */
const clickable = (cells: Column[]) =>
  row(cells, {
    class: 'pay-row',
    tip: '%stringz_btn_moreinfo%',
    click: 'PayList.handleDoSelectPayList',
    args: [INDEX],
  });

/**
 * The total row's caption and five texts make six, one for each report column: the empty text
 * falls under the payment method and the grand total under the amount. A column added to
 * columnsWith needs a further text here.
 */
export const PayList = {
  wrapper: '<div id="paylist-wrapper">%paylist-content%</div>',
  content: '<div id="paylist"></div>',
  manyAccounts: `
    <details class="many-accounts">
      <summary>%first%, <span>%count% %stringz_app_more%</span></summary>
      %rest%
    </details>`,
  incomplete: '<span class="color-dark-red">%stringz_app_incompletepay%</span>',
  listHeadingsTable: headingRow(columns),
  listItemTable: clickable(columns),
  listHeadingsTableSelect: headingRow(switched),
  listItemTableSelect: clickable(switched),

  listItemReportHeaddings: reportHeadingRow(reportColumns),
  /** Fits the report's headings. A report adds its own place for `tmp_pay_item`. */
  listItemReport: row(reportColumns),
  listItemReportTotal: totalsRow(
    reportColumns.map(({ kind }) => ({ kind, value: '' })),
    '%stringz_pay_total%',
    [
      '%stringz_pay_payments%: %tmp_total_items%',
      '%stringz_pay_totalmedicalaidpay%: %tmp_total_scheme_total%',
      '%stringz_pay_totalpatientpay%: %tmp_total_patient_total%',
      '',
      '%tmp_total_total%',
    ],
  ),
};

/*
 * Builds the list of claims as a report with a filter, a live search and switches for its columns.
 * Headings and rows come from the same `columns`, so they stay aligned when a column is added or
 * moved. Filter and switches start hidden, and the result and the note for no match have separate
 * hosts.
 */
import { badge, type Column, captionedSwitch, moneyColumn, row } from '../core/parts';
import { chartReport, subjectLine } from '../reports/chartReportParts';

/**
 * The amount from the ERA stands in small print beneath the paid total and has its own class
 * placeholder, so it can be hidden while the total stays.
 */
const PAID = `%tmp_bill_paid_total%
  <small class="%tmp_show_claims_era_amount%">%stringz_era_era% %tmp_claims_era_amount%</small>`;

/**
 * `tmp_liable_class` and `tmp_paid_class` stand without percent signs: they are literal class
 * names and not placeholders. Each marks two neighbouring columns, which can so be shown or hidden
 * as a pair. A new column that belongs to a pair needs its class as well.
 */
const columns: Column[] = [
  { label: '%stringz_claim_claim%', value: '%tmp_claim_number%', kind: 'code' },
  { label: '%stringz_patient_patient%', value: '%tmp_claims_full_name%', kind: 'main' },
  { label: '%stringz_report_received%', value: '%tmp_claims_datetime_received%', kind: 'date' },
  { label: '%stringz_bill_dos%', value: '%tmp_claims_date_of_service%', kind: 'date' },
  { label: '%stringz_medicalscheme_medicalscheme%', value: '%tmp_scheme_admin%', kind: 'wide' },
  {
    label: '%stringz_app_status%',
    value: '<span class="%tmp_status_color%">%claim_status_type_description%</span>',
    kind: 'wide',
  },
  moneyColumn('%stringz_bill_amountclaimed%', '%tmp_claims_claim_amount%'),
  moneyColumn('%stringz_responseitems_medaidliable%', '%tmp_claims_processed_amount%', 'tmp_liable_class'),
  moneyColumn('%stringz_responseitems_patliable%', '%tmp_claims_patient_amount%', 'tmp_liable_class'),
  moneyColumn('%stringz_paper_paid%', PAID, 'tmp_paid_class'),
  moneyColumn('%stringz_report_credit%', '%bill_credit_total%', 'tmp_paid_class'),
];

/**
 * 'payments' gives `claims_list_show_payments`. Both switches call the same handler without an
 * argument, so it has to read their states itself.
 */
const columnSwitch = (word: string, caption: string) =>
  captionedSwitch(`claims_list_show_${word}`, caption, 'ClaimsList.handleDoUpdateViewsUi', true);

/**
 * For the headings each column's label takes the place of its value, and kind and class are kept:
 * the claim column becomes a 'code' cell whose value is `%stringz_claim_claim%`. A column without
 * a label gets an empty heading cell. The members after the spread would replace any of the same
 * name from `chartReport`. A selected row passes its array index, so the rows must keep the order
 * of the array behind them.
 */
export const ClaimsList = {
  ...chartReport(
    'ClaimsList',
    `${subjectLine('ClaimsList')}
    <div class="toolbar screen-only">
      <div id="claimslist-filter" class="filters display-none">
        <div id="filter-status-output"></div>
        <div><input type="search" autocomplete="off" data-input="ClaimsList.liveSearchClaimsUi"
          placeholder="%stringz_app_filterclaims%" aria-label="%stringz_app_filterclaims%"></div>
      </div>
      <div id="claimslist-display" class="controls display-none">
        ${columnSwitch('outstanding', '%stringz_claimslist_showoutstanding%')}
        ${columnSwitch('payments', '%stringz_claimslist_showpayments%')}
        ${badge('%stringz_edifilter_settled%', 'color-green')}
      </div>
    </div>
    <div><div id="claimslist-result"></div><div id="claimslist-nomatch"></div></div>`,
  ),
  contentList: '<div id="claimslist"></div>',
  /** Not a `headingRow`, which lacks the classes by which a column's cells are shown and hidden. */
  listHeadingsGrid: row(
    columns.map(({ label = '', ...column }) => ({ ...column, value: label })),
    { class: 'row-heading' },
  ),
  listItemGrid: row(columns, {
    class: 'table-list-item-block %tmp_class% %tmp_line_color%',
    tip: '%stringz_btn_moreinfo%',
    click: 'ClaimsList.handleDoSelectClaimsList',
    args: ['%tmp_claims_array_index%'],
  }),
};

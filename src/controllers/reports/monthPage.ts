/** Draws the monthly report's page. */

import type { Data } from '../../models';
import { find, hide } from '../../toolkit';
import { boundRows, controller, draw, drawList, drawTotals, shownIf } from '../../utils';
import { moneyOfCents } from '../../utils/money';
import { views } from '../../views';
import { KINDS, listOf, type Section } from './monthSections';
import type { MonthTotals, SummaryRow } from './monthTotals';
import { headingOf } from './reportScreen';

type Criteria = Data<'ReportTransactionMonth'>;

export interface MonthPage {
  /** With the banking details of the opening answer. */
  criteria: Criteria;
  /** Whose report it is. */
  subject: string;
  /** What narrows it. */
  filtered: string;
  totals: MonthTotals;
  sections: Section[];
  /**
   * The sum of the journals whose bill is not among the rows. No section includes it, so the page
   * names it apart.
   */
  strayCents: number;
}

/**
 * An element has no `getElementById`, so the id is matched as an attribute below `page`.
 */
const partOf = (page: HTMLElement, id: string) => find(page, `[id="${id}"]`);

/**
 * Gives the wrapper its fields. The names ending in `amount_bill`, `amount_pay` and
 * `amount_journal` hold counts of rows, not money; the money is in `debit`, `credit`, `balance`
 * and `stray`, turned from cents only here.
 */
function describePage({ criteria, subject, filtered, totals: { counts, cents }, strayCents }: MonthPage) {
  const heading = headingOf(criteria.report_transaction_month_start_date, criteria.report_transaction_month_end_date);
  const datedBy = criteria.report_transaction_month_dos ? '%stringz_bill_dos%' : '%stringz_bill_capture%';
  const totals = Object.entries({
    amount_bill: counts.service,
    amount_pay: counts.payment,
    amount_journal: counts.journal,
    accounts: counts.accounts,
    patients: counts.patients,
    debit: moneyOfCents(cents.debit),
    credit: moneyOfCents(cents.credit),
    balance: moneyOfCents(cents.owed),
    stray: moneyOfCents(strayCents),
  });
  // `tmp_span_date` must come after the spread of `heading`, which it replaces with the same span
  // and the kind of date that the report goes by.
  return {
    ...heading,
    ...Object.fromEntries(totals.map(([name, value]) => [`tmp_report_transaction_month_total_${name}`, value])),
    tmp_span_date: `${heading.tmp_span_date} ( ${datedBy} )`,
    tmp_show_stray: shownIf(strayCents),
    report_transaction_month_docloc: subject,
    tmp_filtered: filtered,
  };
}

/**
 * Works in three passes: all section heads are drawn, then every list in them is looked up, then
 * the lists are filled. The lookup depends on the heads being in the page already.
 */
function drawSections(el: HTMLElement, sections: Section[], criteria: Criteria): void {
  const { listItem, listItemReport, listItemReportHeaddings, listItemReportInner, listItemReportTotal } =
    views.ReportTransactionMonth;
  const layout = {
    item: listItemReport,
    headings: listItemReportHeaddings,
    innerListItem: criteria.report_transaction_month_detailed ? listItemReportInner : null,
    useBillDos: criteria.report_transaction_month_dos,
    usePayDos: criteria.report_transaction_month_pay_dos,
  };
  // The section's id goes into the template here, and the lookup below finds its lists by it:
  // section 0 has `report-service-0`, `report-payment-0` and so on.
  const heads = sections.map(({ id, title, cents }) => ({
    tmp_report_section_id: id,
    tmp_report_section_title: title,
    tmp_report_section_debit_total: moneyOfCents(cents.debit),
    tmp_report_section_credit_total: moneyOfCents(cents.credit),
  }));
  draw(el, boundRows(heads, listItem));
  // All are looked up while they are empty, which spares each search the rows of the lists before it.
  const lists = sections.flatMap((section) =>
    KINDS.map((kind) => ({ host: partOf(el, `report-${kind}-${section.id}`), rows: listOf(section, kind) })),
  );
  for (const { host, rows } of lists) {
    // Hides the parent too, so that what surrounds an empty list goes with it.
    if (rows.length === 0) hide(host.parentElement);
    else {
      controller('BillList').setViewListReportCustom(host, rows, layout);
      controller('BillList').setViewListReportTotalsCustom(host, rows, listItemReportTotal);
    }
  }
}

const describeSummaryRow = ({ label, debit, credit, balance }: SummaryRow) => ({
  tmp_label: label,
  tmp_debit: moneyOfCents(debit),
  tmp_credit: moneyOfCents(credit),
  tmp_balance: moneyOfCents(balance),
});

/**
 * The total's balance is debit less credit: 10000 and 4000 cents give 6000. It can differ from
 * `cents.owed` in the page's head, which is what the claims themselves still have open.
 */
function drawSummary(el: HTMLElement, { summary, cents: { debit, credit } }: MonthTotals): void {
  const {
    listItemSummary: item,
    listItemSummaryHeaddings: headings,
    listItemSummaryTotal,
  } = views.ReportTransactionMonth;
  const total = describeSummaryRow({ label: '%stringz_report_total%', debit, credit, balance: debit - credit });
  drawList(el, { rows: summary.map(describeSummaryRow), item, headings });
  drawTotals(el, listItemSummaryTotal, total);
}

/**
 * The wrapper is drawn first, because each later step looks up its place inside it. The banking
 * block is filled only when there is an account number, and is hidden otherwise.
 */
export function drawMonthPage(el: HTMLElement, page: MonthPage): void {
  const bankDetail = page.criteria.report_transaction_month_bank_detail;
  draw(el, views.ReportTransactionMonth.wrapper, describePage(page));
  if (bankDetail?.bank_detail_account_number)
    controller('BankDetail').setView({ el: partOf(el, 'report-bankdetail'), bankDetail });
  else hide(partOf(el, 'report-bankdetail-wrapper'));
  drawSummary(partOf(el, 'report-summary'), page.totals);
  drawSections(partOf(el, 'report-bill'), page.sections, page.criteria);
}

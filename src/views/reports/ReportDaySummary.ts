/*
 * Builds the day-end summary, which reports either claims or payments, per day and as a grand
 * total. The form's switches pick the mode and the kinds to include. Rows for bills, remittances
 * and payments are borrowed from their own lists and extended with item lines. The same totals
 * block serves a day and the grand total, so it has to be filled separately for each.
 */
import { BillList } from '../bills/BillList';
import { billColumns } from '../bills/billColumns';
import { captionedSwitch, field, moneyColumn, row, switchInput } from '../core/parts';
import { PayList } from '../payments/PayList';
import { EraList } from './EraList';
import { doctorField, figures, legend, periodFields, reportForm, reportPage, reportPreview } from './reportParts';

/**
 * Handler name given to the mode, the kinds and the detail switch, so a change to one of them
 * reaches the same method.
 */
const ON_CHANGE = 'ReportDaySummary.handleDoUpdateMeta';

/**
 * The keys become switch names, and the captions double as the list titles in `content`, so a form
 * option and its list read alike.
 */
const CLAIMS = {
  report_day_is_scheme_claims: '%stringz_report_schemeclaims%',
  report_day_is_private_claims: '%stringz_report_privateclaims%',
};

const PAYMENTS = {
  report_day_is_era_payments: '%stringz_report_erapayments%',
  report_day_is_scheme_payments: '%stringz_report_schemepayments%',
  report_day_is_private_payments: '%stringz_report_privatepayments%',
};

/**
 * Renders one switch per entry inside a container with its own id, which lets the claim and
 * payment switches be addressed as a block. With CLAIMS it yields two switches, the first named
 * report_day_is_scheme_claims.
 */
const group = (id: string, switches: Record<string, string>) =>
  `<div id="${id}" class="report-switches">${Object.entries(switches)
    .map(([name, caption]) => captionedSwitch(name, caption, ON_CHANGE))
    .join('')}</div>`;

/**
 * Off stands for payments and on for claims, as the field name and the aria label say. It is not
 * preset to checked here.
 */
const mode = switchInput(
  'report_day_summary_is_claims',
  ['%stringz_pay_payments%', '%stringz_reportdaysummary_claims%'],
  {
    'aria-label': '%stringz_reportdaysummary_summaryof% %stringz_reportdaysummary_claims%',
    'aria-description': '%stringz_pay_payments% / %stringz_reportdaysummary_claims%',
    'data-change': ON_CHANGE,
  },
);

/**
 * The id belongs to the inner element, so filling the list leaves its title in place.
 */
const titledList = (id: string, title: string) =>
  `<div class="report-list"><h4>${title}</h4><div id="${id}"></div></div>`;

/**
 * Claim and payment figures sit in one block, and the class on each row shows the set that fits
 * the mode. The two counts read names without the tmp_ prefix, unlike the amounts.
 */
const totals = figures([
  ['%stringz_bill_numberofclaims%', '%report_bill_totals_total%', '%tmp_show_claims%'],
  ['%stringz_bill_amountclaimed%', '%tmp_report_bill_totals_amount%', '%tmp_show_claims%'],
  ['%stringz_report_owedbyscheme%', '%tmp_report_bill_totals_medical_aid_liable%', '%tmp_show_claims%'],
  ['%stringz_report_owedbypatient%', '%tmp_report_bill_totals_patient_liable%', '%tmp_show_claims%'],
  ['%stringz_reportdaysummary_numberofpayments%', '%report_pay_totals_total%', '%tmp_show_payments%'],
  ['%stringz_report_erapayments%', '%tmp_report_pay_totals_era_pay%', '%tmp_show_payments%'],
  ['%stringz_report_schemepayments%', '%tmp_report_pay_totals_medical_aid_pay%', '%tmp_show_payments%'],
  ['%stringz_report_privatepayments%', '%tmp_report_pay_totals_patient_pay%', '%tmp_show_payments%'],
  ['%stringz_report_paymentsreceived%', '%tmp_report_pay_totals_amount%', '%tmp_show_payments%'],
]);

/**
 * Puts the item lines in a list item of their own that follows the row, so the row's columns stay
 * unaffected.
 */
const beneath = (lines: string) => `<li class="bill-row-lines">${lines}</li>`;

/**
 * A payment line needs just a description and an amount. The description is passed ready-made
 * because remittances and payments name their placeholders differently: %era_item_bill_id% against
 * %tmp_pay_item_bill_id%.
 */
const paidLine = (name: string, total: string) =>
  row([{ value: name, kind: 'main' }, moneyColumn('%stringz_pay_total%', total)]);

/**
 * `wrapperPlain` frames one day, using the day's id as both element id and heading. The bill's
 * inner row spreads the columns from `billColumns` and replaces their values, so item amounts keep
 * the labels and kinds of the bill above them. The legend in the grand total follows the claims
 * class, as it explains liabilities that payments do not have.
 */
export const ReportDaySummary = {
  contentControls: reportForm(
    'ReportDaySummary',
    periodFields('report_day_summary') + doctorField() + field('%stringz_reportdaysummary_summaryof%', mode),
    group('report_claims', CLAIMS) +
      group('report_payments', PAYMENTS) +
      captionedSwitch('report_day_summary_detailed', '%stringz_report_detailed%', ON_CHANGE),
  ),
  contentPreview: reportPreview('ReportDaySummary'),
  wrapper: reportPage('%stringz_reportdaysummary_dayendsummaryreport%'),
  wrapperPlain:
    '<section id="%report_day_id%" class="report-section"><h3>%report_day_id%</h3>%report-day-totals%</section>',
  content: `
    ${titledList('report-claimslist', CLAIMS.report_day_is_scheme_claims)}
    ${titledList('report-billlist', CLAIMS.report_day_is_private_claims)}
    ${titledList('report-erapaylist', PAYMENTS.report_day_is_era_payments)}
    ${titledList('report-medicalpaylist', PAYMENTS.report_day_is_scheme_payments)}
    ${titledList('report-patientpaylist', PAYMENTS.report_day_is_private_payments)}
    ${totals}`,
  contentSummary: `
    <section id="report-summary" class="report-section report-grand">
      <h3>%stringz_report_grandtotal%</h3>
      ${totals}
      <div class="%tmp_show_claims%">${legend('%stringz_report_liableisowednow%')}</div>
    </section>`,

  listItemReportBill: BillList.listItemReport,
  listItemReportInnerBill: row([
    { value: '%tmp_bill_item_code% %tmp_bill_item_name%', kind: 'main' },
    { ...billColumns.claimed, value: '%tmp_bill_item_total%' },
    { ...billColumns.schemeLiable, value: '%tmp_bill_item_scheme_liable%' },
    { ...billColumns.patientLiable, value: '%tmp_bill_item_patient_liable%' },
  ]),
  listItemReportEra: EraList.listItemReport + beneath('%tmp_era_item%'),
  listItemReportInnerEra: paidLine('%era_item_bill_id% : %era_item_code% %era_item_name%', '%tmp_era_item_total%'),
  listItemReportPay: PayList.listItemReport + beneath('%tmp_pay_item%'),
  listItemReportInnerPay: paidLine('%tmp_pay_item_bill_id% : %pay_item_code% %pay_item_name%', '%tmp_pay_item_total%'),
};

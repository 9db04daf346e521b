/*
 * Builds the form, preview and page of a transaction report whose bills are listed by day. The
 * page's `%report-content%` takes `content`, whose `report-bill` host is for the day sections, and
 * the rows go into the list inside a day. Row templates exist twice, with and without VAT columns,
 * both made by `layout` from the same column definitions.
 */
import { billColumns as column, LINES_BENEATH } from '../bills/billColumns';
import { type Column, captionedSwitch, moneyColumn, reportHeadingRow, row, totalsRow } from '../core/parts';
import { DAY, NO_DAYS } from './billDays';
import { doctorField, figures, legend, periodFields, reportForm, reportPage, reportPreview } from './reportParts';

const identity = [column.patient, column.account, column.number, column.schemeAndPlan];

/** The money columns of a bill, a line or a totals row. */
function amounts(prefix: string, withVat: boolean, subTotal = 'sub_total'): Column[] {
  // The VAT pair comes before the claimed amount. `subTotal` is a parameter because the
  // placeholders differ in spelling: `%tmp_bill_sub_total%` for a bill, but `%tmp_total_subtotal%`
  // for the totals.
  const vat = [
    moneyColumn('%stringz_report_novat%', `%${prefix}_${subTotal}%`),
    moneyColumn('%stringz_report_vat%', `%${prefix}_vat%`),
  ];
  // Spreading the shared column keeps its label and replaces only the value, so bills, lines and
  // totals look alike.
  return [
    ...(withVat ? vat : []),
    { ...column.claimed, value: `%${prefix}_total%` },
    { ...column.schemeLiable, value: `%${prefix}_scheme_liable%` },
    { ...column.patientLiable, value: `%${prefix}_patient_liable%` },
  ];
}

function layout(withVat: boolean) {
  // Four identity columns and three amounts make seven columns, or nine with VAT.
  const columns = [...identity, ...amounts('tmp_bill', withVat)];
  // These must keep the order of the amounts in `columns`: three sums without VAT, five with it.
  // Both come from `amounts`, which ensures that.
  const sums = amounts('tmp_total', withVat, 'subtotal').map(({ value }) => value);
  return {
    headings: reportHeadingRow(columns),
    item: row(columns) + LINES_BENEATH,
    innerListItem: row([
      { value: '%tmp_bill_item_code% %tmp_bill_item_name%', kind: 'main' },
      ...amounts('tmp_bill_item', withVat),
    ]),
    total: totalsRow(columns, '%stringz_bill_total%', sums),
  };
}

export const ReportTransaction = {
  contentControls: reportForm(
    'ReportTransaction',
    periodFields('report_transaction') + doctorField('report_transaction_att_doc_input'),
    captionedSwitch('report_transaction_dos', '%stringz_reporttransaction_bydos%') +
      captionedSwitch('report_transaction_detailed', '%stringz_report_detailed%') +
      captionedSwitch('report_transaction_vat', '%stringz_report_vat%'),
  ),
  contentPreview: reportPreview('ReportTransaction'),
  wrapper: reportPage('%stringz_reporttransaction_title% %tmp_grouping%', '%report-content%'),
  content: `
    <div id="report-bill" class="stack %tmp_list_class%">${NO_DAYS}</div>
    <section id="report-summary" class="report-section report-grand">
      <h3>%stringz_report_grandtotal%</h3>
      ${figures([
        ['%stringz_bill_numberofclaims%', '%tmp_report_transaction_total_amount%'],
        ['%stringz_bill_amountclaimed%', '%tmp_report_transaction_total_liable%'],
        ['%stringz_report_owedbyscheme%', '%tmp_report_transaction_total_scheme_liable%'],
        ['%stringz_report_owedbypatient%', '%tmp_report_transaction_total_patient_liable%'],
      ])}
      ${legend('%stringz_report_liableisowednow%', '<span class="%tmp_show_vat%">%stringz_reporttransaction_vatperbill%</span>')}
    </section>`,
  listItem: DAY,
  /** The rows of a day's list: its headings, a bill, a line and its totals. */
  rows: layout(false),
  rowsVat: layout(true),
};

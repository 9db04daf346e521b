/*
 * Reports the bills of a period, grouped by day, with totals for each day and for the whole. The
 * form handler checks the dates and joins switches, location and doctor to what was typed. An
 * opening request with these criteria brings the context by which the batches are then fetched.
 * The batches fill one shared array, each drawing rebuilds the page from that array, and printing
 * follows the final drawing.
 */
import type { Callback, Data } from '../../models';
import type { ReportBill } from '../../models/reports/rows';
import { find } from '../../toolkit';
import { controller, draw, fill, getDataFromUi, Store, shownIf, underOverlay } from '../../utils';
import { money } from '../../utils/money';
import { dateRangeChecks } from '../../utils/Validation';
import { views } from '../../views';
import { stands } from '../bills/storedBill';
import { main } from '../shell/main';
import type { SessionEmployer } from '../shell/Session';
import { fetchBatches } from './batchedFetch';
import { amountsOf, byDay, byInitial } from './billDays';
import { drawDays } from './dayLists';
import { headingOf, ReportScreen, todayIn } from './reportScreen';

type Criteria = Data<'ReportTransaction'>;

const DATES = ['report_transaction_start_date', 'report_transaction_end_date'] as const;

function drawPage(el: HTMLElement, bills: ReportBill[], criteria: Criteria, practice?: SessionEmployer): void {
  const { wrapper, content, listItem, rows, rowsVat } = views.ReportTransaction;
  const { report_transaction_dos: byDos, report_transaction_vat: withVat } = criteria;
  const { billed, scheme, patient } = amountsOf(bills);
  // `tmp_report_transaction_total_amount` is the number of bills and not money; the amounts after
  // it cover the whole period, not a single day.
  draw(el, fill(wrapper, { 'report-content': content }), {
    ...practice,
    ...headingOf(criteria[DATES[0]], criteria[DATES[1]]),
    tmp_grouping: byDos ? '%stringz_reporttransaction_bydos%' : '%stringz_reporttransaction_bycapture%',
    tmp_list_class: withVat ? 'report-crowded' : '',
    tmp_show_none: shownIf(!bills.length),
    tmp_show_vat: shownIf(withVat),
    tmp_report_transaction_total_amount: bills.length,
    tmp_report_transaction_total_liable: money(billed),
    tmp_report_transaction_total_scheme_liable: money(scheme),
    tmp_report_transaction_total_patient_liable: money(patient),
  });

  // The VAT switch picks a layout as a whole. `total` is split off because it goes to the totals
  // call, while the rest goes to the rows together with the percentage.
  const { total, ...layout } = withVat ? rowsVat : rows;
  const vat = criteria.report_transaction_vat_percent;
  drawDays(find(el, '[id="report-bill"]'), byDay(bills, byDos), listItem, (list, ofDay) => {
    controller('BillList').setViewListReportCustom(list, byInitial(ofDay), { ...layout, vat });
    controller('BillList').setViewListReportTotalsCustom(list, ofDay, total, vat);
  });
}

/** The bills of a period, by their day of capture or of service. */
export class ReportTransaction extends ReportScreen {
  handleSetView({ el }: { el: HTMLElement }, cb?: () => void): void {
    this.setViewForm(el, views.ReportTransaction.contentControls, todayIn(DATES), cb);
  }

  handleDoReportTransactionUi(form: HTMLElement): void {
    const typed = getDataFromUi(form, Store.ReportTransaction());
    // A failed date check ends here, before anything is requested.
    if (!this.passes(dateRangeChecks(typed, DATES, { inOrder: true }))) return;
    const { doctorId, practice } = this.readSubject();
    // The switches are spread after the typed values and so replace them under the same names.
    const reportTransaction = Store.ReportTransaction({
      ...typed,
      ...this.readSwitches(['report_transaction_dos', 'report_transaction_detailed', 'report_transaction_vat']),
      report_transaction_pos: main.locationName ?? undefined,
      report_transaction_practice_contact_id: doctorId,
    });
    this.handleSetViewPrint({ reportTransaction, practice });
  }

  handleSetViewPrint(args: { reportTransaction: Criteria; practice?: SessionEmployer }): void {
    const { reportTransaction: criteria, practice } = args;
    const { report_transaction_detailed } = criteria;
    const ask = (request: Criteria, cb: Callback<Criteria>) =>
      this.getReportTransaction(Store.ReportTransaction(request), cb);

    // The full criteria go out just once, with the opening request. Its answer also supplies the
    // VAT percentage, which is merged into the criteria for each drawing.
    this.open<Criteria>(
      (report_transaction_ctx_data, cb) =>
        ask({ ...criteria, report_transaction_ctx_data, report_transaction_bill: [] }, cb),
      ({ report_transaction_ctx_data: context, report_transaction_vat_percent }) => {
        const run = this.startRun(views.ReportTransaction.contentPreview);
        const bills: ReportBill[] = [];
        // Counts the batches sent. `sent++` gives the value before the increase: 0 for the first
        // batch, whose callback is wrapped in `underOverlay`, then 1, 2 and so on for later ones,
        // which get the plain callback.
        let sent = 0;
        fetchBatches<Criteria, ReportBill>(run, {
          context,
          send: (report_transaction_ctx_data, cb) =>
            ask({ report_transaction_ctx_data, report_transaction_detailed }, sent++ ? cb : underOverlay(cb)),
          rowsOf: (answer) => answer.report_transaction_bill ?? [],
          identityOf: (bill) => bill.bill_id,
          // Bills that fail `stands` are dropped before they reach the array, so they are missing
          // from the days, the count and the sums alike.
          merge: (rows) => bills.push(...rows.filter(stands)),
          draw(isFinal) {
            drawPage(run.preview, bills, { ...criteria, report_transaction_vat_percent }, practice);
            if (isFinal) run.print();
          },
        });
      },
    );
  }
}

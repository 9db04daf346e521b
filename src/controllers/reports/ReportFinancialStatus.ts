/*
 * Prints a financial statement for a range of dates within a month. The form is checked and turned
 * into a query, one request fetches the amounts, and the answer is bound into a page that goes
 * straight to the print region. The query, not the answer, decides the layout and the dates in the
 * heading.
 */
import type { Data, Rec } from '../../models';
import { FinancialAmounts } from '../../models/reports/books';
import { bound, controller, fill, getDataFromUi, Store, utils } from '../../utils';
import { type Amount, money, percentChange } from '../../utils/money';
import { setPrintRegion } from '../../utils/Print';
import { dateRangeChecks } from '../../utils/Validation';
import { views } from '../../views';
import { main } from '../shell/main';
import { headingOf, ReportScreen, todayIn } from './reportScreen';

type Status = Data<'ReportFinancialStatus'>;

const DATES = ['report_financial_status_start_date', 'report_financial_status_end_date'] as const;

/** Three money texts for each amount: without VAT, its VAT, and as it was sent. */
function describeAmounts(status: Status): Record<string, string> {
  const rate = status.report_financial_status_vat_percent;
  // The map lets an amount be looked up by a name that is only known at run time.
  const sent = new Map<string, Amount | boolean>(Object.entries(status));
  // The names come from the model and not from the answer, so each amount gets its texts even when
  // the server left it out. An amount `x` fills `tmp_x`, `tmp_x_vat` and `tmp_x_total`.
  const texts = Object.keys(FinancialAmounts).flatMap((name) => {
    // A missing amount counts as 0. Without the fallback `Number(undefined)` would give NaN.
    const amount = Number(sent.get(name) ?? 0);
    return [
      [`tmp_${name}`, money(percentChange(amount, rate))],
      [`tmp_${name}_vat`, money(percentChange(amount, rate, true))],
      [`tmp_${name}_total`, money(amount)],
    ];
  });
  return Object.fromEntries(texts);
}

/** From the opening to the closing balance of at most a month. It has no preview, and its form stays. */
export class ReportFinancialStatus extends ReportScreen {
  handleSetView({ el }: { el: HTMLElement }, cb?: () => void): void {
    this.setViewForm(el, views.ReportFinancialStatus.contentControls, todayIn(DATES), cb);
  }

  handleDoReportFinancialStatusUi(form: HTMLElement): void {
    const typed = getDataFromUi(form, Store.ReportFinancialStatus());
    // The range must be in order and within a month; otherwise no request is made.
    if (!this.passes(dateRangeChecks(typed, DATES, { inOrder: true, within: 'month' }))) return;
    const { doctorId, practice } = this.readSubject();
    const reportFinancialStatus = Store.ReportFinancialStatus({
      ...typed,
      ...this.readSwitches(['report_financial_status_vat']),
      report_financial_status_location_id: main.location ?? undefined,
      report_financial_status_practice_contact_id: doctorId,
    });
    // Of the practice that was read with the form, only the line about the filter is handed on.
    this.handleSetViewPrint({ reportFinancialStatus, filtered: practice.tmp_filtered });
  }

  /** The page is headed by the practice, whichever doctor was chosen. */
  handleSetViewPrint(args: { reportFinancialStatus: Rec<'ReportFinancialStatus'>; filtered: string }): void {
    const { reportFinancialStatus: query, filtered } = args;
    const { wrapper, content, wrapperVat, contentVat } = views.ReportFinancialStatus;
    // The switch chooses wrapper and content together, as each pair belongs to one layout. The
    // texts bound later are the same for both.
    const layout = query.report_financial_status_vat
      ? fill(wrapperVat, { 'report-content': contentVat })
      : fill(wrapper, { 'report-content': content });

    this.open<Status>(
      (_, cb) => this.getReportFinancialStatus(query, cb),
      (status) => {
        const practice = controller('Session').getEmployer();
        // Later entries win over earlier ones, so the heading and the amounts replace a practice
        // field of the same name.
        const page = bound(layout, {
          ...practice,
          tmp_filtered: filtered,
          ...headingOf(query[DATES[0]], query[DATES[1]]),
          ...describeAmounts(status),
          tmp_practive_vat_number: practice?.employer_practice?.practive_vat_number,
        });
        // The wording is put in before the markup enters the print region, and the element that
        // comes back is what gets printed.
        utils.print.handleDoPrint(setPrintRegion(utils.stringz.bindStringsToUi(page)));
      },
    );
  }
}

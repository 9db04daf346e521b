/*
 * Gathers bills day by day and draws them grouped by day with totals. An inner function asks for
 * one page, then calls itself for the next page or the next day, and collects the bills in a map
 * that lasts for the run. The preview is redrawn whenever the run says a drawing is due, and the
 * last day's draw is also printed. All bills are listed, but only those that pass stands are
 * counted in the totals.
 */
import { config } from '../../config';
import type { Data } from '../../models';
import type { ReportBill } from '../../models/reports/rows';
import { find, findAll, hide } from '../../toolkit';
import { controller, draw, fill, getDataFromUi, newsWatch, Store, shownIf, underOverlay } from '../../utils';
import { addDays, readDate, setFriendly } from '../../utils/Datetime';
import { money } from '../../utils/money';
import { dateRangeChecks } from '../../utils/Validation';
import { views } from '../../views';
import { stands } from '../bills/storedBill';
import { main } from '../shell/main';
import type { SessionEmployer } from '../shell/Session';
import { amountsOf, byDay } from './billDays';
import { drawDays } from './dayLists';
import type { ReportRun } from './reportRun';
import { headingOf, ReportScreen, todayIn } from './reportScreen';

type Criteria = Data<'ReportDailyAuditTrail'>;

interface Request {
  reportDailyAuditTrail: Criteria;
  practice?: SessionEmployer;
}

const DATES = ['report_daily_audit_trail_start_date', 'report_daily_audit_trail_end_date'] as const;

/** The bills captured on each day of at most a month, with their lines. */
export class ReportDailyAuditTrail extends ReportScreen {
  handleSetView({ el }: { el: HTMLElement }, cb?: () => void): void {
    this.setViewForm(el, views.ReportDailyAuditTrail.contentControls, todayIn(DATES), cb);
  }

  handleDoReportDailyAuditTrailUi(form: HTMLElement): void {
    const typed = getDataFromUi(form, Store.ReportDailyAuditTrail());
    // The order matters to the loop as well, which starts at the first day and stops once it
    // reaches the last.
    if (!this.passes(dateRangeChecks(typed, DATES, { inOrder: true, within: 'month' }))) return;
    const { doctorId, practice } = this.readSubject();
    const reportDailyAuditTrail = Store.ReportDailyAuditTrail({
      ...typed,
      report_daily_audit_trail_location_id: main.location ?? undefined,
      report_daily_audit_trail_practice_contact_id: doctorId,
    });
    this.handleRenderReport({ reportDailyAuditTrail, practice });
  }

  /** Asks day by day, and each day page by page. The days are counted here, whichever an answer names. */
  handleRenderReport(request: Request): void {
    const { reportDailyAuditTrail: criteria } = request;
    // The days are later compared as texts, which relies on setFriendly giving a form that sorts
    // by date.
    const [firstDay = '', lastDay = ''] = DATES.map((field) => setFriendly(criteria[field]));
    const run = this.startRun(views.ReportDailyAuditTrail.contentPreview, {
      resends: 0,
      goesOn: () => true,
    });
    // Keyed by id, so a bill that comes twice is kept once, in its latest form. A bill without an
    // id is its own key.
    const bills = new Map<unknown, ReportBill>();
    const bringsNews = newsWatch();

    const askFor = (day: string, offset: number): void => {
      const record = Store.ReportDailyAuditTrail({
        ...criteria,
        [DATES[0]]: day,
        [DATES[1]]: day,
        report_daily_audit_trail_bill_list_current_ctx: offset,
      });
      // Only the very first request is put under the overlay; the later ones run behind the
      // preview.
      const isFirst = day === firstDay && offset === 0;
      run.ask<Criteria>(
        (cb) => this.getReportDailyAuditTrail(record, isFirst ? underOverlay(cb) : cb),
        ({ report_daily_audit_trail_bill: rows = [] }) => {
          for (const bill of rows) bills.set(bill.bill_id ?? bill, bill);
          // A further page is asked for only after a full one that brought something new. If
          // MAX_DATA were 100, a full first page leads to offset 100, and 40 rows there end the
          // day. A full page without news ends it too, so a repeated page cannot loop for ever.
          if (bringsNews(rows) && rows.length >= config.MAX_DATA) return askFor(day, offset + config.MAX_DATA);
          const done = day >= lastDay;
          // Sent before the drawing below, so the next day is already on its way while the preview
          // is redrawn.
          if (!done) askFor(setFriendly(addDays(readDate(day), 1)), 0);
          if (done || run.isDrawingDue(bills.size)) this.handleSetViewPrint(run, request, [...bills.values()], done);
        },
      );
    };
    askFor(firstDay, 0);
  }

  private handleSetViewPrint(run: ReportRun, request: Request, bills: ReportBill[], done: boolean): void {
    const { reportDailyAuditTrail: criteria, practice } = request;
    const { wrapper, content, listItem } = views.ReportDailyAuditTrail;
    const counted = bills.filter(stands);
    const { scheme, patient, owed } = amountsOf(counted);
    // The note that there is nothing waits for the last day, since an earlier draw may only be
    // early.
    draw(run.preview, fill(wrapper, { 'report-content': content }), {
      ...practice,
      ...headingOf(setFriendly(criteria[DATES[0]]), setFriendly(criteria[DATES[1]])),
      tmp_show_none: shownIf(done && !bills.length),
      tmp_report_total_amount: counted.length,
      tmp_report_total_liable: money(owed),
      tmp_report_total_scheme_liable: money(scheme),
      tmp_report_total_patient_liable: money(patient),
    });
    drawDays(find(run.preview, '[id="report-bills"]'), byDay(bills), listItem, (list, ofDay) => {
      controller('BillList').setViewListReport(list, ofDay);
      controller('BillList').setViewListReportTotals(list, ofDay.filter(stands));
    });
    // Has to come before the lines below, which change the preview.
    if (done) run.print();

    // Logo and ids are for the paper alone.
    hide(find(run.preview, '.report-logo-right'));
    // Each draw fills the wrapper anew, which brings back the ids that the lookups above need.
    for (const element of findAll(run.preview, '[id]')) element.removeAttribute('id');
  }
}

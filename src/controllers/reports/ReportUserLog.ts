/*
 * Lists what users did in a period, fetched page by page. The opening request answers with a count
 * in place of context keys, and `fetchPages` asks from offset 0 until that many entries are there.
 * Entries gather in one array, from which a due drawing rebuilds the whole table. The print
 * follows the final drawing.
 */
import { config } from '../../config';
import type { Data } from '../../models';
import type { Action } from '../../models/reports/books';
import { find } from '../../toolkit';
import { controller, draw, getDataFromUi, isTrue, newsWatch, Store, utils } from '../../utils';
import { dateRangeChecks } from '../../utils/Validation';
import { views } from '../../views';
import { headingOf, ReportScreen, todayIn } from './reportScreen';

type Criteria = Data<'ReportUserLog'>;

const DATES = ['report_user_log_start_date', 'report_user_log_end_date'] as const;

function drawPage(el: HTMLElement, criteria: Criteria, entries: readonly Action[]): void {
  const heading = {
    ...controller('Session').getEmployer(),
    ...headingOf(criteria[DATES[0]], criteria[DATES[1]]),
    tmp_filtered: '',
  };
  // Lifts the nested timestamp to the top of a copy, where the sort can find it by its field name.
  // `entries` stays as it came, in the order of the pages.
  const stamped = entries.map((entry) => ({ ...entry, action_timestamp: entry.action_action?.action_timestamp }));
  // The wrapper goes in first, since the table's element is looked up inside it.
  draw(el, views.ReportUserLog.wrapper, heading);
  controller('ActionList').setViewTable({
    el: find(el, '[id="report-actionlist"]'),
    actionListResults: utils.sort.sortDatesData(stamped, 'action_timestamp', true),
  });
}

/** What the practice's users did in a period, newest first. */
export class ReportUserLog extends ReportScreen {
  handleSetView({ el }: { el: HTMLElement }, cb?: () => void): void {
    this.setViewForm(el, views.ReportUserLog.contentControls, todayIn(DATES), cb);
    // The request has no field for a doctor, so the choice narrows nothing.
    controller('PracticeSelect').handleSetViewSelect(
      {
        el: find(el, '#report_user_log_att_doc_input'),
        id: 'report_user_log_att_doc_input_select',
        label: '%stringz_bill_attdoc%',
      },
      () => {},
    );
  }

  handleDoReportUserLogUi(form: HTMLElement): void {
    const reportUserLog = getDataFromUi(form, Store.ReportUserLog());
    if (this.passes(dateRangeChecks(reportUserLog, DATES, { inOrder: true })))
      this.handleSetViewPrint({ reportUserLog });
  }

  handleSetViewPrint({ reportUserLog: criteria }: { reportUserLog: Criteria }): void {
    this.open<Criteria>(
      (report_user_log_ctx_data, cb) =>
        this.getReportUserLog(
          Store.ReportUserLog({ ...criteria, report_user_log_ctx_data, report_user_log_log: [] }),
          cb,
        ),
      ({ report_user_log_ctx_data: count }) => {
        // True in place of a number means that nothing matched. Anything else is taken as the
        // number of entries to expect.
        if (isTrue(count)) this.refuse('%stringz_validation_nodatafoundforsearchcriteria%', DATES);
        else this.fetchPages(criteria, Number(count));
      },
    );
  }

  /** Asks page after page, until so many entries have come or a page has no new one. */
  private fetchPages(criteria: Criteria, count: number): void {
    const run = this.startRun(views.ReportUserLog.contentPreview);
    const entries: Action[] = [];
    const bringsNews = newsWatch();
    // Calls itself from its own answer, so the pages come one after another. If `MAX_DATA` were
    // 100 and the count 250, the offsets would be 0, 100 and 200, and the third page would reach
    // the count.
    const askFor = (offset: number): void => {
      const request = { ...criteria, report_user_log_ctx_data: count, report_user_log_current_ctx: offset };
      run.ask<Criteria>(
        (cb) => this.getReportUserLog(Store.ReportUserLog(request), cb),
        ({ report_user_log_log: page = [] }) => {
          const isNew = bringsNews(page);
          if (isNew) entries.push(...page);
          // A page without news ends the fetching even below the count; otherwise a count higher
          // than what the server delivers would keep it asking without end.
          const isFinal = !isNew || entries.length >= count;
          // The next request goes out before this page is drawn, so the drawing does not hold it
          // up.
          if (!isFinal) askFor(offset + config.MAX_DATA);
          run.setProgress(entries.length, count);
          // Drawings in between happen only when due, but the final one is certain, so the print
          // has the complete table.
          if (isFinal || run.isDrawingDue(entries.length)) drawPage(run.preview, criteria, entries);
          if (isFinal) run.print();
        },
      );
    };
    askFor(0);
  }
}

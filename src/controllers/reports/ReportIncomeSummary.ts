/*
 * Fills a tab with the income of a period: a pie chart with its legend, a table of counts and
 * amounts, and tips beneath. The answer passes through `tabAnswer`, and only one with results is
 * drawn. Chart and table both take their amounts from `incomeOf`, so they agree with each other.
 */
import type { Callback, Rec } from '../../models';
import { find } from '../../toolkit';
import { Controller, controller, draw, Store, utils, wording } from '../../utils';
import { money } from '../../utils/money';
import { views } from '../../views';
import { drawLegend } from './chartBlock';
import { incomeOf } from './performanceFigures';
import { CLAIMED, PROCESSED, tabAnswer } from './performanceTab';

type Summary = Rec<'ReportIncomeSummary'>;

/**
 * The order is that of the data in `setViewPieChart`: claimed, processed, received, outstanding. A
 * slice moved here alone would get the label and colour of another amount. The labels stay keys
 * until the chart is drawn.
 */
const SLICES = [
  CLAIMED,
  PROCESSED,
  { label: '%stringz_reportincomesummary_era%', color: utils.colors.colorPieGrey },
  { label: '%stringz_reportincomesummary_outstanding%', color: utils.colors.colorPieYellow },
];

/** A period's claims, from what was claimed to what is still to be remitted, with the tips beneath. */
export class ReportIncomeSummary extends Controller {
  handleSetView(args: { el: HTMLElement; reportIncomeSummary: Summary }, cb: Callback<string[]>): void {
    const { el } = args;
    // The results only tell whether there is anything to show; the figures are read from the
    // answer itself. They are returned in either case, so an empty list is handed on without a
    // drawing.
    const take = (answer: Summary) => {
      if (answer.report_income_summary_results?.length) this.setView(el, answer);
      return answer.report_income_summary_results;
    };
    this.getReportIncomeSummary(args.reportIncomeSummary, tabAnswer(el, cb, take));
  }

  setViewPieChart(el: HTMLElement, legendEl: HTMLElement, answer: Summary): void {
    const { claimed, processed, received, outstanding } = incomeOf(answer);
    // Worded at each drawing and not when the module loads, so the labels use the wording in force
    // at that time.
    const labels = SLICES.map(({ label }) => wording(label));
    const slices = {
      data: [claimed, processed, received, outstanding],
      backgroundColor: SLICES.map(({ color }) => color),
    };
    // One dataset holds all four amounts, and its colours are matched to them by position.
    controller('Charts').setViewPieChart(el, { labels, datasets: [slices] }, {}, true);
    drawLegend(legendEl, SLICES);
  }

  setViewSummary(el: HTMLElement, answer: Summary): void {
    const { claimed, processed, received, outstanding } = incomeOf(answer);
    const { summaryIncome, summarySplit, summaryBilling } = views.ReportIncomeSummary;
    // Counts go in as they were sent and amounts as money texts. The rejected amount comes
    // straight from the answer, as it is not among the four that `incomeOf` gives.
    const shown = {
      tmp_report_income_summary_total_claims: answer.report_income_summary_total_claims,
      tmp_report_income_summary_total_fam_check: answer.report_income_summary_total_fam_check,
      tmp_report_income_summary_total_claims_rejected: answer.report_income_summary_total_claims_rejected,
      tmp_report_income_summary_total_era: answer.report_income_summary_total_era,
      tmp_report_income_summary_total_claims_amount: money(claimed),
      tmp_report_income_summary_total_claims_amount_scheme_liable: money(processed),
      tmp_report_income_summary_total_claims_rejected_amount: money(
        answer.report_income_summary_total_claims_rejected_amount,
      ),
      tmp_report_income_summary_total_era_amount_received: money(received),
      tmp_report_income_summary_total_outstanding_amount: money(outstanding),
      tmp_note: utils.stringz.get('%stringz_reportincomesummary_note%'),
    };
    // The three templates are joined and drawn at once, since a draw for each would replace the
    // one before.
    draw(el, summaryIncome + summarySplit + summaryBilling, shown);
  }

  private setView(el: HTMLElement, answer: Summary): void {
    const part = (name: string) => find(el, `#reportincomesummary-${name}`);
    // This comes first, because the parts looked up below are elements of this content.
    draw(el, views.ReportIncomeSummary.content);
    this.setViewPieChart(part('pie'), part('pie-legends'), answer);
    this.setViewSummary(part('summary'), answer);
    const practicePerformanceTips = Store.PracticePerformanceTips();
    controller('PracticePerformanceTips').handleSetView({ el: part('tips'), practicePerformanceTips });
  }
}

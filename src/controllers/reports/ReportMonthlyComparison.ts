/*
 * Fills a tab with the figures of each month as a line chart, a bar chart and a table. Each month
 * is first turned by `pointOf` into a label and a list of stages, and all three views are built
 * from these points. They keep the order of the answer and are drawn only if it holds at least one
 * month.
 */
import type { Callback, Rec } from '../../models';
import type { MonthFigures } from '../../models/reports/performance';
import { find } from '../../toolkit';
import { bound, boundRows, Controller, draw, fill, utils } from '../../utils';
import { money } from '../../utils/money';
import { views } from '../../views';
import { stagesOfMonth } from './performanceFigures';
import { drawStages, STAGES, tabAnswer } from './performanceTab';

type Comparison = Rec<'ReportMonthlyComparison'>;

/**
 * The bars show the first three months of the answer at most, while the line and the table show
 * them all.
 */
const MONTHS_AS_BARS = 3;

/**
 * The stages must come in the order of `STAGES`, as the table matches them by position. A month
 * without a wording gets an empty label.
 */
const pointOf = (month: MonthFigures) => ({
  label: utils.stringz.get(utils.datetime.getMonthString(month.report_monthly_comparison_month)) ?? '',
  stages: stagesOfMonth(month),
});

/** What was claimed, processed and paid month by month, in the server's order. */
export class ReportMonthlyComparison extends Controller {
  handleSetView(args: { el: HTMLElement; reportMonthlyComparison: Comparison }, cb: Callback<MonthFigures[]>): void {
    const { el } = args;
    // The months are returned even when there are none, so that `tabAnswer` learns of an empty
    // answer too.
    const take = ({ report_monthly_comparison_results: months }: Comparison) => {
      if (months?.length) this.setView(el, months);
      return months;
    };
    this.getReportMonthlyComparison(args.reportMonthlyComparison, tabAnswer(el, cb, take));
  }

  setViewLineChart(el: HTMLElement, legendEl: HTMLElement, months: MonthFigures[]): void {
    drawStages('line', { el, legendEl }, months.map(pointOf));
  }

  setViewBarChart(el: HTMLElement, legendEl: HTMLElement, months: MonthFigures[]): void {
    drawStages('bar', { el, legendEl }, months.slice(0, MONTHS_AS_BARS).map(pointOf));
  }

  setViewSummary(el: HTMLElement, months: MonthFigures[]): void {
    const { summary, listItem, listItemMonth, listItemValue } = views.ReportMonthlyComparison;
    const points = months.map(pointOf);
    // Turns the months on their side: one row for each stage, one cell for each month. With the
    // stages 100, 80, 50 and 200, 150, 90, the first row reads 100, 200 and the second 80, 150.
    const rows = STAGES.map((series, stage) => {
      const values = points.map(({ stages }) => ({
        tmp_value: money(stages[stage]),
      }));
      return boundRows(values, listItemValue, bound(listItem, series));
    });
    // The headings come from the same points as the cells, so the columns stay in line.
    const table = fill(summary, {
      'reportmonthlycomparison-months': boundRows(points, listItemMonth),
      'reportmonthlycomparison-summary': rows.join(''),
    });
    draw(el, table);
  }

  private setView(el: HTMLElement, months: MonthFigures[]): void {
    const part = (name: string) => find(el, `#reportmonthlycomparison-${name}`);
    // The content is drawn before its parts are looked up, as they do not exist until then.
    draw(el, views.ReportMonthlyComparison.content);
    this.setViewLineChart(part('line'), part('line-legends'), months);
    this.setViewBarChart(part('bar'), part('bar-legends'), months);
    this.setViewSummary(part('summary'), months);
  }
}

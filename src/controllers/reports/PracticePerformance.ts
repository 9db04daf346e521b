/*
 * Shows four billing reports behind one form, navigation and output area. Choosing a tab reads the
 * criteria, and if they pass, the tab's own controller is asked to draw its report into the
 * output. The outcome comes back through `onResults`, which reveals the heading if there are
 * results. `cache` holds the chosen tab apart from the one on show, so that a choice that fails
 * its checks leaves the current report, its heading and its e-mail subject alone.
 */
import type { Callback, Data } from '../../models';
import { find, findAll, hide, markCurrent, show, toggle } from '../../toolkit';
import { controller, fill, Store, utils } from '../../utils';
import { views } from '../../views';
import type { ImageName } from '../../views/shell/Image';
import { ChartReportScreen, type Criteria, queryOf } from './chartReportScreen';

/**
 * The type parameter keeps the name as a literal, from which the name of the request method is put
 * together later. `heading` names the part of the page that holds the tab's heading, such as
 * reportpracticesummary.
 */
const tab = <N extends string>(name: N, controllers_image: ImageName, controllers_title: string, heading: string) => ({
  controllers_controller: name,
  controllers_image,
  controllers_title,
  heading: `reportpractice${heading}`,
});

// biome-ignore format: one tab to a line
const TABS = [
  tab('ReportIncomeSummary', 'iconIncomeSummaryPng', '%stringz_practiceperformance_incomesummary%', 'summary'),
  tab('ReportSchemeRevenue', 'iconSchemesRevenuePng', '%stringz_practiceperformance_topschemesrevenueanalysis%', 'revenue'),
  tab('ReportBillingStatistics', 'iconBillingStatisticsPng', '%stringz_practiceperformance_billingstatistics%', 'statistics'),
  tab('ReportMonthlyComparison', 'iconMonthlyComparisonPng', '%stringz_practiceperformance_monthlycomparison%', 'comparison'),
] as const;

type Tab = (typeof TABS)[number];

/** Four reports on one doctor's billing, each a tab that asks for its own figures. */
export class PracticePerformance extends ChartReportScreen {
  protected readonly prefix = 'practice_performance';
  protected override readonly setsCurrentLocation = false;

  /** The two differ after a tab was chosen with dates that fail their checks. */
  cache: { chosen: Tab; onShow: Tab } = { chosen: TABS[0], onShow: TABS[0] };

  handleSetView(args: { el: HTMLElement; practicePerformance?: Data<'PracticePerformance'> }, cb?: () => void): void {
    const { practice_performance_start_date: start, practice_performance_end_date: end } =
      args.practicePerformance ?? {};
    const { wrapper, content } = views.PracticePerformance;
    const markup = fill(wrapper, { 'app-logo': views.Image.logoOrbentaPng, 'practiceperformance-content': content });
    // An earlier visit may have left another tab here. It is reset before the screen is set up,
    // because the callback passed there reads the chosen tab.
    this.cache = { chosen: TABS[0], onShow: TABS[0] };
    this.setViewScreen(args.el, markup, { start, end }, () => this.handleDoPracticePerformanceUi());
    controller('MenuQov').setViewList(this.part('navigation'), TABS, 'PracticePerformance.handleDoNavMenu');
    // The entries are marked by position, so they must have been drawn first.
    this.markChosenTab();
    cb?.();
  }

  handleDoNavMenu(index: string | number): void {
    // An index that is no number or lies outside the table keeps the tab chosen before.
    this.cache.chosen = TABS[Number(index)] ?? this.cache.chosen;
    this.markChosenTab();
    this.handleDoPracticePerformanceUi();
  }

  handleDoPracticePerformanceUi(): void {
    const isRange = this.cache.chosen.controllers_controller !== 'ReportMonthlyComparison';
    const start = find<HTMLInputElement>(this.part('form'), '#practice_performance_start_date');
    // A start that is no date fails the checks on every tab, so it stays in reach.
    toggle(start, isRange || !utils.datetime.isWholeDate(start.value));
    const criteria = this.readCriteria(isRange);
    // Without valid criteria nothing is requested, and the report on show stays.
    if (criteria) this.handlePracticePerformanceReq(criteria);
  }

  handlePracticePerformanceReq(criteria: Criteria): void {
    // The old heading has to be hidden before `onShow` changes, or it would stay visible above the
    // new report.
    hide(this.part(this.cache.onShow.heading));
    this.cache.onShow = this.cache.chosen;
    this.part('output').replaceChildren();
    this.setViewRequested(criteria);
    // The method is found by name, so ReportSchemeRevenue leads to
    // handlePracticePerformanceReqReportSchemeRevenue. A tab and its method have to be renamed
    // together.
    this[`handlePracticePerformanceReq${this.cache.chosen.controllers_controller}`](criteria);
  }

  handlePracticePerformanceReqReportIncomeSummary(criteria: Criteria): void {
    const reportIncomeSummary = Store.ReportIncomeSummary(queryOf('report_income_summary', criteria));
    controller('ReportIncomeSummary').handleSetView({ el: this.part('output'), reportIncomeSummary }, this.onResults);
  }

  handlePracticePerformanceReqReportSchemeRevenue(criteria: Criteria): void {
    const reportSchemeRevenue = Store.ReportSchemeRevenue(queryOf('report_scheme_revenue', criteria));
    controller('ReportSchemeRevenue').handleSetView({ el: this.part('output'), reportSchemeRevenue }, this.onResults);
  }

  handlePracticePerformanceReqReportBillingStatistics(criteria: Criteria): void {
    const reportBillingStatistics = Store.ReportBillingStatistics(queryOf('report_billing_statistics', criteria));
    const el = this.part('output');
    controller('ReportBillingStatistics').handleSetView({ el, reportBillingStatistics }, this.onResults);
  }

  handlePracticePerformanceReqReportMonthlyComparison(criteria: Criteria): void {
    const reportMonthlyComparison = Store.ReportMonthlyComparison(queryOf('report_monthly_comparison', criteria));
    const el = this.part('output');
    controller('ReportMonthlyComparison').handleSetView({ el, reportMonthlyComparison }, (error, months) => {
      // The server chooses the months, so the period in the headings begins with the earliest of them.
      const [first] = (months ?? [])
        .map((month) => utils.datetime.setFriendly(utils.datetime.readDate(month.report_monthly_comparison_month)))
        .sort();
      if (first) this.setViewRequested({ ...criteria, start: `${first.slice(0, 7)}-01` });
      this.onResults(error, months);
    });
  }

  handleDoEmailPracticePerformanceUi(): void {
    this.askRecipient((recipient) => this.handleDoEmailPracticePerformance(recipient));
  }

  handleDoEmailPracticePerformance(recipient: string): void {
    // The tab on show gives the name, so ReportIncomeSummary becomes incomesummary.
    this.emailReport(recipient, this.cache.onShow.controllers_controller.replace('Report', '').toLowerCase(), true);
  }

  handleDoPrintPracticePerformanceUi(): void {
    this.printReport();
  }

  /**
   * An arrow function, as it is handed over as a bare callback and still needs `this`. After an
   * error neither the outcome nor the heading is touched; a null or empty result is reported as no
   * outcome, and the heading stays hidden.
   */
  private readonly onResults: Callback<readonly unknown[]> = (error, results) => {
    if (error) return;
    this.setViewOutcome(!!results?.length);
    if (results?.length) show(this.part(this.cache.onShow.heading));
  };

  private markChosenTab(): void {
    const entries = findAll(this.part('navigation'), '.menu-item');
    // The navigation was drawn from `TABS`, so an entry and its tab share an index.
    markCurrent(entries, (_, i) => TABS[i] === this.cache.chosen, 'menu-qov-items-imitate-selected');
  }
}

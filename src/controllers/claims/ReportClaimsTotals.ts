/*
 * Draws the report of claims per day: a line chart, a summary of the totals, and a further summary
 * by claim type. One request brings the days, and its answer fills the layout, in which each part
 * then finds its own region. The summary by type is left to another controller, which sends its
 * own request for the same dates and location.
 */
import type { Callback, Rec } from '../../models';
import type { ClaimsOfDay } from '../../models/claims/tracker';
import { find } from '../../toolkit';
import { Controller, controller, draw, Store, underOverlay, utils } from '../../utils';
import { colorsHex } from '../../utils/Colors';
import { moneyOfCents } from '../../utils/money';
import { setPrintRegion } from '../../utils/Print';
import { views } from '../../views';
import { drawSummary, figuresAnswer } from './trackerBlock';
import { totalsOfDays } from './trackerFigures';

type Query = Rec<'ReportClaimsTotals'>;

/**
 * The order is binding: `setViewSummary` matches its totals to these entries by index, and both
 * chart and summary take `colorsHex` by the same index. A new entry needs a total at the same
 * place.
 */
const SERIES = [
  { key: '%stringz_claims_totalclaims%', field: 'report_claims_totals_total', color: 'color-orange' },
  {
    key: '%stringz_claims_totalmedicalaidliable%',
    field: 'report_claims_totals_medical_aid_liable',
    color: 'color-green',
  },
  { key: '%stringz_claims_totalpatientliable%', field: 'report_claims_totals_patient_liable', color: 'color-dark-red' },
] as const;

/** The claims received on each day, and what schemes and patients are liable for on them. */
export class ReportClaimsTotals extends Controller {
  /** `cb` does not wait for the summary by claim type, which is asked for only if there are days. */
  handleSetViewSplit(
    { el, reportClaimsTotals: query }: { el: HTMLElement; reportClaimsTotals: Query },
    cb: Callback<ClaimsOfDay[]>,
  ): void {
    setPrintRegion();
    const setView = (days: ClaimsOfDay[]) => {
      // Must come first, because the regions looked up below are part of this layout.
      draw(el, views.ReportClaimsTotals.contentSplit);
      this.setViewLineChart(find(el, '#reportclaimstotals-line'), days);
      this.setViewSummary(find(el, '#reportclaimstotals-summary'), days);
      const summary = {
        el: find(el, '#reportclaimstotals-reportclaimstypestotals'),
        reportClaimsTypesTotals: Store.ReportClaimsTypesTotals({
          report_claims_types_totals_start_date: query.report_claims_totals_start_date,
          report_claims_types_totals_end_date: query.report_claims_totals_end_date,
          report_claims_types_totals_location: query.report_claims_totals_location || undefined,
        }),
      };
      controller('ReportClaimsTypesTotals').handleSetViewSummary(summary);
    };
    const resultsOf = (answer: Query) => answer.report_claims_totals_results;
    this.getReportClaimsTotals(query, underOverlay(figuresAnswer(el, resultsOf, setView, cb)));
  }

  setViewLineChart(el: HTMLElement, received: ClaimsOfDay[]): void {
    // Sorts a copy, since the same array also goes to the summary. Labels and values are both
    // mapped from the sorted days, so they stay aligned.
    const days = utils.sort.sortDatesData([...received], 'report_claims_totals_time_received');
    const labels = days.map((day) => utils.datetime.setFriendly(day.report_claims_totals_time_received));
    const datasets = SERIES.map(({ key, field }, i) => ({
      label: utils.stringz.get(key),
      data: days.map((day) => day[field]),
      borderColor: colorsHex[i] ?? '',
    }));
    controller('Charts').setViewLineChart(el, { labels, datasets }, { xGridLines: false, yTicks: { min: 0 } }, true);
  }

  setViewSummary(el: HTMLElement, days: ClaimsOfDay[]): void {
    // Liable amounts are added up as whole cents and turned into money only for display, so no
    // rounding errors build up over the days.
    const { claims, schemeCents, patientCents } = totalsOfDays(days);
    const totals = [claims, moneyOfCents(schemeCents), moneyOfCents(patientCents)];
    const rows = SERIES.map(({ key, color }, i) => ({
      label: key,
      total: totals[i] ?? '',
      color,
      swatch: colorsHex[i],
    }));
    drawSummary(el, views.ReportClaimsTotals.listItem, rows);
  }
}

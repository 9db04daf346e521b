/*
 * Draws the number of claims of each type as a pie chart with a summary beside it. One request
 * brings the counts by day and type, and `claimsByType` turns them into pairs of type and total
 * for both drawings.
 */
import type { Callback, Rec } from '../../models';
import type { ByDayAndType } from '../../models/claims/tracker';
import { find } from '../../toolkit';
import { Controller, controller, draw, underOverlay } from '../../utils';
import { colorsCss, colorsHex } from '../../utils/Colors';
import { setPrintRegion } from '../../utils/Print';
import { views } from '../../views';
import { drawSummary, figuresAnswer } from './trackerBlock';
import { claimsByType, typeLabel } from './trackerFigures';

type Query = Rec<'ReportClaimsTypes'>;
type Counts = ByDayAndType<number>;

/** The number of claims of each type. */
export class ReportClaimsTypes extends Controller {
  handleSetViewSplit(
    { el, reportClaimsTypes }: { el: HTMLElement; reportClaimsTypes: Query },
    cb: Callback<Counts>,
  ): void {
    setPrintRegion();
    const setView = (counts: Counts) => {
      // The layout has to stand before the pie and summary regions can be found in it.
      draw(el, views.ReportClaimsTypes.contentSplitReverse);
      this.setViewPieChart(find(el, '#reportclaimstypes-pie'), counts);
      this.setViewSummary(find(el, '#reportclaimstypes-summary'), counts);
    };
    const resultsOf = (answer: Query) => answer.report_claims_types_results;
    this.getReportClaimsTypes(reportClaimsTypes, underOverlay(figuresAnswer(el, resultsOf, setView, cb)));
  }

  setViewPieChart(el: HTMLElement, counts: Counts): void {
    const types = claimsByType(counts);
    const slices = { data: types.map(([, count]) => count), backgroundColor: types.map((_, i) => colorsHex[i]) };
    controller('Charts').setViewPieChart(el, { labels: types.map(([type]) => type), datasets: [slices] }, {}, true);
  }

  setViewSummary(el: HTMLElement, counts: Counts): void {
    // Calls `claimsByType` on the same counts as the pie does, so index `i` means the same type in
    // both, and a row's swatch has the colour of its slice. Sorting only one of them would break
    // that match.
    const rows = claimsByType(counts).map(([type, total], i) => ({
      label: typeLabel(type),
      total,
      color: colorsCss[i],
      swatch: colorsHex[i],
    }));
    drawSummary(el, views.ReportClaimsTypes.listItem, rows);
  }
}

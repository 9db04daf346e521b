/*
 * Builds tips from the inside out: the lines of a tip are bound first, and the resulting markup
 * then becomes one value in the markup of the tip itself.
 */
import type { PerformanceTip } from '../../models/reports/performance';
import { boundRows, Controller, draw } from '../../utils';
import { views } from '../../views';

/** Tips, each a heading over its lines. */
export class PerformanceTipList extends Controller {
  setViewTable({
    el,
    performanceTipListResults,
  }: {
    el: HTMLElement;
    performanceTipListResults: PerformanceTip[];
  }): void {
    const { listItemTable, listItemTableInner } = views.PerformanceTipList;
    // A tip without a description counts as one with no lines, so its name is still drawn.
    const tips = performanceTipListResults.map((tip) => {
      const lines = (tip.performance_tip_description ?? []).map((line) => ({
        tmp_performance_tip_description_name: line.performance_tip_description_name,
      }));
      return {
        tmp_performance_tip_name: tip.performance_tip_name,
        tmp_performance_tip_description: boundRows(lines, listItemTableInner),
      };
    });
    draw(el, boundRows(tips, listItemTable));
  }
}

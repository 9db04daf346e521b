/*
 * Fills a tab with the revenue of each scheme as a bar chart and a ranked table, one block at a
 * time. The first request draws the frame, the block and a select for the ranks. Choosing from
 * that select sends the same query with another offset, and only the block is drawn again. Both
 * paths meet in `setViewBlock`.
 */
import type { Callback, Rec } from '../../models';
import type { SchemeRevenue } from '../../models/reports/performance';
import { find, hide, toggle } from '../../toolkit';
import { Controller, draw, drawList, Store } from '../../utils';
import { money } from '../../utils/money';
import { views } from '../../views';
import { blockAnswer } from './chartBlock';
import { schemeLabel, stagesOfScheme } from './performanceFigures';
import { drawRankSelect, drawStages, tabAnswer } from './performanceTab';

type Revenue = Rec<'ReportSchemeRevenue'>;

const part = (el: HTMLElement, name: string) => find(el, `#reportschemerevenue-${name}`);

/**
 * Copies the query and replaces the offset, so the query held by the select stays as it was.
 */
const blockOf = (query: Revenue, offset: number) =>
  Store.ReportSchemeRevenue({ ...query, report_scheme_revenue_current_ctx: offset });

function describeScheme(scheme: SchemeRevenue, rank: number): object {
  // Taken by position: `stagesOfScheme` has to give claimed, processed and paid in this order.
  const [claimed, processed, paid] = stagesOfScheme(scheme).map(money);
  return {
    tmp_report_column: rank,
    tmp_report_scheme_revenue_scheme: scheme.report_scheme_revenue_scheme,
    tmp_report_scheme_revenue_total_claims: scheme.report_scheme_revenue_total_claims,
    tmp_report_scheme_revenue_total_claims_amount: claimed,
    tmp_report_scheme_revenue_total_claims_amount_scheme_liable: processed,
    tmp_report_scheme_revenue_total_era_amount_received: paid,
  };
}

/** The schemes, ranked by what was claimed from them, ten at a time. */
export class ReportSchemeRevenue extends Controller {
  handleSetView(args: { el: HTMLElement; reportSchemeRevenue: Revenue }, cb: Callback<SchemeRevenue[]>): void {
    const { el, reportSchemeRevenue: query } = args;
    const offset = query.report_scheme_revenue_current_ctx ?? 0;
    const take = ({ report_scheme_revenue_results: schemes }: Revenue) => {
      // An empty first answer leaves the frame and the select undrawn, unlike an empty later
      // block, which gets a text in place of the table.
      if (!schemes?.length) return schemes;
      draw(el, views.ReportSchemeRevenue.content);
      this.setViewBlock(el, schemes, offset);
      // The select hands over an offset, which goes with the query of this tab, so the other
      // criteria stay the same from block to block.
      drawRankSelect(el, (chosen) => this.handleBlockReq(el, query, chosen));
      return schemes;
    };
    this.getReportSchemeRevenue(blockOf(query, offset), tabAnswer(el, cb, take));
  }

  setViewBarChart(el: HTMLElement, legendEl: HTMLElement, schemes: SchemeRevenue[]): void {
    const points = schemes.map((scheme) => ({
      label: schemeLabel(scheme.report_scheme_revenue_scheme),
      stages: stagesOfScheme(scheme),
    }));
    drawStages('bar', { el, legendEl }, points);
  }

  setViewSummary(el: HTMLElement, schemes: SchemeRevenue[], offset: number): void {
    const { listItem: item, listHeadings: headings, contentEmpty } = views.ReportSchemeRevenue;
    if (schemes.length === 0) return draw(el, contentEmpty);
    // The rank counts on from the offset: the third scheme of the block at offset 10 is 10 + 2 + 1
    // = 13.
    drawList(el, { rows: schemes.map((scheme, i) => describeScheme(scheme, offset + i + 1)), item, headings });
  }

  private handleBlockReq(el: HTMLElement, query: Revenue, offset: number): void {
    const table = part(el, 'summary');
    // The old block is cleared before the request goes out, so that its figures do not stand under
    // the newly chosen ranks in the meantime.
    for (const emptied of [table, part(el, 'bar')]) emptied.replaceChildren();
    const take = (answer: Revenue) => this.setViewBlock(el, answer.report_scheme_revenue_results ?? [], offset);
    this.getReportSchemeRevenue(
      blockOf(query, offset),
      blockAnswer(table, take, () => hide(find(el, '.chart-figure'))),
    );
  }

  private setViewBlock(el: HTMLElement, schemes: SchemeRevenue[], offset: number): void {
    // The figure is switched both ways, because a former block without schemes may have hidden it.
    // It is shown again before the chart is drawn into it.
    toggle(find(el, '.chart-figure'), schemes.length > 0);
    if (schemes.length > 0) this.setViewBarChart(part(el, 'bar'), part(el, 'bar-legends'), schemes);
    // Runs for an empty block as well, since the text saying so is drawn there.
    this.setViewSummary(part(el, 'summary'), schemes, offset);
  }
}

/*
 * Lays out a ranking of schemes as a bar chart beside a list, with a separate text for when there
 * are no ranks. The list's heading and its rows come from one column array, so they cannot drift
 * apart.
 */
import { type Column, headingRow, moneyColumn, row } from '../core/parts';
import { chartHolder, rankingHead } from './chartReportParts';

/**
 * Order here is the order on the page, for headings and values alike. A column added here appears
 * in both `listHeadings` and `listItem`.
 */
const columns: Column[] = [
  { label: '%stringz_reportschemerevenue_rank%', value: '%tmp_report_column%', kind: 'code' },
  { label: '%stringz_reportschemerevenue_scheme%', value: '%tmp_report_scheme_revenue_scheme%', kind: 'main' },
  { label: '%stringz_reportincomesummary_claims%', value: '%tmp_report_scheme_revenue_total_claims%', kind: 'number' },
  moneyColumn('%stringz_reportincomesummary_claimed%', '%tmp_report_scheme_revenue_total_claims_amount%'),
  moneyColumn(
    '%stringz_reportincomesummary_processed%',
    '%tmp_report_scheme_revenue_total_claims_amount_scheme_liable%',
  ),
  moneyColumn('%stringz_reportschemerevenue_paid%', '%tmp_report_scheme_revenue_total_era_amount_received%'),
];

/**
 * The chart's legend goes into `reportschemerevenue-bar-legends`, an id that `chartHolder` derives
 * from its second argument.
 */
export const ReportSchemeRevenue = {
  content: `
    <div class="card stack">
      ${rankingHead('%stringz_reportschemerevenue_ranking%')}
      <div class="chart-beside">
        ${chartHolder('reportschemerevenue-graphs', 'reportschemerevenue-bar')}
        <div id="reportschemerevenue-summary"></div>
      </div>
    </div>`,
  contentEmpty: '<p class="empty">%stringz_report_noranks%</p>',
  listHeadings: headingRow(columns),
  listItem: row(columns),
};

/*
 * Holds the templates for two charts side by side and, in a card below them, a table with a column
 * per month. The table is nested: value cells fill `%list-items%` of a row, and rows fill the body
 * of `summary`.
 */
import { chartHolder } from './chartReportParts';

/**
 * The empty corner cell stands above the row headings, so three months need four cells in every
 * row.
 */
export const ReportMonthlyComparison = {
  content: `
    <div class="card chart-beside chart-wide">
      ${chartHolder('reportmonthlycomparison-graphs1', 'reportmonthlycomparison-line')}
      ${chartHolder('reportmonthlycomparison-graphs2', 'reportmonthlycomparison-bar')}
    </div>
    <div class="card"><div id="reportmonthlycomparison-summary" class="scrolls" tabindex="0"></div></div>`,
  summary: `
    <table class="month-table">
      <thead><tr><td></td>%reportmonthlycomparison-months%</tr></thead>
      <tbody>%reportmonthlycomparison-summary%</tbody>
    </table>`,
  listItemMonth: '<th scope="col">%label%</th>',
  listItem: '<tr><th scope="row" class="legend-text" style="color: %color%">%label%</th>%list-items%</tr>',
  listItemValue: '<td>%tmp_value%</td>',
};

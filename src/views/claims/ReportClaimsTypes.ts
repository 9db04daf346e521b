/*
 * Lays out the types part of the tracker, a pie chart with its summary, using the shared row.
 */
import { chartHolder } from '../reports/chartReportParts';
import { TYPE_ROW } from './trackerParts';

export const ReportClaimsTypes = {
  contentSplitReverse: `
    <div class="tracker-split">
      ${chartHolder('reportclaimstypes-graphs', 'reportclaimstypes-pie')}
      <div id="reportclaimstypes-summary"></div>
    </div>`,
  listItem: TYPE_ROW,
};

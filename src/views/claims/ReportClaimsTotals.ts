/*
 * Lays out the totals part of the tracker: a line chart beside two summaries, what is owed now and
 * what is liable by type. The second summary is an empty slot for rows built elsewhere.
 */
import { chartHolder } from '../reports/chartReportParts';
import { summaryRow } from './trackerParts';

export const ReportClaimsTotals = {
  contentSplit: `
    <div class="tracker-split">
      ${chartHolder('reportclaimstotals-graphs', 'reportclaimstotals-line')}
      <div class="stack">
        <div>
          <h3>%stringz_claimstracker_owednow%</h3>
          <div id="reportclaimstotals-summary"></div>
        </div>
        <div>
          <h3>%stringz_claimstracker_liablebytype%</h3>
          <div id="reportclaimstotals-reportclaimstypestotals"></div>
        </div>
      </div>
    </div>`,
  /** Unlike `TYPE_ROW`, it adds no "Total": its labels begin with that word. */
  listItem: summaryRow('%label%'),
};

/*
 * Assembles the claims tracker report from a subject line and two headed cards, one for totals by
 * day and one for types.
 */
import { chartReport, subjectLine } from '../reports/chartReportParts';

const block = (id: string, title: string) => `
  <h2 class="claimstracker-heading display-none">${title}</h2>
  <div id="claimstracker-${id}" class="card"></div>`;

export const ClaimsTracker = chartReport(
  'ClaimsTracker',
  subjectLine('ClaimsTracker') +
    block('reportclaimstotals', '%stringz_claimstracker_byday%') +
    block('reportclaimstypes', '%stringz_claimstracker_bytype%'),
);

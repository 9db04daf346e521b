/*
 * Frames the EDI log as a report page with an empty table area for the bills.
 */
import { reportPage } from './reportParts';

export const ReportEdiLog = {
  wrapper: reportPage('%stringz_reportedilog_title%', '<div id="report-billlist" class="fitted-table"></div>'),
};

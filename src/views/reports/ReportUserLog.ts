/*
 * Assembles a user log report from a period, a host for a doctor input and one table host, without
 * any switches.
 */
import { periodFields, reportForm, reportPage, reportPreview } from './reportParts';

export const ReportUserLog = {
  contentControls: reportForm(
    'ReportUserLog',
    `${periodFields('report_user_log')}<div id="report_user_log_att_doc_input"></div>`,
  ),
  contentPreview: reportPreview('ReportUserLog'),
  wrapper: reportPage('%stringz_reportuserlog_title%', '<div id="report-actionlist" class="fitted-table"></div>'),
};

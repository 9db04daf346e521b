/*
 * Builds the daily audit trail, with a form for period and doctor and a page that opens with a
 * summary and continues day by day. The page wrapper leaves %report-content% open for `content`.
 * The list of days starts out with the NO_DAYS markup, and DAY is the template for a day's entry.
 */
import { DAY, NO_DAYS } from './billDays';
import { doctorField, figures, legend, periodFields, reportForm, reportPage, reportPreview } from './reportParts';

export const ReportDailyAuditTrail = {
  contentControls: reportForm('ReportDailyAuditTrail', periodFields('report_daily_audit_trail') + doctorField()),
  contentPreview: reportPreview('Report'),
  wrapper: reportPage('%stringz_reportdailyaudittrail_title%', '%report-content%'),
  content: `
    <section id="report-summary" class="report-section">
      ${figures([
        ['%stringz_bill_numberofclaims%', '%tmp_report_total_amount%'],
        ['%stringz_report_owedbyscheme%', '%tmp_report_total_scheme_liable%'],
        ['%stringz_report_owedbypatient%', '%tmp_report_total_patient_liable%'],
        ['%stringz_report_owedtotal%', '%tmp_report_total_liable%'],
      ])}
      ${legend('%stringz_report_liableisowednow%')}
    </section>
    <div id="report-bills" class="stack audit-days">${NO_DAYS}</div>`,
  listItem: DAY,
};

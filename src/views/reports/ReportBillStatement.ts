/*
 * Configures the shared statement for a bill, naming its item list and four total placeholders.
 */
import { statement } from './billPapers';

export const ReportBillStatement = statement('ReportBillStatement', 'report_bill_statement', 'report-billitemlist', {
  total: '%tmp_total_total%',
  paid: '%tmp_total_pay_total%',
  scheme: '%tmp_total_scheme_liable%',
  patient: '%tmp_total_patient_liable%',
});

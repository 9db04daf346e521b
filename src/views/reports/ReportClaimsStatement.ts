/*
 * Configures the same shared statement for claims, with the response items as its list and totals
 * of its own, such as %tmp_total_net_amount%.
 */
import { statement } from './billPapers';

export const ReportClaimsStatement = statement(
  'ReportClaimsStatement',
  'report_claims_statement',
  'report-responseitemslist',
  {
    total: '%tmp_total_net_amount%',
    paid: '%tmp_total_pay_total_combined%',
    scheme: '%tmp_total_claimed_amount%',
    patient: '%tmp_total_pat_liable%',
  },
);

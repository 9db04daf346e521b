import { statement } from './billPapers';
import { sums } from './paper';

export const ReportClaimsStatement = {
  ...statement('ReportClaimsStatement', 'report_claims_statement', 'report-responseitemslist'),
  contentTotals: sums([
    ['%stringz_report_total%', '%tmp_total_net_amount%'],
    ['%stringz_paper_paid%', '%tmp_total_pay_total_combined%'],
    ['%stringz_paper_journals%', '%tmp_total_journal_total%'],
    ['%stringz_paper_owedbyscheme%', '%tmp_total_claimed_amount%'],
    ['%stringz_paper_owedbypatient%', '%tmp_total_pat_liable%'],
  ]),
};

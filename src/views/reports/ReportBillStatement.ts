import { statement } from './billPapers';
import { sums } from './paper';

export const ReportBillStatement = {
  ...statement('ReportBillStatement', 'report_bill_statement', 'report-billitemlist'),
  contentTotals: sums([
    ['%stringz_report_total%', '%tmp_total_total%'],
    ['%stringz_paper_paid%', '%tmp_total_pay_total%'],
    ['%stringz_paper_journals%', '%tmp_total_journal_total%'],
    ['%stringz_paper_owedbyscheme%', '%tmp_total_scheme_liable%'],
    ['%stringz_paper_owedbypatient%', '%tmp_total_patient_liable%'],
  ]),
};

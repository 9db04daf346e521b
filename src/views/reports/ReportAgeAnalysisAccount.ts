/*
 * Shows the age analysis of a single account as a titled card with one table of amounts.
 */
import { headingRow, moneyColumn, row } from '../core/parts';
import { reportPreview } from './reportParts';

/**
 * Each key serves twice. For is_30 the value becomes %tmp_report_age_analysis_account_is_30% and
 * the third argument is-30. `replace` with a string changes the first underscore only, which
 * suffices while the keys contain just one.
 */
const columns = Object.entries({
  is_current: '%stringz_bill_current%',
  is_30: '%stringz_reportageanalysisaccount_days30%',
  is_60: '%stringz_reportageanalysisaccount_days60%',
  is_90: '%stringz_reportageanalysisaccount_days90%',
  is_120: '%stringz_reportageanalysisaccount_days120%',
  total_scheme: '%stringz_report_owedbyscheme%',
  total_patient: '%stringz_report_owedbypatient%',
  total_outstanding: '%stringz_reportageanalysisaccount_outstanding%',
  total_billed: '%stringz_reportageanalysisaccount_billed%',
}).map(([name, label]) => moneyColumn(label, `%tmp_report_age_analysis_account_${name}%`, name.replace('_', '-')));

export const ReportAgeAnalysisAccount = {
  contentPreview: `
    <section class="age-table card stack" aria-label="%stringz_reportageanalysisaccount_title%">
      <h2>%stringz_reportageanalysisaccount_title%</h2>
      ${reportPreview('ReportAgeAnalysisAccount')}
    </section>`,
  listHeadingsTable: headingRow(columns),
  listItemTable: row(columns),
};

/*
 * Builds the age analysis, which spreads open debts over age columns, owed by either schemes or
 * patients. The form picks the debtor, the ages and the level of detail. Rows and totals derive
 * from the same `ageColumns`, but read differently prefixed placeholders.
 */
import { ageColumns } from '../bills/billColumns';
import { type Column, captionedSwitch, field, headingRow, row, switchInput, totalsRow } from '../core/parts';
import { agePage } from './ageParts';
import { doctorField, reportForm, reportPreview } from './reportParts';

const FIELD = 'report_age_analysis';

/**
 * Each key becomes a field name, such as report_age_analysis_is_30. The undefined skips the change
 * handler to reach the fourth argument. The is_ prefix also keeps the order as written, since
 * JavaScript would move bare integer keys to the front.
 */
const buckets = Object.entries({
  is_current: '%stringz_bill_current%',
  is_30: '%stringz_reportageanalysisaccount_days30%',
  is_60: '%stringz_reportageanalysisaccount_days60%',
  is_90: '%stringz_reportageanalysisaccount_days90%',
  is_120: '%stringz_reportageanalysisaccount_days120%',
}).map(([name, caption]) => captionedSwitch(`${FIELD}_${name}`, caption, undefined, true));

/**
 * Patients is the second caption and the one named in the aria label, so the checked state stands
 * for patients.
 */
const debtor = switchInput(
  `${FIELD}_account`,
  ['%stringz_reportageanalysis_schemes%', '%stringz_reportageanalysis_patients%'],
  {
    'aria-label': '%stringz_reportageanalysis_owedby% %stringz_reportageanalysis_patients%',
    'aria-description': '%stringz_reportageanalysis_schemes% / %stringz_reportageanalysis_patients%',
    checked: true,
  },
);

/**
 * Swaps the first tmp_ in each age placeholder for report_, so a row's amounts are filled from
 * other names than the totals. The label is needed for headings; rows call this without one.
 */
const columns = (label?: string): Column[] => [
  { label, value: '%report_label%', kind: 'main' },
  ...ageColumns.map((column) => ({ ...column, value: column.value.replace('tmp_', 'report_') })),
];

/**
 * A debtor's row is followed by a list item that takes the people behind the debt, each rendered
 * with `listItemInner`. The totals pass the unchanged `ageColumns` values, hence their tmp_ names.
 */
export const ReportAgeAnalysis = {
  contentControls: reportForm(
    'ReportAgeAnalysis',
    doctorField() + field('%stringz_reportageanalysis_owedby%', debtor),
    `<div class="report-switches">${buckets.join('')}</div>
    ${captionedSwitch(`${FIELD}_detailed`, '%stringz_report_detailed%')}`,
  ),
  contentPreview: reportPreview('ReportAgeAnalysis'),
  wrapper: agePage('%stringz_reportageanalysis_title%', FIELD, '%stringz_reportageanalysis_openbills%'),

  listItemHeaddingPatient: headingRow(columns('%stringz_bill_accountref%')),
  listItemHeaddingScheme: headingRow(columns('%stringz_report_admin%')),
  listItem: `${row(columns())}<li class="age-people">%report_detailed%</li>`,
  listItemInner: row(columns(), { class: 'age-person' }),
  listItemTotal: totalsRow(
    columns(),
    '%stringz_bill_total%',
    ageColumns.map(({ value }) => value),
  ),
};

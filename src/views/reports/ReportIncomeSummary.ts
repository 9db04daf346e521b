/*
 * Shows a practice's income as a pie chart beside summary tiles, with tips beneath. Two tile sets
 * are kept apart: one for amounts of money, one for counts of claims, remittances and family
 * checks.
 */
import { colorPieBlue, colorPieGrey, colorPieOrange, colorPieYellow } from '../../utils/Colors';
import { chartHolder, tiles } from './chartReportParts';

/**
 * For example, total('era') gives %tmp_report_income_summary_total_era%, a count, while
 * total('era_amount_received') gives the money.
 */
const total = (name: string) => `%tmp_report_income_summary_total_${name}%`;

/**
 * The income tiles take their colours from the shared pie constants, so they can act as a key to
 * the chart; a change of colour belongs in those constants. Hints are mostly translated text, but
 * the rejected tile puts the rejected amount there, beneath its count. `summarySplit` is a
 * separate note in the same hint style.
 */
export const ReportIncomeSummary = {
  content: `
    <div class="card chart-beside">
      ${chartHolder('reportincomesummary-graphs', 'reportincomesummary-pie')}
      <div id="reportincomesummary-summary" class="stack"></div>
    </div>
    <div id="reportincomesummary-tips" class="stack"></div>`,
  summaryIncome: tiles([
    {
      label: '%stringz_reportincomesummary_claimed%',
      value: total('claims_amount'),
      hint: '%stringz_reportincomesummary_claimedhint%',
      colour: colorPieBlue,
    },
    {
      label: '%stringz_reportincomesummary_processed%',
      value: total('claims_amount_scheme_liable'),
      hint: '%stringz_reportincomesummary_processedhint%',
      colour: colorPieOrange,
    },
    {
      label: '%stringz_reportincomesummary_era%',
      value: total('era_amount_received'),
      hint: '%stringz_reportincomesummary_erahint%',
      colour: colorPieGrey,
    },
    {
      label: '%stringz_reportincomesummary_outstanding%',
      value: total('outstanding_amount'),
      hint: '%stringz_reportincomesummary_outstandinghint%',
      colour: colorPieYellow,
    },
  ]),
  summarySplit: '<p class="tile-hint">%tmp_note%</p>',
  summaryBilling: tiles([
    { label: '%stringz_reportincomesummary_claims%', value: total('claims') },
    {
      label: '%stringz_reportincomesummary_rejected%',
      value: total('claims_rejected'),
      hint: total('claims_rejected_amount'),
    },
    { label: '%stringz_reportincomesummary_remittances%', value: total('era') },
    { label: '%stringz_reportincomesummary_familychecks%', value: total('fam_check') },
  ]),
};

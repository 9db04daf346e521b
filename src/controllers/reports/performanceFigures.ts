/** What the performance tabs make of their answers. */
import type { Data } from '../../models';
import { type Amount, fromCents, inCents, toNumber } from '../../models/money/rounding';
import type { MonthFigures, SchemeRevenue } from '../../models/reports/performance';

const LABEL_LENGTH = 16;

/** Claimed, processed and paid. */
export type Stages = [Amount, Amount, Amount];

export const stagesOfMonth = (month: MonthFigures): Stages => [
  month.report_monthly_comparison_total_claims_amount,
  month.report_monthly_comparison_total_claims_amount_scheme_liable,
  month.report_monthly_comparison_total_era_amount_received,
];

export const stagesOfScheme = (scheme: SchemeRevenue): Stages => [
  scheme.report_scheme_revenue_total_claims_amount,
  scheme.report_scheme_revenue_total_claims_amount_scheme_liable,
  scheme.report_scheme_revenue_total_era_amount_received,
];

/** Outstanding is negative when the schemes have remitted more than they accepted. */
export function incomeOf(summary: Data<'ReportIncomeSummary'>) {
  const processed = toNumber(summary.report_income_summary_total_claims_amount_scheme_liable);
  const received = toNumber(summary.report_income_summary_total_era_amount_received);
  const outstanding = fromCents(inCents(processed) - inCents(received));
  return { claimed: toNumber(summary.report_income_summary_total_claims_amount), processed, received, outstanding };
}

/** Short enough to stand under a bar: what the name has in brackets, or else its beginning. */
export function schemeLabel(name = ''): string {
  const hasBrackets = name.includes('(') && name.includes(')');
  return (hasBrackets ? (name.match(/\((.*?)\)/)?.[1] ?? '') : name).slice(0, LABEL_LENGTH);
}

export interface Discipline {
  isDentist: boolean;
  isAuxiliary: boolean;
}

/** The kinds of item that a discipline's statistics show. */
export function kindsBilledBy({ isDentist, isAuxiliary }: Discipline) {
  return {
    diagnosis: true,
    procedure: true,
    lab_code: isDentist && !isAuxiliary,
    medicine: !isAuxiliary,
    material: !isDentist && !isAuxiliary,
  };
}

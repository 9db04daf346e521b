/** The practice performance screen. A location is given by its name, and a doctor by the practice number. */
import { amount, count, list, text, texts, type Values } from '../fields';

const SchemeRevenue = {
  report_scheme_revenue_scheme: text,
  report_scheme_revenue_total_claims_amount: amount,
  report_scheme_revenue_total_claims_amount_scheme_liable: amount,
  report_scheme_revenue_total_era_amount_received: amount,
  report_scheme_revenue_total_claims: count,
};

const MonthFigures = {
  /** Any day of it. */
  report_monthly_comparison_month: text,
  report_monthly_comparison_total_claims_amount: amount,
  report_monthly_comparison_total_claims_amount_scheme_liable: amount,
  report_monthly_comparison_total_era_amount_received: amount,
};

/** A code, its name, and how often it was billed. */
const RankedItem = { report_label: text, report_content: text, report_count: count };

const PerformanceTip = {
  performance_tip_name: text,
  performance_tip_description: list({ performance_tip_description_name: text }),
};

export type SchemeRevenue = Values<typeof SchemeRevenue>;
export type MonthFigures = Values<typeof MonthFigures>;
export type RankedItem = Values<typeof RankedItem>;
export type PerformanceTip = Values<typeof PerformanceTip>;

/** The criteria in a query whose fields begin with the prefix. The claims tracker's queries have them too. */
export type CriteriaFields<P extends string> = {
  [field in `${P}_${'start_date' | 'end_date' | 'location' | 'att_doc'}`]?: string;
};

/** A ranking is answered in blocks of so many. A query's `_current_ctx` is the number of ranks to skip. */
export const RANKS_IN_BLOCK = 10;

export const performance = {
  /** Never sent. */
  PracticePerformance: { practice_performance_start_date: text, practice_performance_end_date: text },
  PracticePerformanceTips: { practice_performance_tips_results: list(PerformanceTip) },
  ReportIncomeSummary: {
    report_income_summary_start_date: text,
    report_income_summary_end_date: text,
    /** Only tells whether there are any figures. */
    report_income_summary_results: texts,
    report_income_summary_location: text,
    report_income_summary_att_doc: text,
    report_income_summary_total_claims: count,
    report_income_summary_total_claims_amount: amount,
    report_income_summary_total_claims_amount_scheme_liable: amount,
    report_income_summary_total_fam_check: count,
    report_income_summary_total_claims_rejected: count,
    report_income_summary_total_claims_rejected_amount: amount,
    report_income_summary_total_era: count,
    report_income_summary_total_era_amount: amount,
    report_income_summary_total_era_amount_received: amount,
  },
  ReportSchemeRevenue: {
    report_scheme_revenue_start_date: text,
    report_scheme_revenue_end_date: text,
    report_scheme_revenue_location: text,
    report_scheme_revenue_att_doc: text,
    report_scheme_revenue_current_ctx: count,
    report_scheme_revenue_results: list(SchemeRevenue),
  },
  ReportBillingStatistics: {
    report_billing_statistics_start_date: text,
    report_billing_statistics_end_date: text,
    report_billing_statistics_location: text,
    report_billing_statistics_att_doc: text,
    report_billing_statistics_current_ctx: count,
    /** Only tells whether there are any figures. */
    report_billing_statistics_results: texts,
    report_billing_statistics_total_patient: count,
    report_billing_statistics_total_account: count,
    report_billing_statistics_total_procedure: amount,
    report_billing_statistics_total_lab_code: amount,
    report_billing_statistics_total_medicine: amount,
    report_billing_statistics_total_material: amount,
    report_billing_statistics_total_consultation: amount,
    report_billing_statistics_top_diagnosis: list(RankedItem),
    report_billing_statistics_top_procedure: list(RankedItem),
    report_billing_statistics_top_lab_code: list(RankedItem),
    report_billing_statistics_top_medicine: list(RankedItem),
    report_billing_statistics_top_material: list(RankedItem),
  },
  ReportMonthlyComparison: {
    report_monthly_comparison_start_date: text,
    report_monthly_comparison_end_date: text,
    report_monthly_comparison_location: text,
    report_monthly_comparison_att_doc: text,
    report_monthly_comparison_results: list(MonthFigures),
  },
};

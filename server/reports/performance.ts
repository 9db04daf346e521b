/** Practice performance. Bills count by their day of capture, with whatever has been answered or remitted since. */

import { CONSULTATION_CODES } from '../codes/specialCodes';
import { day } from '../frame/clock';
import { type Caller, type Feature, onGet } from '../frame/feature';
import { type Selection, selectionCondition, selectionOf } from './namedScope';
import {
  amountOf,
  type ClaimFigures,
  type Coded,
  monthsUpTo,
  rankCodes,
  rankSchemes,
  totalsByMonth,
  totalsOf,
} from './performanceFigures';
import { tipsFor } from './performanceTips';

const RIGHT = ['PracticePerformance', 'VIEW'] as const;

/** Runs a query in which `chosen` holds the selection's standing bills. */
function select<Row>(caller: Caller, selection: Selection, sql: string): Row[] {
  // Bills are chosen by day of capture, so an answer or remittance that comes after the period
  // still counts for a bill captured within it.
  const { condition, parameters } = selectionCondition(caller, selection, 'bill_timestamp');
  return caller.db
    .prepare<object, Row>(`WITH chosen AS MATERIALIZED (SELECT * FROM bills WHERE ${condition}) ${sql}`)
    .all(parameters);
}

/**
 * Gives one row for each bill. Answers and remittances are booked as negative amounts, hence the
 * minus signs: 10000 billed to the scheme with an answer of -3000 gives 7000 processed and 3000
 * rejected, and a remittance of -7000 gives 7000 remitted. `total` yields 0 where `sum` would
 * yield null. The join with the scheme drops bills whose cover names none.
 */
const CLAIMS = `SELECT date(bill_timestamp) AS day, cl_status AS status,
    medical_scheme_admin_name AS scheme,
    total(scheme_cents + patient_cents) FILTER (WHERE kind = 'bill') AS claimed,
    total(scheme_cents) FILTER (WHERE kind IN ('bill', 'answer') AND cl_status IS NOT NULL) AS processed,
    total(-scheme_cents) FILTER (WHERE kind = 'answer') AS rejected,
    total(-scheme_cents - patient_cents) FILTER (WHERE kind = 'remittance') AS remitted
  FROM chosen JOIN counted_entries USING (bill_id)
    JOIN scheme_admins ON medical_scheme_admin_id = cover ->> '$.membership.medical_scheme_admin_id'
  GROUP BY bill_id`;

/**
 * One remittance can pay many bills, so DISTINCT keeps it from being counted once for each.
 */
const REMITTANCES = `SELECT DISTINCT document_uuid FROM chosen JOIN counted_entries USING (bill_id) WHERE kind = 'remittance'`;

/** Family checks name neither a doctor nor a location, so only the period narrows them. */
const FAMILY_CHECKS = `SELECT family_check_id FROM family_checks JOIN accounts USING (account_id)
  WHERE practice_id = @practiceId AND date(family_check_timestamp) BETWEEN @start AND @end`;

/**
 * Each diagnosis in a bill's list becomes a row, so a bill with three counts three times and one
 * with an empty list not at all.
 */
const DIAGNOSES = `SELECT value ->> 'diagnosis_code' AS code, value ->> 'diagnosis_description' AS name
  FROM chosen, json_each(diagnoses)`;

/**
 * Only `bill` entries are read, so the cents are what was billed, before any answer or payment.
 * The order of the cases matters: a procedure code in the lab tariff is a lab code even if it is
 * also a consultation code, and what matches neither is a plain procedure.
 */
const LINES = `SELECT account_id, person_id, line_code AS code, line_blob ->> 'bill_item_name' AS name,
    scheme_cents + patient_cents AS cents,
    CASE WHEN line_type <> 'procedure' THEN line_type
      WHEN line_code IN (SELECT procedure_code FROM procedures WHERE tariff = 'lab') THEN 'lab_code'
      WHEN line_code IN ('${CONSULTATION_CODES.join("', '")}') THEN 'consultation' ELSE 'procedure' END AS type
  FROM chosen JOIN counted_entries USING (bill_id) JOIN bill_lines USING (line_id) WHERE kind = 'bill'`;

/**
 * A row of LINES. The `type` must keep to the values that its CASE can give, since the totals and
 * rankings filter on them.
 */
interface Line extends Coded {
  account_id: number;
  person_id: number;
  cents: number;
  type: 'consultation' | 'procedure' | 'lab_code' | 'medicine' | 'material';
}

/**
 * Keeps the first appearance of each value. A Set compares objects by identity, so `of` should
 * return a string or number.
 */
const distinct = <Row, Value>(rows: Row[], of: (row: Row) => Value) => [...new Set(rows.map(of))];

/**
 * Each handler turns its query into a selection, runs one or more of the statements above over it,
 * and leaves sums and rankings to the figures module. Amounts stay in cents until they are summed
 * there, and reach the answer in rand.
 */
export const performance: Feature = {
  handlers: [
    onGet('ReportIncomeSummary', RIGHT, (query, context) => {
      const selection = selectionOf('report_income_summary', query);
      const claims = select<ClaimFigures>(context, selection, CLAIMS);
      const totals = totalsOf(claims);
      return {
        report_income_summary_results: distinct(claims, ({ scheme }) => scheme),
        report_income_summary_total_claims: totals.count,
        report_income_summary_total_claims_amount: totals.claimed,
        report_income_summary_total_claims_amount_scheme_liable: totals.processed,
        report_income_summary_total_fam_check: select(context, selection, FAMILY_CHECKS).length,
        report_income_summary_total_claims_rejected: totals.rejectedCount,
        report_income_summary_total_claims_rejected_amount: totals.rejected,
        report_income_summary_total_era: select(context, selection, REMITTANCES).length,
        report_income_summary_total_era_amount: totals.remitted,
        report_income_summary_total_era_amount_received: totals.remitted,
      };
    }),

    onGet('ReportSchemeRevenue', RIGHT, (query, context) => {
      // The `current_ctx` of the query is the number of schemes to skip, so that a next request
      // can continue the ranking.
      const claims = select<ClaimFigures>(context, selectionOf('report_scheme_revenue', query), CLAIMS);
      return {
        report_scheme_revenue_results: rankSchemes(claims, query.report_scheme_revenue_current_ctx).map((totals) => ({
          report_scheme_revenue_scheme: totals.scheme,
          report_scheme_revenue_total_claims_amount: totals.claimed,
          report_scheme_revenue_total_claims_amount_scheme_liable: totals.processed,
          report_scheme_revenue_total_era_amount_received: totals.remitted,
          report_scheme_revenue_total_claims: totals.count,
        })),
      };
    }),

    onGet('ReportBillingStatistics', RIGHT, (query, context) => {
      const selection = selectionOf('report_billing_statistics', query);
      // One offset moves all five rankings, so a short one may be empty while a longer one still
      // has items.
      const offset = query.report_billing_statistics_current_ctx;
      const lines = select<Line>(context, selection, LINES);
      // A period without billed lines gives an answer with no fields at all, not one with zeros.
      if (lines.length === 0) return {};
      // Takes several types because consultations and procedures share one ranking, although their
      // amounts are reported apart.
      const of = (...types: Line['type'][]) => lines.filter(({ type }) => types.includes(type));
      const total = (type: Line['type']) => amountOf(of(type), ({ cents }) => cents);
      return {
        report_billing_statistics_results: distinct(lines, ({ type }) => type),
        report_billing_statistics_total_patient: distinct(lines, (line) => line.person_id).length,
        report_billing_statistics_total_account: distinct(lines, (line) => line.account_id).length,
        report_billing_statistics_total_consultation: total('consultation'),
        report_billing_statistics_total_procedure: total('procedure'),
        report_billing_statistics_total_lab_code: total('lab_code'),
        report_billing_statistics_total_medicine: total('medicine'),
        report_billing_statistics_total_material: total('material'),
        report_billing_statistics_top_diagnosis: rankCodes(select<Coded>(context, selection, DIAGNOSES), offset),
        report_billing_statistics_top_procedure: rankCodes(of('consultation', 'procedure'), offset),
        report_billing_statistics_top_lab_code: rankCodes(of('lab_code'), offset),
        report_billing_statistics_top_medicine: rankCodes(of('medicine'), offset),
        report_billing_statistics_top_material: rankCodes(of('material'), offset),
      };
    }),

    onGet('ReportMonthlyComparison', RIGHT, (query, context) => {
      const selection = selectionOf('report_monthly_comparison', query);
      const months = monthsUpTo(selection.end);
      // The start in the query is replaced by the first day of the oldest month. An end of
      // 2024-03-31 gives 2023-04-01, so the oldest month is whole and the newest runs up to the
      // end.
      const claims = select<ClaimFigures>(context, { ...selection, start: months.at(-1) ?? selection.end }, CLAIMS);
      // With no claims at all the list is empty. With at least one, all twelve months are listed,
      // and those without claims show 0.
      if (claims.length === 0) return { report_monthly_comparison_results: [] };
      return {
        report_monthly_comparison_results: totalsByMonth(claims, months).map((totals) => ({
          report_monthly_comparison_month: totals.month,
          report_monthly_comparison_total_claims_amount: totals.claimed,
          report_monthly_comparison_total_claims_amount_scheme_liable: totals.processed,
          report_monthly_comparison_total_era_amount_received: totals.remitted,
        })),
      };
    }),

    onGet('PracticePerformanceTips', RIGHT, (_query, context) => {
      // The same twelve months as the comparison, ending today. No location or doctor is set, so
      // the tips are about the whole practice.
      const year = { start: monthsUpTo(day()).at(-1) ?? day(), end: day() };
      const claims = select<ClaimFigures>(context, year, CLAIMS);
      const familyChecks = select(context, year, FAMILY_CHECKS).length;
      return { practice_performance_tips_results: tipsFor({ claims, familyChecks }) };
    }),
  ],
};

/*
 * Lists claims and sums them up by day and by type of treatment. The list and the reports build
 * their selection through covered, which is what makes their counts and amounts agree. The list
 * reads one page of ids, while the reports read the whole selection, load each bill and group the
 * bills in memory. Amounts come from the ledger's figures as they are now, so a later payment
 * changes the report of an earlier day.
 */
import type { ByDayAndType } from '../../src/models/claims/tracker';
import { groupsOf } from '../../src/models/groups';
import { CONSULTATION_CODES } from '../codes/specialCodes';
import { type Caller, type Feature, onGet } from '../frame/feature';
import { readPage } from '../frame/paging';
import { claimOf } from '../ledger/claimShape';
import { type LedgerBill, type LedgerLine, readBill } from '../ledger/reader';
import { type Selection, selectionCondition, selectionOf } from '../reports/namedScope';
import { amountOf } from '../reports/performanceFigures';

const TRACKER = ['ClaimsTracker', 'VIEW'] as const;

/**
 * The order here is the order within a type's name. In lower case the words must equal what kindOf
 * gives.
 */
const KINDS = ['Consultation', 'Procedure', 'Medicine', 'Material'];

/** Selects the claims of both the tracker and the list, oldest first. */
function covered(caller: Caller, selection: Selection) {
  // The period is measured by when the claim was received, not by the day of the visit.
  const { condition, parameters } = selectionCondition(caller, selection, 'datetime_received');
  // The bill id settles ties, without which claims received at the same moment could change places
  // between pages.
  const sql = `SELECT bill_id FROM claims JOIN bills USING (bill_id) WHERE ${condition} ORDER BY datetime_received, bill_id`;
  return { sql, parameters };
}

function claimsByDay(caller: Caller, selection: Selection): [string, LedgerBill[]][] {
  const { sql, parameters } = covered(caller, selection);
  const ids = caller.db.prepare<object, number>(sql).pluck().all(parameters);
  const bills = ids.map((id) => readBill(caller.db, id));
  // The first ten characters of the timestamp are the day. A missing one would be grouped under an
  // empty day.
  return groupsOf(bills, ({ datetime_received }) => datetime_received?.slice(0, 10) ?? '');
}

/**
 * A consultation is stored as a procedure and is known by its code alone.
 */
const kindOf = ({ type, code }: LedgerLine) =>
  type === 'procedure' && CONSULTATION_CODES.includes(code) ? 'consultation' : type;

/** As "Consultation - Medicine". */
function typeOf({ lines }: LedgerBill): string {
  // Deleted lines do not count towards the type, so a claim with nothing else becomes Other.
  const kinds: string[] = lines.filter(({ isDeleted }) => !isDeleted).map(kindOf);
  // Filtering the fixed list removes repeats and sets the order: two medicines followed by a
  // consultation still give "Consultation - Medicine".
  return KINDS.filter((kind) => kinds.includes(kind.toLowerCase())).join(' - ') || 'Other';
}

/**
 * Gives an object of days that hold types, with figureOf applied to the bills of one day and one
 * type. A type without bills on a day has no entry there.
 */
function byDayAndType<T>(days: [string, LedgerBill[]][], figureOf: (bills: LedgerBill[]) => T): ByDayAndType<T> {
  const byType = (bills: LedgerBill[]) => groupsOf(bills, typeOf).map(([type, own]) => [type, figureOf(own)]);
  return Object.fromEntries(days.map(([day, bills]) => [day, Object.fromEntries(byType(bills))]));
}

/**
 * Adds up one side's open share, so a paid part is left out.
 */
const liable = (bills: LedgerBill[], side: 'scheme' | 'patient') =>
  amountOf(bills, ({ figures }) => figures.open[side]);

/** The claims tracker and the claims list. Whatever is called liable is still open. */
export const tracker: Feature = {
  handlers: [
    onGet('ClaimsList', TRACKER, (query, context) => {
      // The first argument is the prefix that this query's field names carry. The reports pass
      // their own.
      const { sql, parameters } = covered(context, selectionOf('claims_list', query));
      const page = readPage<{ bill_id: number }>(context.db, sql, query.claims_list_current_ctx, parameters);
      // With this field set, the answer holds just the first claim of the page.
      const rows = query.claims_list_ctx_data ? page.slice(0, 1) : page;
      return {
        ...query,
        claims_list_results: rows.map(({ bill_id }) => claimOf(context.db, readBill(context.db, bill_id))),
      };
    }),

    onGet('ReportClaimsTotals', TRACKER, (query, context) => ({
      report_claims_totals_results: claimsByDay(context, selectionOf('report_claims_totals', query)).map(
        ([day, bills]) => ({
          report_claims_totals_time_received: day,
          report_claims_totals_total: bills.length,
          report_claims_totals_amount: amountOf(bills, ({ charged }) => charged),
          report_claims_totals_medical_aid_liable: liable(bills, 'scheme'),
          report_claims_totals_patient_liable: liable(bills, 'patient'),
        }),
      ),
    })),

    onGet('ReportClaimsTypesTotals', TRACKER, (query, context) => ({
      report_claims_types_totals_results: byDayAndType(
        claimsByDay(context, selectionOf('report_claims_types_totals', query)),
        (bills) => ({
          report_claims_types_totals_total_medical_aid_liable: liable(bills, 'scheme'),
        }),
      ),
    })),

    onGet('ReportClaimsTypes', TRACKER, (query, context) => ({
      report_claims_types_results: byDayAndType(
        claimsByDay(context, selectionOf('report_claims_types', query)),
        (bills) => bills.length,
      ),
    })),
  ],
};

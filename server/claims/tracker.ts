import type { ByDayAndType } from '../../src/models/claims/tracker';
import { groupsOf } from '../../src/models/groups';
import { fromCents } from '../../src/models/money/rounding';
import { type Caller, type Feature, onGet } from '../frame/feature';
import { Refusal } from '../frame/http';
import { readPage } from '../frame/paging';
import { claimOf } from '../ledger/claimShape';
import { CONSULTATION_CODES } from '../ledger/consultations';
import { type LedgerBill, type LedgerLine, readBill } from '../ledger/reader';
import { scopeCondition } from '../reports/keys';
import { namedScope } from '../reports/namedScope';

const TRACKER = ['ClaimsTracker', 'VIEW'] as const;

const KINDS = ['Consultation', 'Procedure', 'Medicine', 'Material'];

type Query<P extends string> = { [field in `${P}_${'start_date' | 'end_date' | 'location' | 'att_doc'}`]?: string };

/** Selects the claims of both the tracker and the list, oldest first. `prefix` begins the query's fields. */
function covered<P extends string>(caller: Caller, query: NoInfer<Query<P>>, prefix: P) {
  const [start, end] = [query[`${prefix}_start_date`], query[`${prefix}_end_date`]];
  if (!start || !end) throw new Refusal(400, 'A start date and an end date are required.');
  const scope = scopeCondition(namedScope(caller, query[`${prefix}_location`], query[`${prefix}_att_doc`]));
  const sql = `SELECT bill_id FROM claims JOIN bills USING (bill_id)
    WHERE practice_id = @practiceId AND bill_stands AND ${scope.condition}
      AND date(datetime_received) BETWEEN date(@start) AND date(@end)
    ORDER BY datetime_received, bill_id`;
  return { sql, parameters: { ...scope.parameters, practiceId: caller.practiceId, start, end } };
}

function claimsByDay<P extends string>(caller: Caller, query: NoInfer<Query<P>>, prefix: P): [string, LedgerBill[]][] {
  const { sql, parameters } = covered<P>(caller, query, prefix);
  const ids = caller.db.prepare<object, number>(sql).pluck().all(parameters);
  const bills = ids.map((id) => readBill(caller.db, id));
  return groupsOf(bills, ({ datetime_received }) => datetime_received?.slice(0, 10) ?? '');
}

const kindOf = ({ type, code }: LedgerLine) =>
  type === 'procedure' && CONSULTATION_CODES.includes(code) ? 'consultation' : type;

/** As "Consultation - Medicine". */
function typeOf({ lines }: LedgerBill): string {
  const kinds: string[] = lines.filter(({ isDeleted }) => !isDeleted).map(kindOf);
  return KINDS.filter((kind) => kinds.includes(kind.toLowerCase())).join(' - ') || 'Other';
}

function byDayAndType<T>(days: [string, LedgerBill[]][], figureOf: (bills: LedgerBill[]) => T): ByDayAndType<T> {
  const byType = (bills: LedgerBill[]) => groupsOf(bills, typeOf).map(([type, own]) => [type, figureOf(own)]);
  return Object.fromEntries(days.map(([day, bills]) => [day, Object.fromEntries(byType(bills))]));
}

const sum = (bills: LedgerBill[], centsOf: (bill: LedgerBill) => number) =>
  fromCents(bills.reduce((total, bill) => total + centsOf(bill), 0));

const liable = (bills: LedgerBill[], side: 'scheme' | 'patient') => sum(bills, ({ figures }) => figures.open[side]);

/** The claims tracker and the claims list. Whatever is called liable is still open. */
export const tracker: Feature = {
  handlers: [
    onGet('ClaimsList', 'edition', (query, context) => {
      const { sql, parameters } = covered(context, query, 'claims_list');
      const page = readPage<{ bill_id: number }>(context.db, sql, query.claims_list_current_ctx, parameters);
      const rows = query.claims_list_ctx_data ? page.slice(0, 1) : page;
      return {
        ...query,
        claims_list_results: rows.map(({ bill_id }) => claimOf(context.db, readBill(context.db, bill_id))),
      };
    }),

    onGet('ReportClaimsTotals', TRACKER, (query, context) => ({
      ...query,
      report_claims_totals_results: claimsByDay(context, query, 'report_claims_totals').map(([day, bills]) => ({
        report_claims_totals_time_received: day,
        report_claims_totals_total: bills.length,
        report_claims_totals_amount: sum(bills, ({ charged }) => charged),
        report_claims_totals_medical_aid_liable: liable(bills, 'scheme'),
        report_claims_totals_patient_liable: liable(bills, 'patient'),
      })),
    })),

    onGet('ReportClaimsTypesTotals', TRACKER, (query, context) => ({
      ...query,
      report_claims_types_totals_results: byDayAndType(
        claimsByDay(context, query, 'report_claims_types_totals'),
        (bills) => ({
          report_claims_types_totals_total_medical_aid_liable: liable(bills, 'scheme'),
        }),
      ),
    })),

    onGet('ReportClaimsTypes', TRACKER, (query, context) => ({
      ...query,
      report_claims_types_results: byDayAndType(
        claimsByDay(context, query, 'report_claims_types'),
        (bills) => bills.length,
      ),
    })),
  ],
};

/** What was booked in a period: the transactions, the audit trail and the financial status. */

import { fromCents } from '../../src/models/money/rounding';
import { type Caller, type Feature, onGet } from '../frame/feature';
import { PAGE_SIZE } from '../frame/paging';
import { batchOf, keysOf, readKey, type Scope, scopeCondition } from './keys';
import { namedScope, selectionOf } from './namedScope';
import { rowsOf } from './rows';

const VAT_PERCENT = 15;

/**
 * The three reports deliver their rows differently. The transactions hand out keys and then trade
 * batches of them for bills, the audit trail returns a page by offset, and the status is one row
 * of sums made by the database.
 */
export const books: Feature = {
  handlers: [
    onGet('ReportTransaction', ['ReportTransaction', 'VIEW'], (query, context) => {
      const batch = batchOf(query.report_transaction_ctx_data);
      // With a batch, the period and the scope of the query are not looked at again: the keys
      // alone decide which bills are returned.
      if (batch) return { report_transaction_bill: billsOf(context, batch, !query.report_transaction_detailed) };
      const keys = keysOf(context, 'bill', {
        start: query.report_transaction_start_date,
        end: query.report_transaction_end_date,
        byOwnDate: query.report_transaction_dos,
        scope: {
          ...namedScope(context, query.report_transaction_pos),
          doctors: query.report_transaction_practice_contact_id,
        },
      });
      return { report_transaction_ctx_data: keys, report_transaction_vat_percent: VAT_PERCENT };
    }),

    onGet('ReportDailyAuditTrail', ['ReportDailyAuditTrail', 'VIEW'], (query, context) => {
      // Lists all keys anew for each page and builds rows only for the slice. An offset past the
      // end gives an empty list.
      const offset = query.report_daily_audit_trail_bill_list_current_ctx ?? 0;
      const keys = keysOf(context, 'bill', {
        start: query.report_daily_audit_trail_start_date,
        end: query.report_daily_audit_trail_end_date,
        scope: {
          doctors: query.report_daily_audit_trail_practice_contact_id,
          locations: query.report_daily_audit_trail_location_id,
        },
      });
      return { report_daily_audit_trail_bill: billsOf(context, keys.slice(offset, offset + PAGE_SIZE)) };
    }),

    onGet('ReportFinancialStatus', ['ReportFinancialStatus', 'VIEW'], (query, context) => {
      const { start, end } = selectionOf('report_financial_status', query);
      const scope = {
        doctors: query.report_financial_status_practice_contact_id,
        locations: query.report_financial_status_location_id,
      };
      // The column names in `STATUS` become field names here, so renaming an alias there changes
      // the answer: `bill_total` is sent as `report_financial_status_bill_total`.
      const amounts = Object.entries(statusOf(context, start, end, scope)).map(([name, cents]) => [
        `report_financial_status_${name}`,
        fromCents(cents),
      ]);
      return { ...Object.fromEntries(amounts), report_financial_status_vat_percent: VAT_PERCENT };
    }),
  ],
};

/**
 * Refuses a key of any kind but a bill.
 */
const billsOf = (caller: Caller, keys: string[], withoutLines = false) =>
  keys.flatMap((key) => rowsOf(caller, readKey(key, ['bill']), { withoutLines }));

/**
 * The two columns are the shares of scheme and patient, so their sum is what an entry adds to the
 * whole debt.
 */
const OWED = 'scheme_cents + patient_cents';
/**
 * SQLite's `total` gives 0 where `sum` would give null, so a period without entries still has
 * amounts. The end of the period is missing here because the WHERE clause of `STATUS` sets it for
 * every column.
 */
const booked = (cents: string, condition: string) =>
  `total(${cents}) FILTER (WHERE date(captured) >= @start AND ${condition})`;
/**
 * Entries that lower a debt are negative, so the sign is turned to report them as positive
 * amounts: -500 is shown as 500 paid.
 */
const settled = (condition: string) => booked(`-(${OWED})`, condition);

/** Answers and movements only shift a debt between scheme and patient, so the balances differ by just these totals. */
const STATUS = `SELECT
  total(${OWED}) FILTER (WHERE date(captured) < @start) AS opening_balance,
  ${booked(OWED, `kind = 'bill'`)} AS bill_total,
  ${booked('scheme_cents', `kind = 'bill'`)} AS bill_scheme_total,
  ${booked('patient_cents', `kind = 'bill'`)} AS bill_patient_total,
  ${settled(`kind IN ('payment', 'remittance')`)} AS pay_total,
  ${settled(`kind = 'remittance'`)} AS pay_era_total,
  ${settled(`kind = 'payment' AND paying_scheme_id IS NOT NULL`)} AS pay_scheme_total,
  ${settled(`kind = 'payment' AND paying_scheme_id IS NULL`)} AS pay_patient_total,
  ${settled(`kind = 'journal'`)} AS journal_total,
  ${settled(`kind = 'journal' AND description = 'Bad Debt'`)} AS journal_writeoff_total,
  ${settled(`kind = 'journal' AND description <> 'Bad Debt'`)} AS journal_credit_total,
  total(${OWED}) AS closing_balance
FROM counted_entries AS entry JOIN bills USING (bill_id)
WHERE entry.practice_id = @practiceId AND date(captured) <= @end`;

/** In cents. */
function statusOf({ db, practiceId }: Caller, start: string, end: string, scope: Scope): Record<string, number> {
  // The condition names columns of `bills`, which is why `STATUS` joins that view.
  const { condition, parameters } = scopeCondition(scope);
  // Works only while `STATUS` ends within its WHERE clause. A grouping or an order added at its
  // end would break the statement.
  const status = db.prepare<object, Record<string, number>>(`${STATUS} AND ${condition}`);
  return status.get({ ...parameters, practiceId, start, end }) ?? {};
}

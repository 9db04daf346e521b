/** The rows that a report's keys stand for. A key of another practice, or of what no longer counts, has none. */
import type { PayRow } from '../../src/models/payments/stored';
import type { Transaction } from '../../src/models/reports/batched';
import type { ReportBill } from '../../src/models/reports/rows';
import { type Database, preparedOnce } from '../frame/database';
import type { Caller } from '../frame/feature';
import { journalOf, paymentOf, remittanceOf } from '../ledger/moneyShapes';
import { type LedgerBill, readBill } from '../ledger/reader';
import { billOf, type LineOptions, responseLinesOf, storedLinesOf } from '../ledger/shapes';
import { type Key, scopeCondition } from './keys';

export interface RowOptions extends LineOptions {
  withoutLines?: boolean;
}

function reportBillOf(db: Database, bill: LedgerBill, options: RowOptions): ReportBill {
  if (options.withoutLines) return billOf(db, bill);
  const worded = bill.claim_uuid ? responseLinesOf(bill) : [];
  // A claim's line has its diagnoses as the switch words them, in `ICD10_code`.
  const lines = storedLinesOf(db, bill, options).map((line, index) =>
    worded[index] ? { ...worded[index], ...line, bill_item_diagnosis: undefined } : line,
  );
  const bill_item = lines.filter((line) => line.bill_item_active);
  const teeth = bill_item
    .flatMap((line) => line.bill_item_dental_meta ?? [])
    .flatMap((entry) => Object.entries(entry).filter(([, isSet]) => isSet));
  return { ...billOf(db, bill), bill_item, bill_dental_meta: teeth.length ? Object.fromEntries(teeth) : undefined };
}

/** The journal that came with a payment has a key of its own. */
function withoutJournal(payment: PayRow): PayRow {
  const paid = payment.pay_item?.filter((line) => line.bill_item_pay_total);
  return { ...payment, pay_item: paid?.map((line) => ({ ...line, bill_item_journal_total: 0 })) };
}

interface Touched {
  document_id: number;
  bill_id: number;
  account_id: number;
}

/** The bills within the key's scope on which its document counts. */
function billsTouched({ db, practiceId }: Caller, { kind, uuid, scope }: Key): Touched[] {
  const { condition, parameters } = scopeCondition(scope);
  const sql = `SELECT entry.document_id, bill_id, account_id FROM counted_entries AS entry JOIN bills USING (bill_id)
    WHERE entry.document_uuid = @uuid AND kind = @kind AND +entry.practice_id = @practiceId AND ${condition}
    GROUP BY bill_id ORDER BY min(entry_id)`;
  return preparedOnce<Touched>(db, sql).all({ ...parameters, uuid, kind, practiceId });
}

const idsOf = (bills: Touched[]) => bills.map((bill) => bill.bill_id);

/** A remittance has a row for each account. */
export function rowsOf(caller: Caller, key: Key, options: RowOptions = {}): Transaction[] {
  const { db } = caller;
  const bills = billsTouched(caller, key);
  const [first] = bills;
  if (!first) return [];
  const documentId = first.document_id;
  const rows: Record<Key['kind'], () => Transaction[]> = {
    bill: () => [reportBillOf(db, readBill(db, first.bill_id), options)],
    payment: () => [withoutJournal(paymentOf(db, documentId, idsOf(bills)))],
    journal: () => [journalOf(db, documentId)],
    remittance: () =>
      [...new Set(bills.map((bill) => bill.account_id))].map((accountId) =>
        remittanceOf(db, documentId, idsOf(bills.filter((bill) => bill.account_id === accountId))),
      ),
  };
  const noLines = options.withoutLines && { pay_item: undefined, journal_item: undefined, era_item: undefined };
  return rows[key.kind]().map((row) => ({ ...row, ...noLines }));
}

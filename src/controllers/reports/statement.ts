/** An account statement's rows and sums. Data in, data out. */
import { referenceAmong } from '../../models/accounts/reference';
import { sumOf } from '../../models/groups';
import type { Transaction } from '../../models/reports/batched';
import { type Amount, fromCents, inCents } from '../../utils/money';
import { figuresOf } from '../bills/billFigures';
import type { ListedBill } from '../bills/billRow';
import { stands } from '../bills/storedBill';
import { convertJournalToRow, convertPaymentToRow, sortNewestFirst } from './creditRows';

export function identityOf({ bill_id, pay_id, journal_id }: Transaction): string {
  if (bill_id) return `bill ${bill_id}`;
  return pay_id ? `payment ${pay_id}` : `journal ${journal_id}`;
}

/** A scheme pays many accounts at once. Of such a payment, a statement shows what was put on its own account's lines. */
export function partOf(account: string | undefined, row: Transaction): Transaction {
  if (!row.pay_item?.some((line) => line.bill_item_account_uuid)) return row;
  const references = row.pay_item.map((line) => line.bill_item_account_uuid);
  const own = referenceAmong(references, account);
  const pay_item = row.pay_item.filter((line) => own && line.bill_item_account_uuid === own);
  const pay_total = fromCents(sumOf(pay_item, (line) => inCents(line.bill_item_pay_total)));
  return { ...row, pay_item, pay_pay: { ...row.pay_pay, pay_total } };
}

/** Newest first. Within one second, a claim stands below its payments and those below the journals. */
export function statementRows(transactions: readonly Transaction[]): ListedBill[] {
  const others = transactions.filter((row) => !row.bill_id);
  return sortNewestFirst([
    ...transactions.filter((row) => row.bill_id),
    ...others.filter((row) => row.pay_id).map(convertPaymentToRow),
    ...others.filter((row) => !row.pay_id).map(convertJournalToRow),
  ]);
}

const positiveCents = (amount: Amount) => Math.max(0, inCents(amount));

/** The sums are in cents, and all come from the claims: whatever was paid on those, and what they still owe. */
export function statementTotals(transactions: readonly Transaction[]) {
  const counts = { claims: 0, payments: 0 };
  const cents = { schemeOwes: 0, patientOwes: 0, schemePaid: 0, patientPaid: 0, journalled: 0 };
  for (const row of transactions) {
    if (!row.bill_id) {
      if (row.pay_id) counts.payments++;
      continue;
    }
    const { scheme, patient } = figuresOf(row);
    const lines = row.bill_item ?? [];
    counts.claims++;
    // A remittance has no row of its own.
    if (lines.some((line) => positiveCents(line.EraAmount))) counts.payments++;
    if (stands(row)) {
      cents.schemeOwes += inCents(scheme);
      cents.patientOwes += inCents(patient);
    }
    for (const line of lines) {
      cents.schemePaid += positiveCents(line.bill_item_paid_scheme_liable) + positiveCents(line.EraAmount);
      cents.patientPaid += positiveCents(line.bill_item_paid_patient_liable);
      cents.journalled += positiveCents(line.bill_item_journal_total);
    }
  }
  return { counts, cents };
}

/** What a stored bill comes to, what is still owed on it and how old that debt is. Amounts in, amounts out. */

import type { ResponseLine } from '../../models/claims/lines';
import { sumOf } from '../../models/groups';
import { type Amount, fromCents, inCents, roundToCents } from '../../utils/money';
import { isDeletedLine, type StoredBill } from './storedBill';

export type Side = 'scheme' | 'patient';

/** Amounts, each rounded to the cent. The two sides are what is still open. */
export type Figures = Record<Side | 'total' | 'paid' | 'journalled', number>;

type Figured = Pick<StoredBill, 'bill_bill' | 'bill_claim'>;

function amountOf<L extends { bill_item_active?: boolean }>(lines: readonly L[], centsOf: (line: L) => number): number {
  return fromCents(sumOf(lines, (line) => (isDeletedLine(line) ? 0 : centsOf(line))));
}

/** What the lines owe. One that is overpaid takes nothing off the others. */
export function owedOn<L extends { bill_item_active?: boolean }>(lines: readonly L[], shareOf: (line: L) => Amount) {
  return amountOf(lines, (line) => Math.max(0, inCents(shareOf(line))));
}

export const owedOnResponse = (lines: readonly ResponseLine[]): Record<Side, number> => ({
  scheme: owedOn(lines, (line) => line.Claimed_amount),
  patient: owedOn(lines, (line) => line.Pat_liable),
});

export const less = (amount: Amount, part: Amount): number => fromCents(inCents(amount) - inCents(part));

/** A claim's figures hold over those of the bill that it was made from, and its lines over its summary. */
export function figuresOf({ bill_bill: bill, bill_claim: claim }: Figured): Figures {
  if (!claim?.claim_uuid) {
    return {
      total: roundToCents(bill?.bill_total),
      scheme: roundToCents(bill?.bill_scheme_liable),
      patient: roundToCents(bill?.bill_patient_liable),
      paid: roundToCents(bill?.bill_paid_total),
      journalled: roundToCents(bill?.bill_credit_total),
    };
  }
  const total = roundToCents(claim.Gross_amount);
  const lines = claim.tmp_response_items ?? [];
  if (lines.length) {
    return {
      total,
      ...owedOnResponse(lines),
      paid: amountOf(lines, (line) => inCents(line.bill_item_era_total) + inCents(line.bill_item_pay_total)),
      journalled: amountOf(lines, (line) => inCents(line.bill_item_journal_total)),
    };
  }
  const bySchemeCents = inCents(claim.bill_paid_total_scheme_liable) + inCents(claim.bill_era_total);
  const byPatientCents = inCents(claim.bill_paid_total_patient_liable);
  const journalled = roundToCents(bill?.bill_credit_total);
  // What is due need not have the journals taken off, nor what one side has paid for the other. Both lower the patient's
  // share first, as journals do everywhere.
  const openCents = (inCents(total) || Infinity) - bySchemeCents - byPatientCents - inCents(journalled);
  const owed = (due: Amount, cents: number, limit: number) => Math.max(0, Math.min(inCents(due) - cents, limit));
  const schemeCents = owed(claim.due_by_scheme, bySchemeCents, openCents);
  return {
    total,
    scheme: fromCents(schemeCents),
    patient: fromCents(owed(claim.due_by_patient, byPatientCents, openCents - schemeCents)),
    paid: fromCents(bySchemeCents + byPatientCents),
    journalled,
  };
}

/** The monthly report's grand totals and its summary by category. Data in, data out; every sum is in cents. */
import type { Transaction } from '../../models/reports/batched';
import { inCents } from '../../utils/money';
import { figuresOf } from '../bills/billFigures';
import { isDeletedLine } from '../bills/storedBill';
import { isSchemePayment, methodOf } from './creditRows';
import { factsOf, type Kind } from './monthSections';

type Line = NonNullable<Transaction['bill_item']>[number];

export interface SummaryRow {
  /** May hold string keys. */
  label: string;
  debit: number;
  credit: number;
  balance: number;
}

export interface SummaryOptions {
  /** Splits the services by the kinds of their lines, the payments by method and the journals by type. */
  isDetailed?: boolean;
  /** The procedure codes that count as consultations. */
  consultations?: readonly string[];
}

const PLAIN_LABELS: Record<Kind, string> = {
  service: '%stringz_report_services%',
  payment: '%stringz_pay_payments%',
  journal: '%stringz_report_journals%',
  era: '%stringz_reportincomesummary_era%',
};

function labelOfLine(line: Line, consultations: readonly string[]): string | undefined {
  if (line.bill_item_meta_type === 'medicine') return '%stringz_report_drugsinj%';
  if (line.bill_item_meta_type === 'material') return '%stringz_report_consumables%';
  if (line.bill_item_meta_type !== 'procedure') return undefined;
  const code = line.tariff_code || line.bill_item_code;
  return consultations.some((known) => known === code)
    ? '%stringz_report_consultations%'
    : '%stringz_report_procedures%';
}

function labelOfCredit(row: Transaction, kind: Kind): string {
  if (kind === 'journal') return `%stringz_app_journal% ${row.journal_meta?.journal_meta_type ?? ''}`;
  if (kind !== 'payment') return PLAIN_LABELS[kind];
  const payer = isSchemePayment(row)
    ? '%stringz_reporttransactionmonth_remittance%'
    : '%stringz_reporttransactionmonth_private%';
  return `${payer} ${methodOf(row)}`;
}

/** `cents.owed` is what is open on the claims now. The summary's rows stand in the order in which they are first met. */
export function monthTotals(rows: readonly Transaction[], { isDetailed, consultations = [] }: SummaryOptions = {}) {
  const counts = { service: 0, payment: 0, journal: 0 };
  const cents = { debit: 0, credit: 0, owed: 0 };
  const [accounts, patients] = [new Set<string>(), new Set<string>()];
  const summary = new Map<string, SummaryRow>();

  function book(label: string | undefined, side: 'debit' | 'credit', amount: number): void {
    if (!label) return;
    const row = summary.get(label) ?? { label, debit: 0, credit: 0, balance: 0 };
    row[side] += amount;
    row.balance += amount;
    summary.set(label, row);
  }

  function addClaim(claim: Transaction): void {
    const { total, paid, journalled } = figuresOf(claim);
    const lines = (claim.bill_item ?? []).filter((line) => !isDeletedLine(line));
    cents.debit += inCents(total);
    cents.owed += inCents(total) - inCents(paid) - inCents(journalled);
    // Remittances are counted by the claims that they paid, not by their own rows.
    if (lines.some((line) => inCents(line.EraAmount) > 0)) counts.payment++;
    accounts.add(String(claim.bill_account?.account_id));
    patients.add(String(claim.bill_person?.person_id));
    if (!isDetailed) return book(PLAIN_LABELS.service, 'debit', inCents(total));
    for (const line of lines) {
      book(labelOfLine(line, consultations), 'debit', inCents(line.gross_amount ?? line.bill_item_total));
    }
  }

  for (const row of rows) {
    const { kind, cents: amount } = factsOf(row);
    if (kind !== 'era') counts[kind]++;
    if (kind === 'service') addClaim(row);
    else {
      cents.credit += amount;
      book(isDetailed ? labelOfCredit(row, kind) : PLAIN_LABELS[kind], 'credit', amount);
    }
  }
  return {
    counts: { ...counts, accounts: accounts.size, patients: patients.size },
    cents,
    summary: [...summary.values()],
  };
}

export type MonthTotals = ReturnType<typeof monthTotals>;

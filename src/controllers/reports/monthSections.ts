/** The monthly report's sections, one for each payer, and their rows. Data in, data out. */

import type { Transaction } from '../../models/reports/batched';
import { utils, wording } from '../../utils';
import { datePartOf } from '../../utils/Datetime';
import { inCents } from '../../utils/money';
import { figuresOf } from '../bills/billFigures';
import type { ListedBill } from '../bills/billRow';
import { isSchemeBill, stands } from '../bills/storedBill';
import { accountsOf } from '../payments/payRows';
import {
  cleanBillEraItemFromRawForReport,
  convertJournalToRow,
  convertPaymentToRow,
  creditRow,
  isSchemePayment,
  sortNewestFirst,
} from './creditRows';

export const KINDS = ['service', 'payment', 'journal', 'era'] as const;

export type Kind = (typeof KINDS)[number];

export interface Section {
  id: number;
  title: string;
  rows: Record<Kind, Transaction[]>;
  cents: { debit: number; credit: number };
}

function kindOf(row: Transaction): Kind {
  if (row.bill_id) return 'service';
  if (row.pay_id) return 'payment';
  return row.journal_id ? 'journal' : 'era';
}

/**
 * What the four kinds call by different names. A remittance is a row for each account that it paid. Its head may name
 * the whole of it, and the row's own total what that account got.
 */
export function factsOf(row: Transaction) {
  const { bill_bill: bill, pay_pay: pay, journal_journal: journal, era_era: era } = row;
  const kind = kindOf(row);
  const { id, captured, total } = {
    service: { id: row.bill_id, captured: bill?.bill_timestamp, total: figuresOf(row).total },
    payment: { id: row.pay_id, captured: pay?.pay_timestamp, total: pay?.pay_total },
    journal: { id: row.journal_id, captured: journal?.journal_timestamp, total: journal?.journal_total },
    era: {
      id: `${row.era_id}-${row.era_account_uuid?.[0]}`,
      captured: era?.era_timestamp,
      total: row.era_total ?? era?.era_total,
    },
  }[kind];
  return { kind, identity: `${kind} ${id}`, day: datePartOf(captured), cents: inCents(total) };
}

/** Without the bills that are reversed or deleted, and without the journals on them. */
export function countedRows(rows: readonly Transaction[]): Transaction[] {
  const gone = new Set(rows.filter((row) => !stands(row)).map((row) => Number(row.bill_id)));
  return rows.filter((row) => !gone.has(Number(row.bill_id ?? row.journal_bill?.bill_id)));
}

/** Oldest first. The rows of one day keep their order. */
export function sortByDay(rows: readonly Transaction[]): Transaction[] {
  const dated = rows.map((row) => ({ row, day: factsOf(row).day }));
  return utils.sort.sortDatesData(dated, 'day').map(({ row }) => row);
}

function administratorOf(row: Transaction): string | undefined {
  if (row.bill_id) return isSchemeBill(row) ? row.bill_medical_scheme?.medical_scheme_admin : undefined;
  if (row.pay_id) return isSchemePayment(row) ? row.pay_medical_scheme?.medical_scheme_admin_name : undefined;
  return row.era_medical_scheme_admin;
}

/** A journal stands with its bill. Those whose bill is not among the rows are in no section: `strayCents` is their sum. */
export function sectionsOf(rows: readonly Transaction[]): { sections: Section[]; strayCents: number } {
  const privateTitle = wording('%stringz_account_privateaccount%');
  const byTitle = new Map<string, Section>();
  const byBill = new Map<number, Section>();
  const add = (section: Section, row: Transaction) => {
    const { kind, cents } = factsOf(row);
    section.rows[kind].push(row);
    section.cents[kind === 'service' ? 'debit' : 'credit'] += cents;
  };

  for (const row of rows.filter((row) => kindOf(row) !== 'journal')) {
    const title = administratorOf(row) ?? privateTitle;
    const section = byTitle.get(title) ?? {
      id: byTitle.size,
      title,
      rows: { service: [], payment: [], journal: [], era: [] },
      cents: { debit: 0, credit: 0 },
    };
    byTitle.set(title, section);
    if (row.bill_id) byBill.set(Number(row.bill_id), section);
    add(section, row);
  }
  let strayCents = 0;
  for (const journal of rows.filter((row) => kindOf(row) === 'journal')) {
    const section = byBill.get(Number(journal.journal_bill?.bill_id));
    if (section) add(section, journal);
    else strayCents += factsOf(journal).cents;
  }
  return { sections: utils.sort.sortData([...byTitle.values()], 'title', false, true), strayCents };
}

const CONVERSIONS: Record<Kind, (row: Transaction) => ListedBill> = {
  service: (bill) => ({ ...bill, tmp_bill_transaction_description: '%stringz_app_claim%' }),
  payment: (payment) => ({
    ...convertPaymentToRow(payment),
    bill_account: { account_uuid: accountsOf(payment) },
  }),
  journal: (journal) => ({
    ...convertJournalToRow(journal),
    bill_account: { account_uuid: journal.journal_account?.account_uuid },
  }),
  era: ({ era_id, era_era: head, era_total = head?.era_total, era_account_uuid: accounts, era_item: lines }) => ({
    ...creditRow({ ...head, era_total }, 'era', head?.era_uuid, '&nbsp;'),
    era_id,
    bill_account: { account_uuid: accounts?.[0] },
    bill_item: lines && cleanBillEraItemFromRawForReport(lines),
  }),
};

/** One of a section's lists as copies in the shape of bills, newest first. */
export const listOf = (section: Section, kind: Kind): ListedBill[] =>
  sortNewestFirst(section.rows[kind].map(CONVERSIONS[kind]));

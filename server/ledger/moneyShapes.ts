/** Payments and journals as answers carry them. Their ids must come from rows of the caller's practice. */

import type { StoredLine } from '../../src/models/bills/lines';
import { fromCents } from '../../src/models/money/rounding';
import type { JournalRow, PayRow } from '../../src/models/payments/stored';
import type { EraRow } from '../../src/models/reports/rows';
import { peopleOf } from '../accounts/composites';
import { type Database, preparedOnce } from '../frame/database';
import { type DocumentKind, totalOf, WITH_PARTS, withParts } from './documents';
import { type Entry, type LedgerBill, readBill } from './reader';
import { accountOfBill, storedLinesOf, summaryOf } from './shapes';

/**
 * A row of `ledger_documents` with the payer's name joined on. `paying_scheme_id` is null for a
 * private payment, and `description` holds the method of a payment but the type of a journal.
 */
interface Document {
  document_uuid: string;
  dated: string;
  captured: string;
  reference: string | null;
  description: string | null;
  paying_scheme_id: number | null;
  paying_scheme: string | null;
}

/**
 * The join must be a left one: a private payment or a journal names no administrator, and an inner
 * join would drop its row, so that `settledBy` would throw.
 */
const DOCUMENT = `SELECT ledger_documents.*, medical_scheme_admin_name AS paying_scheme FROM ledger_documents
  LEFT JOIN scheme_admins ON medical_scheme_admin_id = paying_scheme_id WHERE document_id = ?`;

/**
 * Gives each bill once, in the order in which the document and its parts first touched them. It
 * reads entries whether or not they still count; `settledBy` sifts those out later.
 */
const BILLS = `SELECT bill_id FROM ledger_entries JOIN bill_lines USING (line_id)
  WHERE ledger_entries.document_id IN (${WITH_PARTS})
  GROUP BY bill_id ORDER BY min(entry_id)`;

/**
 * Entries that reduce what is owed are negative, so subtracting them gives a positive sum. A
 * payment entry of -10000 for the scheme and +2000 for the patient takes off 8000 cents: what
 * merely moved between the shares cancels out.
 */
const takenOff = (entries: Entry[], kind: DocumentKind) =>
  entries.reduce((cents, entry) => cents - (entry.kind === kind ? totalOf(entry) : 0), 0);

/**
 * What a document booked that still counts, with the journal that came with it; with `billIds`, only on those bills.
 * Each line shows what is open on it now, and of all that was set against it only this document's amounts.
 */
export function settledBy(db: Database, documentId: number, billIds?: number[]) {
  const document = preparedOnce<Document>(db, DOCUMENT).get(documentId);
  if (!document) throw new Error(`The ledger has no document ${documentId}.`);
  // The journals booked with a payment are documents of their own, so their entries carry other
  // ids. Without the parts, what was written off along with a payment would be missing from its
  // lines.
  const own = withParts(db, documentId);
  const settled = { document, bills: [] as LedgerBill[], entries: [] as Entry[], lines: [] as StoredLine[] };
  // An empty `billIds` gives no bills at all; only a missing one falls back to the query. An id
  // must not be named twice, as each reading makes a new bill object and its entries would be
  // added again.
  for (const billId of billIds ?? preparedOnce<number>(db, BILLS).pluck().all({ documentId })) {
    const bill = readBill(db, billId);
    const stored = storedLinesOf(db, bill);
    for (const [index, line] of bill.lines.entries()) {
      // `line.entries` holds just what counts, so a deleted document gives its own row with no
      // bills, entries or lines.
      const entries = line.entries.filter((entry) => own.includes(entry.document_id));
      if (entries.length === 0) continue;
      if (!settled.bills.includes(bill)) settled.bills.push(bill);
      settled.entries.push(...entries);
      // `stored` has to match `bill.lines` index by index, deleted lines included. The spread
      // comes first so that the three totals after it replace those of the whole line.
      settled.lines.push({
        ...stored[index],
        bill_item_pay_total: fromCents(takenOff(entries, 'payment')),
        bill_item_era_total: fromCents(takenOff(entries, 'remittance')),
        bill_item_journal_total: fromCents(takenOff(entries, 'journal')),
      });
    }
  }
  return settled;
}

const PAY_TYPES = {
  scheme: { pay_type_id: 1, pay_type_name: 'medical', pay_type_stringz_key: '%stringz_app_schemepayment%' },
  private: { pay_type_id: 2, pay_type_name: 'private', pay_type_stringz_key: '%stringz_app_privatepayment%' },
};

/** What a short payment moves from the scheme to the patient is no money that went to the scheme's share. */
const paidToScheme = (entry: Entry) => Math.max(0, Math.min(-entry.scheme, -totalOf(entry)));

/** The one patient of the lines, else the first person of their one account. */
function personPaidFor(db: Database, [first, ...others]: LedgerBill[], [line]: StoredLine[]): PayRow['pay_person'] {
  // A payment that no longer counts has no bills, and so no person either.
  if (!first || others.some((bill) => bill.account_id !== first.account_id)) return undefined;
  // With a single bill `others` is empty and this holds, so the person is taken from the first
  // line.
  const isOnePatient = others.every((bill) => bill.person_id === first.person_id);
  return isOnePatient ? line?.bill_item_person : peopleOf(db, first.account_id)[0];
}

/** With `billIds`, only the part of the payment that went to those bills. */
export function paymentOf(db: Database, documentId: number, billIds?: number[]): PayRow {
  const { document, bills, entries, lines } = settledBy(db, documentId, billIds);
  const { paying_scheme_id, paying_scheme } = document;
  // Journal entries of the parts are in `entries` too but are not money, so a payment that only
  // wrote amounts off totals 0.
  const total = takenOff(entries, 'payment');
  // An entry of -3000 for the scheme and -2000 for the patient counts 3000 here, and the patient's
  // part below is the remaining 2000. One of -10000 and +2000 counts 8000, which leaves the
  // patient 0.
  const scheme = entries.reduce((cents, entry) => cents + (entry.kind === 'payment' ? paidToScheme(entry) : 0), 0);
  // Keyed by account, so bills on accounts 7, 9 and 7 give two. `pay_account` is then left out,
  // while `pay_account_uuid` still names both.
  const accounts = [...new Map(bills.map((bill) => [bill.account_id, accountOfBill(db, bill)])).values()];
  const [bill] = bills;
  // Nothing can be unallocated, because the total is itself summed from entries on lines.
  return {
    pay_id: documentId,
    pay_total: fromCents(total),
    pay_pay: {
      pay_id: documentId,
      pay_uuid: document.document_uuid,
      pay_total: fromCents(total),
      pay_unallocated: 0,
      pay_scheme_liable: fromCents(scheme),
      pay_patient_liable: fromCents(total - scheme),
      pay_timestamp: document.captured,
    },
    pay_type: PAY_TYPES[paying_scheme_id ? 'scheme' : 'private'],
    pay_medical_scheme: paying_scheme_id
      ? { medical_scheme_admin_id: paying_scheme_id, medical_scheme_admin_name: paying_scheme ?? undefined }
      : undefined,
    pay_meta: {
      pay_meta_pay_uuid: document.reference ?? undefined,
      pay_meta_dos: document.dated,
      pay_meta_method: document.description ?? undefined,
    },
    pay_bill: bill && bills.length === 1 ? summaryOf(bill) : undefined,
    pay_account: accounts.length === 1 ? accounts[0] : undefined,
    pay_account_uuid: accounts.flatMap(({ account_uuid }) => account_uuid ?? []),
    pay_person: personPaidFor(db, bills, lines),
    pay_item: lines,
  };
}

/** A journal is always on one bill. */
export function journalOf(db: Database, documentId: number): JournalRow {
  const { document, bills, entries, lines } = settledBy(db, documentId);
  // Undefined once the journal is deleted: the answer then keeps the document's own fields, with a
  // total of 0, no items, and neither account nor bill.
  const [bill] = bills;
  return {
    journal_id: documentId,
    journal_journal: {
      journal_id: documentId,
      journal_uuid: document.document_uuid,
      journal_total: fromCents(takenOff(entries, 'journal')),
      journal_timestamp: document.captured,
      journal_dos: document.dated,
    },
    journal_meta: { journal_meta_type: document.description ?? undefined, journal_meta_dos: document.dated },
    journal_account: bill && accountOfBill(db, bill),
    journal_bill: bill && summaryOf(bill),
    journal_item: lines,
  };
}

/** The part of a remittance that went to the bills, which are those of one account. */
export function remittanceOf(db: Database, documentId: number, billIds: number[]): EraRow {
  const { document, bills, entries, lines } = settledBy(db, documentId, billIds);
  // In cents until here, and summed over the named bills alone, so it can be less than the whole
  // remittance.
  const era = {
    era_id: documentId,
    era_uuid: document.document_uuid,
    era_total: fromCents(takenOff(entries, 'remittance')),
  };
  // The first line is enough for the account, as the bills share one; without lines the list is
  // empty. `era_bill_uuid` carries bill numbers as text. Each item's total is the one `settledBy`
  // put in, so it leaves out other remittances on the same line.
  return {
    ...era,
    era_era: { ...era, era_timestamp: document.captured },
    era_account_uuid: lines.slice(0, 1).flatMap((line) => line.bill_item_account_uuid ?? []),
    era_bill_uuid: bills.map((bill) => String(bill.bill_number)),
    era_medical_scheme_admin: document.paying_scheme ?? undefined,
    era_item: lines.map((line) => ({
      era_item_bill_id: line.bill_item_bill_id,
      era_item_account_uuid: line.bill_item_account_uuid,
      era_item_code: line.bill_item_code,
      era_item_name: line.bill_item_name,
      era_item_description: line.bill_item_description,
      era_item_total: line.bill_item_era_total,
    })),
  };
}

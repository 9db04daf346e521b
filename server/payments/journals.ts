/*
 * Changes what a bill owes by journals, which write amounts off, and by movements between scheme
 * and patient, and lets the journals be searched, read and deleted. Both kinds of posting take the
 * same path: find the bill, match the sent lines to it, convert the amounts to cents, check the
 * day, and hand over to the ledger. The sent lines carry the shares that the user saw as open,
 * beside the amounts to book.
 */
import type { Id } from '../../src/models';
import { type Amount, fromCents, inCents } from '../../src/models/money/rounding';
import type { JournalRow } from '../../src/models/payments/stored';
import { requiredDay } from '../frame/checks';
import type { Database } from '../frame/database';
import { type Feature, onGet, onPost } from '../frame/feature';
import { Refusal } from '../frame/http';
import { clerkOf, type Shares } from '../ledger/documents';
import { deleteDocument } from '../ledger/marks';
import { bookJournal, bookMovement } from '../ledger/money';
import { journalOf } from '../ledger/moneyShapes';
import { type LedgerBill, namedBill } from '../ledger/reader';
import { findDocuments, linesOfDocument } from './finding';

const LOG = ['JournalLog', 'VIEW'] as const;

/** Journals and movements: the two ways of changing what a bill owes without any money. */
export const journals: Feature = {
  handlers: [
    onPost('JournalAdd', ['Journal', 'ADD'], (record, context) => {
      const { journal_add_journal: journal, journal_add_meta: meta } = record;
      const bill = namedBill(context, 'uuid', record.journal_add_bill?.bill_bill?.bill_uuid);
      const lines = (record.journal_add_allocate ?? []).map((line) => ({
        lineId: lineIdOn(bill, line.journal_item_id),
        seen: sharesFrom(line.journal_item_scheme_liable, line.journal_item_patient_liable),
        journal: inCents(line.journal_item_total),
      }));
      const total = lines.reduce((cents, line) => cents + line.journal, 0);
      // Both sides are whole cents, so the comparison is exact. As fractions, 10.10 and 20.20 add
      // up to 30.299999999999997; as cents, 1010 and 2020 make 3030.
      if (inCents(journal?.journal_total) !== total) {
        throw new Refusal(422, `The journal on claim ${bill.bill_number} is not the sum of its lines. Allocate again.`);
      }
      const dated = checkedDay(meta?.journal_meta_dos);
      const journal_add_id = bookJournal(clerkOf(context), { dated, type: meta?.journal_meta_type, lines });
      return { journal_add_meta: meta, journal_add_journal: { journal_add_id, journal_total: fromCents(total) } };
    }),

    onGet('JournalSearch', LOG, (search, context) => {
      const filter = {
        text: search.journal_search_criteria,
        account: search.journal_search_account_uuid,
        claimNumber: search.journal_search_claim_number,
      };
      const found = findDocuments(context, 'journal', filter, search.journal_search_current_ctx);
      // The filter does not ask for drafts, so the rows found are documents and their ids can be
      // given to journalOf.
      return { journal_search_results: found.map(({ id }) => listedJournal(context.db, id)) };
    }),

    onGet('JournalItemList', LOG, (query, context) => ({
      journal_item_list_results: linesOfDocument(context, 'journal', query.journal_item_list_journal_uuid),
    })),

    onPost('JournalDelete', ['JournalDelete', 'DO'], (record, context) => {
      deleteDocument(clerkOf(context), 'journal', record.journal_delete_journal_uuid);
    }),

    onPost('FinancialMovementAdd', ['FinancialMovement', 'VIEW'], (record, context) => {
      const { financial_movement_add_meta: meta, financial_movement_add_allocate: moved = [] } = record;
      const bill = namedBill(context, 'uuid', record.financial_movement_add_claims?.bill_uuid);
      // The two calls of sharesFrom differ in meaning: seen holds what was open when the user
      // looked, while the spread puts the amounts to move directly on the line.
      const lines = moved.map((line) => ({
        lineId: lineIdOn(bill, line.pay_item_id),
        seen: sharesFrom(line.pay_item_scheme_liable, line.pay_item_patient_liable),
        ...sharesFrom(line.pay_item_total_scheme, line.pay_item_total_patient),
      }));
      // The answer repeats the lines as they were sent, not as they were converted.
      return {
        financial_movement_add_id: bookMovement(clerkOf(context), lines, checkedDay(meta?.financial_movement_meta_dos)),
        financial_movement_add_allocate: moved,
      };
    }),
  ],
};

const sharesFrom = (scheme: Amount, patient: Amount): Shares => ({
  scheme: inCents(scheme),
  patient: inCents(patient),
});

/**
 * A line is looked for only on the named bill, so a line of another bill is refused like an
 * unknown or missing id.
 */
function lineIdOn(bill: LedgerBill, lineId: Id | undefined): number {
  const line = bill.lines.find(({ id }) => id === lineId);
  if (!line) throw new Refusal(404, `Claim ${bill.bill_number} has no such line. Allocate again.`);
  return line.id;
}

/**
 * Only a missing date is passed on as undefined. A blank one counts as typed and goes to
 * requiredDay.
 */
const checkedDay = (typed?: string) => (typed === undefined ? undefined : requiredDay(typed, 'The date'));

/** Users know a corrected claim by the number of the one that it replaced. */
function listedJournal(db: Database, documentId: number): JournalRow {
  // The lines are taken out of the row, and the first one supplies the bill's id. A journal
  // without lines gets no bill id.
  const { journal_item: [line] = [], journal_bill: bill, ...journal } = journalOf(db, documentId);
  return { ...journal, journal_bill: { ...bill, bill_id: line?.bill_item_bill_id } };
}

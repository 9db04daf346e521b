/** Books a bill, its claim and the scheme's answer. */

import type { Data } from '../../src/models';
import { inCents } from '../../src/models/money/rounding';
import { timestamp } from '../frame/clock';
import { insert, preparedOnce } from '../frame/database';
import { Refusal } from '../frame/http';
import { addDocument, addEntry, type Clerk, newUuid, type Shares, sharesOf, toPatient } from './documents';
import { replaceBill } from './marks';
import { type Cover, type LedgerBill, LINE_TYPES, type LineType, readBill } from './reader';

/** Long enough to be found: the claim picker searches from the third digit on. */
const FIRST_NUMBER = 1001;

export interface PostedLine extends Shares {
  type: LineType;
  code: string;
  item: Data<'BillItem'>;
}

/**
 * Lines come out grouped by type in the order of LINE_TYPES. A type that the bill lacks adds
 * nothing, so a bill without lines gives an empty list, which bookBill refuses.
 */
export function postedLines(bill: Data<'BillNew'>): PostedLine[] {
  return LINE_TYPES.flatMap((type) =>
    (bill[`bill_new_${type}`] ?? []).map((item) => ({
      type,
      code: item.bill_item_code ?? '',
      item,
      scheme: inCents(item.bill_item_scheme_liable),
      patient: inCents(item.bill_item_patient_liable),
    })),
  );
}

/** A posted bill, with what the server knows of those whom it names. */
export interface NewBill {
  posted: Data<'BillNew'>;
  accountId: number;
  personId: number;
  locationId?: number;
  doctorId?: number;
  dated: string;
  diagnoses: Data<'Diagnosis'>[];
  /** None for a private bill. */
  cover?: Cover;
  /**
   * The new bill takes over the number of this one, but gets an id of its own.
   */
  replaces?: LedgerBill;
}

/** Charges each line's two shares. */
export function bookBill(clerk: Clerk, { posted, cover, replaces, ...bill }: NewBill): LedgerBill {
  const { db } = clerk;
  const lines = postedLines(posted);
  if (lines.length === 0) throw new Refusal(422, 'A bill needs at least one line.');
  if (lines.some(({ scheme, patient }) => scheme < 0 || patient < 0)) {
    throw new Refusal(422, 'No share of a line can be negative.');
  }
  if (!cover && lines.some(({ scheme }) => scheme > 0)) {
    throw new Refusal(422, 'A private bill cannot have a share for a scheme.');
  }
  // Comes after the checks above, so a bill that they refuse leaves the old one as it was.
  if (replaces) replaceBill(clerk, replaces);

  // max gives null on an empty table, so the first bill gets 1001 and the next 1002. The ids run
  // through all practices, as the query names none.
  const lastId = preparedOnce<number | null>(db, 'SELECT max(bill_id) FROM bill_headers').pluck().get();
  const bill_id = lastId ? lastId + 1 : FIRST_NUMBER;
  const document_id = addDocument(clerk, 'bill', { dated: bill.dated, pos_id: bill.locationId });
  // Counts only when there is a cover; a private bill is stored as account whatever type was
  // posted.
  const claimType = posted.bill_new_type?.bill_type_name === 'wca' ? 'wca' : 'medical';
  insert(db, 'bill_headers', {
    bill_id,
    bill_number: replaces?.bill_number ?? bill_id,
    document_id,
    account_id: bill.accountId,
    person_id: bill.personId,
    practice_contact_id: bill.doctorId,
    bill_type_name: cover ? claimType : 'account',
    diagnoses: JSON.stringify(bill.diagnoses),
    cover: cover && JSON.stringify(cover),
    bill_blob: JSON.stringify(posted),
  });
  // The line is inserted first, because its entry needs the new row's id.
  for (const { type, code, item, scheme, patient } of lines) {
    const line = { bill_id, line_type: type, line_code: code, line_blob: JSON.stringify(item) };
    addEntry(db, document_id, { lineId: insert(db, 'bill_lines', line), scheme, patient });
  }
  return readBill(db, bill_id);
}

/** Notes that the switch has the bill. */
export function bookClaim({ db, at }: Clerk, { bill_id }: LedgerBill): void {
  insert(db, 'claims', { claim_uuid: newUuid(), bill_id, datetime_received: timestamp(at) });
}

export interface Answer {
  status: 'PRO' | 'PRJ' | 'REJ';
  rejections: { lineId: number; reason: string }[];
}

/** What the scheme still owes on a line that it rejects falls to the patient. */
export function bookAnswer(clerk: Clerk, { bill_id }: LedgerBill, { status, rejections }: Answer): void {
  // The share is read before the answer is booked. If the scheme still owes 9000, the change is
  // -9000 for it and 9000 for the patient, so the line's total stays the same.
  const changes = rejections.map(({ lineId, reason }) => ({
    ...toPatient(lineId, sharesOf(clerk.db, lineId).scheme),
    note: reason,
  }));
  // Booked even when no line is rejected, then without entries.
  addDocument(clerk, 'answer', {}, changes);
  // The claim is looked up by its bill, so bookClaim has to come first: without a claim the select
  // yields no row and no status is stored.
  const sql = 'INSERT INTO claim_answers SELECT claim_id, ? FROM claims WHERE bill_id = ?';
  preparedOnce(clerk.db, sql).run(status, bill_id);
}

/** Takes documents and lines out of the ledger, and puts them back. Setting a state that holds already changes nothing. */

import { timestamp } from '../frame/clock';
import { insert, preparedOnce } from '../frame/database';
import { Refusal } from '../frame/http';
import { addDocument, type Clerk, namedDocument, sharesOf, toPatient, withParts } from './documents';
import { type LedgerBill, type LedgerLine, receivedOf } from './reader';

type Action = 'delete' | 'reverse' | 'replace' | 'hide' | 'archive';

function setMark(clerk: Clerk, action: Action, isSet: boolean, documentId: number, lineId?: number): void {
  const sql = 'SELECT 1 FROM marks_in_force WHERE action = ? AND document_id = ? AND line_id IS ?';
  if (Boolean(preparedOnce(clerk.db, sql).get(action, documentId, lineId)) === isSet) return;
  insert(clerk.db, 'ledger_marks', {
    document_id: documentId,
    line_id: lineId,
    action: isSet ? action : `un${action}`,
    user_id: clerk.userId,
    captured: timestamp(clerk.at),
  });
}

export const hasReceived = ({ figures }: LedgerBill | LedgerLine) => receivedOf(figures) > 0;

/** Money that was received must not vanish from the books with its bill. */
export function refuseIfPaid(bill: LedgerBill, done: 'deleted' | 'reversed' | 'replaced'): void {
  if (hasReceived(bill)) {
    throw new Refusal(409, `Claim ${bill.bill_number} cannot be ${done}: money has been received on it.`);
  }
}

/** A removed account has no screen on which what is owed again could be seen. */
function refuseIfAccountRemoved({ db }: Clerk, bill: LedgerBill): void {
  const sql =
    'SELECT 1 FROM account_dependents JOIN accounts USING (account_id) WHERE person_id = ? AND NOT account_removed';
  if (!preparedOnce(db, sql).get(bill.person_id)) {
    throw new Refusal(409, `Claim ${bill.bill_number} cannot be undeleted: its account or patient has been removed.`);
  }
}

export function setBillDeleted(clerk: Clerk, bill: LedgerBill, isDeleted: boolean): void {
  if (bill.bill_replaced) throw new Refusal(409, `Claim ${bill.bill_number} has been replaced by its correction.`);
  if (isDeleted) refuseIfPaid(bill, 'deleted');
  else refuseIfAccountRemoved(clerk, bill);
  setMark(clerk, 'delete', isDeleted, bill.document_id);
}

export function setBillArchived(clerk: Clerk, bill: LedgerBill, isArchived: boolean): void {
  setMark(clerk, 'archive', isArchived, bill.document_id);
}

export function setLineDeleted(clerk: Clerk, bill: LedgerBill, line: LedgerLine, isDeleted: boolean): void {
  if (isDeleted && hasReceived(line)) {
    throw new Refusal(
      409,
      `Line ${line.code} of claim ${bill.bill_number} cannot be deleted: money has been received on it.`,
    );
  }
  setMark(clerk, 'delete', isDeleted, bill.document_id, line.id);
}

export function reverseBill(clerk: Clerk, bill: LedgerBill): void {
  refuseIfPaid(bill, 'reversed');
  setMark(clerk, 'reverse', true, bill.document_id);
}

/** Only a rejected claim is corrected, and only once. */
export function refuseIfIrreplaceable(bill: LedgerBill): void {
  const refuse = (reason: string) => new Refusal(409, `Claim ${bill.bill_number} cannot be edited: ${reason}.`);
  if (bill.bill_replaced) throw refuse('it has been corrected already');
  if (bill.cl_status !== 'REJ') throw refuse('only a rejected claim can');
  if (!bill.bill_stands) throw refuse('it has been deleted');
  refuseIfPaid(bill, 'replaced');
}

export function replaceBill(clerk: Clerk, bill: LedgerBill): void {
  refuseIfIrreplaceable(bill);
  setMark(clerk, 'replace', true, bill.document_id);
}

/** The line owes again what remittances paid on it. */
export function hideRemittances(clerk: Clerk, line: LedgerLine): void {
  for (const { kind, document_id } of line.entries) {
    if (kind === 'remittance') setMark(clerk, 'hide', true, document_id, line.id);
  }
  evenOut(clerk, [line.id]);
}

/** Deletes a payment with its journal amounts, or a journal. */
export function deleteDocument(clerk: Clerk, kind: 'payment' | 'journal', uuid: string | undefined): void {
  const documentIds = withParts(clerk.db, namedDocument(clerk, kind, uuid));
  const linesOf = preparedOnce<number>(clerk.db, 'SELECT line_id FROM booked_entries WHERE document_id = ?').pluck();
  const lineIds = new Set(documentIds.flatMap((documentId) => linesOf.all(documentId)));
  for (const documentId of documentIds) setMark(clerk, 'delete', true, documentId);
  evenOut(clerk, [...lineIds]);
}

/** Tells these movements from a user's own. */
const EVENED = 'Evened out';

/**
 * A scheme's payment can move a rest to the patient. If that was paid too, the payment's going leaves a share below zero.
 * What was evened out last is weighed anew, as the other payment may have gone too. What was booked since relies on it.
 */
function evenOut(clerk: Clerk, lineIds: number[]): void {
  const sql = `SELECT document_id FROM booked_entries AS evened WHERE line_id = ? AND kind = 'movement' AND description = ?
    AND NOT EXISTS (SELECT 1 FROM booked_entries AS later WHERE later.line_id = evened.line_id
      AND later.document_id > evened.document_id AND later.description IS NOT evened.description)`;
  const evened = preparedOnce<number>(clerk.db, sql).pluck();
  const changes = lineIds.flatMap((lineId) => {
    for (const documentId of evened.all(lineId, EVENED)) setMark(clerk, 'delete', true, documentId, lineId);
    const { scheme, patient } = sharesOf(clerk.db, lineId);
    if (patient < 0) return toPatient(lineId, -patient);
    return scheme < 0 ? toPatient(lineId, scheme) : [];
  });
  if (changes.length > 0) addDocument(clerk, 'movement', { description: EVENED }, changes);
}

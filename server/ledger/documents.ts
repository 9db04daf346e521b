/** What every booking is made of. All amounts in this folder are whole cents. */

import { randomBytes } from 'node:crypto';
import { day, timestamp } from '../frame/clock';
import { type Database, insert, preparedOnce } from '../frame/database';
import type { Caller, Context } from '../frame/feature';
import { Refusal } from '../frame/http';

/** Who books, and when. A scheme has no user. */
export interface Clerk {
  db: Database;
  practiceId: number;
  userId?: number;
  at: Date;
}

export const clerkOf = ({ db, practiceId, user }: Context): Clerk => ({
  db,
  practiceId,
  userId: user.id,
  at: new Date(),
});

export interface Shares {
  scheme: number;
  patient: number;
}

export const totalOf = ({ scheme, patient }: Shares) => scheme + patient;

export type DocumentKind = 'bill' | 'answer' | 'remittance' | 'payment' | 'journal' | 'movement';

export interface Details {
  /** The document's own date; the day of capture unless given. */
  dated?: string;
  pos_id?: number;
  paying_scheme_id?: number;
  reference?: string;
  description?: string;
  part_of?: number;
}

/** A change to what is owed on one line. */
export interface Change extends Shares {
  lineId: number;
  note?: string;
}

/** Short enough to be read out, as a payment's and a journal's are shown. */
export const newUuid = () => randomBytes(6).toString('hex');

export function addDocument(clerk: Clerk, kind: DocumentKind, details: Details, changes: Change[] = []): number {
  const documentId = insert(clerk.db, 'ledger_documents', {
    ...details,
    document_uuid: newUuid(),
    kind,
    practice_id: clerk.practiceId,
    user_id: clerk.userId,
    dated: details.dated ?? day(clerk.at),
    captured: timestamp(clerk.at),
  });
  for (const change of changes) addEntry(clerk.db, documentId, change);
  return documentId;
}

export function addEntry(db: Database, document_id: number, { lineId, scheme, patient, note }: Change): void {
  insert(db, 'ledger_entries', { document_id, line_id: lineId, scheme_cents: scheme, patient_cents: patient, note });
}

/** The id of the practice's payment or journal. */
export function namedDocument(
  { db, practiceId }: Caller,
  kind: 'payment' | 'journal',
  uuid: string | undefined,
): number {
  const sql = 'SELECT document_id FROM ledger_documents WHERE document_uuid = ? AND kind = ? AND practice_id = ?';
  const documentId = preparedOnce<number>(db, sql).pluck().get(uuid, kind, practiceId);
  if (!documentId) throw new Refusal(404, `There is no such ${kind}.`);
  return documentId;
}

/** A payment's journal is a part of it. */
export const WITH_PARTS =
  'SELECT document_id FROM ledger_documents WHERE document_id = @documentId OR part_of = @documentId';

export const withParts = (db: Database, documentId: number) =>
  preparedOnce<number>(db, WITH_PARTS).pluck().all({ documentId });

/** What a line owes, or would owe again if it and its bill were undeleted. */
export function sharesOf(db: Database, lineId: number): Shares {
  const sql =
    'SELECT sum(scheme_cents) AS scheme, sum(patient_cents) AS patient FROM booked_entries WHERE line_id = ? GROUP BY line_id';
  return preparedOnce<Shares>(db, sql).get(lineId) ?? { scheme: 0, patient: 0 };
}

/** The change by which the scheme's share, or a part of it, becomes the patient's. */
export const toPatient = (lineId: number, cents: number): Change => ({ lineId, scheme: -cents, patient: cents });

/** The one reader: a bill with its lines and their entries, summed. `shapes.ts` turns it into answers. */
import type { Data, Id } from '../../src/models';
import type { DependantPerson, FlatMembership } from '../../src/models/membership/records';
import { type Database, preparedOnce } from '../frame/database';
import type { Caller } from '../frame/feature';
import { Refusal } from '../frame/http';
import { type DocumentKind, type Shares, totalOf } from './documents';

/** In the order in which bills list them. */
export const LINE_TYPES = ['procedure', 'medicine', 'material'] as const;

export type LineType = (typeof LINE_TYPES)[number];

/** The membership as it covered the patient when the bill was made. */
export interface Cover {
  membership: FlatMembership;
  /** The patient's own dependant id, code and main-member flag. */
  dependant: DependantPerson;
  mainMember?: DependantPerson;
}

export interface Entry extends Shares {
  kind: DocumentKind;
  document_id: number;
  line_id: number;
  dated: string;
  captured: string;
  description: string | null;
  /** The name of the administrator who paid. */
  paying_scheme: string | null;
  note: string | null;
  counts: number;
}

/** Billed, less paid, remitted and journalled, is always what is open. */
export interface Figures {
  billed: Shares;
  /** By who paid, whichever share it went to. Without remittances. */
  paid: Shares;
  remitted: number;
  journalled: Shares;
  open: Shares;
}

export interface LedgerLine {
  id: number;
  type: LineType;
  code: string;
  item: Data<'BillItem'>;
  isDeleted: boolean;
  /** What the line was billed at, even if it counts no longer. */
  charged: number;
  /** The scheme's reason. */
  rejection?: string;
  /** Those that count, oldest first: none when the line or its bill was taken out. */
  entries: Entry[];
  figures: Figures;
}

interface BillRow {
  bill_id: number;
  bill_number: number;
  bill_uuid: string;
  document_id: number;
  practice_id: number;
  account_id: number;
  person_id: number;
  bill_type_name: 'medical' | 'account' | 'wca';
  bill_meta_dos: string;
  bill_timestamp: string;
  bill_blob: string;
  bill_stands: number;
  bill_active: number;
  bill_archive: number;
  bill_replaced: number;
  /** The newest of "undelete" and "unarchive". */
  lifted: string | null;
  claim_uuid: string | null;
  datetime_received: string | null;
  cl_status: 'PRO' | 'PRJ' | 'REJ' | 'REV' | null;
}

export interface LedgerBill extends BillRow {
  posted: Data<'BillNew'>;
  diagnoses: Data<'Diagnosis'>[];
  cover?: Cover;
  lines: LedgerLine[];
  /** What its undeleted lines were billed at, even if the bill counts no longer. */
  charged: number;
  figures: Figures;
}

const BILL = `SELECT *, (SELECT action FROM ledger_marks WHERE document_id = bills.document_id AND line_id IS NULL
    AND action LIKE 'un%' ORDER BY mark_id DESC) AS lifted
  FROM bills LEFT JOIN claims USING (bill_id) WHERE bill_id = ?`;

const LINES = `SELECT line_id, line_type, line_code, line_blob,
    line_id IN (SELECT line_id FROM marks_in_force WHERE document_id = ? AND line_id IS NOT NULL) AS deleted
  FROM bill_lines WHERE bill_id = ? ORDER BY line_id`;

const ENTRIES = `SELECT kind, document_id, line_id, scheme_cents AS scheme, patient_cents AS patient, dated, captured,
    description, medical_scheme_admin_name AS paying_scheme, note, counts
  FROM booked_entries LEFT JOIN scheme_admins ON medical_scheme_admin_id = paying_scheme_id
  WHERE bill_id = ? ORDER BY entry_id`;

interface LineRow {
  line_id: number;
  line_type: LineType;
  line_code: string;
  line_blob: string;
  deleted: number;
}

/** The id must come from a row of the caller's practice, not from the request. */
export function readBill(db: Database, billId: number): LedgerBill {
  const row = preparedOnce<BillRow & { diagnoses: string; cover: string | null }>(db, BILL).get(billId);
  if (!row) throw new Error(`The ledger has no bill ${billId}.`);
  const booked = preparedOnce<Entry>(db, ENTRIES).all(billId);
  const lines = preparedOnce<LineRow>(db, LINES)
    .all(row.document_id, billId)
    .map((line) => lineOf(line, booked));
  return {
    ...row,
    posted: JSON.parse(row.bill_blob),
    diagnoses: JSON.parse(row.diagnoses),
    cover: row.cover ? JSON.parse(row.cover) : undefined,
    lines,
    charged: lines.reduce((sum, line) => sum + (line.isDeleted ? 0 : line.charged), 0),
    figures: figuresOf(lines.flatMap((line) => line.entries)),
  };
}

function lineOf(row: LineRow, booked: Entry[]): LedgerLine {
  const own = booked.filter((entry) => entry.line_id === row.line_id);
  const entries = own.filter((entry) => entry.counts);
  return {
    id: row.line_id,
    type: row.line_type,
    code: row.line_code,
    item: JSON.parse(row.line_blob),
    isDeleted: Boolean(row.deleted),
    charged: totalOf(figuresOf(own).billed),
    rejection: own.find((entry) => entry.note)?.note ?? undefined,
    entries,
    figures: figuresOf(entries),
  };
}

function figuresOf(entries: Entry[]): Figures {
  const sum = (fits: (entry: Entry) => unknown, sign = 1): Shares => ({
    scheme: entries.reduce((total, entry) => total + (fits(entry) ? sign * entry.scheme : 0), 0),
    patient: entries.reduce((total, entry) => total + (fits(entry) ? sign * entry.patient : 0), 0),
  });
  return {
    billed: sum(({ kind }) => kind === 'bill'),
    paid: {
      scheme: totalOf(sum(({ kind, paying_scheme }) => kind === 'payment' && paying_scheme, -1)),
      patient: totalOf(sum(({ kind, paying_scheme }) => kind === 'payment' && !paying_scheme, -1)),
    },
    remitted: totalOf(sum(({ kind }) => kind === 'remittance', -1)),
    journalled: sum(({ kind }) => kind === 'journal', -1),
    open: sum(() => true),
  };
}

export const receivedOf = ({ paid, remitted }: Figures) => totalOf(paid) + remitted;

const KEYS = {
  id: 'bill_id = ?',
  uuid: 'bill_uuid = ?',
  claim: 'bill_id = (SELECT bill_id FROM claims WHERE claim_uuid = ?)',
  line: 'bill_id = (SELECT bill_id FROM bill_lines WHERE line_id = ?)',
};

/** The practice's bill with this id or uuid, with the claim of this uuid, or with the line of this id. */
export function findBill({ db, practiceId }: Caller, by: keyof typeof KEYS, key: Id | undefined) {
  const sql = `SELECT bill_id FROM bills WHERE ${KEYS[by]} AND practice_id = ?`;
  // As a text, since a uuid that happens to be all digits arrives as a number.
  const billId = preparedOnce<number>(db, sql).pluck().get(String(key), practiceId);
  return billId ? readBill(db, billId) : undefined;
}

/** As `findBill`, but refuses when there is none. */
export function namedBill(caller: Caller, by: keyof typeof KEYS, key: Id | undefined): LedgerBill {
  const bill = findBill(caller, by, key);
  if (!bill) throw new Refusal(404, `There is no such ${by === 'claim' || by === 'line' ? by : 'bill'}.`);
  return bill;
}

export function namedLine(caller: Caller, lineId: Id | undefined): [LedgerBill, LedgerLine] {
  const bill = namedBill(caller, 'line', lineId);
  const line = bill.lines.find(({ id }) => id === lineId);
  if (!line) throw new Refusal(404, 'There is no such line.');
  return [bill, line];
}

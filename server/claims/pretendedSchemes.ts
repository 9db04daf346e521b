/** Stands in for the switch and the schemes behind it. The README tells their rules. */

import { timestamp } from '../frame/clock';
import { type Database, insert, preparedOnce } from '../frame/database';
import type { Feature } from '../frame/feature';
import { Refusal } from '../frame/http';
import { type Answer, bookAnswer, bookClaim } from '../ledger/bills';
import type { Clerk } from '../ledger/documents';
import { hasReceived, refuseIfPaid, reverseBill } from '../ledger/marks';
import { bookRemittance } from '../ledger/money';
import { type LedgerBill, type LedgerLine, readBill } from '../ledger/reader';
import { habitOf, SLOW_ANSWER_MS } from '../membership/schemes';

/**
 * Counted in calendar days from the day of the answer.
 */
const DAYS_TO_REMIT = 7;

/**
 * These names must match the CHECK on the task column, or the insert fails.
 */
type Task = 'answer' | 'reverse' | 'remit';

/**
 * Work that a scheme does later waits as a row in scheme_tasks, and no timer runs: bookWhatIsDue
 * is hooked in before requests and catches up. A bill holds at most one row for each task. A
 * repeated promise is ignored and the first due time stays.
 */
export const pretendedSchemes: Feature = {
  tables: [
    `CREATE TABLE scheme_tasks (
      bill_id INTEGER NOT NULL REFERENCES bill_headers,
      task TEXT NOT NULL CHECK (task IN ('answer', 'reverse', 'remit')),
      due TEXT NOT NULL,
      UNIQUE (bill_id, task) ON CONFLICT IGNORE
    ) STRICT;
    CREATE INDEX scheme_tasks_by_due ON scheme_tasks (due)`,
  ],
  beforeRequest: bookWhatIsDue,
};

/**
 * Needs a bill with cover. Without one the result is NaN, which matches no scheme.
 */
const schemeIdOf = ({ cover }: LedgerBill) => Number(cover?.membership.medical_scheme_admin_id);

function promise(db: Database, { bill_id }: LedgerBill, task: Task, due: Date): void {
  insert(db, 'scheme_tasks', { bill_id, task, due: timestamp(due) });
}

/**
 * Counts from the clerk's moment, not from the clock, so work booked at a past time gets a due
 * time to match.
 */
const slowly = ({ at }: Clerk) => new Date(at.getTime() + SLOW_ANSWER_MS);

/** Sends a scheme bill that has no claim yet. */
export function sendToScheme(clerk: Clerk, bill: LedgerBill, attempt: 'first' | 'again'): void {
  const habit = habitOf(clerk.db, schemeIdOf(bill));
  // Leaves the bill without a claim and without a task. It stays so until someone resubmits it,
  // which comes in as again.
  if (habit === 'unreachable' && attempt === 'first') return;
  // The claim is booked before its answer, also for the slow scheme, whose claim then stands
  // without a status.
  bookClaim(clerk, bill);
  if (habit === 'slow') promise(clerk.db, bill, 'answer', slowly(clerk));
  else answer({ ...clerk, userId: undefined }, bill);
}

/**
 * Runs at once for most habits and from bookWhatIsDue for the slow one. The scheme acts as a clerk
 * without a user.
 */
function answer(scheme: Clerk, bill: LedgerBill): void {
  const verdict = judge(bill);
  bookAnswer(scheme, bill, verdict);
  // A rejected claim is owed nothing by the scheme, so no remittance is promised.
  if (verdict.status === 'REJ' || habitOf(scheme.db, schemeIdOf(bill)) !== 'remits') return;
  const { at } = scheme;
  // Falls on midnight, so the claims answered on one day share a due time and end up in one
  // advice. Date carries an overflowing day into the next month: the 28th plus 7 in a month of 31
  // days is the 4th.
  promise(scheme.db, bill, 'remit', new Date(at.getFullYear(), at.getMonth(), at.getDate() + DAYS_TO_REMIT));
}

function judge({ diagnoses, lines }: LedgerBill): Answer {
  const rejecting = (rejected: LedgerLine[], reason: string) => rejected.map(({ id }) => ({ lineId: id, reason }));
  // One invalid diagnosis rejects the whole claim, and the reason names the first one found.
  const invalid = diagnoses.find(({ diagnosis_valid }) => !diagnosis_valid);
  if (invalid) {
    const reason = `Diagnosis ${invalid.diagnosis_code} is not valid for billing`;
    return { status: 'REJ', rejections: rejecting(lines, reason) };
  }
  // Materials are refused line by line. A consultation with one material gives PRJ and one
  // rejection; without materials the status is PRO and the list is empty.
  const materials = lines.filter(({ type }) => type === 'material');
  return {
    status: materials.length > 0 ? 'PRJ' : 'PRO',
    rejections: rejecting(materials, 'Materials are not covered'),
  };
}

/** Whether the claim is reversed now. The slow scheme only takes the request. */
export function askForReversal(clerk: Clerk, bill: LedgerBill): boolean {
  // PRO and PRJ are the processed states. A claim that is unanswered, rejected or already reversed
  // stops here.
  if (!bill.bill_stands || (bill.cl_status !== 'PRO' && bill.cl_status !== 'PRJ')) {
    throw new Refusal(409, `Claim ${bill.bill_number} cannot be reversed: only a standing, processed claim can.`);
  }
  refuseIfPaid(bill, 'reversed');
  const isSlow = habitOf(clerk.db, schemeIdOf(bill)) === 'slow';
  // Asking again while the task waits does not move its due time.
  if (isSlow) promise(clerk.db, bill, 'reverse', slowly(clerk));
  else reverseBill(clerk, bill);
  return !isSlow;
}

/** One advice for all of a practice's claims that fall due together. Only one administrator remits. */
function remit(scheme: Clerk, bills: LedgerBill[]): void {
  // Takes what the scheme still owes at this moment, so a line settled in the meantime drops out.
  // If nothing is left, no advice is booked.
  const lines = bills
    .flatMap((bill) => bill.lines)
    .map(({ id, figures }) => ({ lineId: id, paid: figures.open.scheme }))
    .filter(({ paid }) => paid > 0);
  if (bills[0] && lines.length > 0) bookRemittance(scheme, schemeIdOf(bills[0]), lines);
}

/**
 * Picks the earliest group of tasks that share due time, kind and practice. The due times are
 * compared as text, so they must be in a format that sorts by time.
 */
const NEXT = `SELECT due, task, practice_id, json_group_array(bill_id) AS bill_ids
  FROM scheme_tasks JOIN bills USING (bill_id) WHERE due <= ? GROUP BY due, task, practice_id ORDER BY due LIMIT 1`;

/** Books what the schemes have done up to a moment, each thing at its own time. A test passes a later moment. */
export function bookWhatIsDue(db: Database, until = new Date()): void {
  const next = preparedOnce<{ due: string; task: Task; practice_id: number; bill_ids: string }>(db, NEXT);
  const done = preparedOnce(
    db,
    'DELETE FROM scheme_tasks WHERE task = ? AND bill_id IN (SELECT value FROM json_each(?))',
  );
  // Asks again after each group, because an answer can promise a remittance that is itself due
  // before the given moment.
  for (let work = next.get(timestamp(until)); work; work = next.get(timestamp(until))) {
    const { due, task, practice_id, bill_ids } = work;
    const scheme = { db, practiceId: practice_id, at: new Date(due) };
    const bills: LedgerBill[] = JSON.parse(bill_ids).map((id: number) => readBill(db, id));
    // The tasks are removed in the same transaction as their bookings. A failure therefore keeps
    // both undone, and the work is found again next time. Without the removal the loop would meet
    // the same group forever.
    db.transaction(() => {
      done.run(task, bill_ids);
      // Booked once for the group, whereas answers and reversals go bill by bill.
      if (task === 'remit') remit(scheme, bills);
      for (const bill of bills) {
        if (task === 'answer') answer(scheme, bill);
        // Money that came in meanwhile keeps the claim standing.
        if (task === 'reverse' && !hasReceived(bill)) reverseBill(scheme, bill);
      }
    })();
  }
}

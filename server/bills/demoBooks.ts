/** Books the demonstration's five months through the ledger, in the order in which things happened. */
import type { Data } from '../../src/models';
import { fromCents, inCents } from '../../src/models/money/rounding';
import type { PayDraft } from '../../src/models/payments/records';
import { demoPatient } from '../accounts/accounts';
import { employers } from '../accounts/employers';
import { resubmit } from '../claims/claims';
import { askForReversal, bookWhatIsDue } from '../claims/pretendedSchemes';
import { diagnoses } from '../codes/diagnoses';
import { procedures } from '../codes/procedures';
import { products } from '../codes/products';
import { day, daysAgo } from '../frame/clock';
import type { Database } from '../frame/database';
import type { Feature } from '../frame/feature';
import { type Clerk, totalOf } from '../ledger/documents';
import { setBillArchived, setBillDeleted } from '../ledger/marks';
import { bookJournal, bookMovement, bookPayment } from '../ledger/money';
import { type LedgerBill, readBill } from '../ledger/reader';
import { accountOfBill, storedLinesOf } from '../ledger/shapes';
import { memberships } from '../membership/memberships';
import { doctors } from '../practice/doctors';
import {
  type BillName,
  type DemoBill,
  namedBillDrafts,
  namedBills,
  namedPaymentDrafts,
  routineBills,
  type Sequel,
  sharedSchemePayment,
} from '../seed/bills';
import { capturedBill } from '../seed/capturedBill';
import { GENERAL_PRACTICE } from '../seed/practices';
import { demoUserId, users } from '../shell/users';
import { saveDraft } from './drafts';
import { submitBill } from './submission';

export const demoBooks: Feature = {
  needs: [memberships, employers, doctors, users, diagnoses, procedures, products],
  seed(db) {
    // The bills come first, because the payment drafts look up named bills and read what is still
    // open on them.
    bookFiveMonths(db);
    saveDemoDrafts(db);
  },
};

/** A named bill is known by its request id. Of a corrected one, this is the correction. */
export function seededBill(db: Database, name: BillName): LedgerBill {
  // A correction is submitted under the request id of its original, so two rows can match and the
  // higher id is the later one. With no match, max gives null and the bill is read with the id 0.
  const sql = `SELECT max(bill_id) FROM bill_headers WHERE bill_blob ->> 'bill_new_request_uuid' = ?`;
  return readBill(db, Number(db.prepare(sql).pluck().get(name)));
}

/** What is of today happens now, for the first start may be a minute after midnight. */
function clerkOn(db: Database, practiceId: number, age: number, hour: number, minute = 0): Clerk {
  const userId = demoUserId(db, practiceId === GENERAL_PRACTICE ? 'reception' : 'otherPractice');
  const at = daysAgo(age);
  if (age > 0) at.setHours(hour, minute, 0, 0);
  return { db, practiceId, userId, at };
}

/**
 * Collects all steps before running any, because bills and their sequels overlap in time while the
 * seeds list them bill by bill.
 */
function bookFiveMonths(db: Database): void {
  const steps: [Clerk, (clerk: Clerk) => void][] = [];
  const bills: [name: string | undefined, DemoBill][] = Object.entries(namedBills);
  for (const bill of routineBills) bills.push([undefined, bill]);

  for (const [index, [name, bill]] of bills.entries()) {
    const { practice_id } = demoPatient(db, bill.patient);
    // Spreads the captures over seven hours from 8:00. Index 11 gives 407 minutes, which setHours
    // carries over to 14:47; index 12 gives 444 - 420 = 24, so 8:24. All stay before the shared
    // payment at 16:00, unless they are of today.
    const minute = (index * 37) % 420;
    // Set when the submission runs and read by the sequels' steps after it. A sequel that ran
    // earlier would look for bill 0.
    let billId = 0;
    steps.push([
      clerkOn(db, practice_id, bill.age, 8, minute),
      (clerk) => {
        billId = submitBill(clerk, { ...capturedBill(db, bill), bill_new_request_uuid: name }).bill_id;
      },
    ]);
    for (const sequel of bill.sequels ?? []) {
      // A bill of age 30 with a sequel after 5 days gives age 25. The minute is the bill's own, so
      // a sequel of the same day ties with it, and the stable sort keeps the submission first.
      const clerk = clerkOn(db, practice_id, bill.age - sequel.after, 8, minute);
      // The bill is read only when the step runs, so that it shows what earlier sequels have left
      // open.
      steps.push([clerk, () => follow(clerk, readBill(db, billId), bill, sequel)]);
    }
  }
  steps.push([clerkOn(db, GENERAL_PRACTICE, sharedSchemePayment.age, 16), payTwoAccounts]);

  for (const [clerk, step] of steps.sort(([a], [b]) => a.at.getTime() - b.at.getTime())) {
    // Whatever falls due before a step is booked first, so the step finds the books as they stood
    // at its moment.
    bookWhatIsDue(db, clerk.at);
    step(clerk);
  }
  bookWhatIsDue(db);
}

/** Sets an amount in rand against the bill's lines, in their order. */
function spread({ lines, figures }: LedgerBill, amount?: number) {
  // Without an amount, all that is open is spread. For 120 rand on lines with 100 and 50 open, the
  // lines get 10000 and 2000 cents. An excess over the open total is dropped silently, and lines
  // that get nothing stay in the result with 0.
  let left = amount === undefined ? totalOf(figures.open) : inCents(amount);
  return lines.map(({ id, figures }) => {
    const cents = Math.min(left, totalOf(figures.open));
    left -= cents;
    return { lineId: id, cents };
  });
}

function pay(clerk: Clerk, paidBy: string, reference: string, parts: [LedgerBill, amount?: number][]): void {
  // Scheme and location come from the first bill alone, so bills paid together must share them,
  // and one paid by 'scheme' must have a cover. Any other payer's word is itself the method.
  const first = parts[0]?.[0];
  bookPayment(clerk, {
    dated: day(clerk.at),
    reference,
    method: paidBy === 'scheme' ? 'Electronic Payment' : paidBy,
    schemeId: paidBy === 'scheme' ? Number(first?.cover?.membership.medical_scheme_admin_id) : undefined,
    locationId: Number(first?.posted.bill_new_bill_meta?.bill_meta_pos_id),
    lines: parts.flatMap((part) => spread(...part)).map(({ lineId, cents }) => ({ lineId, paid: cents })),
  });
}

function payTwoAccounts(clerk: Clerk): void {
  // The bills are looked up here and not when the steps are collected, since they do not exist
  // before their own steps have run.
  const { reference, pays } = sharedSchemePayment;
  pay(
    clerk,
    'scheme',
    reference,
    pays.map(({ bill, amount }) => [seededBill(clerk.db, bill), amount]),
  );
}

/**
 * The kind of a sequel is told by which key it has; one with none of the first three is looked up
 * in ACTS.
 */
function follow(clerk: Clerk, bill: LedgerBill, seed: DemoBill, sequel: Sequel): void {
  if ('paidBy' in sequel) {
    pay(clerk, sequel.paidBy, `REC${bill.bill_number}`, [[bill, sequel.amount]]);
  } else if ('journal' in sequel) {
    const lines = spread(bill, sequel.amount).map(({ lineId, cents }) => ({ lineId, journal: cents }));
    bookJournal(clerk, { type: sequel.journal, lines });
  } else if ('correctedTo' in sequel) {
    // Captures the same seed again with only the diagnosis changed. Keeping the bill's uuid and
    // request id ties the correction to its original, and lets seededBill find it by name.
    const correction = capturedBill(clerk.db, { ...seed, diagnosis: sequel.correctedTo });
    submitBill(clerk, {
      ...correction,
      bill_new_bill: { ...correction.bill_new_bill, bill_uuid: bill.bill_uuid },
      bill_new_bill_edit: { bill_edit_bill_id: bill.bill_number },
      bill_new_request_uuid: bill.posted.bill_new_request_uuid,
    });
  } else {
    ACTS[sequel.act](clerk, bill);
  }
}

/**
 * The key type is drawn from Sequel, so a new act without an entry here does not compile. Moving
 * to the patient sets the scheme's share of each line to 0 and the patient's to all that is open.
 */
const ACTS: Record<Extract<Sequel, { act: string }>['act'], (clerk: Clerk, bill: LedgerBill) => void> = {
  resubmit,
  reverse: askForReversal,
  delete: (clerk, bill) => setBillDeleted(clerk, bill, true),
  archive: (clerk, bill) => setBillArchived(clerk, bill, true),
  'never answer': ({ db }, { bill_id }) => db.prepare('DELETE FROM scheme_tasks WHERE bill_id = ?').run(bill_id),
  'move to patient': (clerk, { lines }) =>
    bookMovement(
      clerk,
      lines.map(({ id, figures }) => ({ lineId: id, scheme: 0, patient: totalOf(figures.open) })),
    ),
};

function saveDemoDrafts(db: Database): void {
  for (const [name, bill] of Object.entries(namedBillDrafts)) {
    const cache_new_blob: Data<'BillNew'> = { ...capturedBill(db, bill), bill_new_request_uuid: name };
    saveDraft(clerkOn(db, GENERAL_PRACTICE, bill.age, 16), 'bill', { cache_new_blob });
  }
  for (const { bill, reference, allocated } of Object.values(namedPaymentDrafts)) {
    const payment = paymentDraft(db, seededBill(db, bill), reference, allocated);
    // With an age of 0 the hour is ignored, so this means now and not midnight.
    saveDraft(clerkOn(db, GENERAL_PRACTICE, 0, 0), 'pay', {
      cache_new_blob: payment,
      cache_new_account_uuid: payment.pay_new_account?.account_uuid,
      cache_new_location_id: payment.pay_new_location_id,
    });
  }
}

/**
 * The share is the fraction of the patient's open amount that is already allocated. With 400 rand
 * open and a share of 0.75, 300 are allocated and 100 are not; lines with 250 and 150 open get 250
 * and 50.
 */
function paymentDraft(db: Database, bill: LedgerBill, reference: string, share: number): PayDraft {
  const account = accountOfBill(db, bill);
  const total = fromCents(bill.figures.open.patient);
  const amounts = spread(bill, total * share);
  // Amounts are matched to stored lines by position, so both must keep the bill's order of lines.
  // Lines that get nothing are filtered out of the draft only afterwards, or the positions would
  // shift.
  const lines = storedLinesOf(db, bill).map((line, index) => ({
    pay_item_id: line.bill_item_id,
    pay_item_code: line.bill_item_code,
    pay_item_name: line.bill_item_name,
    pay_item_description: line.bill_item_description,
    pay_item_scheme_liable: line.bill_item_scheme_liable,
    pay_item_patient_liable: line.bill_item_patient_liable,
    pay_item_active: true,
    pay_item_account_uuid: account.account_uuid,
    pay_item_person: line.bill_item_person,
    pay_item_total: fromCents(amounts[index]?.cents ?? 0),
    pay_item_timestamp: line.bill_item_timestamp,
    pay_item_bill_id: line.bill_item_bill_id,
  }));
  return {
    pay_new_pay: {
      pay_total: total,
      pay_allocate: total * share,
      pay_unallocated: total * (1 - share),
      pay_liable: {
        liable_type: 2,
        liable_level: 2,
        liable_account_uuid: account.account_uuid,
        liable_end_date: day(),
      },
    },
    pay_new_type: { pay_type_id: 2, pay_type_name: 'private' },
    pay_new_allocate: lines.filter((line) => line.pay_item_total > 0),
    pay_new_pay_meta: { pay_meta_pay_uuid: reference, pay_meta_dos: day(), pay_meta_method: 'Cash' },
    pay_new_account: account,
    pay_new_location_id: bill.posted.bill_new_bill_meta?.bill_meta_pos_id,
  };
}

/*
 * Books claims, payments, journals, movements and remittances on a seeded database and checks in
 * cents what stays open on each line. The first tests trace single rules by hand. expectSoundBill
 * then states the balances that must hold for a bill, and the last tests apply it to the seeded
 * books and to random walks of bookings and deletions. Each test gets its own books and helpers
 * from start.
 */
import { expect, test } from 'vitest';
import { fromCents, inCents } from '../../src/models/money/rounding';
import { submitBill } from '../bills/submission';
import { askForReversal, bookWhatIsDue } from '../claims/pretendedSchemes';
import { day, daysAgo } from '../frame/clock';
import type { Database } from '../frame/database';
import { Refusal } from '../frame/http';
import { startWithBooks } from '../test/ledger';
import { claimOf } from './claimShape';
import { type Shares, totalOf } from './documents';
import { deleteDocument, hideRemittances, setBillArchived, setBillDeleted, setLineDeleted } from './marks';
import { bookJournal, bookMovement, bookPayment, bookRemittance, type Payment, type SettledLine } from './money';
import { type Figures, type LedgerBill, readBill, receivedOf } from './reader';
import { storedLinesOf, summaryOf } from './shapes';

/**
 * Given as schemeId, it makes a payment the scheme's; a payment without one is the patient's.
 */
const MARULA = 5;

async function start() {
  const books = await startWithBooks();
  const { db, clerk, captured } = books;
  // Makes each reference new, because a payment that agrees with a standing one in reference, date
  // and total is refused on the same account.
  let payments = 0;
  // Booking gives a document's id, but deleting asks for its uuid.
  const uuidOf = (id: number) =>
    String(db.prepare('SELECT document_uuid FROM ledger_documents WHERE document_id = ?').pluck().get(id));

  /** A claim with one line for each pair of shares, in cents. */
  function claim(patient: string, ...shares: [scheme: number, patient: number][]) {
    const posted = captured(patient);
    // Each line copies the first captured procedure and replaces its two shares, so a test chooses
    // only the amounts.
    const bill_new_procedure = shares.map(([scheme, patient]) => ({
      ...posted.bill_new_procedure?.[0],
      bill_item_scheme_liable: fromCents(scheme),
      bill_item_patient_liable: fromCents(patient),
    }));
    return submitBill(clerk, { ...posted, bill_new_procedure, bill_new_bill: undefined, bill_new_duplicate: true });
  }

  return {
    ...books,
    uuidOf,
    claim,
    pay: (lines: SettledLine[], more: Partial<Payment> = {}) =>
      uuidOf(bookPayment(clerk, { dated: day(), reference: `T${payments++}`, method: 'Cash', lines, ...more })),
    /** A claim of one line, on which the scheme owes 90 and the patient 10. */
    ninetyTen() {
      const { bill_id, lines } = claim('Lerato', [9000, 1000]);
      const bill = () => readBill(db, bill_id);
      return { lineId: lines[0]?.id ?? 0, bill, open: () => Object.values(bill().figures.open) };
    },
  };
}

// The last column is what scheme and patient owe afterwards, starting from 9000 and 1000. A
// scheme's 7000 leaves 2000, which joins the patient's 1000. Its 9500 is 500 too much for its own
// share, so the patient owes 500 less. A patient's 2501 covers the 1000 and takes 1501 off the
// scheme's 9000, leaving 7499.
test.each<[string, Omit<SettledLine, 'lineId'>, number | undefined, number[]]>([
  ['a scheme that pays short leaves the rest to the patient', { paid: 7000 }, MARULA, [0, 3000]],
  ['but not when it pays less than a rand', { paid: 99 }, MARULA, [8901, 1000]],
  ["a scheme's overflow goes to the patient's share", { paid: 9500 }, MARULA, [0, 500]],
  ["a patient's overflow goes to the scheme's share", { paid: 2501 }, undefined, [7499, 0]],
  ["a journal beside a scheme's payment takes the patient's rest", { paid: 7000, journal: 2999 }, MARULA, [0, 1]],
  ["one on a line that the scheme left unpaid takes the scheme's share", { journal: 3000 }, MARULA, [6000, 1000]],
  ['both together can settle the line', { paid: 1, journal: 9999 }, undefined, [0, 0]],
])('%s', async (_, amounts, schemeId, left) => {
  const { ninetyTen, pay, clerk } = await start();
  const { lineId, bill, open } = ninetyTen();
  const payment = pay([{ lineId, ...amounts }], { schemeId, journalType: 'Discount' });
  const { figures } = bill();
  expect(open()).toEqual(left);
  // The whole amount counts as paid by whoever paid it, even where part of it settled the other's
  // share.
  expect(figures.paid).toEqual({ scheme: 0, patient: 0, [schemeId ? 'scheme' : 'patient']: amounts.paid ?? 0 });
  expect(totalOf(figures.journalled)).toBe(amounts.journal ?? 0);

  // Deletion also takes back the shift to the patient that came with a short payment.
  deleteDocument(clerk, 'payment', payment);
  expect(open()).toEqual([9000, 1000]);
});

test('when a deletion or a hiding would leave a share below zero, one movement evens it out while it must', async () => {
  const { ninetyTen, pay, clerk } = await start();
  const paid = ninetyTen();
  const payment = pay([{ lineId: paid.lineId, paid: 7000 }], { schemeId: MARULA });
  const rest = pay([{ lineId: paid.lineId, paid: 3000 }]);
  // The patient paid 3000 only because the scheme paid short. Without the scheme's payment the
  // shares would be 9000 and 1000 - 3000 = -2000, so a movement shifts 2000 and leaves 7000 and 0.
  // The second deletion adds no further movement.
  deleteDocument(clerk, 'payment', payment);
  deleteDocument(clerk, 'payment', payment);
  expect(paid.open()).toEqual([7000, 0]);
  expect(paid.bill().lines[0]?.entries.map(({ kind }) => kind)).toEqual(['bill', 'payment', 'movement']);
  // With the patient's payment gone no share would be negative, so the movement stops counting.
  deleteDocument(clerk, 'payment', rest);
  expect(paid.open()).toEqual([9000, 1000]);

  const corrected = ninetyTen();
  const payScheme = () => pay([{ lineId: corrected.lineId, paid: 7000 }], { schemeId: MARULA });
  const wrong = payScheme();
  const ofPatient = pay([{ lineId: corrected.lineId, paid: 3000 }]);
  deleteDocument(clerk, 'payment', wrong);
  payScheme();
  // One payment of 7000 by the scheme remains, so the outcome is that of a short payment alone: 0
  // and 3000.
  deleteDocument(clerk, 'payment', ofPatient);
  expect(corrected.open()).toEqual([0, 3000]);

  const remitted = ninetyTen();
  bookRemittance(clerk, MARULA, [{ lineId: remitted.lineId, paid: 7000 }]);
  // The journal takes 3000 where the patient's own share is 1000, so hiding the remittance would
  // leave that share at -2000, as above.
  bookJournal(clerk, { type: 'Bad Debt', lines: [{ lineId: remitted.lineId, journal: 3000 }] });
  for (const line of remitted.bill().lines) hideRemittances(clerk, line);
  expect(remitted.open()).toEqual([7000, 0]);
});

test('a booking is refused whole, names the claim and holds no dash', async () => {
  const { ninetyTen, pay, clerk, seeded, db } = await start();
  const { lineId, open } = ninetyTen();
  const lineOf = (bill: LedgerBill) => bill.lines[0]?.id ?? 0;
  // Stands first in several cases, so that a bad second line has to keep a valid first one from
  // being booked.
  const good = { lineId, paid: 100 };
  const other = lineOf(seeded('processed'));
  // A movement names the shares it should leave, and they must add up to the 10000 that are open.
  // 5000 and 5001 do not; 10001 and -1 do, but one is negative.
  const move = (line: Shares, id = lineId) => bookMovement(clerk, [{ lineId: id, ...line }]);
  const cases: [() => unknown, RegExp][] = [
    [() => pay([good, good]), /claim \d+ is named twice/],
    [() => pay([good, { lineId: other, paid: -1 }]), /claim \d+ has a negative amount/],
    [() => pay([good, { lineId: other, paid: Number.NaN }]), /claim \d+ has a negative amount/],
    [() => pay([{ lineId, paid: 9000, journal: 1001 }], { journalType: 'Other' }), /more than is open/],
    [() => pay([{ ...good, journal: 1 }]), /needs a journal type/],
    [() => pay([{ ...good, seen: { scheme: 1000, patient: 9000 } }]), /claim \d+ has changed/],
    [() => pay([good, { lineId: lineOf(seeded('deleted')), paid: 1 }]), /no longer billed/],
    [() => pay([good, { lineId: lineOf(seeded('reversed')), paid: 1 }]), /no longer billed/],
    [() => pay([good, { lineId: lineOf(seeded('dentalPrivate')), paid: 1 }]), /no such line/],
    [() => pay([{ lineId, paid: 0 }]), /at least one line/],
    [() => move({ scheme: 5000, patient: 5001 }), /another sum/],
    [() => move({ scheme: 10001, patient: -1 }), /negative share/],
    [() => move({ scheme: 54000, patient: 0 }, lineOf(seeded('openPrivate'))), /billed privately/],
    [() => deleteDocument(clerk, 'payment', seeded('openPrivate').bill_uuid), /no such payment/],
  ];
  // Each booking is tried twice, once for its reason and once for a message without a dash. The
  // transaction rolls back whatever was written before the throw.
  for (const [book, reason] of cases) {
    expect(db.transaction(book)).toThrow(reason);
    expect(db.transaction(book)).toThrow(/^[^-]*$/);
  }
  expect(open()).toEqual([9000, 1000]);
});

test('a payment with the reference, date and total of a standing one on the same account is a repeat', async () => {
  const { claim, pay, clerk } = await start();
  // Lerato and Kabelo share an account and Solomon has another, so only the sibling's payment is a
  // repeat.
  const [first, sibling, stranger] = ['Lerato', 'Kabelo', 'Solomon'].map((name) => claim(name, [0, 9000]).lines[0]?.id);
  // The defaults repeat the first payment; the accepted calls below differ from it in account,
  // total or date, until its deletion frees the reference.
  const part = (lineId = 0, paid = 100, dated = day()) => pay([{ lineId, paid }], { reference: 'R1', dated });
  const standing = part(first);
  expect(() => part(sibling)).toThrow('already has a payment');
  part(stranger);
  part(first, 101);
  part(first, 100, '2020-01-01');
  expect(() => deleteDocument({ ...clerk, practiceId: 2 }, 'payment', standing)).toThrow('no such payment');
  deleteDocument(clerk, 'payment', standing);
  part(first);
});

/**
 * The rest pattern gathers the figures not named, of which paid and remitted are used. On a line
 * of 10000, a payment of 7000 and a journal of 2999 must leave 1.
 */
const isBalanced = ({ billed, journalled, open, ...received }: Figures) =>
  totalOf(billed) - totalOf(received.paid) - received.remitted - totalOf(journalled) === totalOf(open);

/**
 * Checks the bill and each of its lines against the balance, then the shapes made from them: the
 * summary must equal the sum of the lines, and the claim's amounts must lead to the same open
 * total. Gives back the bill, so that callers can add up its figures.
 */
function expectSoundBill(db: Database, billId: number): LedgerBill {
  const bill = readBill(db, billId);
  for (const { figures } of [bill, ...bill.lines]) {
    expect(isBalanced(figures)).toBe(true);
    expect(Math.min(figures.open.scheme, figures.open.patient)).toBeGreaterThanOrEqual(0);
  }
  const summary = summaryOf(bill);
  const lines = storedLinesOf(db, bill);
  const sum = (field: `bill_item_${'scheme_liable' | 'patient_liable' | 'pay_total' | 'era_total'}`) =>
    lines.reduce((cents, line) => cents + inCents(line[field]), 0);
  expect([summary.bill_scheme_liable, summary.bill_patient_liable, summary.bill_paid_total].map(inCents)).toEqual([
    sum('bill_item_scheme_liable'),
    sum('bill_item_patient_liable'),
    sum('bill_item_pay_total') + sum('bill_item_era_total'),
  ]);
  const { Claim_amount, bill_paid_total, bill_credit_total } = claimOf(db, bill);
  expect(inCents(Claim_amount) - inCents(bill_paid_total) - inCents(bill_credit_total)).toBe(
    totalOf(bill.figures.open),
  );
  // A bill that no longer stands counts as billed for nothing, though its charge is still known.
  expect(totalOf(bill.figures.billed)).toBe(bill.bill_stands ? bill.charged : 0);
  return bill;
}

test('the seeded books balance, and nothing in them lies in the future', async () => {
  const { db, seeded } = await start();
  const bills = db
    .prepare<[], number>('SELECT bill_id FROM bills')
    .pluck()
    .all()
    .map((id) => expectSoundBill(db, id));
  const one = (sql: string) => db.prepare(sql).pluck().get();
  expect(bills.reduce((sum, { figures }) => sum + totalOf(figures.open), 0)).toBe(
    one('SELECT sum(scheme_cents + patient_cents) FROM counted_entries'),
  );
  // Timestamps of this form sort as text in the order of time, so they can be compared as they
  // are.
  expect(one(`SELECT count(*) FROM ledger_documents WHERE captured > strftime('%FT%T', 'now', 'localtime')`)).toBe(0);
  expect(new Set(bills.map((bill) => bill.cl_status))).toEqual(new Set(['PRO', 'PRJ', 'REJ', 'REV', null]));
  expect(seeded('remitted').figures.open).toEqual({ scheme: 0, patient: 0 });
  expect(seeded('twelveLines').lines).toHaveLength(12);
  expect(seeded('openPrivate').figures.open).toEqual({ scheme: 0, patient: 54000 });
});

test.each([1, 2, 3])(
  'whatever is booked and taken out, to the cent nothing is lost or made up (walk %i)',
  async (seed) => {
    const { db, clerk, claim, pay, uuidOf } = await start();
    // The walk draws from its own generator, so a seed gives the same sequence of numbers when a
    // failed walk is run again.
    let state = seed * 7919;
    // Gives a whole number from 0 to limit - 1. The state stays below 2147483647, so its product
    // with 48271 is under 2^53 and exact. It must not start at zero, which would yield zero for
    // ever.
    const below = (limit: number) => {
      state = (state * 48271) % 2147483647;
      return state % limit;
    };
    // An empty list gives undefined; the 1 avoids a remainder by zero, which is NaN.
    const anyOf = <T>(list: T[]) => list[below(list.length || 1)];
    // Mixes the whole amount, a sum below a rand and two arbitrary parts, to reach both full
    // settlement and the limit under which a scheme's shortfall stays its own. The sum below a
    // rand can exceed what is open.
    const someOf = (cents: number) => [cents, below(100), below(cents + 1), below(cents + 1)][below(4)] ?? 0;
    const history = () =>
      ['ledger_documents', 'ledger_entries', 'ledger_marks'].map((table) =>
        db.prepare(`SELECT * FROM ${table}`).raw().all(),
      );
    const before = history();

    const billIds: number[] = [];
    // The till, kept apart from the ledger: what each standing payment brought in.
    const till = new Map<string, number>();
    const journals: string[] = [];
    const done = new Set<string>();
    for (let step = 0; step < 500; step++) {
      // Makes twenty claims of two lines each in a walk; about half of the patient's shares are
      // zero.
      if (step % 25 === 0) {
        const shares = (): [number, number] => [below(90000), below(2) * below(9000)];
        billIds.push(claim(anyOf(['Themba', 'Lerato', 'Annelie']) ?? '', shares(), shares()).bill_id);
      }
      // Keeps to the three newest bills, so that bookings and deletions pile up on the same lines.
      const bill = readBill(db, anyOf(billIds.slice(-3)) ?? 0);
      const line = anyOf(bill.lines);
      if (!line) throw new Error('A bill has lines.');
      const open = totalOf(line.figures.open);
      const [lineId, amount] = [line.id, someOf(open)];
      const actions = Object.entries<() => unknown>({
        pay() {
          const lines = [{ lineId, paid: amount, journal: below(2) * someOf(Math.max(0, open - amount)) }];
          // The till changes only once pay has returned, so a refused payment adds nothing. When
          // the draw is 0 the scheme is undefined and the patient pays.
          till.set(pay(lines, { schemeId: below(2) * MARULA || undefined, journalType: 'Other' }), amount);
        },
        unpay() {
          const uuid = anyOf([...till.keys()]);
          deleteDocument(clerk, 'payment', uuid);
          // Comes after the deletion, so a refusal leaves the payment in the till.
          till.delete(uuid ?? '');
        },
        journal: () =>
          journals.push(uuidOf(bookJournal(clerk, { type: 'Other', lines: [{ lineId, journal: amount }] }))),
        // Deleted journals stay in the list, so the same one can be drawn again.
        unjournal: () => deleteDocument(clerk, 'journal', anyOf(journals.slice(-4))),
        move: () => bookMovement(clerk, [{ lineId, scheme: amount, patient: open - amount }]),
        waitForSchemes: () => bookWhatIsDue(db, daysAgo(-8)),
        hide: () => hideRemittances(clerk, line),
        deleteLine: () => setLineDeleted(clerk, bill, line, below(3) === 0),
        deleteBill: () => setBillDeleted(clerk, bill, below(3) === 0),
        archive: () => setBillArchived(clerk, bill, below(2) === 0),
        reverse: () => below(6) === 0 && askForReversal(clerk, bill),
      });
      const [name, action] = anyOf(actions) ?? [];
      try {
        // A refusal rolls the whole action back and is an accepted outcome; an error of another
        // kind fails the walk. The bill is checked either way.
        db.transaction(() => action?.())();
        done.add(name ?? '');
      } catch (error) {
        if (!(error instanceof Refusal)) throw error;
      }
      expectSoundBill(db, bill.bill_id);
    }

    const bills = billIds.map((id) => expectSoundBill(db, id));
    // Remittances are taken off because the till holds only what came in through pay.
    expect(bills.reduce((sum, { figures }) => sum + receivedOf(figures) - figures.remitted, 0)).toBe(
      [...till.values()].reduce((sum, cents) => sum + cents, 0),
    );
    // The bare sum in the condition is true when it is not zero. Answers and movements may only
    // shift cents between the two shares, so such a row would have made or lost money.
    const uncancelled = `SELECT count(*) FROM booked_entries WHERE kind IN ('answer', 'movement') AND scheme_cents + patient_cents`;
    expect(db.prepare(uncancelled).pluck().get()).toBe(0);
    // The rows from before the walk must still lead each table unchanged: whatever the walk
    // deletes or hides, it may only add rows.
    expect(history().map((rows, table) => rows.slice(0, before[table]?.length))).toEqual(before);
    // Each of the eleven actions must have gone through without a refusal at least once, or the
    // walk would have left one untried.
    expect(done.size).toBe(11);
  },
);

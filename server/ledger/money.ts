/** Books payments, remittances, journals and movements. No refusal here holds a dash: a bulk run cuts its texts there. */
import { type Allocation, allocate } from '../../src/models/money/allocation';
import { fromCents, inCents } from '../../src/models/money/rounding';
import { preparedOnce } from '../frame/database';
import { Refusal } from '../frame/http';
import { addDocument, type Change, type Clerk, type Details, type Shares, sharesOf, totalOf } from './documents';

interface NamedLine {
  lineId: number;
  /** The open shares as the user saw them. A replay, a second tab or an old draft has others, and is refused. */
  seen?: Shares;
}

export interface SettledLine extends NamedLine {
  paid?: number;
  journal?: number;
}

export interface Payment {
  dated: string;
  reference: string;
  method: string;
  /** The administrator who paid; none for a private payment. */
  schemeId?: number;
  locationId?: number;
  /** Of the lines' journal amounts. */
  journalType?: string;
  lines: SettledLine[];
  /** As the user gave it, to be held against the lines. */
  total?: number;
}

/** Gives the payment's document id. Its journal amounts become journals that are part of it, one for each claim. */
export function bookPayment(clerk: Clerk, { lines, dated, reference, ...payment }: Payment): number {
  const { payments, journals, claim } = split(clerk, lines, payment.schemeId ? 'scheme' : 'patient');
  if (payments.length + journals.size === 0) throw new Refusal(422, 'Allocate an amount to at least one line.');
  if (payment.total !== undefined && payment.total !== lines.reduce((sum, { paid = 0 }) => sum + paid, 0)) {
    throw new Refusal(422, `The payment on claim ${claim} is not the sum of its lines. Allocate it in full.`);
  }
  refuseRepeat(clerk, { dated, reference, lines }, payments);
  const details = { dated, pos_id: payment.locationId };
  const paymentId = addDocument(
    clerk,
    'payment',
    { ...details, reference, description: payment.method, paying_scheme_id: payment.schemeId },
    payments,
  );
  for (const [ofClaim, changes] of journals) {
    addJournal(clerk, ofClaim, payment.journalType, { ...details, part_of: paymentId }, changes);
  }
  return paymentId;
}

/** A scheme's own advice of what it has paid. */
export function bookRemittance(clerk: Clerk, schemeId: number, lines: (NamedLine & { paid: number })[]): number {
  return addDocument(clerk, 'remittance', { paying_scheme_id: schemeId }, split(clerk, lines, 'scheme').payments);
}

export interface Journal {
  dated?: string;
  type: string | undefined;
  lines: (NamedLine & { journal: number })[];
}

/** Takes amounts off the lines, the patient's share first, and gives the journal's document id. */
export function bookJournal(clerk: Clerk, { dated, type, lines }: Journal): number {
  const { journals, claim } = split(clerk, lines, 'patient');
  if (journals.size === 0) throw new Refusal(422, 'Allocate an amount to at least one line.');
  return addJournal(clerk, claim, type, { dated }, [...journals.values()].flat());
}

/** Gives each line the two shares named, and gives the movement's document id. */
export function bookMovement(clerk: Clerk, lines: (NamedLine & Shares)[], dated?: string): number {
  const changes = openLines(clerk, lines).map(({ line, open, hasScheme, refuse }) => {
    if (!isAmount(line.scheme) || !isAmount(line.patient)) refuse('would get a negative share. Correct the amounts.');
    if (totalOf(line) !== totalOf(open)) refuse('would owe another sum than before. Correct the amounts.');
    if (line.scheme > 0 && !hasScheme) refuse('is billed privately, so no scheme can owe it.');
    return changeOf(line.lineId, open, line);
  });
  return addDocument(clerk, 'movement', { dated }, changes.filter(isChange));
}

function addJournal(
  clerk: Clerk,
  claim: number | undefined,
  type: string | undefined,
  details: Details,
  changes: Change[],
): number {
  if (!type?.trim()) throw new Refusal(422, `The journal amount on claim ${claim} needs a journal type. Choose one.`);
  return addDocument(clerk, 'journal', { ...details, description: type }, changes);
}

const isAmount = (cents: number) => Number.isSafeInteger(cents) && cents >= 0;
const isChange = ({ scheme, patient }: Change) => scheme !== 0 || patient !== 0;

const changeOf = (lineId: number, before: Shares, after: Shares): Change => ({
  lineId,
  scheme: after.scheme - before.scheme,
  patient: after.patient - before.patient,
});

/** Splits as the allocation grid does, so that the user is left with the shares that it showed. */
function split(clerk: Clerk, lines: SettledLine[], payer: 'scheme' | 'patient') {
  const payments: Change[] = [];
  const journals = new Map<number, Change[]>();
  const named = openLines(clerk, lines);
  for (const { line, open, claim, refuse } of named) {
    const { lineId, paid = 0, journal = 0 } = line;
    if (!isAmount(paid) || !isAmount(journal)) refuse('has a negative amount. Correct it.');
    if (paid + journal > totalOf(open)) refuse('would get more than is open on it. Allocate less.');
    const left = (amounts: Partial<Allocation>): Shares => {
      const rest = allocate({ scheme: fromCents(open.scheme), patient: fromCents(open.patient), ...amounts }, payer);
      return { scheme: inCents(rest.scheme), patient: inCents(rest.patient) };
    };
    const afterPayment = left({ paid: fromCents(paid) });
    payments.push(changeOf(lineId, open, afterPayment));
    const written = changeOf(lineId, afterPayment, left({ paid: fromCents(paid), journal: fromCents(journal) }));
    if (isChange(written)) journals.set(claim, [...(journals.get(claim) ?? []), written]);
  }
  return { payments: payments.filter(isChange), journals, claim: named[0]?.claim };
}

const LINE = `SELECT bill_number, line_code, counts, cover IS NOT NULL AS has_scheme
  FROM booked_entries JOIN bill_headers USING (bill_id) JOIN bill_lines USING (line_id)
  WHERE line_id = ? AND kind = 'bill' AND practice_id = ?`;

/** Each line with what is open on it. Refuses one against which nothing may be booked. */
function openLines<Line extends NamedLine>({ db, practiceId }: Clerk, lines: Line[]) {
  const find = preparedOnce<{ bill_number: number; line_code: string; counts: number; has_scheme: number }>(db, LINE);
  const named = new Set<number>();
  return lines.map((line) => {
    const stored = find.get(line.lineId, practiceId);
    if (!stored) throw new Refusal(404, 'The practice has no such line. Allocate again.');
    const refuse = (reason: string, status = 422): never => {
      throw new Refusal(
        status,
        `Line ${stored.line_code.replaceAll('-', ' ')} of claim ${stored.bill_number} ${reason}`,
      );
    };
    const open = sharesOf(db, line.lineId);
    const { seen = open } = line;
    if (named.has(line.lineId)) refuse('is named twice. Allocate again.');
    if (!stored.counts) refuse('is no longer billed. Allocate again without it.', 409);
    if (seen.scheme !== open.scheme || seen.patient !== open.patient) {
      refuse('has changed since it was read. Check what was booked on it, and allocate again.', 409);
    }
    named.add(line.lineId);
    return { line, open, claim: stored.bill_number, hasScheme: Boolean(stored.has_scheme), refuse };
  });
}

/** A payment that only writes amounts off has its lines through its journal. */
const SAME_PAYMENT = `SELECT min(bill_number) FROM ledger_documents AS whole
    JOIN ledger_documents AS part ON part.document_id = whole.document_id OR part.part_of = whole.document_id
    JOIN counted_entries AS entry ON entry.document_id = part.document_id JOIN bill_headers USING (bill_id)
  WHERE whole.practice_id = @practiceId AND whole.kind = 'payment' AND whole.reference = @reference AND whole.dated = @dated
  GROUP BY whole.document_id HAVING sum(iif(part.kind = 'payment', scheme_cents + patient_cents, 0)) = @change AND max(account_id IN (
    SELECT account_id FROM bill_lines JOIN bill_headers USING (bill_id) WHERE line_id IN (SELECT value FROM json_each(@lines))))`;

/** A part payment that is allocated anew after its answer was lost has fresh shares, so only this stops it. */
function refuseRepeat(
  { db, practiceId }: Clerk,
  payment: Pick<Payment, 'dated' | 'reference' | 'lines'>,
  changes: Change[],
) {
  const change = changes.reduce((sum, shares) => sum + totalOf(shares), 0);
  const lines = JSON.stringify(payment.lines.map(({ lineId }) => lineId));
  const claim = preparedOnce<number>(db, SAME_PAYMENT)
    .pluck()
    .get({ ...payment, practiceId, change, lines });
  if (claim) {
    throw new Refusal(
      409,
      `Claim ${claim} already has a payment with this reference, date and total. If this is another, change its reference.`,
    );
  }
}

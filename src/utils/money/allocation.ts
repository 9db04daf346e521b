/** Splits a payment and a journal over what the scheme and the patient still owe on one line. */
import { type Prefixed, readField, writeFields } from './prefixed';
import { type Amount, roundToCents, sortOutRounding, toNumber } from './rounding';

/** The two open shares and the two amounts set against them. Without `paid`, only the journal is split. */
export interface Allocation {
  readonly scheme: Amount;
  readonly patient: Amount;
  readonly paid?: number | string;
  readonly journal?: Amount;
}

export type AllocationLine<P extends string> = Partial<
  Prefixed<P, 'scheme_liable' | 'patient_liable' | 'total' | 'total_journal'> &
    Prefixed<`tmp_${P}`, 'scheme_liable' | 'patient_liable'>
>;

type Order = readonly [first: 'scheme' | 'patient', second: 'scheme' | 'patient'];

const SCHEME_FIRST: Order = ['scheme', 'patient'];
const PATIENT_FIRST: Order = ['patient', 'scheme'];

/** A scheme that pays this much has settled the line: what it left unpaid falls to the patient. */
const SETTLING_PAYMENT = 1;

/** Not rounded: a share can hold fractions of a cent, and rounding each step would add them up to a whole one. */
function less(amount: Amount, taken: Amount): number {
  return toNumber(amount) - toNumber(taken);
}

/** In whole cents, so that a residue of binary fractions never counts as money still owed. */
const isOwed = (amount: number) => roundToCents(amount) > 0;

function openTotal({ scheme, patient }: Allocation): number {
  return roundToCents(toNumber(scheme) + toNumber(patient));
}

function splitPayment(open: Allocation, [first, second]: Order): Allocation {
  const firstLeft = less(open[first], open.paid);
  if (isOwed(firstLeft)) return { ...open, [first]: sortOutRounding(firstLeft) };
  const secondLeft = less(open[second], -firstLeft);
  if (isOwed(secondLeft)) return { ...open, [first]: 0, [second]: sortOutRounding(secondLeft) };
  return { ...open, scheme: 0, patient: 0, paid: sortOutRounding(openTotal(open)) };
}

function splitSchemePayment(open: Allocation): Allocation {
  const rest = splitPayment(open, SCHEME_FIRST);
  if (toNumber(rest.paid) < SETTLING_PAYMENT) return rest;
  return { ...rest, scheme: '0.00', patient: sortOutRounding(openTotal(rest)) };
}

function splitJournal(open: Allocation, [first, second]: Order): Allocation {
  const firstLeft = less(open[first], open.journal);
  if (!isOwed(-firstLeft)) return { ...open, [first]: sortOutRounding(firstLeft) };
  const secondLeft = less(open[second], -firstLeft);
  if (isOwed(secondLeft)) return { ...open, [first]: 0, [second]: sortOutRounding(secondLeft) };
  // On a line with nothing open, a journal stays as it was entered.
  const journal = openTotal(open) === 0 ? open.journal : sortOutRounding(openTotal(open));
  return { ...open, scheme: 0, patient: 0, journal };
}

/** The shares that remain, and the two amounts, each cut to what was open for it. Changes nothing. */
export function allocate(open: Allocation, payer: 'scheme' | 'patient'): Allocation {
  let rest = open;
  if (open.paid !== undefined) rest = payer === 'scheme' ? splitSchemePayment(open) : splitPayment(open, PATIENT_FIRST);
  if (toNumber(rest.journal) <= 0) return rest;
  return splitJournal(rest, payer === 'patient' || rest.paid ? PATIENT_FIRST : SCHEME_FIRST);
}

/**
 * Sets the line's remaining shares (`tmp_…`). With `paidField` the allocation starts afresh from the line's own shares;
 * without, it goes on from the remaining ones. Only an `isPrivate` of exactly false makes it a scheme's payment.
 */
export function calculatePaying<P extends string, L extends AllocationLine<P>>(
  prefix: P,
  paidField: 'total' | '' | null | undefined,
  line: L,
  isPrivate?: boolean | null,
  journalField?: 'total_journal' | null,
): L & AllocationLine<P> {
  const own = (name: string) => readField(line, prefix, name);
  const share = (name: string) => (paidField ? own(name) : readField(line, `tmp_${prefix}`, name) || own(name));
  const open: Allocation = {
    scheme: share('scheme_liable'),
    patient: share('patient_liable'),
    paid: paidField ? (own(paidField) ?? 0) : undefined,
    journal: journalField && own(journalField),
  };
  const rest = allocate(open, isPrivate === false ? 'scheme' : 'patient');
  writeFields(line, `tmp_${prefix}`, { scheme_liable: rest.scheme, patient_liable: rest.patient });
  if (rest.paid !== open.paid) writeFields(line, prefix, { total: rest.paid });
  if (rest.journal !== open.journal) writeFields(line, prefix, { total_journal: rest.journal });
  return line;
}

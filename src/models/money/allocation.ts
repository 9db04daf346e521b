/** Splits a payment and a journal over what the scheme and the patient still owe on one line. */
import { type Amount, roundToCents, sortOutRounding, toNumber } from './rounding';

/** The two open shares and the two amounts set against them. Without `paid`, only the journal is split. */
export interface Allocation {
  readonly scheme: Amount;
  readonly patient: Amount;
  readonly paid?: number | string;
  readonly journal?: Amount;
}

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

/**
 * How payments, journals and movements are set against open lines. Nothing here changes what it is given. A line's two
 * shares stay as they were read: what remains of them is worked out whenever it is wanted, and never kept.
 */

import type { Data } from '../../models';
import type { StoredLine } from '../../models/bills/lines';
import { sumOf } from '../../models/groups';
import { type Amount, fromCents, inCents, sortOutRounding, toNumber } from '../../models/money/rounding';
import type { PayLine } from '../../models/payments/records';
import { isSameId, readDecimal, Store, utils } from '../../utils';
import { calculatePaying } from '../../utils/money';
import { changeTypeBasic } from '../../utils/Obj';
import type { Side } from '../bills/billFigures';

export type { PayLine, Side };
export type Lines = readonly PayLine[];

/** The field of a line that a cell edits. */
export type Cell = `pay_item_total${'' | '_journal' | `_${Side}`}`;

export interface Rules {
  /** Whose share is served first. */
  payer: Side;
  /** The payment's total. A journal has none. */
  funds?: Amount;
  /** Refuses amounts beyond the funds. */
  checksFunds?: boolean;
  /** A line on which the payer owes nothing offers the other share. */
  allocateAnything?: boolean;
}

/** What a typed text comes to: the line as it is now, the key of the reason why it is refused, or both. */
export interface Entry {
  line?: PayLine;
  refusal?: string;
  /** A refused movement: the other share as it would be, to show by how much the entry is off. */
  overdrawn?: [Cell, number];
}

const EXCEEDS_FUNDS = '%stringz_validation_exceedavailablefunds%';

/** The item's charged total stays behind, so the line starts without an amount. */
export function convertBillItemToPayItem({ bill_item_total: _charged, ...item }: StoredLine): PayLine {
  return { ...changeTypeBasic(item, {}, 'bill', 'pay'), pay_item_total_journal: '' };
}

export const linesOf = (answer: Data<'BillItemList'> | null): PayLine[] =>
  (answer?.bill_item_list_results ?? []).map(convertBillItemToPayItem);

/** Copies that hold only what a post carries. */
export const postedLines = (lines: Lines): Data<'PayItem'>[] => lines.map((line) => Store.sterilize('PayItem', line));

const shareCents = (line: PayLine, side: Side) => inCents(line[`pay_item_${side}_liable`]);
/** Rounded once: two shares with parts of a cent would lose one, or gain one. */
const openCents = (line: PayLine) =>
  inCents(toNumber(line.pay_item_scheme_liable) + toNumber(line.pay_item_patient_liable));
const otherSide = (side: Side): Side => (side === 'scheme' ? 'patient' : 'scheme');

export const hasJournal = (line: PayLine) => inCents(line.pay_item_total_journal) > 0;
export const hasAmount = (line: PayLine) => inCents(line.pay_item_total) > 0 || hasJournal(line);

/** Journal amounts beside a payment do not count. */
export const allocatedCents = (lines: Lines) => sumOf(lines, (line) => inCents(line.pay_item_total));

export const isFullyAllocated = (payment: Data<'PayNew'>) => inCents(payment.pay_new_pay?.pay_unallocated) === 0;

/** What each side still owes after the line's amount and journal amount. */
export function sharesLeft(line: PayLine, payer: Side): Record<Side, Amount> {
  if (!hasAmount(line)) return { scheme: line.pay_item_scheme_liable, patient: line.pay_item_patient_liable };
  const split = calculatePaying('pay_item', 'total', { ...line }, payer === 'patient', 'total_journal');
  return { scheme: split.tmp_pay_item_scheme_liable, patient: split.tmp_pay_item_patient_liable };
}

/** The line with its amount cut to what is open, and its journal amount to what is open after that. */
function withinOpen(line: PayLine): PayLine {
  const cut = (amount: PayLine[Cell], cents: number) =>
    inCents(amount) > cents ? sortOutRounding(fromCents(cents)) : amount;
  const open = Math.max(0, openCents(line));
  const pay_item_total = cut(line.pay_item_total, open);
  const pay_item_total_journal = cut(line.pay_item_total_journal, open - inCents(pay_item_total));
  return { ...line, pay_item_total, pay_item_total_journal };
}

function readCents(text: string, limit = Infinity): number | { refusal: string } {
  const amount = utils.validation.isAnythingNotNumber({ text }, ['text']) ? undefined : readDecimal(text);
  if (amount === undefined) return { refusal: '%stringz_validation_numberrequired%' };
  if (amount > fromCents(limit)) return { refusal: EXCEEDS_FUNDS };
  const isTooFine = utils.validation.isAnythingMoreThanTwoDecimals({ text }, ['text']);
  return isTooFine ? { refusal: '%stringz_validation_twodecimalplacesonly%' } : inCents(amount);
}

/** A text typed into a cell of one of the lines. */
export function enter(lines: Lines, line: PayLine, cell: Cell, typed: string, rules: Rules): Entry {
  const text = typed.trim();
  if (cell === 'pay_item_total_scheme') return enterShare(line, 'scheme', text);
  if (cell === 'pay_item_total_patient') return enterShare(line, 'patient', text);

  const funds = rules.checksFunds && cell === 'pay_item_total' ? inCents(rules.funds) : Infinity;
  const cents = readCents(text || '0', funds);
  if (typeof cents !== 'number') return cents;
  const entered = withinOpen({ ...line, [cell]: fromCents(cents) });
  const spent = allocatedCents(lines.map((other) => (other === line ? entered : other)));
  if (cents > 0 && spent > funds) return { line: { ...line, pay_item_total: 0 }, refusal: EXCEEDS_FUNDS };
  return { line: entered };
}

/** What an empty cell is filled with when the user enters it: the due share while funds last, or all that is left. */
export function offer(lines: Lines, line: PayLine, cell: Cell, rules: Rules): number | undefined {
  if (cell === 'pay_item_total_journal') {
    const left = openCents(line) - inCents(line.pay_item_total);
    return left < 0 ? undefined : fromCents(left);
  }
  const own = shareCents(line, rules.payer);
  const due = Math.max(0, own <= 0 && rules.allocateAnything ? shareCents(line, otherSide(rules.payer)) : own);
  const unspent = inCents(rules.funds) > 0 ? inCents(rules.funds) - allocatedCents(lines) : Infinity;
  const left = Math.min(unspent, openCents(line) - inCents(line.pay_item_total_journal));
  return left > 0 ? fromCents(Math.min(due, left)) : undefined;
}

/** Pays the side's share of each line in turn, until the funds are spent. A line on which an amount was set keeps it. */
export function allocateInOrder(lines: Lines, fundsCents: number, side: Side): PayLine[] {
  let left = fundsCents;
  return lines.map((line) => {
    if (line.pay_item_total !== undefined || hasJournal(line)) return line;
    const cents = Math.max(0, Math.min(left, shareCents(line, side), openCents(line)));
    left -= cents;
    return { ...line, pay_item_total: fromCents(cents) };
  });
}

export const isSameLine = (a: PayLine, b: PayLine) => isSameId(a.pay_item_id, b.pay_item_id);

/** The open lines with the amounts that a draft had put on them. */
export function withDraftAmounts(open: Lines, draft: Lines): PayLine[] {
  return open.map((line) => {
    const earlier = draft.findLast(
      (old) => isSameLine(old, line) && old.pay_item_timestamp === line.pay_item_timestamp,
    );
    if (!earlier) return line;
    const pay_item_total = fromCents(inCents(earlier.pay_item_total));
    const { pay_item_total_journal = '' } = earlier;
    return withinOpen({ ...line, pay_item_total, pay_item_total_journal });
  });
}

/** What the other side may still owe was not read. */
const SETTLED = { pay_item_scheme_liable: '', pay_item_patient_liable: '' };

/**
 * The shown lines with the open shares of those that were read again. One that is no longer listed, though it was asked
 * for, has nothing left to pay.
 */
export function withFreshShares(shown: Lines, read: Lines, isAskedFor: (line: PayLine) => boolean): PayLine[] {
  return shown.map((line) => {
    const fresh = read.find((other) => isSameLine(other, line));
    if (!fresh && !isAskedFor(line)) return line;
    const { pay_item_scheme_liable, pay_item_patient_liable } = fresh ?? SETTLED;
    return withinOpen({ ...line, pay_item_scheme_liable, pay_item_patient_liable });
  });
}

/** The open lines with what was typed on them before a refusal. One whose shares have changed since starts afresh. */
export function withRefusedEntries(open: Lines, refused: Lines): PayLine[] {
  const isUnchanged = (line: PayLine, old: PayLine) =>
    isSameLine(old, line) &&
    openCents(old) === openCents(line) &&
    shareCents(old, 'scheme') === shareCents(line, 'scheme');
  return open.map((line) => refused.find((old) => isUnchanged(line, old)) ?? line);
}

/** A movement: the side is to owe so much of the line, and the other side the rest. */
function withShare(line: PayLine, side: Side, cents: number): PayLine {
  return {
    ...line,
    [`pay_item_total_${side}`]: fromCents(cents),
    [`pay_item_total_${otherSide(side)}`]: fromCents(openCents(line) - cents),
  };
}

function enterShare(line: PayLine, side: Side, text: string): Entry {
  const cents = readCents(text);
  if (typeof cents !== 'number') return cents;
  const rest = openCents(line) - cents;
  if (rest >= 0) return { line: withShare(line, side, cents) };
  return {
    refusal: '%stringz_validation_overallocated%',
    overdrawn: [`pay_item_total_${otherSide(side)}`, fromCents(rest)],
  };
}

export const shiftedTo = (line: PayLine, side: Side) => withShare(line, side, openCents(line));

/** What the side owes of the line after the movement. */
export const newShare = (line: PayLine, side: Side): number =>
  fromCents(inCents(line[`pay_item_total_${side}`] ?? line[`pay_item_${side}_liable`]));

/** A movement posts its lines whole, with the open shares once more under the names of what is left of them. */
export const postedMovement = (lines: Lines): PayLine[] =>
  lines.map((line) => ({
    ...line,
    tmp_pay_item_scheme_liable: line.pay_item_scheme_liable,
    tmp_pay_item_patient_liable: line.pay_item_patient_liable,
  }));

export const isMoved = (line: PayLine) => inCents(newShare(line, 'scheme')) !== shareCents(line, 'scheme');

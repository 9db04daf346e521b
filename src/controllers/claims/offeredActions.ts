/** Which actions a claim or a bill allows. Data in, data out. */

import { config } from '../../config';
import { isFalse, utils } from '../../utils';
import { type Amount, inCents } from '../../utils/money';
import { isAccountInactive, isInactive } from '../accounts/composite';
import { isSchemeBill, type StoredBill } from '../bills/storedBill';
import type { ClaimData } from './claimDisplay';

/** By the word that ends the id of the action's button. */
export type Offers = Record<string, boolean>;

const REVERSIBLE = 2;
const ARCHIVED = 3;
const DELETED = 4;
/**
 * Compared as whole texts, so an answer that merely contains one of these does not count.
 */
const REJECTED = ['REJ', 'CON(REJ)', 'MED(REJ)', 'CON(REJ)MED(REJ)'];

const HOUR_MS = 3_600_000;
const SERVER_HOURS_AHEAD = 2;

/** How far a stamp of the server lies from now, in either direction. */
export function hoursFromNow(timestamp: string | undefined): number {
  // The fraction and the zone mark are cut off, leaving a plain clock time; `SERVER_HOURS_AHEAD`
  // makes up for the difference.
  const stamped = utils.datetime.readDate(timestamp?.replace(/\..*|Z$/, '')).getTime();
  // With 12:00 now, a stamp that reads 13:30 lies 1.5 hours ahead, less 2 gives -0.5, so half an
  // hour. An invalid date gives NaN, which fails every "more than" test and so withholds the
  // action.
  return Math.abs((stamped - Date.now()) / HOUR_MS - SERVER_HOURS_AHEAD);
}

/** What is deleted must not reach its scheme any more. */
export const isDeleted = ({ bill_status: status, bill_bill: summary }: StoredBill): boolean =>
  Number(status?.bill_status_id) === DELETED || isFalse(summary?.bill_active);

const isActive = ({ bill_person: person, bill_account: account }: ClaimData | StoredBill) =>
  !isInactive(person) && !isAccountInactive(account ?? {});

/**
 * Without a bill status the number is NaN, which equals none of the states, so the record can be
 * archived or deleted but not restored.
 */
function commonOffers(record: ClaimData | StoredBill, isOwed: boolean): Offers {
  const status = Number(record.bill_status?.bill_status_id);
  const stands = status !== ARCHIVED && status !== DELETED;
  const takesMoney = isOwed && status !== DELETED;
  return {
    pay: takesMoney,
    journal: takesMoney,
    archive: stands,
    delete: stands,
    unarchive: status === ARCHIVED,
    undelete: status === DELETED,
    repeat: isActive(record),
    statement: true,
    sicknote: true,
  };
}

/**
 * The credit may come as a money text, so the currency sign is taken off before it is read.
 */
const centsOfMoneyText = (amount: Amount) => inCents(String(amount ?? '').replace(config.APP_CURRENCY, ''));

export function offersOfClaim(claim: ClaimData): Offers {
  const { cl_status: answer, bill_status: standing } = claim;
  // A claim of 500.00 with 300.00 paid and 150.00 credited leaves 5000 cents, so payment is still
  // offered.
  const owedCents =
    inCents(claim.Claim_amount) - inCents(claim.bill_paid_total) - centsOfMoneyText(claim.bill_credit_total);
  // Needs both a fitting answer and a bill status that is either missing or `REVERSIBLE`.
  const isReversible = /PRO|PRJ/.test(answer ?? '') && (!standing || Number(standing.bill_status_id) === REVERSIBLE);
  return {
    ...commonOffers(claim, owedCents > 0),
    reverse: isActive(claim) && isReversible,
    edit: isActive(claim) && !isDeleted(claim) && REJECTED.includes(answer ?? ''),
    movement: true,
  };
}

export function offersOfBill(bill: StoredBill): Offers {
  const { bill_total, bill_paid_total, bill_credit_total, bill_timestamp } = bill.bill_bill ?? {};
  const settledCents = inCents(bill_paid_total) + inCents(bill_credit_total);
  // Something must have been settled: a bill with a total of zero and no payment does not count as
  // settled, and still takes money.
  const isSettled = settledCents > 0 && settledCents >= inCents(bill_total);
  // Resubmitting is held back until the bill's stamp is more than a quarter of an hour away.
  return {
    ...commonOffers(bill, !isSettled),
    resubmit: isActive(bill) && isSchemeBill(bill) && !isDeleted(bill) && hoursFromNow(bill_timestamp) > 0.25,
  };
}

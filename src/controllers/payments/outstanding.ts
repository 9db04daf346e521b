/** What a payment may be set against: whose share, of which claim or account, up to which day. */

import type { Data } from '../../models';
import { sumOf } from '../../models/groups';
import type { NestedMembership } from '../../models/membership/records';
import { inCents } from '../../models/money/rounding';
import type { PayDraft } from '../../models/payments/records';
import { isSameId } from '../../utils';
import { datePartOf, isWholeDate } from '../../utils/Datetime';
import { figuresOf } from '../bills/billFigures';
import { numberOf } from '../bills/storedBill';
import type { Lines, PayLine, Side } from './allocation';
import type { Picked } from './PayNewAccount';

export type Level = 'claim' | 'account';

/** One claim or one account. */
export type Scope = { billUuid: string | undefined } | { accountUuid: string | undefined };

/** Whose share is paid. */
export const payerOf = (payment: PayDraft): Side => (payment.pay_new_medical_scheme ? 'scheme' : 'patient');

/** None for a payment over several accounts. */
export const accountOf = (payment: PayDraft) => payment.pay_new_account?.account_uuid;

const billOf = (payment: PayDraft) => payment.pay_new_bill?.bill_bill?.bill_uuid;

/** What is no date yet, as 01/12/2026, is no limit: the server might find nothing owed before it. */
export function endDateOf({ pay_new_pay_meta: meta }: PayDraft): string | undefined {
  const day = meta?.pay_meta_dos ?? '';
  return isWholeDate(day) ? day : undefined;
}

/** The balance query: for the picked claim, unless the whole account is asked for. */
export function liableOf(payment: PayDraft, level: Level = payment.pay_new_bill ? 'claim' : 'account'): Data<'Liable'> {
  return {
    liable_type: payerOf(payment) === 'scheme' ? 1 : 2,
    liable_level: level === 'claim' ? 1 : 2,
    liable_bill_uuid: level === 'claim' ? billOf(payment) : undefined,
    liable_account_uuid: accountOf(payment),
    liable_end_date: endDateOf(payment),
  };
}

/** The claim that it is for: not the picked one, once the balance of the whole account was taken. */
export const claimOf = (payment: PayDraft) =>
  Number((payment.pay_new_pay?.pay_liable ?? liableOf(payment)).liable_level) === 1 ? payment.pay_new_bill : undefined;

export const scopeOf = (payment: PayDraft): Scope =>
  claimOf(payment) ? { billUuid: billOf(payment) } : { accountUuid: accountOf(payment) };

export function openItemsQuery(payment: PayDraft, scope: Scope): Data<'BillItemList'> {
  return {
    ...('billUuid' in scope
      ? { bill_item_list_type: 'claim_liable', bill_item_list_bill_uuid: scope.billUuid }
      : { bill_item_list_type: 'account_liable', bill_item_list_account_uuid: scope.accountUuid }),
    bill_item_list_sub_type: `${payerOf(payment)}_liable`,
    bill_item_list_current_ctx: 0,
    bill_item_list_end_date: endDateOf(payment),
    bill_item_list_include_script_zero: true,
  };
}

/**
 * Whether the open items of the picked claim or account, up to the day, would list the line if it were among them. A line
 * of a correction may name it by its own number, or by the one that it keeps.
 */
export function isAmong(line: PayLine, { bill, account }: Picked, end?: string): boolean {
  const isPicked = bill
    ? [numberOf(bill), bill.bill_bill?.bill_id].some((number) => isSameId(line.pay_item_bill_id, number))
    : !!account?.account_uuid && line.pay_item_account_uuid === account.account_uuid;
  return isPicked && !(end && datePartOf(line.pay_item_timestamp) > end);
}

function isForScheme(bill: Data<'Bill'>, scheme?: NestedMembership): boolean {
  const { medical_scheme_admin_id: id, medical_scheme_admin: name } = bill.bill_medical_scheme ?? {};
  const { medical_scheme_admin: payer } = scheme ?? {};
  return isSameId(id, payer?.medical_scheme_admin_id) || (!!name && name === payer?.medical_scheme_admin_name);
}

const isOpenAtScheme = (bill: Data<'Bill'>) => figuresOf(bill).scheme > 0;

export const isOwedBy = (bill: Data<'Bill'>, scheme: NestedMembership): boolean =>
  isForScheme(bill, scheme) && isOpenAtScheme(bill);

/** The administrators that still owe on any of the bills. */
export const schemesOwing = (bills: readonly Data<'Bill'>[]): string[] =>
  bills.filter(isOpenAtScheme).flatMap((bill) => bill.bill_medical_scheme?.medical_scheme_admin || []);

/** A family that has changed schemes has claims at each. If none of the rows is the payer's, or known to be, all count. */
const ownOrAll = <T>(rows: readonly T[], isOwn: (row: T) => boolean) => (rows.some(isOwn) ? rows.filter(isOwn) : rows);

/** What the payer owes on the bills. A credit on one counts against the others. */
export function outstandingCents(bills: readonly Data<'Bill'>[], payment: PayDraft): number {
  const own = ownOrAll(bills, (bill) => isForScheme(bill, payment.pay_new_medical_scheme));
  return sumOf(own, (bill) => inCents(figuresOf(bill)[payerOf(payment)]));
}

/** Gives the lines of other schemes' claims an amount of 0, so that automatic allocation passes them over. */
export function withoutOthers(lines: Lines, bills: readonly Data<'Bill'>[], payment: PayDraft): PayLine[] {
  const claims = bills.filter((bill) => isForScheme(bill, payment.pay_new_medical_scheme));
  const own = ownOrAll(lines, (line) => claims.some((bill) => isAmong(line, { bill })));
  return lines.map((line) => (own.includes(line) ? line : { ...line, pay_item_total: 0 }));
}

/** What every list and paper of bills binds: a bill with its display fields. No bill is changed. */

import type { Data, Id } from '../../models';
import { withoutLocation } from '../../models/accounts/reference';
import type { StoredLine } from '../../models/bills/lines';
import type { ResponseLine } from '../../models/claims/lines';
import { sumOf } from '../../models/groups';
import { AGE_BUCKETS, ageBucketOf, sumByAge } from '../../models/money/ageBuckets';
import { escapeText, isFalse, isTrue, listIcon, shownIf } from '../../utils';
import { setFriendly } from '../../utils/Datetime';
import { type Amount, calculateBillTotals, inCents, money, moneyOfCents, percentChange } from '../../utils/money';
import { moneyTexts } from '../../utils/money/texts';
import { views } from '../../views';
import { fullNameOf } from '../accounts/people';
import { type Figures, figuresOf, less, type Side } from './billFigures';
import { titled } from './lineDisplay';
import { isSchemeBill, numberOf, type StoredBill, voidNote } from './storedBill';
import { toothText } from './teeth';

/** A stored bill or a converted draft; in a report also a payment, a journal or a remittance in the same shape. */
export interface ListedBill extends Omit<StoredBill, 'bill_item'> {
  /** A claim's are its response lines. */
  bill_item?: StoredLine[] | ResponseLine[];
  bill_dental_meta?: Data<'DentalMeta'>;
  bill_new_cache_uuid?: string;
  pay_id?: Id;
  journal_id?: Id;
  era_id?: Id;
  tmp_bill_transaction_description?: string;
}

export interface RowOptions {
  /** The bill's lines will stand beneath it, so the row names no diagnoses and teeth. */
  inclBillItem?: boolean;
  /** Adds that side's debt to the bucket of the bill's age. */
  debtType?: Side;
  /** A rate in per cent. */
  vat?: Amount;
  /** Whether `tmp_dos_or_sub` of a bill, and of a payment, is the date of service rather than that of capture. */
  useBillDos?: boolean;
  usePayDos?: boolean;
}

export const coloured = (text: string, colour: string) => `<span class="${colour}">${text}</span>`;
export const isCredit = (bill: ListedBill): boolean => !!(bill.pay_id || bill.journal_id || bill.era_id);

function identity(bill: ListedBill) {
  const { medical_scheme_admin: admin, medical_scheme_plan: plan = '' } = bill.bill_medical_scheme ?? {};
  return {
    tmp_scheme_admin: admin || '%stringz_privatebill_privatebill%',
    tmp_scheme_plan: plan,
    tmp_bill_uuid: escapeText(numberOf(bill)),
    tmp_account_uuid: withoutLocation(bill.bill_account?.account_uuid) ?? '',
    tmp_bill_full_name: escapeText(titled(fullNameOf(bill.bill_person))),
    tmp_bill_type_name: titled(bill.bill_type?.bill_type_name),
    tmp_bill_show_scheme: shownIf(isSchemeBill(bill)),
    tmp_bill_show_response_pending: shownIf(isSchemeBill(bill)),
    tmp_bill_show_privateclaim: shownIf(!isSchemeBill(bill)),
  };
}

function dates(bill: ListedBill, { useBillDos, usePayDos }: RowOptions) {
  const capturedAt = setFriendly(bill.bill_bill?.bill_timestamp, true);
  const [captured = ''] = capturedAt.split(' ');
  const served = setFriendly(bill.bill_meta?.bill_meta_dos) || captured;
  return {
    tmp_bill_timestamp: captured,
    tmp_bill_dos: served,
    tmp_bill_submission: capturedAt,
    tmp_bill_submission_no_ts: captured,
    tmp_dos_or_sub: (bill.pay_id ? usePayDos : useBillDos) ? served : captured,
  };
}

function amounts(bill: ListedBill, { total, scheme, patient, paid, journalled }: Figures, vat: Amount) {
  const { bill_bill: own, bill_claim: claim } = bill;
  const credit = isCredit(bill);
  return {
    tmp_bill_total: money(total),
    tmp_bill_scheme_liable: money(scheme),
    tmp_bill_patient_liable: money(patient),
    tmp_bill_pay_total: money(paid),
    tmp_bill_journal_total: money(journalled),
    tmp_bill_show_scheme_liable: shownIf(own?.bill_scheme_liable !== 0),
    tmp_bill_show_patient_liable: shownIf(claim?.claim_uuid ? patient : own?.bill_patient_liable !== 0),
    tmp_bill_show_bill_totals: shownIf(!claim?.claim_uuid),
    tmp_bill_show_claim_totals: shownIf(claim?.claim_uuid),
    tmp_bill_vat: money(percentChange(total, vat, true)),
    tmp_bill_sub_total: money(percentChange(total, vat)),
    tmp_bill_debit: money(credit ? 0 : total),
    tmp_bill_credit: money(credit ? total : paid + journalled),
    tmp_bill_credit_zero: money(credit ? total : 0),
    tmp_bill_balance: money(credit ? 0 : less(total, paid + journalled)),
  };
}

/** Only the bucket of the bill's age is filled. A debt of nothing shows as a plain 0. */
function ages(bill: ListedBill, owed: number) {
  const own = ageBucketOf(bill.bill_bill?.bill_timestamp);
  const debt = owed > 0 ? money(owed) : 0;
  const buckets = AGE_BUCKETS.map((bucket) => [`tmp_total_${bucket}`, bucket === own ? debt : ''] as const);
  return { ...Object.fromEntries(buckets), tmp_total_total: debt };
}

function details(bill: ListedBill, { inclBillItem }: RowOptions) {
  const codes = inclBillItem ? [] : (bill.bill_diagnosis ?? []).map((diagnosis) => diagnosis.diagnosis_code);
  const teeth = !inclBillItem && bill.bill_dental_meta;
  return {
    tmp_bill_diagnosis: codes.join(', '),
    tmp_bill_show_diagnosis_list: shownIf(codes.length),
    tmp_bill_dental_list: teeth ? toothText({ bill_item_dental_meta: [teeth] }) : '',
    tmp_bill_show_dental_list: shownIf(teeth),
  };
}

function resultOf(bill: ListedBill): string {
  if (!isSchemeBill(bill)) return '%stringz_app_privatepatientbill%';
  const result = escapeText(bill.bill_claim?.Claim_result);
  if (result) return result.includes('Rej') && !result.includes('Part') ? coloured(result, 'color-yellow') : result;
  if (bill.bill_claim?.claim_uuid) return '%stringz_app_awaitingresponse%';
  return coloured('%stringz_app_responsepending%', 'color-blue');
}

function status(bill: ListedBill, { scheme, patient }: Figures) {
  const result = bill.bill_claim?.Claim_result;
  const standing = bill.bill_status?.bill_status_name;
  // "Unarchived" and "undeleted" are a bill like any other.
  const note = standing && !standing.startsWith('un') ? ` ( ${escapeText(standing)} )` : '';
  const isGone = isFalse(bill.bill_bill?.bill_active) || isTrue(bill.bill_bill?.bill_archive);
  const settledColour = scheme === 0 && patient === 0 ? 'color-green' : '';
  return {
    tmp_bill_claim_status: resultOf(bill) + note,
    tmp_bill_void_note: voidNote(standing, result),
    tmp_status_color: result && !result.includes('Rej') ? 'color-blue' : 'color-dark-red',
    tmp_line_color: isGone ? 'color-dark-red' : settledColour,
  };
}

const labelled = (number: string, statusText: string, colour: string) => ({
  tmp_bill_uuid: coloured(number, colour),
  tmp_bill_claim_status: coloured(statusText, colour),
});

/** Of a draft. Materials don't count, as a stored bill has no list for them. */
export const isComplete = (bill: ListedBill) =>
  !!bill.bill_diagnosis?.length && !!(bill.bill_procedure?.length || bill.bill_medicine?.length);

function draft(bill: ListedBill) {
  return {
    ...(isComplete(bill)
      ? labelled('%stringz_incomplete_sendlater%', '%stringz_app_sendlaterclaim%', 'color-orange')
      : labelled('%stringz_incomplete_incomplete%', '%stringz_app_incompleteclaim%', 'color-dark-red')),
    tmp_bill_total: money(bill.bill_bill?.bill_total),
  };
}

export const isUnusable = (bill: ListedBill) =>
  (bill.bill_new_cache_uuid && !bill.bill_edit && !bill.bill_bill) || (bill.bill_cache_uuid && !bill.bill_person);

/** A draft without its patient or its account. What little is known of it helps the user to recognise it. */
function unusableDraft({ bill_account: account, bill_diagnosis: diagnoses, bill_meta: header }: ListedBill) {
  const known = [account?.account_uuid, diagnoses?.[0]?.diagnosis_code, header?.bill_meta_dos].filter(Boolean);
  return {
    ...labelled('%stringz_invalidclaim_invalidclaim%', '%stringz_invalidclaim_invalidclaim%', 'color-dark-red'),
    tmp_bill_full_name: `${escapeText(known.join(' '))} <br>( %stringz_app_openanddiscard% )`,
    tmp_scheme_admin: '',
    tmp_bill_dos: '',
    tmp_bill_submission: '',
    tmp_bill_total: '',
    tmp_bill_scheme_liable: '',
    tmp_bill_patient_liable: '',
    tmp_line_color: '',
  };
}

const ICON = listIcon(views.Image.claimIcon);

/** A new object, which may be described again. `index` is what its row hands to its handler. */
export function describeBill<B extends ListedBill>(bill: B, index = 0, options: RowOptions = {}) {
  const figures = figuresOf(bill);
  const isPayment = bill.tmp_bill_transaction_description === '%stringz_app_payment%';
  const display = Object.assign(
    {
      tmp_bill_array_index: index,
      tmp_bill_show_scheme_patient_liable: shownIf(!isPayment),
      tmp_bill_show_payment_color: isPayment ? 'color-green' : '',
      tmp_bill_item: '',
      tmp_svg_location: ICON,
      ...identity(bill),
      ...dates(bill, options),
      ...amounts(bill, figures, options.vat),
      ...details(bill, options),
      ...status(bill, figures),
    },
    options.debtType && ages(bill, figures[options.debtType]),
  );
  if (bill.bill_cache_uuid) Object.assign(display, draft(bill));
  if (bill.bill_repeat) display.tmp_bill_uuid = coloured('%stringz_repeatvisit_repeatvisit%', 'color-dark-red');
  if (isUnusable(bill)) Object.assign(display, unusableDraft(bill));
  return { ...bill, ...display };
}

/** What a totals row binds: money texts, and the number of bills. */
export function describeBillTotals(bills: readonly ListedBill[], vat?: Amount): Record<string, string | number> {
  const rows = bills.map((bill) => describeBill(bill));
  const { tmp_total_amount, ...sums } = calculateBillTotals(rows, vat);
  const paid = sumOf(bills, (bill) => figuresOf(bill).paid);
  return { tmp_total_amount, ...moneyTexts({ ...sums, tmp_total_pay_total: paid }) };
}

export function describeAgeTotals(bills: readonly ListedBill[], side: Side): Record<string, string> {
  const debts = bills.map((bill) => ({
    captured: bill.bill_bill?.bill_timestamp,
    cents: inCents(figuresOf(bill)[side]),
  }));
  const sums = Object.entries(sumByAge(debts));
  return Object.fromEntries(sums.map(([bucket, cents]) => [`tmp_total_${bucket}`, moneyOfCents(cents)]));
}

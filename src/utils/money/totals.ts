/** The totals under lists. Amounts are summed as they are, and each sum is rounded once. */
import { config } from '../../config';
import { type Prefixed, writeFields } from './prefixed';
import { type Amount, percentChange, roundToCents, sortOutRounding, toNumber } from './rounding';

/** An array, or an object whose values are the items. A missing list is an empty one. */
type List<T> = readonly T[] | Readonly<Record<string, T>> | null | undefined;
type Amounts<Name extends string> = { readonly [N in Name]?: Amount };
type Share = 'scheme_liable' | 'patient_liable';

type BillItem = Amounts<`bill_item_${'total' | Share | 'pay_total' | 'journal_total'}`>;
type AllocationLine = Amounts<'pay_item_total' | `tmp_pay_item_${Share}`>;
type ResponseLine = Amounts<
  'gross_amount' | 'Claimed_amount' | 'Pat_liable' | 'EraAmount' | 'bill_item_pay_total' | 'bill_item_journal_total'
>;

interface Advice extends Amounts<'era_total'> {
  era_uuid?: string | null;
}

interface Payment extends Amounts<'pay_total'> {
  pay_pay?: Amounts<'pay_total'> | null;
  pay_medical_scheme?: unknown;
}

interface Claim
  extends Amounts<'Gross_amount' | 'due_by_scheme' | 'due_by_patient' | `bill_paid_total_${Share}` | 'bill_era_total'> {
  claim_uuid?: string | null;
}

/** A stored bill, with the money texts that the bill list may have put on its row. */
interface BillRow
  extends Partial<Prefixed<'tmp_bill', Share | 'debit' | 'credit' | 'credit_zero' | 'balance', string>> {
  bill_bill?: Amounts<`bill_${'total' | Share}`> | null;
  bill_claim?: Claim | null;
}

function itemsOf<T>(list: List<T>): T[] {
  return Object.values(list ?? []);
}

function sum<T>(list: List<T>, amountOf: (item: T) => Amount): number {
  return itemsOf(list).reduce((total, item) => total + toNumber(amountOf(item)), 0);
}

function sumText<T>(list: List<T>, amountOf: (item: T) => Amount): string {
  return sortOutRounding(sum(list, amountOf));
}

function positive(amount: Amount): number {
  return Math.max(0, toNumber(amount));
}

/** Both amounts, even a negative one, as long as one of them is above zero. */
function combined(a: Amount, b: Amount): number {
  return positive(a) || positive(b) ? toNumber(a) + toNumber(b) : 0;
}

function fromMoneyText(text: string | undefined): Amount {
  return text ? text.slice(config.APP_CURRENCY.length) : undefined;
}

/** A new record of the type, holding the two share totals of the lists under the prefix. */
export function calculateLiableTotals<P extends string, R extends Partial<Prefixed<P, Share>>>(
  type: () => R,
  prefix: P,
  ...lists: List<BillItem>[]
): R & Prefixed<P, Share, string> {
  const items = lists.flatMap((list) => itemsOf(list));
  return writeFields(type(), prefix, {
    scheme_liable: sumText(items, (item) => item.bill_item_scheme_liable),
    patient_liable: sumText(items, (item) => item.bill_item_patient_liable),
  });
}

/** Sets on the target what the lines were paid and what remains of their shares. */
export function calculatePaymentTotals<T extends object, P extends string>(
  target: T,
  prefix: P,
  lines: List<AllocationLine>,
): T & Prefixed<P, 'total' | Share, number> {
  return writeFields(target, prefix, {
    total: roundToCents(sum(lines, (line) => line.pay_item_total)),
    scheme_liable: roundToCents(sum(lines, (line) => line.tmp_pay_item_scheme_liable)),
    patient_liable: roundToCents(sum(lines, (line) => line.tmp_pay_item_patient_liable)),
  });
}

/** Sets on the target the rows' total, their number, and the number of different advices among them. */
export function calculateEraTotals<T extends object, P extends string>(
  target: T,
  prefix: P,
  advices: List<Advice>,
): T & Prefixed<P, 'total' | 'total_items' | 'total_era', number> {
  const rows = itemsOf(advices);
  return writeFields(target, prefix, {
    total: roundToCents(sum(rows, (row) => row.era_total)),
    total_items: rows.length,
    total_era: new Set(rows.map((row) => row.era_uuid)).size,
  });
}

export function calculateResItemTotals(lines: List<ResponseLine>) {
  const total = (name: keyof ResponseLine) => sumText(lines, (line) => positive(line[name]));
  return {
    tmp_total_net_amount: total('gross_amount'),
    tmp_total_claimed_amount: total('Claimed_amount'),
    tmp_total_pat_liable: total('Pat_liable'),
    tmp_total_era_amount: total('EraAmount'),
    tmp_total_pay_total: total('bill_item_pay_total'),
    tmp_total_journal_total: total('bill_item_journal_total'),
    tmp_total_pay_total_combined: sumText(lines, (line) => combined(line.bill_item_pay_total, line.EraAmount)),
  };
}

export function calculateBillItemTotals(items: List<BillItem>) {
  const total = (name: keyof BillItem) => sumText(items, (item) => positive(item[name]));
  return {
    tmp_total_total: total('bill_item_total'),
    tmp_total_scheme_liable: total('bill_item_scheme_liable'),
    tmp_total_patient_liable: total('bill_item_patient_liable'),
    tmp_total_pay_total: total('bill_item_pay_total'),
    tmp_total_journal_total: total('bill_item_journal_total'),
    tmp_total_pay_total_combined: sumText(items, (item) =>
      combined(item.bill_item_pay_total, item.bill_item_journal_total),
    ),
  };
}

/** From the summaries alone, of which a claim's holds over that of the bill that it was made from. */
function summaryFiguresOf({
  bill_bill: bill,
  bill_claim: claim,
}: BillRow): Record<'total' | 'scheme' | 'patient', Amount> {
  if (!claim?.claim_uuid) {
    return { total: bill?.bill_total, scheme: bill?.bill_scheme_liable, patient: bill?.bill_patient_liable };
  }
  return {
    total: claim.Gross_amount,
    scheme: positive(
      toNumber(claim.due_by_scheme) - positive(claim.bill_paid_total_scheme_liable) - positive(claim.bill_era_total),
    ),
    patient: toNumber(claim.due_by_patient) - toNumber(claim.bill_paid_total_patient_liable),
  };
}

/** Each bill's VAT is rounded before it is summed. */
export function calculateBillTotals(bills: List<BillRow>, vatPercent?: Amount) {
  return {
    tmp_total_amount: itemsOf(bills).length,
    tmp_total_total: sumText(bills, (row) => summaryFiguresOf(row).total),
    tmp_total_scheme_liable: sumText(
      bills,
      (row) => fromMoneyText(row.tmp_bill_scheme_liable) ?? summaryFiguresOf(row).scheme,
    ),
    tmp_total_patient_liable: sumText(
      bills,
      (row) => fromMoneyText(row.tmp_bill_patient_liable) ?? summaryFiguresOf(row).patient,
    ),
    tmp_total_subtotal: sumText(bills, (row) => percentChange(summaryFiguresOf(row).total, vatPercent)),
    tmp_total_vat: sumText(bills, (row) => percentChange(summaryFiguresOf(row).total, vatPercent, true)),
    tmp_total_debit: sumText(bills, (row) => fromMoneyText(row.tmp_bill_debit)),
    tmp_total_credit: sumText(bills, (row) => fromMoneyText(row.tmp_bill_credit)),
    tmp_total_credit_zero: sumText(bills, (row) => fromMoneyText(row.tmp_bill_credit_zero)),
    tmp_total_balance: sumText(bills, (row) => fromMoneyText(row.tmp_bill_balance)),
  };
}

/** The scheme's and the patients' sums stay numbers, not rounded. */
export function calculatePayTotals(payments: List<Payment>) {
  const paid = (payment: Payment) => toNumber(payment.pay_pay?.pay_total) || payment.pay_total;
  return {
    tmp_total_items: itemsOf(payments).length,
    tmp_total_total: sumText(payments, paid),
    tmp_total_scheme_total: sum(payments, (payment) => (payment.pay_medical_scheme ? paid(payment) : 0)),
    tmp_total_patient_total: sum(payments, (payment) => (payment.pay_medical_scheme ? 0 : paid(payment))),
  };
}

/** Who can pay a stored bill, how much, and the payment that follows. Data in, data out. */

import type { Data } from '../../models';
import type { StoredLine } from '../../models/bills/lines';
import { roundToCents } from '../../utils/money';
import { liableOf } from '../payments/outstanding';
import { newPayMeta, payTypeAccount, payTypeMedical } from '../payments/paymentDetails';
import { less, owedOn, owedOnResponse, type Side } from './billFigures';
import { isSchemeBill, type StoredBill } from './storedBill';

/** What the claim screen shows. */
export interface Shown {
  /** Which of its two views it is. */
  type: string;
  /** On the bill view it has its lines, once they are drawn. */
  bill: StoredBill;
  claim?: Data<'Claims'>;
}

/** The amount that each side is offered. With two sides, the user chooses. */
export type Offer = Partial<Record<Side, number>>;

function offerOnClaim({ bill, claim = {} }: Shown): Offer {
  const lines = [claim.tmp_response_items, claim.claims_item].find((list) => list?.length);
  const unread = { scheme: roundToCents(bill.bill_bill?.bill_scheme_liable), patient: 0 };
  const { scheme, patient } = lines ? owedOnResponse(lines) : unread;
  const paid = claim.bill_paid_total_patient_liable ?? bill.bill_claim?.bill_paid_total_patient_liable;
  const due = less(bill.bill_claim?.due_by_patient, paid);
  // The summary may be a list's row from before the scheme answered, and need not have the journals taken off.
  if (scheme) return patient ? { scheme, patient: due > 0 ? Math.min(due, patient) : patient } : { scheme };
  return { patient: lines ? patient : due };
}

function offerOnBill({ bill }: Shown): Offer {
  const scheme = roundToCents(bill.bill_bill?.bill_scheme_liable);
  const patient = roundToCents(bill.bill_bill?.bill_patient_liable);
  const lines: StoredLine[] = bill.bill_item ?? [
    { bill_item_scheme_liable: scheme, bill_item_patient_liable: patient },
  ];
  if (!isSchemeBill(bill) || !owedOn(lines, (line) => line.bill_item_scheme_liable)) return { patient };
  return owedOn(lines, (line) => line.bill_item_patient_liable) ? { scheme, patient } : { scheme };
}

export const offerFor = (shown: Shown): Offer => (shown.type === 'Claims' ? offerOnClaim(shown) : offerOnBill(shown));

export const offersAnything = (shown: Shown): boolean => Object.values(offerFor(shown)).some((amount) => amount > 0);

/** A whole payment of today, which the payment screen allocates by itself. */
export function paymentFor(bill: StoredBill, side: Side, amount: number): Data<'PayNew'> {
  const isRemittance = side === 'scheme';
  const medical_scheme_admin = {
    medical_scheme_admin_id: bill.bill_medical_scheme?.medical_scheme_admin_id,
    medical_scheme_admin_name: bill.bill_medical_scheme?.medical_scheme_admin,
    medical_scheme_admin_active: true,
  };
  const payment = {
    pay_new_type: isRemittance ? payTypeMedical() : payTypeAccount(),
    pay_new_pay_meta: newPayMeta(isRemittance),
    pay_new_bill: bill,
    pay_new_account: bill.bill_account,
    pay_new_auto_allocate: true,
    pay_new_medical_scheme: isRemittance ? { medical_scheme_admin } : undefined,
  };
  return { ...payment, pay_new_pay: { pay_total: amount, pay_unallocated: amount, pay_liable: liableOf(payment) } };
}

/** Who can pay a stored bill, how much, and the payment that follows. Data in, data out. */
import type { Data } from '../../models';
import type { StoredLine } from '../../models/bills/lines';
import { utils } from '../../utils';
import { roundToCents } from '../../utils/Calculate';
import { less, owedOn, owedOnResponse, type Side } from './billFigures';
import { isSchemeBill, type StoredBill } from './storedBill';

/** What the claim screen shows. */
export interface Shown {
  /** Which of its two views it is. */
  type: string;
  /** On the bill view it has its lines, once they are drawn. */
  bill: StoredBill;
  claim?: Pick<Data<'Claims'>, 'tmp_response_items' | 'claims_item' | 'bill_paid_total_patient_liable'>;
}

/** The amount that each side is offered. With two sides, the user chooses. */
export type Offer = Partial<Record<Side, number>>;

function offerOnClaim({ bill, claim }: Shown): Offer {
  const lines = claim?.tmp_response_items ?? claim?.claims_item;
  if (!lines) return { scheme: roundToCents(bill.bill_bill?.bill_scheme_liable) };
  const { scheme, patient } = owedOnResponse(lines);
  const paid = claim?.bill_paid_total_patient_liable ?? bill.bill_claim?.bill_paid_total_patient_liable;
  const due = less(bill.bill_claim?.due_by_patient, paid);
  if (scheme) return patient ? { scheme, patient: due } : { scheme };
  return { patient: patient || due };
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

const PAYERS = {
  scheme: { id: 1, name: 'medical', method: 'Electronic Payment' },
  patient: { id: 2, name: 'private', method: 'Cash' },
};

const ONE_BILL = 1;

/** A whole payment of today, which the payment screen allocates by itself. */
export function paymentFor(bill: StoredBill, side: Side, amount: number): Data<'PayNew'> {
  const { id, name, method } = PAYERS[side];
  const pay_liable = {
    liable_type: id,
    liable_level: ONE_BILL,
    liable_bill_uuid: bill.bill_bill?.bill_uuid,
    liable_account_uuid: bill.bill_account?.account_uuid,
  };
  const medical_scheme_admin = {
    medical_scheme_admin_id: bill.bill_medical_scheme?.medical_scheme_admin_id,
    medical_scheme_admin_name: bill.bill_medical_scheme?.medical_scheme_admin,
    medical_scheme_admin_active: true,
  };
  return {
    pay_new_pay: { pay_total: amount, pay_unallocated: amount, pay_liable },
    pay_new_type: { pay_type_id: id, pay_type_name: name },
    pay_new_pay_meta: {
      pay_meta_pay_uuid: utils.uuid.generateTenDigUuid(),
      pay_meta_dos: utils.datetime.today(),
      pay_meta_method: method,
    },
    pay_new_bill: bill,
    pay_new_account: bill.bill_account,
    pay_new_auto_allocate: true,
    pay_new_medical_scheme: side === 'scheme' ? { medical_scheme_admin } : undefined,
  };
}

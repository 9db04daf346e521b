/** A claim's line, with the scheme's answer to it. */
import { BillItem } from '../bills/lines';
import { Diagnosis } from '../codes/records';
import { amount, count, id, list, text, type Values } from '../fields';

export const ResponseItems = {
  id: id,
  Uniqueid: id,
  Line_id: id,
  Line_number: id,
  c_or_m: text,
  /** Empty for a medicine or a material, which has a `Nappi_code`. */
  tariff_code: text,
  Nappi_code: text,
  Item_description: text,
  /** Each code is followed by "/". */
  ICD10_code: text,
  tr_startdate: text,
  tr_enddate: text,
  auth_number: text,
  quantity: amount,
  unit_type: text,
  response_code: text,
  net_amount: amount,
  Dispense_fee: amount,
  Container_fee: amount,
  Excess_time_fee: amount,
  Contract_fee: amount,
  Presc_copy_fee: amount,
  Presc_del_fee: amount,
  presc_call_out: amount,
  gross_amount: amount,
  /** What the scheme still owes. */
  Claimed_amount: amount,
  Discount_amount: amount,
  Over_charged_amount: amount,
  Pat_levy_amount: amount,
  MMAP: amount,
  Co_payment: amount,
  /** What the patient still owes. */
  Pat_liable: amount,
  Auth_pay_prov: amount,
  auth_reimbursement: amount,
  orig_status: text,
  lineref: text,
  /** Paid by remittance advice. */
  EraAmount: amount,
  bill_item_bill_timestamp: text,
  bill_item_name: text,
  bill_item_display: text,
  tmp_bill_item_audit_array_index: count,
};

/** A line as it is served: joined with the bill's own line, of which it keeps more than the record declares. */
export const ResponseLine = {
  ...ResponseItems,
  bill_item_id: id,
  bill_item_active: BillItem.bill_item_active,
  /** Without the remittance. */
  bill_item_pay_total: amount,
  bill_item_journal_total: amount,
  bill_item_era_total: amount,
  bill_item_diagnosis: list(Diagnosis),
  bill_item_dental_meta: BillItem.bill_item_dental_meta,
  bill_item_audit_list: BillItem.bill_item_audit_list,
  Rejection: text,
  Warning: text,
};

export type ResponseLine = Values<typeof ResponseLine>;

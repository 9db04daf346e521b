import { AccountHeader } from '../accounts/account';
import { Person } from '../accounts/person';
import { BillItem, StoredLine } from '../bills/lines';
import { Bill, billSummary } from '../bills/records';
import { amount, count, flag, id, list, nested, text, texts, type Values } from '../fields';
import { MedicalSchemeAdmin, NestedMedicalScheme } from '../membership/records';

/** An open line of a bill, as a payment, a journal or a movement handles it. */
export const PayItem = {
  /** The stored line's `bill_item_id`. */
  pay_item_id: id,
  pay_item_code: text,
  pay_item_name: text,
  pay_item_description: text,
  pay_item_instruction: text,
  pay_item_diagnosis: BillItem.bill_item_diagnosis,
  /** The two shares as they were open when the line was read. */
  pay_item_scheme_liable: amount,
  pay_item_patient_liable: amount,
  pay_item_active: flag,
  pay_item_account_uuid: text,
  pay_item_person: nested(Person),
  /** A movement's two new shares. */
  pay_item_total_scheme: amount,
  pay_item_total_patient: amount,
  pay_item_total: amount,
  /** Journalled together with a payment. */
  pay_item_total_journal: amount,
};

/** The line while it is being allocated, and in a draft: with what tells the user which one it is. */
export const PayLine = {
  ...PayItem,
  /** The date of service. */
  pay_item_timestamp: text,
  pay_item_bill_id: id,
  pay_item_type_description: text,
  pay_item_dental_meta: BillItem.bill_item_dental_meta,
};

export type PayLine = Values<typeof PayLine>;

/** 1 "medical" is a scheme's remittance, 2 "private" a patient's payment. */
const PayType = { pay_type_id: id, pay_type_name: text };

const PayMeta = {
  pay_meta_id: id,
  /** The payment's reference: free text. */
  pay_meta_pay_uuid: text,
  pay_meta_dos: text,
  pay_meta_method: text,
  pay_meta_active: flag,
};

/** What is outstanding up to a date. */
const Liable = {
  liable_id: id,
  /** Whose share: 1 the scheme's, 2 the patient's. */
  liable_type: id,
  /** 1 for a bill, 2 for an account, none for several accounts. */
  liable_level: id,
  liable_bill_uuid: text,
  liable_account_uuid: text,
  liable_end_date: text,
  liable_response: list(Bill),
  liable_active: flag,
};

/** A stored payment. Inside one in capture, only the three amounts and `pay_liable` are used. */
export const Pay = {
  pay_id: id,
  pay_total: amount,
  pay_unallocated: amount,
  pay_allocate: amount,
  /** Set when the row stands for a draft. */
  pay_cache_uuid: text,
  /** Who paid; none for a private payment. */
  pay_medical_scheme: nested(MedicalSchemeAdmin),
  pay_pay: nested({
    pay_id: id,
    pay_uuid: text,
    pay_total: amount,
    pay_unallocated: amount,
    pay_scheme_liable: amount,
    pay_patient_liable: amount,
    pay_timestamp: text,
  }),
  pay_type: nested({ ...PayType, pay_type_stringz_key: text }),
  pay_bill: nested(billSummary),
  pay_meta: nested(PayMeta),
  pay_account: nested(AccountHeader),
  pay_account_uuid: texts,
  pay_liable: nested(Liable),
  pay_person: nested(Person),
};

/** The payment in capture, and the request that stores it. */
const PayNew = {
  pay_new_id: id,
  pay_new_pay: nested(Pay),
  pay_new_type: nested(PayType),
  /** The paying scheme, of which only the administrator is set. */
  pay_new_medical_scheme: nested(NestedMedicalScheme),
  pay_new_allocate: list(PayItem),
  pay_new_pay_meta: nested(PayMeta),
  pay_new_bill: nested(Bill),
  pay_new_account: nested(AccountHeader),
  pay_new_auto_allocate: flag,
  pay_new_account_uuid: texts,
  /** The type of the lines' journal amounts, when there are any. */
  pay_new_journal_type: text,
  pay_new_location_id: id,
};

/** A payment saved for later keeps more than one that is posted. */
export const PayDraft = {
  ...PayNew,
  pay_new_allocate: list(PayLine),
  pay_new_cache_uuid: text,
  pay_new_trigger_pay_type: flag,
};

export type PayDraft = Values<typeof PayDraft>;

export const payments = {
  PayNew: { meta: { receipt: 'pay_new_id' }, ...PayNew },
  PayDraft,
  Pay,
  PayMeta,
  PayType,
  PayItem,
  Liable,
  PayTotal: { pay_total_total: amount, pay_total_liable: nested(Liable) },
  PaymentAdd: {
    payment_add_payment_id: id,
    payment_add_payment: nested(PayDraft),
    /** The payment may span accounts. */
    payment_add_multi: flag,
    payment_add_active: flag,
  },
  PayItemList: {
    meta: { key: ['pay_item_list_pay_uuid'] },
    pay_item_list_pay_uuid: text,
    pay_item_list_results: list(StoredLine),
    pay_item_list_current_ctx: count,
    pay_item_list_account_uuid: text,
    pay_item_list_type: text,
  },
};

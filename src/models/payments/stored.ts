/** Stored payments, journals and movements: their lists, searches and deletions. */
import { AccountHeader } from '../accounts/account';
import { Person } from '../accounts/person';
import { BillItem, StoredLine } from '../bills/lines';
import { Bill, billSummary } from '../bills/records';
import { Claims } from '../claims/records';
import { amount, count, flag, id, list, nested, setsState, text, type Values } from '../fields';
import { Pay, PayDraft, PayItem } from './records';

/** A stored payment as answers give it. Only reports bring its lines, each with what this payment put on it. */
export const PayRow = {
  ...Pay,
  pay_uuid: text,
  pay_timestamp: text,
  pay_type_id: id,
  pay_medical_scheme_admin_name: text,
  pay_item: list(StoredLine),
};

export type PayRow = Values<typeof PayRow>;

/** A row of the payment log: a stored payment, or with `pay_new_cache_uuid` one that was saved for later. */
const LoggedPay = { ...PayRow, ...PayDraft };

export type LoggedPay = Values<typeof LoggedPay>;

const JournalType = {
  journal_type_id: id,
  journal_type_description: text,
  /** Says what the type "Other" stands for. */
  journal_type_other_description: text,
  journal_type_active: flag,
};

const JournalMeta = { journal_meta_type: text, journal_meta_dos: text };

const Journal = {
  journal_id: id,
  journal_uuid: text,
  journal_total: amount,
  journal_blob: text,
  journal_timestamp: text,
  journal_dos: text,
  journal_active: flag,
  journal_type: nested(JournalType),
  journal_bill: nested(Bill),
};

/** A stored journal as answers give it. Only reports bring its lines. */
export const JournalRow = {
  journal_id: id,
  journal_journal: nested(Journal),
  journal_meta: nested({ ...JournalMeta, journal_meta_journal_uuid: text }),
  journal_account: nested(AccountHeader),
  journal_bill: nested(billSummary),
  journal_item: list(StoredLine),
};

export type JournalRow = Values<typeof JournalRow>;

const JournalItem = {
  /** The stored line's `bill_item_id`. */
  journal_item_id: id,
  journal_item_code: text,
  journal_item_name: text,
  journal_item_description: text,
  journal_item_instruction: text,
  journal_item_diagnosis: BillItem.bill_item_diagnosis,
  /** The two shares as they were open when the line was read. */
  journal_item_scheme_liable: amount,
  journal_item_patient_liable: amount,
  journal_item_active: flag,
  journal_item_total: amount,
};

const FinancialMovementMeta = { financial_movement_meta_dos: text };
const FinancialMovement = { financial_movement_claims: nested(Claims) };

export const storedPayments = {
  PayInfo: { pay_info_pay: nested(Pay) },
  PayDelete: { meta: setsState('PayNew'), pay_delete_pay_uuid: text, pay_delete_result: text },
  PayList: {
    pay_list_start_date: text,
    pay_list_end_date: text,
    pay_list_account_uuid: text,
    /** With the payments that were saved for later. */
    pay_list_cache: flag,
    pay_list_results: list(LoggedPay),
    pay_list_current_ctx: count,
  },
  PaymentFilter: {
    payment_filter_start_date: text,
    payment_filter_end_date: text,
  },
  PaymentSearch: {
    payment_search_criteria: text,
    payment_search_location_id: id,
    payment_search_payment_ref: text,
    payment_search_account_ref: text,
    payment_search_bill_ref: text,
    payment_search_results: list(PayRow),
    payment_search_current_ctx: count,
  },

  Journal,
  JournalType,
  JournalMeta,
  JournalItem,
  JournalItemList: {
    meta: { key: ['journal_item_list_journal_uuid'] },
    journal_item_list_journal_uuid: text,
    journal_item_list_results: list(StoredLine),
    journal_item_list_current_ctx: count,
    journal_item_list_account_uuid: text,
    journal_item_list_type: text,
  },
  JournalAdd: {
    meta: { receipt: 'journal_add_journal.journal_add_id' },
    journal_add_journal: nested({ ...Journal, journal_add_id: id }),
    journal_add_type: nested(JournalType),
    journal_add_bill: nested(Bill),
    journal_add_meta: nested(JournalMeta),
    journal_add_allocate: list({
      ...JournalItem,
      journal_item_account_uuid: text,
      journal_item_person: nested(Person),
    }),
  },
  JournalInfo: { journal_info_journal: nested(JournalRow) },
  JournalDelete: { meta: setsState('JournalAdd'), journal_delete_journal_uuid: text, journal_delete_result: text },
  JournalSearch: {
    journal_search_criteria: text,
    journal_search_account_uuid: text,
    journal_search_claim_number: text,
    journal_search_results: list(JournalRow),
    journal_search_current_ctx: count,
  },

  FinancialMovement,
  FinancialMovementMeta,
  FinancialMovementAdd: {
    meta: { ...setsState(), receipt: 'financial_movement_add_id' },
    financial_movement_add_id: id,
    financial_movement_add_financial_movement: nested(FinancialMovement),
    financial_movement_add_claims: nested(Claims),
    financial_movement_add_meta: nested(FinancialMovementMeta),
    /** The changed lines, each with its two new shares. */
    financial_movement_add_allocate: list(PayItem),
  },
};

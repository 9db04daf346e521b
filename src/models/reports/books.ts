/** The reports on what was booked in a period, and by whom. Each record is the criteria, the request and the answer. */
import { Person } from '../accounts/person';
import { amount, count, type Field, flag, id, list, nested, text, type Values } from '../fields';
import { context, ReportBill } from './rows';

/** What was acted on. Its kind is "mc_" and a word, and its reference is in the member named after that word. */
const Acted = {
  ...Person,
  meta_type_name: text,
  account_uuid: text,
  bill_uuid: text,
  /** The claim number. */
  bill_id: id,
  pay_uuid: text,
  journal_uuid: text,
  medical_scheme_plan_name: text,
  document_location: text,
};

export type Acted = Values<typeof Acted>;

const Action = {
  action_action: nested({ action_timestamp: text, action_description: text }),
  /** The user who acted. */
  action_person: nested(Person),
  action_type: nested({ action_type_name: text }),
  /** The screen on which it was done. */
  action_do: nested({ action_do_name: text }),
  action_child: nested(Acted),
  action_parent: nested(Acted),
  action_account: nested({ account_uuid: text }),
  action_bill: nested({ bill_id: id }),
};

export type Action = Values<typeof Action>;

/** True in the opening request. In its answer, and in every page's request, the number of entries; "true" for none. */
const entryCount: Field<number | string | true> = { kind: 'text' };

export const FinancialAmounts = {
  report_financial_status_opening_balance: amount,
  report_financial_status_bill_total: amount,
  /** The two shares are as they were billed, whoever has come to owe them since. */
  report_financial_status_bill_scheme_total: amount,
  report_financial_status_bill_patient_total: amount,
  report_financial_status_pay_total: amount,
  report_financial_status_pay_era_total: amount,
  report_financial_status_pay_scheme_total: amount,
  report_financial_status_pay_patient_total: amount,
  report_financial_status_journal_total: amount,
  report_financial_status_journal_writeoff_total: amount,
  report_financial_status_journal_credit_total: amount,
  report_financial_status_closing_balance: amount,
};

export type FinancialAmount = keyof typeof FinancialAmounts;

export const bookReports = {
  ReportTransaction: {
    report_transaction_ctx_data: context,
    report_transaction_start_date: text,
    report_transaction_end_date: text,
    /** The period and the days are those of service, not of capture. */
    report_transaction_dos: flag,
    report_transaction_practice_contact_id: id,
    /** The location's name. */
    report_transaction_pos: text,
    /** The bills come with their lines. */
    report_transaction_detailed: flag,
    report_transaction_bill: list(ReportBill),
    /** In the opening answer. */
    report_transaction_vat_percent: amount,
    report_transaction_vat: flag,
  },
  /** A request is for one page of one day. */
  ReportDailyAuditTrail: {
    report_daily_audit_trail_bill_list_current_ctx: count,
    report_daily_audit_trail_start_date: text,
    report_daily_audit_trail_end_date: text,
    report_daily_audit_trail_bill: list(ReportBill),
    report_daily_audit_trail_location_id: id,
    report_daily_audit_trail_practice_contact_id: id,
  },
  ReportUserLog: {
    report_user_log_ctx_data: entryCount,
    report_user_log_start_date: text,
    report_user_log_end_date: text,
    report_user_log_current_ctx: count,
    report_user_log_log: list(Action),
  },
  ActionList: {
    meta: { key: ['action_list_account_uuid'] },
    action_list_account_uuid: text,
    action_list_result: list(Action),
  },
  ReportFinancialStatus: {
    report_financial_status_location_id: id,
    report_financial_status_practice_contact_id: id,
    report_financial_status_start_date: text,
    report_financial_status_end_date: text,
    ...FinancialAmounts,
    report_financial_status_vat_percent: amount,
    report_financial_status_vat: flag,
  },
};

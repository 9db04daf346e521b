/** The reports that are gathered in batches. Each record is the criteria, the request and the answer. */
import { Bill, BillNew } from '../bills/records';
import { amount, flag, id, idOrIds, list, nested, text, texts, type Values } from '../fields';
import { JournalRow, PayRow } from '../payments/stored';
import { practice } from '../practice/records';
import { Employee } from '../shell/records';
import { context, EraRow, ReportBill } from './rows';

/** A row that may be of any kind. Its `bill_id`, `pay_id`, `journal_id` or `era_id` tells which. */
export const Transaction = { ...ReportBill, ...PayRow, ...JournalRow, ...EraRow };

export type Transaction = Values<typeof Transaction>;

export const batchedReports = {
  /** Not asked for: the EDI log hands over the rows that it has. */
  ReportEdiLog: {
    /** Stored bills and drafts. */
    report_edi_log_bill: list({ ...Bill, ...BillNew }),
    report_edi_log_practice: Employee.employee_employer,
    report_edi_log_start_date: text,
    report_edi_log_end_date: text,
  },
  ReportDaySummary: {
    /** A key is "BIL", "PAY" or "ERA" and the row's uuid. */
    report_day_summary_ctx_data: context,
    report_day_summary_start_date: text,
    report_day_summary_end_date: text,
    /** The rows come with their lines. */
    report_day_summary_detailed: flag,
    /** A summary of claims; else one of payments. */
    report_day_summary_is_claims: flag,
    report_day_is_scheme_claims: flag,
    report_day_is_private_claims: flag,
    report_day_is_era_payments: flag,
    report_day_is_scheme_payments: flag,
    report_day_is_private_payments: flag,
    report_day_summary_location_id: id,
    report_day_summary_practice_contact_id: id,
    report_day_summary_era_pay: list(EraRow),
    report_day_summary_bill: list(ReportBill),
    report_day_summary_pay: list(PayRow),
  },
  ReportAccountStatement: {
    meta: { key: ['report_account_statement_account_uuid', 'report_account_statement_ctx_data'] },
    report_account_statement_ctx_data: context,
    report_account_statement_detailed: flag,
    report_account_statement_include_payments: flag,
    report_account_statement_include_journals: flag,
    /** Leaves out what is settled. */
    report_account_statement_outstanding: flag,
    report_account_statement_account_uuid: text,
    report_account_statement_dependent_person_id: id,
    report_account_statement_start_date: text,
    report_account_statement_end_date: text,
    /** Claims, payments and journals. */
    report_account_statement_bill: list(Transaction),
    /** In the opening answer. */
    report_account_statement_bank_detail: nested(practice.BankDetail),
  },
  ReportAgeAnalysis: {
    /** A key is a bill's uuid. */
    report_age_analysis_ctx_data: context,
    report_age_analysis_date: text,
    /** What the patients owe, by account. Else what the schemes owe, by administrator. */
    report_age_analysis_account: flag,
    report_age_analysis_detailed: flag,
    report_age_analysis_is_current: flag,
    report_age_analysis_is_30: flag,
    report_age_analysis_is_60: flag,
    report_age_analysis_is_90: flag,
    report_age_analysis_is_120: flag,
    report_age_analysis_location_id: id,
    report_age_analysis_practice_contact_id: id,
    /** Never filled: the opening request sends it empty. */
    report_age_analysis_claims: list(Bill),
    report_age_analysis_bill: list(Bill),
  },
  ReportTransactionAge: {
    report_transaction_age_location_id: id,
    report_transaction_age_practice_contact_id: id,
    report_transaction_age_date: text,
    /** A key is a bill's uuid. */
    report_transaction_age_ctx_data: context,
    report_transaction_age_detailed: flag,
    /** Never filled: the opening request sends it empty. */
    report_transaction_age_claims: list(Bill),
    report_transaction_age_bill: list(Bill),
  },
  ReportTransactionMonth: {
    report_transaction_month_ctx_data: context,
    report_transaction_month_start_date: text,
    report_transaction_month_end_date: text,
    /** Claims go by their date of service, not by that of their capture. */
    report_transaction_month_dos: flag,
    report_transaction_month_pay_dos: flag,
    /** "SELF" is the practice's own doctor. */
    report_transaction_month_practice_contact_id: idOrIds,
    report_transaction_month_location_id: idOrIds,
    report_transaction_month_services: flag,
    report_transaction_month_payments: flag,
    report_transaction_month_journals: flag,
    report_transaction_month_era: flag,
    report_transaction_month_detailed: flag,
    report_transaction_month_services_scheme: flag,
    report_transaction_month_services_private: flag,
    /** Administrators. */
    report_transaction_month_scheme: idOrIds,
    /** Claims, payments, journals and remittances. */
    report_transaction_month_bill: list(Transaction),
    /** In the opening answer: the procedure codes that count as consultations. */
    report_transaction_month_cons: texts,
    report_transaction_month_vat: flag,
    /** In the opening answer. */
    report_transaction_month_bank_detail: nested(practice.BankDetail),
  },
  ReportAgeAnalysisAccount: {
    meta: { key: ['report_age_analysis_account_account', 'report_age_analysis_account_ctx_data'] },
    report_age_analysis_account_ctx_data: context,
    /** The account's reference. */
    report_age_analysis_account_account: text,
    report_age_analysis_account_bill: list(Bill),
    /** In the opening answer. */
    report_age_analysis_account_total_billed: amount,
  },
};

/** The reports that are gathered in batches. Each record is the criteria, the request and the answer. */
import { Bill } from '../bills/records';
import { amount, flag, id, list, nested, text, type Values } from '../fields';
import { JournalRow, PayRow } from '../payments/stored';
import { practice } from '../practice/records';
import { context, EraRow, ReportBill } from './rows';

/** A row that may be of any kind. Its `bill_id`, `pay_id`, `journal_id` or `era_id` tells which. */
export const Transaction = { ...ReportBill, ...PayRow, ...JournalRow, ...EraRow };

export type Transaction = Values<typeof Transaction>;

export const batchedReports = {
  ReportDaySummary: {
    /** A key is "BIL", "PAY" or "ERA" and the row's uuid. */
    report_day_summary_ctx_data: context,
    report_day_summary_start_date: text,
    report_day_summary_end_date: text,
    /** The rows come with their lines. */
    report_day_summary_detailed: flag,
    /** Else it is a summary of payments. */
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
  ReportAgeAnalysisAccount: {
    report_age_analysis_account_ctx_data: context,
    /** The account's reference. */
    report_age_analysis_account_account: text,
    report_age_analysis_account_bill: list(Bill),
    /** In the opening answer. */
    report_age_analysis_account_total_billed: amount,
  },
};

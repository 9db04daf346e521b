/** The reads that follow many claims at once. A location goes by its name, and a doctor by practice number. */
import { Bill } from '../bills/records';
import { amount, count, type Field, flag, id, list, text, type Values } from '../fields';
import { Claims } from './records';

const PendingClaim = {
  practice_number: text,
  practice_name: text,
  bill_id: id,
  bill_edit: Bill.bill_edit,
  bill_scheme_liable: amount,
  /** One of `PENDING_STATES`. */
  bill_status: text,
  bill_timestamp: text,
  claims_response_pending_timestamp: text,
  account_uuid: text,
  person_title: text,
  person_first_name: text,
  person_last_name: text,
  person_id_number: text,
};

export type PendingClaim = Values<typeof PendingClaim>;

export const PENDING_STATES = { unsent: '%stringz_app_waitingtosend%', sent: '%stringz_app_awaitingresponse%' };

const ClaimsOfDay = {
  report_claims_totals_total: count,
  report_claims_totals_time_received: text,
  report_claims_totals_amount: amount,
  report_claims_totals_medical_aid_liable: amount,
  report_claims_totals_patient_liable: amount,
};

export type ClaimsOfDay = Values<typeof ClaimsOfDay>;

/** By the day received, then by the name of the claim type. */
export type ByDayAndType<T> = Record<string, Record<string, T>>;

export interface LiableOfType {
  report_claims_types_totals_total_medical_aid_liable?: number;
}

const byDayAndType = <T>(): Field<ByDayAndType<T>> => ({ kind: 'nested', members: {} });

export const claimsTracker = {
  ClaimsResponsePendingList: {
    claims_response_pending_list_results: list(PendingClaim),
    claims_response_pending_list_current_ctx: count,
  },
  ClaimsList: {
    claims_list_start_date: text,
    claims_list_end_date: text,
    claims_list_location: text,
    claims_list_att_doc: text,
    claims_list_results: list(Claims),
    claims_list_current_ctx: count,
    /** Asks only whether there is any claim. */
    claims_list_ctx_data: flag,
    claims_list_show_outstanding: flag,
    claims_list_show_payments: flag,
  },
  /** The tracker's form. It is never sent. */
  ClaimsTracker: { claims_tracker_start_date: text, claims_tracker_end_date: text },
  ReportClaimsTotals: {
    report_claims_totals_start_date: text,
    report_claims_totals_end_date: text,
    report_claims_totals_location: text,
    report_claims_totals_att_doc: text,
    report_claims_totals_results: list(ClaimsOfDay),
    ...ClaimsOfDay,
  },
  /** It has no doctor, and so covers all. */
  ReportClaimsTypesTotals: {
    report_claims_types_totals_start_date: text,
    report_claims_types_totals_end_date: text,
    report_claims_types_totals_location: text,
    report_claims_types_totals_results: byDayAndType<LiableOfType>(),
    report_claims_types_totals_time_received: text,
    report_claims_types_totals_type: text,
    report_claims_types_totals_status: text,
  },
  ReportClaimsTypes: {
    report_claims_types_start_date: text,
    report_claims_types_end_date: text,
    report_claims_types_location: text,
    report_claims_types_att_doc: text,
    /** Numbers of claims. */
    report_claims_types_results: byDayAndType<number>(),
    report_claims_types_time_received: text,
    report_claims_types_type: text,
    report_claims_types_status: text,
  },
};

import { Bill, BillNew } from '../bills/records';
import { amount, count, flag, id, list, nested, repeatable, setsState, text, texts } from '../fields';
import { PayDraft } from '../payments/records';
import { ResponseItems, ResponseLine } from './lines';

/** A scheme bill as the switch holds it. Asked for by `Uniqueid`, and answered as a list of one. */
export const Claims = {
  id: id,
  datetime_received: text,
  /** The key of every request about the claim. */
  Uniqueid: id,
  Practice_number: text,
  regnum: text,
  /** Begins with sevens that the switch adds, and is shown without them. */
  claim_number: id,
  Status: text,
  Date_time: text,
  Claim_amount: amount,
  Processed_amount: amount,
  Claim_Type: text,
  med_number: text,
  Action: text,
  Med_resp: text,
  Tar_resp: text,
  Routing_code: text,
  benifit_type: text,
  returned_to_PMA: text,
  Sent_back: text,
  /** The switch's code, such as "PRO". Unset, as is its description, until the scheme has answered. */
  cl_status: text,
  vorla_inv_no: text,
  price: amount,
  responses: text,
  orig_status: text,
  FailureReason: text,
  Auto_Resubmit: text,
  Auto_Resubmit_Count: text,
  tiMarkedForSubmission_M: text,
  tiMarkedForSubmission_T: text,
  swRef: text,
  SubmitST: text,
  ReceiveST: text,
  ZephraVersion: text,
  DBVersion: text,
  EraCaptureDate: text,
  EraReference: text,
  EraPaymentDate: text,
  EraReturned: text,
  EraMarkedForSubmission: text,
  isERABillingExecuted: text,
  Vorla_Inv_No_ERA: text,
  Warning: texts,
  claim_status_type_description: text,
  Scheme_name: text,
  Plan_name: text,
  Pat_inits: text,
  Pat_firstnames: text,
  Pat_Surname: text,
  Pat_dep_no: text,
  Pat_DOB: text,
  Pat_Gender: text,
  Pat_id: text,
  Member_medaid_code: text,
  date_of_service: text,
  Prescribing_doctor_number: text,
  Doctor_name: text,
  bill_era_total: amount,
  bill_era_total_scheme_liable: amount,
  bill_paid_total_scheme_liable: amount,
  bill_paid_total_patient_liable: amount,
  bill_paid_total: amount,
  bill_credit_total_scheme_liable: amount,
  bill_credit_total_patient_liable: amount,
  /** A number, or a money text once a list has drawn it. */
  bill_credit_total: amount,
  bill_status: Bill.bill_status,
  bill_account: Bill.bill_account,
  bill_person: Bill.bill_person,
  account_uuid: text,
  /** Never served: the claim view keeps here the lines that it has loaded. */
  claims_item: list(ResponseLine),
  bill_meta: Bill.bill_meta,
  bill_diagnosis: Bill.bill_diagnosis,
  /** The lines as served with the claim. */
  tmp_response_items: list(ResponseLine),
  Member_PMA_acc_code: text,
  bill_uuid: text,
  bill_id: id,
  medical_scheme_admin_id: id,
};

// Where a request's fields begin with `claims_` and its answer's with `claim_`, that is the server's spelling.
export const claims = {
  Claims: { meta: { key: ['Uniqueid'], isList: true } as const, ...Claims },
  ResponseItems,
  ResponseItemsList: {
    meta: { key: ['response_items_list_unique_id'] },
    response_items_list_unique_id: id,
    response_items_list_results: list(ResponseLine),
    response_items_list_current_ctx: count,
  },
  /** Asked for without a field, and answered as the list of all. */
  ClaimStatusType: {
    meta: { isList: true } as const,
    claim_status_type_id: id,
    claim_status_type_code: text,
    claim_status_type_description: text,
  },

  /** The status is "PRO" when the claim was reversed, and empty while the scheme has not said. */
  ClaimsReverse: { meta: repeatable, claims_reverse_claims_uuid: id, claim_reverse_response_status: text },
  ClaimsDelete: { meta: setsState(), claims_delete_claims_uuid: id, claims_delete_response_status: text },
  ClaimsUndelete: { meta: setsState(), claims_undelete_claims_uuid: id, claims_undelete_response_status: text },
  ClaimsResubmit: {
    meta: repeatable,
    claims_resubmit_bill_uuid: text,
    claims_resubmit_claims_uuid: id,
    claim_resubmit_result: nested(BillNew),
  },
  /** Read, not written: the answer has the JSON of a `BillNew` that will replace the claim's bill. */
  ClaimsEdit: {
    meta: { key: ['claims_edit_claims_uuid'] },
    claims_edit_claims_uuid: id,
    claim_edit_bill_new: text,
    claim_edit_response_status: text,
  },
  EraHideNew: { meta: setsState(), era_hide_new_bill_item_id: id, era_hide_new_bill_item_era_total: amount },

  /** The type is 1 for bills and 2 for payments. A request has only its list. */
  BulkSubmit: { bulk_submit_bill: list(BillNew), bulk_submit_pay: list(PayDraft), bulk_submit_type_id: id },
  BulkResubmit: {
    meta: repeatable,
    bulk_resubmit_bill: list(Bill),
    bulk_resubmit_pay: list(PayDraft),
    bulk_resubmit_type_id: id,
  },

  EdiSearch: {
    edi_search_criteria: text,
    edi_search_location_id: id,
    edi_search_claim_number: text,
    edi_search_account_ref: text,
    edi_search_results: list(Bill),
    edi_search_current_ctx: count,
    /** The ids of the employers to which the answer belongs. */
    edi_search_token: texts,
  },
  EdiFilter: {
    edi_filter_start_date: text,
    edi_filter_end_date: text,
    edi_filter_dos: flag,
    edi_filter_all: flag,
    edi_filter_results: list({}),
    edi_filter_results_count: count,
    edi_filter_location_id: id,
    edi_filter_practice_contact_id: id,
    edi_filter_practice_incl_delete: flag,
    edi_filter_state: text,
    edi_filter_admin: text,
    edi_filter_status: text,
    edi_filter_skip_validation: flag,
  },
};

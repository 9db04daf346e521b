import { Account, AccountHeader } from '../accounts/account';
import { PatientEmployer } from '../accounts/employers';
import { ResponseLine } from '../claims/lines';
import { Diagnosis } from '../codes/records';
import { amount, count, type Field, flag, id, list, nested, nestedOrText, setsState, text } from '../fields';
import { DependantPerson, DependantRow, MedicalScheme } from '../membership/records';
import { Practice } from '../practice/records';
import { BillItem, DentalMeta, Modifier, StoredLine } from './lines';

/** A bill's header. Exactly one of the three places is true: rooms, hospital or clinic. */
export const BillMeta = {
  bill_meta_bill_uuid: text,
  /** The practice number, a blank and the surname. */
  bill_meta_ref_doc: text,
  /** One of the practice's doctors, or one typed in by hand as the referring doctor is. */
  bill_meta_att_doc: nestedOrText(Practice),
  bill_meta_pre_auth: text,
  bill_meta_lab_ref: text,
  bill_meta_is_rooms: flag,
  bill_meta_is_hosp: flag,
  bill_meta_is_clinic: flag,
  bill_meta_is_acute: flag,
  bill_meta_dos: text,
  bill_meta_pos: text,
  bill_meta_pos_id: id,
};

/** The id tells a claim (1) from a private bill (2); the name "wca" marks a claim for an injury on duty. */
export const BillType = { bill_type_id: id, bill_type_name: text };

/** A bill's own identity and figures. */
export const billSummary = {
  bill_id: id,
  bill_uuid: text,
  bill_timestamp: text,
  bill_total: amount,
  bill_scheme_liable: amount,
  bill_patient_liable: amount,
  bill_paid_total: amount,
  bill_credit_total: amount,
  bill_active: flag,
  bill_archive: flag,
};

/** What is due by a side is what it still owes and what it has paid, together. */
const claimSummary = {
  bill_id: id,
  claim_uuid: text,
  Uniqueid: id,
  Claim_result: text,
  due_by_scheme: amount,
  due_by_patient: amount,
  bill_paid_total_scheme_liable: amount,
  bill_paid_total_patient_liable: amount,
  bill_era_total: amount,
  Gross_amount: amount,
  tmp_response_items: list(ResponseLine),
};

/** The stored bill that another replaces. */
const billEdit = { bill_edit_bill_id: id, bill_id: id };

/** The bill in progress, and the request that stores it. */
export const BillNew = {
  bill_new_id: id,
  bill_new_bill: nested(billSummary),
  bill_new_bill_meta: nested(BillMeta),
  bill_new_type: nested(BillType),
  bill_new_account: nested(AccountHeader),
  /** The patient. */
  bill_new_account_dependent: nested(DependantPerson),
  /** The patient again, when a scheme covers them. */
  bill_new_medical_dependent: nested(DependantPerson),
  bill_new_medical_scheme: nested(MedicalScheme),
  bill_new_diagnosis: list(Diagnosis),
  bill_new_procedure: list(BillItem),
  bill_new_material: list(BillItem),
  bill_new_medicine: list(BillItem),
  bill_new_claim: nested(claimSummary),
  bill_new_claims: list({}),
  bill_new_response_header: nested({ Claim_result: text }),
  /** The appointment from which the bill was started. */
  bill_new_schedule: id,
  /** The draft from which the bill was resumed. */
  bill_new_cache_uuid: text,
  bill_new_bill_repeat: flag,
  /** On a claim for an injury on duty only. */
  bill_new_patient_employer: nested(PatientEmployer),
  /** The user has confirmed a bill that the server took for a duplicate. */
  bill_new_duplicate: flag,
  /** On a draft under script zero: the procedures' total. */
  bill_new_total_display: amount,
  bill_new_script_zero: flag,
  bill_new_bill_edit: nested(billEdit),
  /** True of a bill that was resumed from a draft. */
  bill_new_trigger_bill_type: flag,
  /** "true" from a test build. In the answer, the path of the server's test output. */
  bill_new_test: text,
  response_status: text,
  claim_number: id,
  Uniqueid: id,
  /** New for every post, and echoed by its answer. */
  bill_new_request_uuid: text,
};

/** A stored bill, or a bill in progress in the shape of one. */
export const Bill = {
  bill_id: id,
  bill_uuid: text,
  bill_status: nested({
    bill_status_id: id,
    bill_status_name: text,
    bill_status_stringz_key: text,
    meta_timestamp: text,
  }),
  bill_meta: nested(BillMeta),
  bill_scheme_liable: amount,
  bill_patient_liable: amount,
  /** The JSON of the `BillNew` that was posted. In a query, "true" asks for it. */
  bill_blob: text,
  bill_timestamp: text,
  bill_active: flag,
  bill_archive: flag,
  bill_bill: nested(billSummary),
  bill_type: nested({ ...BillType, bill_type_stringz_key: text }),
  bill_account: nested({ ...AccountHeader, account_status: Account.account_status }),
  bill_person: nested(DependantPerson),
  bill_medical_scheme_dependent: nested(DependantPerson),
  bill_medical_scheme_dependent_main: nested(DependantRow),
  bill_medical_scheme: nested(MedicalScheme),
  bill_claim: nested(claimSummary),
  bill_diagnosis: list(Diagnosis),
  bill_procedure: list(BillItem),
  bill_medicine: list(BillItem),
  bill_edit: nested(billEdit),
  bill_script_zero: flag,
  bill_item: list(StoredLine),
  /** Set when the row stands for a draft. */
  bill_cache_uuid: text,
  bill_repeat: flag,
  bill_total: amount,
  /** In a query: the bill of the claim with this unique id. */
  bill_claim_uuid: text,
};

const auditedLines: Field<StoredLine[] | ResponseLine[]> = {
  kind: 'list',
  members: { ...StoredLine, ...ResponseLine },
};

export const bills = {
  BillNew: { ...BillNew, meta: { receipt: 'bill_new_id', attemptId: 'bill_new_request_uuid' } },
  BillMeta,
  BillItem,
  BillType,
  Bill: { meta: { key: ['bill_uuid', 'bill_claim_uuid'], isList: true } as const, ...Bill },
  Modifier,
  DentalMeta,
  BillList: {
    /** One bill, or those of one account, person or dependant. The practice's own are listed once they are counted. */
    meta: {
      key: [
        'bill_list_bill_uuid',
        'bill_list_account_uuid',
        'bill_list_person_id',
        'bill_list_medical_scheme_dependent_id',
        'bill_list_results_count',
      ],
    },
    bill_list_start_date: text,
    bill_list_end_date: text,
    /** The range applies to the date of service rather than that of capture. */
    bill_list_dos: flag,
    bill_list_batch: flag,
    bill_list_account_uuid: text,
    bill_list_medical_scheme_dependent_id: id,
    bill_list_person_id: id,
    bill_list_bill_status: text,
    bill_list_cache: flag,
    bill_list_delete: flag,
    /** Stored bills, and drafts as the bills in progress that they are. Only a draft has `bill_new_cache_uuid`. */
    bill_list_results: list({ ...Bill, ...BillNew }),
    bill_list_current_ctx: count,
    bill_list_location_id: id,
    bill_list_practice_contact_id: id,
    bill_list_strict_doctor_filter: flag,
    bill_list_resubmissions: flag,
    bill_list_results_count: count,
    bill_list_bill_uuid: text,
    bill_list_practice_id: text,
    bill_list_type: text,
    bill_list_state: text,
    /** The practice to which the answer belongs. */
    bill_list_token: id,
  },
  BillItemList: {
    meta: { key: ['bill_item_list_bill_uuid', 'bill_item_list_account_uuid'] },
    bill_item_list_bill_uuid: text,
    bill_item_list_results: list(StoredLine),
    bill_item_list_current_ctx: count,
    bill_item_list_account_uuid: text,
    bill_item_list_type: text,
    bill_item_list_sub_type: text,
    bill_item_list_end_date: text,
    bill_item_list_include_script_zero: flag,
  },
  /** Asked for a claim, the rows are response lines; asked for a bill, its own. Each has its audit entries. */
  BillItemAuditList: {
    meta: { key: ['bill_item_audit_list_claim_unique_id', 'bill_item_audit_list_bill_unique_id'] },
    bill_item_audit_list_claim_unique_id: id,
    bill_item_audit_list_bill_unique_id: text,
    bill_item_audit_list_result: auditedLines,
    bill_item_audit_list_current_ctx: count,
    bill_item_audit_list_skip_lazy: flag,
  },
  BillItemDelete: { meta: setsState(), bill_item_delete_bill_item_id: id },
  BillItemUndelete: { meta: setsState(), bill_item_undelete_bill_item_id: id },
  BillArchive: { meta: setsState(), bill_archive_bill_uuid: text, bill_archive_result: text },
  BillDelete: { meta: setsState(), bill_delete_bill_uuid: text, bill_delete_result: text },
  BillUnarchive: { meta: setsState(), bill_unarchive_bill_id: id, bill_unarchive_response_status: text },
  BillUndelete: { meta: setsState(), bill_undelete_bill_id: id, bill_undelete_response_status: text },
  AccountBill: {
    meta: { key: ['account_bill_account_uuid'] },
    account_bill_account: nested(Account),
    account_bill_account_uuid: text,
    account_bill_result: count,
  },
  BillHistory: {
    bill_history_account_uuid: text,
    /** With the drafts. */
    bill_history_bill_cache: flag,
    /** With the deleted and the archived bills. */
    bill_history_delete: flag,
  },
  AttDoc: { att_doc_id: id, att_doc_practice_number: text, att_doc_surname: text, att_doc_active: flag },
  RefDoc: { ref_doc_id: id, ref_doc_practice_number: text, ref_doc_surname: text, ref_doc_active: flag },
};

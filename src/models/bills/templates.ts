/** A bill template: diagnoses and lines under a name, without amounts. */
import { Account } from '../accounts/account';
import { Diagnosis } from '../codes/records';
import { count, flag, id, list, nested, setsState, text } from '../fields';
import { BillItem } from './lines';
import { BillNew } from './records';

const BillTemplate = {
  bill_template_id: id,
  bill_template_name: text,
  bill_template_diagnosis: list(Diagnosis),
  bill_template_procedure: list(BillItem),
  bill_template_medicine: list(BillItem),
  bill_template_material: list(BillItem),
  bill_template_active: flag,
};

export const billTemplates = {
  BillTemplate,
  /** What the capture screen is opened with, for a bill or for a template. */
  BillInfo: {
    /** There is none in template mode. */
    bill_info_account: nested(Account),
    /** The bill to continue. One without a header is replaced by a new bill. */
    bill_info_bill: nested(BillNew),
    /** Only the diagnoses and lines are edited, without their amounts. */
    bill_info_template_mode: flag,
    bill_info_template: nested(BillTemplate),
    bill_info_submitting: flag,
  },
  BillTemplateList: {
    bill_template_list_practice_id: text,
    bill_template_list_result: list(BillTemplate),
    bill_template_list_current_ctx: count,
  },
  BillTemplateNew: {
    bill_template_new_name: text,
    bill_template_new_diagnosis: list(Diagnosis),
    bill_template_new_procedure: list(BillItem),
    bill_template_new_medicine: list(BillItem),
    bill_template_new_material: list(BillItem),
  },
  /** Replaces the name and all four lists; or, with the id and active false alone, removes the template. */
  BillTemplateEdit: {
    meta: setsState('BillTemplateNew'),
    bill_template_edit_id: id,
    bill_template_edit_name: text,
    bill_template_edit_diagnosis: list(Diagnosis),
    bill_template_edit_procedure: list(BillItem),
    bill_template_edit_medicine: list(BillItem),
    bill_template_edit_material: list(BillItem),
    bill_template_edit_active: flag,
  },
  /** Answered with the template at the prices of the scheme with that number, or else at the private ones. */
  BillTemplatePrice: {
    meta: { write: 'free' } as const,
    bill_template_price_template: nested(BillTemplate),
    bill_template_price_med_number: text,
  },
};

/** Prescriptions, which every name calls scripts. */
import { Account, AccountHeader } from '../accounts/account';
import { Diagnosis } from '../codes/records';
import { amount, count, flag, id, list, nested, text, type Values } from '../fields';
import { DependantPerson, MedicalScheme } from '../membership/records';

/** The blob is the draft from which it was published, as JSON. A read asks for it with "true". */
const Script = { script_id: id, script_uuid: text, script_blob: text, script_timestamp: text, script_active: flag };

const ScriptMeta = {
  script_meta_script_uuid: text,
  script_meta_is_acute: flag,
  script_meta_dos: text,
  /** The practice's number and the doctor's last name. */
  script_meta_att_doc: text,
};

/** 1 is "medical", for a scheme member; 2 is "account". */
const ScriptType = { script_type_id: id, script_type_name: text };

const ScriptItem = {
  /** The id of the code that the item came from. */
  script_item_id: id,
  script_item_code: text,
  script_item_name: text,
  script_item_description: text,
  script_item_instruction: text,
  script_item_duration: text,
  /** The id of one of the prescription's diagnoses. */
  script_item_diagnosis: id,
  /** Not always a number: "1 box". */
  script_item_qty: text,
  script_item_active: flag,
  script_item_pay_total: amount,
  script_item_type: text,
};

const ScriptNew = {
  meta: { receipt: 'script_new_script.script_uuid' },
  script_new_id: id,
  script_new_script: nested(Script),
  script_new_script_meta: nested(ScriptMeta),
  script_new_type: nested(ScriptType),
  script_new_account: nested(AccountHeader),
  /** The patient. */
  script_new_account_dependent: nested(DependantPerson),
  /** The patient again, if there is a scheme. */
  script_new_medical_dependent: nested(DependantPerson),
  script_new_medical_scheme: nested(MedicalScheme),
  script_new_diagnosis: list(Diagnosis),
  script_new_medicine: list(ScriptItem),
};

const published = {
  script_uuid: text,
  script_timestamp: text,
  script_meta: nested(ScriptMeta),
  script_account_dependent: nested(DependantPerson),
  script_diagnosis: list(Diagnosis),
};

const ScriptRow = { ...published, script_item: list(ScriptItem) };

const PrintedScript = {
  ...published,
  /** The draft's `script_new_script_meta`. The header comes under either name, or not at all. */
  script_script_meta: nested(ScriptMeta),
  script_account: nested(AccountHeader),
  script_medical_scheme: nested(MedicalScheme),
  script_medical_dependent: nested(DependantPerson),
  script_medicine: list(ScriptItem),
};

/** A stored prescription as the history lists it. */
export type ScriptRow = Values<typeof ScriptRow>;
export type PrintedScript = Values<typeof PrintedScript>;

export const scripts = {
  /** Asked for by its uuid, and answered as a list of one. */
  Script: { meta: { key: ['script_uuid'], isList: true } as const, ...Script },
  ScriptMeta,
  ScriptType,
  ScriptItem,
  ScriptNew,
  ScriptList: {
    meta: { key: ['script_list_account_uuid'] },
    script_list_account_uuid: text,
    script_list_result: list(ScriptRow),
  },
  ScriptItemList: {
    meta: { key: ['script_item_list_script_uuid'] },
    script_item_list_script_uuid: text,
    script_item_list_results: list(ScriptItem),
    script_item_list_current_ctx: count,
    script_item_list_account_uuid: text,
    script_item_list_type: text,
  },
  ScriptHistory: { script_history_account_uuid: text, script_history_script_cache: flag, script_history_delete: flag },
  ScriptInfo: {
    script_info_account: nested(Account),
    script_info_script: nested(ScriptNew),
    script_info_submitting: flag,
  },
  AccountScript: { account_script_account: nested(Account) },
  ReportScript: {
    meta: { key: ['report_script_script_uuid'] },
    report_script_script_uuid: text,
    report_script_script: nested(PrintedScript),
  },
};

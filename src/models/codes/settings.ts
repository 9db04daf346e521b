/** How a practice bills: the prices that show during capture, and what it adds to or takes off a plan's tariff. */
import { flag, id, list, nested, repeatable, setsState, text } from '../fields';
import { MedicalSchemeAdmin, MedicalSchemePlan } from '../membership/records';

const scriptSep = {
  script_sep_id: id,
  script_sep_practice_number: text,
  /** On: found medicines and materials show their single exit price. */
  script_sep_display: flag,
  script_sep_active: flag,
};

export const ScriptSep = { meta: setsState(), ...scriptSep, script_sep_result: list(scriptSep) };

const scriptZero = {
  script_zero_id: id,
  script_zero_practice_number: text,
  /** Off: a bill for the scheme shows its medicines and materials at zero, and leaves them out of its totals. */
  script_zero_display: flag,
  script_zero_calculate: flag,
  script_zero_active: flag,
};

const ScriptZero = { ...scriptZero, script_zero_result: list(scriptZero) };

/** A plan with its setting. The administrator and the plan are names. */
export const schemeScriptZero = {
  medical_scheme_admin_id: id,
  medical_scheme_admin: text,
  medical_scheme_plan: text,
  medical_scheme_med_number: text,
  medical_scheme_script_zero: nested(ScriptZero),
};

const PracticeScriptZero = {
  meta: setsState(),
  practice_script_zero_id: id,
  practice_script_zero_practice_id: text,
  practice_script_zero_scheme_script_zero: list(schemeScriptZero),
  practice_script_zero_script_zero: nested(ScriptZero),
  practice_script_zero_scheme_med_number: text,
  practice_script_zero_active: flag,
};

/** Posted by itself only to be removed. The server's prices include it, so the client never applies it. */
const TarrifAdjustment = {
  meta: setsState('TarrifAdjustmentNew'),
  tarrif_adjustment_id: id,
  /** As typed. */
  tarrif_adjustment_percent: text,
  tarrif_adjustment_increase: flag,
  tarrif_adjustment_active: flag,
  tarrif_adjustment_practice_id: id,
  tarrif_adjustment_medical_scheme_admin: nested(MedicalSchemeAdmin),
  tarrif_adjustment_medical_scheme_plan: nested(MedicalSchemePlan),
};

export const billingSettings = {
  ScriptSep,
  PracticeScriptSep: {
    practice_script_sep_id: id,
    practice_script_sep_practice_id: text,
    practice_script_sep_result: list(ScriptSep),
    practice_script_sep_active: flag,
  },
  ScriptZero,
  PracticeScriptZero,
  TarrifAdjustment,
  TarrifAdjustmentList: {
    tarrif_adjustment_list_practice_number: text,
    tarrif_adjustment_list_result: list(TarrifAdjustment),
  },
  TarrifAdjustmentNew: {
    meta: repeatable,
    tarrif_adjustment_new_practice_number: text,
    tarrif_adjustment_new_item: list(TarrifAdjustment),
  },
};

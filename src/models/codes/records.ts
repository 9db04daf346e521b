/*
 * Declares the rows of the code lists (diagnoses, procedures, materials and medicines) and the
 * searches that find them. Each table of fields is used twice: `Values` derives the row's type
 * from it, and the records in `codes` use it as a record and as the element of a search's results.
 * A field changed in a table therefore changes the type, the record and the search together.
 */
import { amount, count, flag, id, list, text, type Values } from '../fields';

/**
 * Exported as a table, unlike the other three, because bill templates, claim lines, prescriptions
 * and health record entries build lists of it. A change here reaches all of them.
 */
export const Diagnosis = {
  diagnosis_id: id,
  diagnosis_code: text,
  diagnosis_description: text,
  diagnosis_primary: flag,
  diagnosis_pmb_code: text,
  diagnosis_valid: flag,
  diagnosis_gender: text,
  diagnosis_active: flag,
  diagnosis_group_name: text,
  diagnosis_chapter_name: text,
};

/**
 * A row has the price of the code and also the quantity, total and liable amounts of its use.
 * `procedure_diagnosis` is a single id, not a nested diagnosis.
 */
const Procedure = {
  procedure_id: id,
  procedure_code: text,
  procedure_name: text,
  procedure_diagnosis: id,
  procedure_cost: amount,
  procedure_retail: amount,
  procedure_qty: amount,
  procedure_total: amount,
  procedure_scheme_liable: amount,
  procedure_patient_liable: amount,
};

/**
 * Has a description, a volume and a type that a procedure row lacks, so code that handles both
 * kinds can't just swap the prefix.
 */
const Material = {
  material_id: id,
  material_code: text,
  material_name: text,
  material_description: text,
  material_volume: amount,
  material_cost: amount,
  material_retail: amount,
  material_diagnosis: id,
  material_qty: amount,
  material_total: amount,
  material_scheme_liable: amount,
  material_patient_liable: amount,
  material_type_description: text,
  material_type_code: text,
};

/**
 * The same fields as a material under another prefix, plus `medicine_instruction`.
 */
const Medicine = {
  medicine_id: id,
  medicine_code: text,
  medicine_name: text,
  medicine_description: text,
  medicine_volume: amount,
  medicine_cost: amount,
  medicine_retail: amount,
  medicine_instruction: text,
  medicine_diagnosis: id,
  medicine_qty: amount,
  medicine_total: amount,
  medicine_scheme_liable: amount,
  medicine_patient_liable: amount,
  medicine_type_description: text,
  medicine_type_code: text,
};

/**
 * Derived from the table, so it needs no upkeep of its own.
 */
export type DiagnosisRow = Values<typeof Diagnosis>;
/** Lab codes come as procedure rows too. */
export type ProcedureRow = Values<typeof Procedure>;
export type MaterialRow = Values<typeof Material>;
export type MedicineRow = Values<typeof Medicine>;

/**
 * A search keeps what is asked and what is found in one record, with the rows under its `_results`
 * field. Only the procedure and lab searches take a scheme number and the `old_value` flag.
 * `LabCodeSearch` lists `Procedure` rows, so its results are read by `procedure_` names, such as
 * `procedure_code`, although its own fields begin with `lab_code_search_`.
 */
export const codes = {
  Diagnosis,
  Procedure,
  Material,
  Medicine,
  /** A procedure code that takes no modifier. Asked for without fields, and answered as a list. */
  ModifierExclusion: {
    meta: { isList: true } as const,
    modifier_exclusion_id: id,
    modifier_exclusion_code: text,
    /** The code is itself a modifier: picking it adds no line. */
    modifier_exclusion_is_modifier: flag,
    modifier_exclusion_active: flag,
  },
  /** A procedure code that needs tooth details. Asked for and answered in the same way. */
  DentalInclusion: {
    meta: { isList: true } as const,
    dental_inclusion_id: id,
    dental_inclusion_code: text,
    dental_inclusion_active: flag,
  },
  DiagnosisSearch: {
    diagnosis_search_criteria: text,
    diagnosis_search_icd: text,
    diagnosis_search_description: text,
    diagnosis_search_results: list(Diagnosis),
    diagnosis_search_current_ctx: count,
  },
  ProcedureSearch: {
    procedure_search_criteria: text,
    procedure_search_medical_scheme_number: text,
    procedure_search_old_value: flag,
    procedure_search_code: text,
    procedure_search_description: text,
    procedure_search_results: list(Procedure),
    procedure_search_current_ctx: count,
  },
  LabCodeSearch: {
    lab_code_search_criteria: text,
    lab_code_search_medical_scheme_number: text,
    lab_code_search_old_value: flag,
    lab_code_search_code: text,
    lab_code_search_description: text,
    lab_code_search_results: list(Procedure),
    lab_code_search_current_ctx: count,
  },
  MaterialSearch: {
    material_search_criteria: text,
    material_search_code: text,
    material_search_description: text,
    material_search_results: list(Material),
    material_search_current_ctx: count,
  },
  MedicineSearch: {
    medicine_search_criteria: text,
    medicine_search_code: text,
    medicine_search_description: text,
    medicine_search_results: list(Medicine),
    medicine_search_current_ctx: count,
  },
};

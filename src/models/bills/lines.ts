/** A bill's line, with the modifiers and tooth details that travel in it. */
import { Person } from '../accounts/person';
import { amount, count, type Field, flag, id, idOrIds, list, nested, text, texts, type Values } from '../fields';

export const Modifier = {
  modifier_id: text,
  /** The line's rank for 0005: 0 for the line of highest value. */
  modifier_itt: count,
  modifier_0004: flag,
  modifier_0005: flag,
  modifier_0008: flag,
  modifier_0009: flag,
  modifier_0011: flag,
  modifier_0018: flag,
  modifier_0019: flag,
  modifier_0036: flag,
  modifier_1211: flag,
  modifier_start_time: text,
  modifier_end_time: text,
  modifier_mins: count,
  modifier_height: text,
  modifier_weight: text,
  modifier_bmi: count,
  modifier_ass_doc_mp_number: text,
  modifier_ass_doc_practice_number: text,
  modifier_ass_doc_surname: text,
  modifier_ass_doc_first_name: text,
  modifier_ass_doc_is_self: flag,
  modifier_res_start_time: text,
  modifier_res_end_time: text,
  modifier_res_mins: count,
  modifier_res_qty: count,
  /** The line was added by a modifier, and no other changes it. */
  modifier_is_exclusion: flag,
  /** On the line of 0004: the uuids of the lines whose prices it sums, and whether the user gave it another price. */
  modifier_counted: texts,
  modifier_is_priced: flag,
};

export const SURFACES = ['buccal', 'distal', 'occlusal', 'lingual', 'incisal', 'palletal', 'mesial'] as const;

/** FDI numbers as a chart reads: the upper arch from the patient's right to left, then the lower; permanent first. */
// biome-ignore format: one arch to a line
export const TEETH = [
  18, 17, 16, 15, 14, 13, 12, 11, 21, 22, 23, 24, 25, 26, 27, 28,
  48, 47, 46, 45, 44, 43, 42, 41, 31, 32, 33, 34, 35, 36, 37, 38,
  55, 54, 53, 52, 51, 61, 62, 63, 64, 65,
  85, 84, 83, 82, 81, 71, 72, 73, 74, 75,
] as const;

type DentalFlag = `dental_meta_${(typeof SURFACES)[number] | `tooth_${(typeof TEETH)[number]}`}`;

/** One entry of tooth details: its true flags name the teeth and the surfaces. */
export const DentalMeta = Object.fromEntries(
  [...SURFACES, ...TEETH.map((tooth) => `tooth_${tooth}`)].map((name) => [`dental_meta_${name}`, flag]),
) as Record<DentalFlag, Field<boolean>>;

/** Money booked against a stored line. */
export const AuditEntry = {
  /** "payment", "era", "journal" or "financial_movement". */
  bill_item_code: text,
  bill_item_name: text,
  bill_item_total: amount,
  bill_item_bill_dos: text,
  bill_item_bill_timestamp: text,
  /** The scheme that paid. Without one, a payment is the patient's. */
  bill_item_medical_scheme_admin_name: text,
};

export const BillItem = {
  /** In capture, the code's id in its code list. On a stored bill, the line's own. */
  bill_item_id: id,
  bill_item_code: text,
  /** A procedure's own wording, shown in place of its name. */
  bill_item_display: text,
  bill_item_name: text,
  bill_item_description: text,
  bill_item_instruction: text,
  bill_item_duration: text,
  /** Of the bill's diagnoses, those that the line is for. */
  bill_item_diagnosis: idOrIds,
  /** Binding a record turns its `false` into "", and a line may have been kept after that. */
  bill_item_is_acute: { ...flag, whenEmpty: false },
  bill_item_volume: amount,
  bill_item_cost: amount,
  bill_item_retail: amount,
  bill_item_qty: amount,
  bill_item_value: amount,
  bill_item_total: amount,
  bill_item_scheme_liable: amount,
  bill_item_patient_liable: amount,
  bill_item_active: flag,
  bill_item_pay_total: amount,
  bill_item_journal_total: amount,
  bill_item_journal_item: nested({}),
  bill_item_credit_scheme_liable: amount,
  bill_item_credit_patient_liable: amount,
  /** "procedure" (lab codes too), "material" or "medicine": names the bill's list that holds the line. */
  bill_item_type: text,
  bill_item_modifier: nested(Modifier),
  bill_item_paid_patient_liable: amount,
  bill_item_paid_scheme_liable: amount,
  bill_item_type_description: text,
  bill_item_type_code: text,
  bill_item_dental_meta: list(DentalMeta),
  bill_item_meta_type: text,
  /** Tells the lines of a bill in capture apart. */
  bill_item_uuid: text,
  bill_item_bill_id: id,
  bill_item_bill_uuid: text,
  bill_item_account_uuid: text,
  bill_item_person: nested(Person),
  bill_item_bill_timestamp: text,
  bill_item_audit_list: list(AuditEntry),
  tmp_bill_item_audit_array_index: count,
};

/** A stored bill's line as it is served. Its two shares are what is still open, and its paid total is without remittances. */
export const StoredLine = {
  ...BillItem,
  bill_item_era_total: amount,
  /** The date of service. */
  bill_item_timestamp: text,
};

export type StoredLine = Values<typeof StoredLine>;

/** What the answers of several reports have in common. */
import { DentalMeta, StoredLine } from '../bills/lines';
import { Bill } from '../bills/records';
import { ResponseItems } from '../claims/lines';
import { amount, type Field, id, list, nested, text, texts, type Values } from '../fields';

/** True in the opening request. In its answer the keys of all rows, or true for none. In a batch, the batch's keys. */
export const context: Field<string[] | true | 'true'> = { kind: 'list' };

/** A bill with its lines. Those of a claim also have the switch's wording. */
export const ReportBill = {
  ...Bill,
  bill_item: list({ ...ResponseItems, ...StoredLine }),
  /** The teeth and surfaces of all its lines, as one entry. */
  bill_dental_meta: nested(DentalMeta),
};

export type ReportBill = Values<typeof ReportBill>;

export const EraItem = {
  era_item_bill_id: id,
  era_item_account_uuid: text,
  era_item_code: text,
  era_item_name: text,
  era_item_description: text,
  era_item_total: amount,
};

export type EraItem = Values<typeof EraItem>;

/** What a scheme's remittance advice paid to one account. */
export const EraRow = {
  era_id: id,
  era_uuid: text,
  era_total: amount,
  era_era: nested({ era_id: id, era_uuid: text, era_total: amount, era_timestamp: text }),
  era_account_uuid: texts,
  /** The numbers of the bills that it paid. */
  era_bill_uuid: texts,
  /** The administrator's name. */
  era_medical_scheme_admin: text,
  era_item: list(EraItem),
};

export type EraRow = Values<typeof EraRow>;

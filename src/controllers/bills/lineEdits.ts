/** What a text typed into a line's row does to the line. */
import { utils } from '../../utils';
import { toNumber } from '../../utils/money';
import { readDecimal } from '../../utils/money/typed';
import type { Line, LinedBill } from './lines';

/** The fields that the line takes, or the key of the message that refuses the text. */
export type Edit = { fields: Line } | { refusal: string };

const REQUIRED = { refusal: '%stringz_validation_inputsrequired%' };

function figure(text: string, fieldsOf: (figure: number) => Line | false): Edit {
  if (!text) return REQUIRED;
  const read = readDecimal(text);
  const fields = read !== undefined && fieldsOf(read);
  return fields ? { fields } : { refusal: '%stringz_validation_numberrequired%' };
}

const READERS = {
  qty: (text) => figure(text, (qty) => qty > 0 && { bill_item_qty: qty }),
  value: (text) => figure(text, (value) => ({ bill_item_value: value })),
  display: (text) => (text ? { fields: { bill_item_display: text } } : REQUIRED),
  instruction: (text) => ({ fields: { bill_item_instruction: text || undefined } }),
  duration: (text) =>
    utils.validation.isValidNumber(text)
      ? { fields: { bill_item_duration: text || undefined } }
      : { refusal: '%stringz_validation_invalidnumber%' },
} satisfies Record<string, (text: string) => Edit>;

export type TypedField = keyof typeof READERS;

export const readEdit = (field: TypedField, text: string): Edit => READERS[field](text.trim());

const atRetailPrice = (line: Line): Line =>
  toNumber(line.bill_item_retail) > 0 ? { ...line, bill_item_value: line.bill_item_retail } : line;

/** Script zero hides and locks the prices of these lines, so one that was typed before is not billed. */
export const withoutTypedPrices = ({ bill_new_material = [], bill_new_medicine = [] }: LinedBill) => ({
  bill_new_material: bill_new_material.map(atRetailPrice),
  bill_new_medicine: bill_new_medicine.map(atRetailPrice),
});

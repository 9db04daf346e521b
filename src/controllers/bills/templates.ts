/** From a bill to a template, and back. */
import type { Data } from '../../models';
import type { BillData } from './billInProgress';
import { type Line, pricedLines, withoutPersonalDetails } from './lines';

export type TemplateData = Data<'BillTemplate'>;

const NO_AMOUNTS: Line = {
  bill_item_cost: undefined,
  bill_item_retail: undefined,
  bill_item_value: undefined,
  bill_item_total: undefined,
  bill_item_scheme_liable: undefined,
  bill_item_patient_liable: undefined,
};

/** The bill's diagnoses, and copies of its lines without their amounts and without what is the patient's alone. */
export function templateOf(bill: BillData): TemplateData {
  const lines = withoutPersonalDetails(pricedLines(bill));
  const unpriced = (line: Line) => {
    const { bill_item_modifier: chosen } = line;
    const bill_item_modifier = chosen && { ...chosen, modifier_is_priced: undefined };
    return { ...line, ...NO_AMOUNTS, ...(chosen && { bill_item_modifier }) };
  };
  return {
    bill_template_diagnosis: bill.bill_new_diagnosis,
    bill_template_procedure: lines.bill_new_procedure.map(unpriced),
    bill_template_medicine: lines.bill_new_medicine.map(unpriced),
    bill_template_material: lines.bill_new_material.map(unpriced),
  };
}

/** The template's four lists, under the names that they have in a bill. A stored one may still hold a patient's teeth. */
export function codesOf(template: TemplateData): BillData {
  const lines = withoutPersonalDetails({
    bill_new_procedure: template.bill_template_procedure,
    bill_new_medicine: template.bill_template_medicine,
    bill_new_material: template.bill_template_material,
  });
  return { bill_new_diagnosis: template.bill_template_diagnosis, ...lines };
}

export function linesOfTemplate(template: TemplateData): Line[] {
  const { bill_new_procedure, bill_new_medicine, bill_new_material } = codesOf(template);
  return [bill_new_procedure, bill_new_medicine, bill_new_material].flatMap((lines) => lines ?? []);
}

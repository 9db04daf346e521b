/** The modifiers that a bill's procedures carry, gathered by code. */
import type { Data } from '../../models';
import { roundToCents } from '../../utils/Calculate';
import { type Modifiers, surchargeOf } from './modifierRules';

/** The modifiers that change a line. The others add one. */
const LINE_CODES = ['0005', '0008', '0009', '0018', '0019'] as const;

type LineCode = (typeof LINE_CODES)[number];

export interface ModifierGroup {
  code: LineCode;
  name: string;
  /** The codes of the procedures that carry it. */
  procedures: string[];
  amount: number;
}

export const DOCTOR_FIELDS = [
  'modifier_ass_doc_mp_number',
  'modifier_ass_doc_practice_number',
  'modifier_ass_doc_first_name',
  'modifier_ass_doc_surname',
] as const;

const NO_DOCTOR = Object.fromEntries([...DOCTOR_FIELDS, 'modifier_ass_doc_is_self'].map((name) => [name, undefined]));
const NO_BODY = { modifier_weight: undefined, modifier_height: undefined, modifier_bmi: undefined };

export const needsDoctor = (chosen: Modifiers): boolean => !!(chosen.modifier_0008 || chosen.modifier_0009);
export const needsBody = (chosen: Modifiers): boolean => !!(chosen.modifier_0018 || chosen.modifier_0019);

/** Inputs go with the last modifier that needs them. Left behind, they would win over the next ones entered. */
export function withoutStaleInputs(chosen: Modifiers): Modifiers {
  return { ...chosen, ...(!needsDoctor(chosen) && NO_DOCTOR), ...(!needsBody(chosen) && NO_BODY) };
}

export function withoutModifier(chosen: Modifiers, code: string): Modifiers {
  return withoutStaleInputs({ ...chosen, [`modifier_${code}`]: false });
}

function nameOf(code: LineCode, chosen: Modifiers): string {
  const doctor = `DR ${chosen.modifier_ass_doc_surname ?? ''} ${chosen.modifier_ass_doc_practice_number ?? ''}`;
  const body = `${chosen.modifier_weight ?? ''}kg ${chosen.modifier_height ?? ''}cm ${chosen.modifier_bmi ?? ''}bmi`;
  if (code === '0005') return `MODIFIER ${code}`;
  return `MODIFIER ${code} : ${code === '0008' || code === '0009' ? doctor : body}`;
}

/** In the order in which the lines first use them. A group is named after the inputs of its first line. */
export function modifierGroups(lines: readonly Data<'BillItem'>[]): ModifierGroup[] {
  const groups = new Map<LineCode, ModifierGroup>();
  for (const line of lines) {
    const chosen = line.bill_item_modifier ?? {};
    for (const code of LINE_CODES.filter((code) => chosen[`modifier_${code}`])) {
      const group = groups.get(code) ?? { code, name: nameOf(code, chosen), procedures: [], amount: 0 };
      groups.set(code, {
        ...group,
        procedures: [...new Set([...group.procedures, line.bill_item_code ?? ''])],
        amount: code === '0005' ? 0 : roundToCents(group.amount + surchargeOf(code, line)),
      });
    }
  }
  return [...groups.values()];
}

/** The modifiers that a bill's procedures carry, gathered by code. */
import type { Data } from '../../models';
import { calculateBillingSkipPatLiab, fromCents, inCents } from '../../utils/money';
import type { Modifiers } from './modifierRules';

/** The modifiers that change a line. The others add one. */
const LINE_CODES = ['0005', '0008', '0009', '0018', '0019'] as const;

type LineCode = (typeof LINE_CODES)[number];

/** Those that are charged, in the order in which a line takes them. */
const CHARGED = ['0018', '0019', '0008', '0009'] as const;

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

export const needsLine = (chosen: Modifiers): boolean => LINE_CODES.some((code) => chosen[`modifier_${code}`]);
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

/**
 * What each modifier adds to the line as it is posted, in cents. The last takes what the others leave, so that they and
 * the line's own row make up what is posted.
 */
function centsAdded(line: Data<'BillItem'>, isPrivate: boolean): Partial<Record<LineCode, number>> {
  const chosen = line.bill_item_modifier ?? {};
  const codes = CHARGED.filter((code) => chosen[`modifier_${code}`]);
  const price = (bill_item_modifier?: Modifiers, asRow = false) => {
    const copy = { ...line, bill_item_modifier };
    const priced = calculateBillingSkipPatLiab('bill_item', null, copy, isPrivate, 'bill_item_modifier', asRow);
    return inCents(isPrivate ? priced.bill_item_patient_liable : priced.bill_item_scheme_liable);
  };
  const isOwnAssistance = needsDoctor(chosen) && chosen.modifier_ass_doc_is_self;
  /** What the line comes to with the first so many of them. */
  const priceWith = (count: number) => {
    const first = codes.slice(count).reduce(withoutModifier, chosen);
    // The practice's own assistance takes the procedure's place. Of 0018 and 0019 it leaves what exceeds the full price.
    return isOwnAssistance && !needsDoctor(first) ? Math.max(0, price(first) - price()) : price(first);
  };
  let rest = price(chosen) - price(chosen, true);
  const added = codes.map((code, i) => {
    const cents = i === codes.length - 1 ? rest : priceWith(i + 1) - priceWith(i);
    rest -= cents;
    return [code, cents];
  });
  return Object.fromEntries(added);
}

/** In the order in which the lines first use them. A group is named after the inputs of its first line. */
export function modifierGroups(lines: readonly Data<'BillItem'>[], isPrivate: boolean): ModifierGroup[] {
  const groups = new Map<LineCode, ModifierGroup>();
  for (const line of lines) {
    const chosen = line.bill_item_modifier ?? {};
    const added = centsAdded(line, isPrivate);
    for (const code of LINE_CODES.filter((code) => chosen[`modifier_${code}`])) {
      const group = groups.get(code) ?? { code, name: nameOf(code, chosen), procedures: [], amount: 0 };
      groups.set(code, {
        ...group,
        procedures: [...new Set([...group.procedures, line.bill_item_code ?? ''])],
        amount: fromCents(inCents(group.amount) + (added[code] ?? 0)),
      });
    }
  }
  return [...groups.values()];
}

/** What the tariff modifiers of a procedure line do to its price. */
import type { Data } from '../../models';
import { type Amount, type PricedLine, percentOf, roundToCents, toNumber } from '../../utils/money';

export type Modifiers = Data<'Modifier'>;

export type ModifiedLine = PricedLine<'bill_item'> & { bill_item_modifier?: Modifiers };

/** The total and the share of whoever pays: every rule moves both. */
type Moved = readonly ['bill_item_total', 'bill_item_scheme_liable' | 'bill_item_patient_liable'];

const PERCENT = { '0008': 33.33, '0009': 20, '0018': 50, '0019': 50 };
const REDUCTION_BY_RANK = [0, 25, 50];
const LATER_REDUCTION = 75;
/** What the row of a procedure shows when the practice only assisted at it. */
const NOMINAL_AMOUNT = 0.01;

export const BMI_LIMIT = 35;

type Surcharge = keyof typeof PERCENT;

/** Not-a-number when the amount is missing. */
function whole(amount: Amount): number {
  return Number.parseInt(String(amount), 10);
}

/** A surcharge that is switched on still needs its inputs. */
function isCharged(code: Surcharge, chosen: Modifiers): boolean {
  if (!chosen[`modifier_${code}`] || chosen.modifier_is_exclusion) return false;
  if (code === '0018') return whole(chosen.modifier_bmi) > BMI_LIMIT;
  return (
    code === '0019' || !!(chosen.modifier_ass_doc_practice_number?.trim() && chosen.modifier_ass_doc_surname?.trim())
  );
}

function fullPrice(line: ModifiedLine): number {
  return toNumber(line.bill_item_value) * toNumber(line.bill_item_qty);
}

/** What percentages are taken of: a reduction carries into later surcharges, but surcharges never compound. */
function getItemBase(line: ModifiedLine, field: Moved[number]): number {
  return Math.min(toNumber(line[field]), fullPrice(line));
}

function changeByPercent(line: ModifiedLine, moved: readonly Moved[number][], percent: number): void {
  for (const field of moved) {
    line[field] = roundToCents(toNumber(line[field]) + percentOf(getItemBase(line, field), percent));
  }
}

function reduce(line: ModifiedLine, moved: readonly Moved[number][], chosen: Modifiers): void {
  const reduction = chosen.modifier_0005 ? (REDUCTION_BY_RANK[whole(chosen.modifier_itt)] ?? LATER_REDUCTION) : 0;
  if (reduction) changeByPercent(line, moved, -reduction);
}

function showOwnAssistance(line: ModifiedLine, moved: Moved, chosen: Modifiers): void {
  if (!chosen.modifier_ass_doc_is_self || !(chosen.modifier_0008 || chosen.modifier_0009)) return;
  for (const field of moved) line[field] = NOMINAL_AMOUNT;
}

/** Another doctor's assistance is a surcharge. The practice's own is billed in place of the procedure. */
function applyAssistant(line: ModifiedLine, moved: Moved, chosen: Modifiers): void {
  const codes = (['0008', '0009'] as const).filter((code) => isCharged(code, chosen));
  for (const code of codes) {
    if (chosen.modifier_ass_doc_is_self !== true) {
      changeByPercent(line, moved, PERCENT[code]);
      continue;
    }
    const base = chosen.modifier_0005 ? getItemBase(line, 'bill_item_total') : fullPrice(line);
    const share = roundToCents(percentOf(base, PERCENT[code]));
    for (const field of moved) {
      const procedure = code === codes[0] ? getItemBase(line, field) : 0;
      line[field] = toNumber(line[field]) - procedure + share;
    }
  }
}

/**
 * Changes a freshly priced line in place. With `display` the line gets only what its own row shows: the surcharges
 * have rows of their own.
 */
export function applyModifiers(line: ModifiedLine, isPrivate?: boolean | null, display = false): ModifiedLine {
  const chosen = line.bill_item_modifier;
  if (!chosen || chosen.modifier_is_exclusion) return line;
  const moved: Moved = ['bill_item_total', isPrivate ? 'bill_item_patient_liable' : 'bill_item_scheme_liable'];
  reduce(line, moved, chosen);
  if (display) {
    showOwnAssistance(line, moved, chosen);
    return line;
  }
  for (const code of ['0018', '0019'] as const) {
    if (isCharged(code, chosen)) changeByPercent(line, moved, PERCENT[code]);
  }
  applyAssistant(line, moved, chosen);
  return line;
}

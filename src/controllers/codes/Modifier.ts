import { type Amount, type PricedLine, percentOf, roundToCents, toNumber } from '../../utils/Calculate';
import { Controller } from '../../utils/registry';

/** What pricing reads of the modifiers chosen for a line. */
export interface LineModifiers {
  /** A second or later procedure: reduced by its rank, `modifier_itt`, which is 0 for the line of highest value. */
  modifier_0005?: boolean;
  modifier_itt?: Amount;
  /** An assisting doctor. */
  modifier_0008?: boolean;
  modifier_0009?: boolean;
  modifier_ass_doc_practice_number?: string;
  modifier_ass_doc_surname?: string;
  modifier_ass_doc_is_self?: boolean;
  /** Surcharges; 0018 only above a body-mass index of 35. */
  modifier_0018?: boolean;
  modifier_0019?: boolean;
  modifier_bmi?: Amount;
  /** The line was added by a modifier, and no other changes it. */
  modifier_is_exclusion?: boolean;
}

export type ModifiedLine = PricedLine<'bill_item'> & { bill_item_modifier?: LineModifiers | false | null };

/** The total and the share of whoever pays: every rule moves both. */
type Moved = readonly ['bill_item_total', 'bill_item_scheme_liable' | 'bill_item_patient_liable'];

const PERCENT = { '0008': 33.33, '0009': 20, '0018': 50, '0019': 50 };
const REDUCTION_BY_RANK = [0, 25, 50];
const LATER_REDUCTION = 75;
const BMI_LIMIT = 35;
/** What the row of a procedure shows when the practice only assisted at it. */
const NOMINAL_AMOUNT = 0.01;

/** Prices the tariff modifiers of procedure lines. */
export class Modifier extends Controller {
  /**
   * Changes a freshly priced line in place. With `display` the line gets only what its own row shows: the surcharges
   * have rows of their own.
   */
  handleApplyModifier(line: ModifiedLine, isPrivate?: boolean | null, display = false): ModifiedLine {
    const chosen = line.bill_item_modifier;
    if (!chosen || chosen.modifier_is_exclusion) return line;
    const moved: Moved = ['bill_item_total', isPrivate ? 'bill_item_patient_liable' : 'bill_item_scheme_liable'];

    const reduction = chosen.modifier_0005 ? (REDUCTION_BY_RANK[whole(chosen.modifier_itt)] ?? LATER_REDUCTION) : 0;
    if (reduction) changeByPercent(line, moved, -reduction);

    if (display) {
      showOwnAssistance(line, moved, chosen);
    } else {
      if (chosen.modifier_0018 && whole(chosen.modifier_bmi) > BMI_LIMIT) changeByPercent(line, moved, PERCENT['0018']);
      if (chosen.modifier_0019) changeByPercent(line, moved, PERCENT['0019']);
      applyAssistant(line, moved, chosen);
    }
    return line;
  }
}

/** Not-a-number when the amount is missing. */
function whole(amount: Amount): number {
  return Number.parseInt(String(amount), 10);
}

function fullPrice(line: ModifiedLine): number {
  return toNumber(line.bill_item_value) * toNumber(line.bill_item_qty);
}

/** What percentages are taken of: a reduction carries into later surcharges, but surcharges never compound. */
function getItemBase(line: ModifiedLine, field: Moved[number]): number {
  return Math.min(toNumber(line[field]), fullPrice(line));
}

function changeByPercent(line: ModifiedLine, moved: Moved, percent: number): void {
  for (const field of moved) {
    line[field] = roundToCents(toNumber(line[field]) + percentOf(getItemBase(line, field), percent));
  }
}

function showOwnAssistance(line: ModifiedLine, moved: Moved, chosen: LineModifiers): void {
  if (!chosen.modifier_ass_doc_is_self || !(chosen.modifier_0008 || chosen.modifier_0009)) return;
  for (const field of moved) line[field] = NOMINAL_AMOUNT;
}

/** Another doctor's assistance is a surcharge. The practice's own is billed in place of the procedure. */
function applyAssistant(line: ModifiedLine, moved: Moved, chosen: LineModifiers): void {
  if (!chosen.modifier_ass_doc_practice_number?.trim() || !chosen.modifier_ass_doc_surname?.trim()) return;
  const codes = (['0008', '0009'] as const).filter((code) => chosen[`modifier_${code}`]);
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

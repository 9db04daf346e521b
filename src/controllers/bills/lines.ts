/** The lines of a bill in capture: their prices, their totals and every change to them. Nothing is changed in place. */

import type { Data } from '../../models';
import { sumOf } from '../../models/groups';
import { withoutTmps } from '../../models/revive';
import { Store, utils } from '../../utils';
import { calculateBillingSkipPatLiab, calculateLiableTotals, sortOutRounding } from '../../utils/money';
import { likelyFamily } from '../codes/codeTexts';
import { withoutModifier } from '../codes/modifierGroups';
import { isClaim } from './payer';
import { withoutTeeth } from './teeth';

export type Line = Data<'BillItem'>;

/** In the order in which a bill lists them. Lab codes are procedures. */
export const FAMILIES = ['procedure', 'material', 'medicine'] as const;
export type Family = (typeof FAMILIES)[number];

/** A bill's three lists, to be assigned to it. */
export type BillLines = Record<`bill_new_${Family}`, Line[]>;

/** What lines depend on. */
export type LinedBill = Pick<Data<'BillNew'>, keyof BillLines | 'bill_new_type' | 'bill_new_diagnosis'>;

/** With modifiers in `full`, or only with what the line's own `row` shows of them. */
export type Pricing = 'full' | 'row';

/** A code's row, or any record whose fields begin with `prefix`, as a line of that type. */
export function convertCtxToBillItem(record: object, prefix?: string): Line {
  const fields = Object.fromEntries(
    Object.entries(record).map(([name, value]) => [prefix ? name.replace(prefix, 'bill_item') : name, value]),
  );
  // `bindDataToUi` turns the `false` of a record into "", and what was stored after it holds that.
  const acute = fields.bill_item_is_acute === '' ? false : (fields.bill_item_is_acute ?? true);
  return Store.sterilize('BillItem', { ...fields, bill_item_is_acute: acute, bill_item_type: prefix });
}

/** The line's own type, else what its instruction and its code suggest. */
export function getBillItemType(line: Line): string {
  if (line.bill_item_type && line.bill_item_type !== 'bill_item') return line.bill_item_type;
  return likelyFamily(line.bill_item_instruction, line.bill_item_code);
}

export const familyOf = (line: Line): Family => FAMILIES.find((name) => name === getBillItemType(line)) ?? 'procedure';

/** Script zero hides the prices of these lines. */
export const isDispensed = (line: Line): boolean => familyOf(line) !== 'procedure';

/** The diagnoses that a line names, whether it holds one id or a list. */
export const diagnosisIdsOf = (line: Line): number[] =>
  [line.bill_item_diagnosis ?? []].flat().map(Number).filter(Boolean);

/** A priced copy. Pricing that copy again changes nothing. */
export function priceLine(line: Line, isPrivate: boolean, pricing: Pricing = 'full'): Line {
  // A price of nothing is a price; the arithmetic would take the number 0 for "none yet".
  const value = line.bill_item_value === 0 ? '0.00' : line.bill_item_value;
  // The first pass settles the unit price at two decimals, and the amounts must follow from that price.
  const settled = calculateBillingSkipPatLiab('bill_item', null, { ...line, bill_item_value: value }, isPrivate);
  return calculateBillingSkipPatLiab('bill_item', null, settled, isPrivate, 'bill_item_modifier', pricing === 'row');
}

function mapLists(bill: LinedBill, change: (lines: Line[], family: Family) => Line[]): BillLines {
  const of = (family: Family) => change(bill[`bill_new_${family}`] ?? [], family);
  return { bill_new_procedure: of('procedure'), bill_new_material: of('material'), bill_new_medicine: of('medicine') };
}

const mapLines = (bill: LinedBill, change: (line: Line, family: Family) => Line) =>
  mapLists(bill, (lines, family) => lines.map((line) => change(line, family)));

export function linesOf(bill: LinedBill): Line[] {
  return FAMILIES.flatMap((family) => bill[`bill_new_${family}`] ?? []);
}

/** With their modifiers in full, on the side that the bill's type charges. */
export function pricedLines(bill: LinedBill): BillLines {
  return mapLines(bill, (line, family) => withoutTmps({ ...priceLine(line, !isClaim(bill)), bill_item_type: family }));
}

export const codesIn = (lines: readonly Line[]): string[] => lines.map((line) => line.bill_item_code ?? '');

/** The sums of lines that are priced already. */
export function totalsOf(lines: readonly Line[]) {
  const { bill_scheme_liable, bill_patient_liable } = calculateLiableTotals(Store.Bill, 'bill', lines);
  const bill_total = sortOutRounding(Number(bill_scheme_liable) + Number(bill_patient_liable));
  return { bill_scheme_liable, bill_patient_liable, bill_total };
}

export const billTotals = (bill: LinedBill) => totalsOf(linesOf(pricedLines(bill)));

export const withNewUuid = (line: Line): Line => ({ ...line, bill_item_uuid: utils.uuid.generateTenDigUuid() });

export function addLines(bill: LinedBill, added: readonly Line[]): BillLines {
  return mapLists(bill, (lines, family) => [
    ...lines,
    ...added.filter((line) => familyOf(line) === family).map(withNewUuid),
  ]);
}

/** To be called for every bill that comes from the server. It also lets 0004 of an older one name its lines. */
export function assignMissingItemUuids(bill: LinedBill): BillLines {
  const lists = mapLines(bill, (line) => (line.bill_item_uuid ? line : withNewUuid(line)));
  return { ...lists, bill_new_procedure: lists.bill_new_procedure.map(withCounted) };
}

/** What was stored before 0004 named its lines counts those right before it, if they cost what it is worth. */
function withCounted(line: Line, place: number, lines: readonly Line[]): Line {
  const { bill_item_modifier: chosen, bill_item_value: value } = line;
  if (!chosen?.modifier_0004 || !chosen.modifier_is_exclusion || chosen.modifier_counted?.length) return line;
  const before = lines.slice(0, place).filter((other) => other.bill_item_code !== line.bill_item_code);
  // Those that other modifiers had added in an earlier opening stand in between.
  const procedures = before.filter((other) => !other.bill_item_modifier?.modifier_is_exclusion);
  const counted = [before, procedures]
    .map((others) => others.slice(-(chosen.modifier_itt ?? 0)))
    .find((others) => Number(sumOfUnitPrices(others)) === Number(value));
  const modifier_counted = counted?.map((other) => other.bill_item_uuid ?? '');
  return modifier_counted ? { ...line, bill_item_modifier: { ...chosen, modifier_counted } } : line;
}

/** Lines without a uuid are the same only if they are one object. */
const isSameLine = (a: Line, b: Line) => a === b || (!!a.bill_item_uuid && a.bill_item_uuid === b.bill_item_uuid);

/** What one of each line costs, in all. A line that has just been added has no value until it is priced. */
export const sumOfUnitPrices = (lines: readonly Line[]): string =>
  sortOutRounding(sumOf(lines, (line) => Number(priceLine(line, false).bill_item_value)));

/** 0004 is worth what those cost which are left of the lines that it counts, unless a price was typed for it. */
export function followCounted(line: Line, left: readonly Line[]): Line {
  const { modifier_counted: counted, modifier_is_priced } = line.bill_item_modifier ?? {};
  if (!counted?.length || modifier_is_priced) return line;
  const isCounted = ({ bill_item_uuid: uuid = '' }: Line) => counted.includes(uuid);
  return { ...line, bill_item_value: sumOfUnitPrices(left.filter(isCounted)) };
}

/** No other line changes its price, but 0004. For 0005, those that were ranked behind the line move up. */
export function removeLine(bill: LinedBill, removed: Line): BillLines {
  return mapLists(bill, (lines) => {
    const place = lines.findIndex((line) => isSameLine(line, removed));
    if (place < 0) return lines;
    const left = lines.toSpliced(place, 1);
    return left.map((line, i) => {
      const { bill_item_modifier: chosen } = line;
      const { modifier_itt: rank = 0, modifier_counted: named = [] } = chosen ?? {};
      // A rank counts the lines right before its own, or those that 0004 names.
      const isCounted = named.length ? named.includes(removed.bill_item_uuid ?? '') : i >= place && i < place + rank;
      if (!isCounted) return line;
      return followCounted({ ...line, bill_item_modifier: { ...chosen, modifier_itt: rank - 1 } }, left);
    });
  });
}

/** A price typed for 0004 stays, unless it is what those lines cost: then it has been put back. */
function withTypedPrice(line: Line, lines: readonly Line[]): Line {
  const { bill_item_modifier: chosen, bill_item_value: typed } = line;
  if (!chosen?.modifier_counted?.length) return line;
  const following = { ...line, bill_item_modifier: { ...chosen, modifier_is_priced: undefined } };
  if (Number(followCounted(following, lines).bill_item_value) === Number(typed)) return following;
  return { ...line, bill_item_modifier: { ...chosen, modifier_is_priced: true } };
}

export function changeLine(bill: LinedBill, changed: Line, fields: Line): BillLines {
  const line = { ...changed, ...fields };
  const next = 'bill_item_value' in fields ? withTypedPrice(line, linesOf(bill)) : line;
  return mapLines(bill, (other) => (other === changed ? next : other));
}

/** After the bill's diagnoses have changed: no line names one that the bill lacks. */
export function dropUnknownDiagnoses(bill: LinedBill): BillLines {
  const known = (bill.bill_new_diagnosis ?? []).map((diagnosis) => Number(diagnosis.diagnosis_id));
  return mapLines(bill, (line) => {
    const named = diagnosisIdsOf(line);
    const kept = named.filter((id) => known.includes(id));
    return kept.length === named.length ? line : { ...line, bill_item_diagnosis: kept.length ? kept : undefined };
  });
}

/** Takes a modifier off every line. */
export function removeModifier(bill: LinedBill, code: string): BillLines {
  return mapLines(bill, (line) =>
    line.bill_item_modifier ? { ...line, bill_item_modifier: withoutModifier(line.bill_item_modifier, code) } : line,
  );
}

/** For lines that pass to another patient: teeth are one person's, and so are weight, height and the surcharge for them. */
export function withoutPersonalDetails(bill: LinedBill): BillLines {
  return mapLines(removeModifier(removeModifier(bill, '0018'), '0019'), withoutTeeth);
}

/** The tooth details of a line: entries, each of which names some teeth and some surfaces. */

import type { Data } from '../../models';
import { SURFACES, TEETH } from '../../models/bills/lines';
import { groupsOf } from '../../models/groups';
import { isTrue } from '../../utils';

export type Entry = Data<'DentalMeta'>;
type Line = Data<'BillItem'>;
type Tooth = (typeof TEETH)[number];

/** A bill's line, or what a payment or a journal makes of one. */
export type ToothedLine = { [Prefix in 'bill' | 'pay' | 'journal' as `${Prefix}_item_dental_meta`]?: Entry[] };

export const teethOf = (entry: Entry) => TEETH.filter((tooth) => isTrue(entry[`dental_meta_tooth_${tooth}`]));
export const surfacesOf = (entry: Entry) => SURFACES.filter((surface) => isTrue(entry[`dental_meta_${surface}`]));

function entriesOf(line: ToothedLine): Entry[] {
  const lists = [line.bill_item_dental_meta, line.pay_item_dental_meta, line.journal_item_dental_meta];
  return lists.find((list) => Array.isArray(list) && list.length) ?? [];
}

export const hasTeeth = (line: ToothedLine): boolean => entriesOf(line).length > 0;
export const teethOn = (line: ToothedLine): Tooth[] => entriesOf(line).flatMap(teethOf);

/** The entries with each tooth in one alone, beside all of its surfaces. */
function joined(entries: readonly Entry[]): Entry[] {
  const surfacesOn = (tooth: Tooth) => {
    const chosen = entries.filter((entry) => teethOf(entry).includes(tooth)).flatMap(surfacesOf);
    return SURFACES.filter((surface) => chosen.includes(surface));
  };
  const teeth = [...new Set(entries.flatMap(teethOf))];
  const groups = groupsOf(teeth, (tooth) => surfacesOn(tooth).join()).map(([, group]) => {
    const names = [...group.flatMap(surfacesOn), ...group.map((tooth) => `tooth_${tooth}`)];
    return Object.fromEntries(names.map((name) => [`dental_meta_${name}`, true]));
  });
  return [...groups, ...entries.filter((entry) => !teethOf(entry).length)];
}

/** The line with one more entry. It is billed once for each tooth, and at least once. */
export function withEntry(line: Line, entry: Entry): Line {
  const entries = joined([...entriesOf(line), entry]);
  return { ...line, bill_item_dental_meta: entries, bill_item_qty: entries.flatMap(teethOf).length || 1 };
}

/** Billed once, as a line is that has no teeth yet. */
export const withoutTeeth = (line: Line): Line =>
  hasTeeth(line) ? { ...line, bill_item_dental_meta: undefined, bill_item_qty: 1 } : line;

/** Markup with string-table keys, one line for each entry: "Tooth : 26, 36 - Surface : D". */
export function toothText(line: ToothedLine): string {
  const describe = (entry: Entry) => {
    const surfaces = surfacesOf(entry).map((surface) => surface.charAt(0).toUpperCase());
    const where = surfaces.length ? ` - %stringz_dentalmetanew_toothlocation% : ${surfaces.join(', ')}` : '';
    return `%stringz_dentalmetanew_toothnumber% : ${teethOf(entry).join(', ')}${where} `;
  };
  return entriesOf(line).map(describe).join('<br/>');
}

/** The rules of the modifier dialog: which lines it offers, what its inputs mean, and what Apply makes of the bill. */

import type { Data } from '../../models';
import { minuteOfDay } from '../../models/calendar/times';
import type { ProcedureRow } from '../../models/codes/records';
import { withoutTmps } from '../../models/revive';
import { readDecimal, Store, utils } from '../../utils';
import { LEAST_HEIGHT } from '../../utils/Calculate';
import type { Check } from '../../utils/Validation';
import { convertCtxToBillItem, followCounted, type Line, sumOfUnitPrices, withNewUuid } from '../bills/lines';
import { DOCTOR_FIELDS, needsBody, needsDoctor, needsLine, withoutStaleInputs } from './modifierGroups';
import { BMI_LIMIT, type Modifiers } from './modifierRules';

type Exclusions = readonly Data<'ModifierExclusion'>[] | null | undefined;

export interface Choice {
  /** The bill's procedures that can take a modifier, highest value first, with the modifiers that they have so far. */
  offered: readonly Line[];
  /** Those that cannot. */
  setAside: readonly Line[];
  /** The lines that modifiers have added in this opening. */
  added: readonly Line[];
  /** The dialog's switches and inputs, which every line that is switched on takes. */
  settings: Modifiers;
  isOn(line: Line): boolean;
}

const ADDED_CODES = ['0004', '0011', '0036', '1211'];

/** 0004 is a sum, of which a bill has one: a new one takes the place of the one before it. Timed lines add up. */
export const isOwnRooms = (line: Line): boolean => line.bill_item_code === '0004';

const isListed = (line: Line, exclusions: Exclusions) =>
  !!exclusions?.some((row) => row.modifier_exclusion_code === line.bill_item_code);

export function isModifier(line: Line, exclusions: Exclusions): boolean {
  const modifiers = exclusions?.filter((row) => row.modifier_exclusion_is_modifier);
  return isListed(line, modifiers);
}

/** A picked code that is itself a modifier makes no line: it switches that modifier on. */
export function splitModifierCodes(picked: Line[], exclusions: Exclusions): { lines: Line[]; modifier?: Modifiers } {
  const switches = picked
    .filter((line) => isModifier(line, exclusions))
    .map((line) => `modifier_${line.bill_item_code}`);
  if (!switches.length) return { lines: picked };
  return {
    lines: picked.filter((line) => !isModifier(line, exclusions)),
    modifier: Store.sterilize('Modifier', Object.fromEntries(switches.map((name) => [name, true]))),
  };
}

/** A line that has not been priced yet has no value. */
const costOf = (line: Line) => Number(sumOfUnitPrices([line]));

/**
 * Of lines of equal cost, the later comes first. Once they have been ranked, they keep their order: the reduction of 0005
 * would else pass from one to the other. Not so in a template, whose lines have no prices: loading it ranks them anew.
 */
export function offerLines(lines: readonly Line[], exclusions: Exclusions): Pick<Choice, 'offered' | 'setAside'> {
  const sorted = lines.toSorted((a, b) => costOf(a) - costOf(b)).reverse();
  const isSetAside = (line: Line) => isListed(line, exclusions) || line.bill_item_modifier?.modifier_is_exclusion;
  const offered = sorted.filter((line) => !isSetAside(line));
  const isRanked = offered.some((line) => line.bill_item_modifier?.modifier_itt !== undefined && costOf(line) > 0);
  if (isRanked) offered.sort((a, b) => costOf(b) - costOf(a) || lines.indexOf(a) - lines.indexOf(b));
  return { offered, setAside: sorted.filter(isSetAside) };
}

/** What the dialog lists: the lines with this opening's settings alone. */
export function shownLines({ offered, added, settings, isOn }: Choice): Line[] {
  const modifierOf = (line: Line, rank: number) => (isOn(line) ? { ...settings, modifier_itt: rank } : undefined);
  return [...offered.map((line, rank) => ({ ...line, bill_item_modifier: modifierOf(line, rank) })), ...added];
}

/** Modifiers accumulate, and earlier inputs win. A doctor is kept whole, or an outsider could become the practice. */
function merge(earlier: Modifiers, entered: Modifiers): Modifiers {
  const kept = Object.fromEntries(Object.entries(earlier).filter(([, value]) => value));
  const isSelf = (earlier.modifier_ass_doc_practice_number ? earlier : entered).modifier_ass_doc_is_self;
  return { ...entered, ...kept, modifier_ass_doc_is_self: isSelf };
}

/** The lines set aside, without a 0004 in whose place an added one comes. */
export const leftAside = ({ setAside }: Choice, added: readonly Line[]): Line[] =>
  setAside.filter((line) => !isOwnRooms(line) || !added.some(isOwnRooms));

/** The bill's new procedure list: the lines set aside, the offered ones by rank, and last those that modifiers add. */
export function appliedLines(choice: Choice): Line[] {
  const { offered, added, settings, isOn } = choice;
  const ranked = [...offered, ...added].map((line, rank) => {
    const earlier = line.bill_item_modifier;
    const takesSettings = rank < offered.length && isOn(line);
    const chosen = takesSettings ? withoutStaleInputs(merge(withoutStaleInputs(earlier ?? {}), settings)) : earlier;
    return { ...line, bill_item_modifier: chosen && withoutTmps({ ...chosen, modifier_itt: rank }) };
  });
  const isAdded = (line: Line) => ADDED_CODES.includes(line.bill_item_code ?? '');
  const lines = [...leftAside(choice, added).toReversed(), ...ranked];
  return lines.map((line) => followCounted(line, lines)).sort((a, b) => Number(isAdded(a)) - Number(isAdded(b)));
}

/** For a template, in which lines have no prices to rank them by. */
export const withoutRanks = (lines: readonly Line[]): Line[] =>
  lines.map(({ bill_item_modifier: chosen, ...line }) => ({
    ...line,
    bill_item_modifier: chosen && { ...chosen, modifier_itt: undefined },
  }));

/** For the template editor, which shows no prices: once its procedures are not those `opened`, 0004 counts them all. */
export function countingAll(lines: Line[], opened: readonly Line[], exclusions: Exclusions): Line[] {
  const uuidsOf = (some: readonly Line[]) =>
    offerLines(some, exclusions).offered.map((line) => line.bill_item_uuid ?? '');
  const all = uuidsOf(lines);
  if (String(all.toSorted()) === String(uuidsOf(opened).sort())) return lines;
  return lines.map((line) => {
    const { bill_item_modifier: chosen } = line;
    if (!chosen?.modifier_counted?.length) return line;
    const modifier_counted = [...new Set([...chosen.modifier_counted, ...all])];
    return { ...line, bill_item_modifier: { ...chosen, modifier_counted } };
  });
}

/** On the first, 0005 would reduce nothing. Of the dearest, one without it goes there, and all others keep their order. */
function sparingReduction(offered: readonly Line[]): Line[] {
  const highest = Math.max(...offered.map(costOf));
  const first = offered.find((line) => costOf(line) === highest && !line.bill_item_modifier?.modifier_0005);
  return offered.toSorted((a, b) => Number(b === first) - Number(a === first));
}

/**
 * A template's procedures, priced, as the bill had them that it was saved from. 0004 counts the same lines, and the ranks
 * for 0005 stay if they follow the prices. Else all are ranked as by Apply, for which the exclusions must be known: the
 * answer is nothing without them.
 */
export function rankedLines(lines: Line[], exclusions: Exclusions): Line[] | undefined {
  const reduced = lines.filter((line) => line.bill_item_modifier?.modifier_0005);
  const rankOf = (line: Line) => line.bill_item_modifier?.modifier_itt ?? Number.NaN;
  const follows = (line: Line) =>
    reduced.every((other) => rankOf(other) <= rankOf(line) || costOf(other) <= costOf(line));
  const isRanked = reduced.every((line) => rankOf(line) >= 0 && follows(line));
  if (!isRanked && !exclusions) return undefined;
  const { offered, setAside } = offerLines(lines, exclusions);
  const unchanged = { setAside, added: [], settings: {}, isOn: () => false };
  const ranked = isRanked ? lines : appliedLines({ offered: sparingReduction(offered), ...unchanged });
  return ranked.map((line) => followCounted(line, ranked));
}

/** The line that a modifier adds, carrying `own`: its switch and its period. */
export function addedLine(row: ProcedureRow, own: Modifiers): Line {
  const line = convertCtxToBillItem(row, 'procedure');
  return withNewUuid({ ...line, bill_item_modifier: { ...own, modifier_is_exclusion: true } });
}

/** The line of 0004, which `followCounted` prices. */
export function ownRoomsLine(row: ProcedureRow, others: readonly Line[]): Line {
  const modifier_counted = [...new Set(others.map((line) => line.bill_item_uuid ?? ''))];
  return addedLine(row, { modifier_0004: true, modifier_counted });
}

/** What two inputs come to: a figure, the key of a refusal, or nothing while one of them is empty. */
export type Reading = { figure?: number; refusal?: string };

const HALF_DAY = 12 * 60;

/** The minutes between two times. An end before the start is the next day's, if that makes half a day at most. */
export function readPeriod(start: string, end: string): Reading {
  if (!start || !end) return {};
  if (![start, end].every((time) => /^\d\d:[0-5]\d$/.test(time)))
    return { refusal: '%stringz_validation_invalidtime%' };

  const minutes = minuteOfDay(end) - minuteOfDay(start);
  if (minutes < 0 && minutes > -HALF_DAY) return { refusal: '%stringz_validation_endtimebeforestarttime%' };
  return { figure: minutes < 0 ? minutes + 2 * HALF_DAY : minutes };
}

export function readBmi(weight = '', height = ''): Reading {
  if (!weight || !height) return {};
  if (!readDecimal(weight) || !readDecimal(height)) return { refusal: '%stringz_validation_invalidnumber%' };
  if (Number(height) < LEAST_HEIGHT) return { refusal: '%stringz_bmi_heightincentimetres%' };
  return { figure: utils.calculate.calculateBmi(weight, height) };
}

export const isBmiTooLow = ({ modifier_0018, modifier_bmi }: Modifiers): boolean =>
  !!modifier_0018 && modifier_bmi !== undefined && modifier_bmi <= BMI_LIMIT;

/** Every modifier that is on has its inputs, and a line to go on. */
export function applyChecks({ settings, offered, isOn }: Choice): Check[] {
  const required = (isOn: boolean | undefined, fields: readonly (keyof Modifiers)[]): Check => {
    const check = utils.validation.requiredCheck(settings, fields);
    return { ...check, fails: () => !!isOn && check.fails() };
  };
  const period = (isOn: boolean | undefined, prefix: 'modifier' | 'modifier_res'): Check[] => {
    const fields = [`${prefix}_start_time`, `${prefix}_end_time`] as const;
    const [start = '', end = ''] = fields.map((name) => settings[name]);
    const { refusal = '' } = readPeriod(start, end);
    return [required(isOn, fields), { fails: () => !!isOn && !!refusal, fields, key: refusal }];
  };
  const body = ['modifier_weight', 'modifier_height'] as const;
  const { refusal: bodyRefusal = '' } = readBmi(settings.modifier_weight, settings.modifier_height);
  return [
    required(needsDoctor(settings), DOCTOR_FIELDS),
    ...period(settings.modifier_0011 || settings.modifier_0036, 'modifier'),
    required(needsBody(settings), body),
    { fails: () => needsBody(settings) && !!bodyRefusal, fields: body, key: bodyRefusal },
    { fails: () => isBmiTooLow(settings), fields: body, key: '%stringz_bmi_bmimodifiertoolittlewontwork%' },
    ...period(settings.modifier_1211, 'modifier_res'),
    { fails: () => needsLine(settings) && !offered.some(isOn), fields: [], key: '%stringz_validation_toothbutnoproc%' },
  ];
}

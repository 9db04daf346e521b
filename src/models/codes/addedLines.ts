/** What the line costs that a timed modifier adds to a bill. */
import type { Data } from '..';
import { type Amount, percentOf, roundToCents, toNumber } from '../money/rounding';

export type TimedCode = '0011' | '0036' | '1211';

export const SLOT_MINUTES = 30;
const UNITS_PER_SLOT = 12;
const DEARER_SLOTS = 2;

/** Half the unit cost for each of the first two half hours and a quarter for each later one, up to one and a half. */
function resuscitationCost(unitCost: Amount, slots: number): number {
  const half = roundToCents(percentOf(unitCost, 50));
  const quarter = roundToCents(percentOf(unitCost, 25));
  const dearer = Math.min(slots, DEARER_SLOTS);
  return Math.min(dearer * half + (slots - dearer) * quarter, toNumber(unitCost) + half);
}

/** Twelve units for each half hour begun, once the first is full. */
function timedCost(unitCost: Amount, minutes: number): number {
  return minutes < SLOT_MINUTES ? 0 : UNITS_PER_SLOT * Math.ceil(minutes / SLOT_MINUTES) * toNumber(unitCost);
}

/** 0 when the period is too short for a line. */
export function addedLineCost(code: TimedCode, unitCost: Amount, modifier: Data<'Modifier'>): number {
  return roundToCents(
    code === '1211'
      ? resuscitationCost(unitCost, toNumber(modifier.modifier_res_qty))
      : timedCost(unitCost, toNumber(modifier.modifier_mins)),
  );
}

/** What is read from vital signs, which are stored as they were typed. Data in, data out. */

import type { Reading } from '../../models/clinical/vitals';
import { isTrue, readDecimal, utils } from '../../utils';

export interface Series {
  labelKey: string;
  /** The value to draw. Without one, the line has a gap. */
  read(reading: Reading): number | undefined;
}

const HEADROOM = 50;

/** A stored flag may be a boolean, a number or a text of either. */
export const isOn = (flag: unknown): boolean => isTrue(flag) || Number(flag) === 1;

export function bmiOf({ bmi_weight, bmi_height }: Reading): number | undefined {
  const bmi = utils.calculate.calculateBmi(bmi_weight, bmi_height);
  return bmi > 0 ? bmi : undefined;
}

export function measuredSeries(labelKey: string, field: keyof Reading): Series {
  return { labelKey, read: (reading) => readDecimal(String(reading[field]).replace(',', '.'), { negative: true }) };
}

/** The end of the y axis. */
export const topOf = (values: (number | undefined)[]): number =>
  Math.max(0, ...values.map((value) => value ?? 0)) + HEADROOM;

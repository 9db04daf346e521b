/** Ready-made checks for `passesChecks`. */
import { setFriendly } from '../Datetime';
import { type DecimalOptions, readDecimal } from '../money/typed';
import { isAnythingEmpty, isAnythingNotDate, isDateEndBeforeStart, isDateSpanLongerThanYear } from './checks';
import type { Check } from './marks';

/** The fields must all be filled: the first check of nearly every form. */
export function requiredCheck<R extends object>(record: R, fields: readonly (keyof R & string)[]): Check {
  return { fails: () => isAnythingEmpty(record, fields), fields, key: '%stringz_validation_inputsrequired%' };
}

/** The fields must all hold money or a quantity that `readDecimal` reads. */
export function decimalCheck<F extends string>(
  record: { [field in NoInfer<F>]?: string | number },
  fields: readonly F[],
  options?: DecimalOptions,
): Check {
  const fails = () => fields.some((field) => readDecimal(record[field], options) === undefined);
  return { fails, fields, key: '%stringz_validation_numberrequired%' };
}

/** Two fields that are a start and an end day, in that order and at most a year apart. */
export function dateRangeChecks<F extends string>(
  record: { [field in NoInfer<F>]?: string },
  fields: readonly [start: F, end: F],
): Check[] {
  const [start = '', end = ''] = fields.map((field) => setFriendly(record[field]));
  const dateChecks = [
    { fails: () => isAnythingNotDate(record, fields), key: '%stringz_validation_invalidinputdaterequired%' },
    { fails: () => isDateSpanLongerThanYear(start, end, true), key: '%stringz_validation_datespanlongerthanayear%' },
    { fails: () => isDateEndBeforeStart(start, end), key: '%stringz_validation_enddatebeforestartdate%' },
  ];
  return [requiredCheck(record, fields), ...dateChecks.map((check) => ({ ...check, fields }))];
}

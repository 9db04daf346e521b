/** Ready-made checks for `passesChecks`. */

import { setFriendly } from '../Datetime';
import { readDecimal } from '../money/typed';
import {
  isAnythingEmpty,
  isAnythingNotDate,
  isAnythingNotNumber,
  isDateEndBeforeStart,
  isDateSpanLongerThanMonth,
  isDateSpanLongerThanYear,
} from './checks';
import type { Check } from './marks';

/** The fields must all be filled: the first check of nearly every form. */
export function requiredCheck<R extends object>(record: R, fields: readonly (keyof R & string)[]): Check {
  return { fails: () => isAnythingEmpty(record, fields), fields, key: '%stringz_validation_inputsrequired%' };
}

/** The fields must all hold money or a quantity that `readDecimal` reads. */
export function decimalCheck<F extends string>(
  record: { [field in NoInfer<F>]?: string | number },
  fields: readonly F[],
): Check {
  const fails = () => fields.some((field) => readDecimal(record[field]) === undefined);
  return { fails, fields, key: '%stringz_validation_numberrequired%' };
}

export function numberCheck<R extends object>(record: R, fields: readonly (keyof R & string)[]): Check {
  return { fails: () => isAnythingNotNumber(record, fields), fields, key: '%stringz_validation_numberrequired%' };
}

export function dateCheck<R extends object>(record: R, fields: readonly (keyof R & string)[]): Check {
  return {
    fails: () => isAnythingNotDate(record, fields),
    fields,
    key: '%stringz_validation_invalidinputdaterequired%',
  };
}

interface RangeRules {
  inOrder?: boolean;
  within?: 'month' | 'year';
}

/** Two fields that are a start and an end day: unless other rules are given, in that order and at most a year apart. */
export function dateRangeChecks<F extends string>(
  record: { [field in NoInfer<F>]?: string },
  fields: readonly [start: F, end: F],
  { inOrder = false, within }: RangeRules = { inOrder: true, within: 'year' },
): Check[] {
  const [start = '', end = ''] = fields.map((field) => setFriendly(record[field]));
  const check = (fails: () => boolean, key: string) => ({ fails, fields, key });
  return [
    requiredCheck(record, fields),
    dateCheck(record, fields),
    check(
      () => within === 'month' && isDateSpanLongerThanMonth(start, end, true),
      '%stringz_validation_datespanlongerthanamonth%',
    ),
    check(
      () => within === 'year' && isDateSpanLongerThanYear(start, end, true),
      '%stringz_validation_datespanlongerthanayear%',
    ),
    check(() => inOrder && isDateEndBeforeStart(start, end), '%stringz_validation_enddatebeforestartdate%'),
  ];
}

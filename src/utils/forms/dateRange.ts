import { setFriendly } from '../Datetime';
import { isAnythingEmpty, isAnythingNotDate, isDateEndBeforeStart, isDateSpanLongerThanYear } from './checks';
import type { Check } from './marks';

/** For `passesChecks`: two fields that are a start and an end day, in that order and at most a year apart. */
export function dateRangeChecks<F extends string>(
  record: { [field in NoInfer<F>]?: string },
  fields: readonly [start: F, end: F],
): Check[] {
  const [start = '', end = ''] = fields.map((field) => setFriendly(record[field]));
  return [
    { fails: () => isAnythingEmpty(record, fields), key: '%stringz_validation_inputsrequired%' },
    { fails: () => isAnythingNotDate(record, fields), key: '%stringz_validation_invalidinputdaterequired%' },
    { fails: () => isDateSpanLongerThanYear(start, end, true), key: '%stringz_validation_datespanlongerthanayear%' },
    { fails: () => isDateEndBeforeStart(start, end), key: '%stringz_validation_enddatebeforestartdate%' },
  ].map((check) => ({ ...check, fields }));
}

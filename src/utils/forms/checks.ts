/** Checks of what a form holds. True means that there is a problem, unless the name says otherwise. */
import { minuteOfDay } from '../../models/calendar/times';
import { type DateInput, isReadableDate, isWholeDate, morningTimestamp, nightTimestamp, readDate } from '../Datetime';
import { roundToCents } from '../money/rounding';

export { isInvalidPassword } from '../../models/shell/users';

type Names<R> = readonly (keyof R & string)[];

const LETTER = /[a-z]/i;
const EMAIL_RUN = String.raw`[^<>()[\]\\.,;:@"\s]+`;
const EMAIL_LOCAL_PART = String.raw`${EMAIL_RUN}(\.${EMAIL_RUN})*|".+"`;
const EMAIL_DOMAIN = String.raw`\[\d{1,3}(\.\d{1,3}){3}\]|([a-z\d-]+\.)+[a-z]{2,}`;
const EMAIL = new RegExp(`^(${EMAIL_LOCAL_PART})@(${EMAIL_DOMAIN})$`, 'i');

const HOUR = 3_600_000;

/** A select's "Default" is not empty: forms test for it themselves. */
function isEmpty(value: unknown): boolean {
  return !value || String(value).trim() === '';
}

export function isAnythingEmpty<R extends object>(record: R, names: Names<R>): boolean {
  return names.some((name) => isEmpty(record[name]));
}

export function isAllEmpty<R extends object>(record: R, names: Names<R>): boolean {
  return names.every((name) => isEmpty(record[name]));
}

export function isAnythingThere<R extends object>(record: R, names: Names<R>): boolean {
  return !isAllEmpty(record, names);
}

/** A check that is true when any named value, read as a text, fails the test. An absent value is the empty text. */
function anyFails(passes: (text: string) => boolean) {
  return <R extends object>(record: R, names: Names<R>): boolean =>
    names.some((name) => !passes(String(record[name] ?? '')));
}

/** Begins with a digit, after a sign if any, and holds no letter unless its leading digits are all zeros. */
function isNumber(text: string): boolean {
  const leading = Number.parseInt(text, 10);
  return leading === 0 || (!Number.isNaN(leading) && !LETTER.test(text));
}

/** Only the date of birth at its start is tested. It is read in the 2000s, where 00 is a leap year. */
function isRsaId(text: string): boolean {
  const [, year, month, day] = /^(\d\d)(\d\d)(\d\d).{5,7}$/.exec(text) ?? [];
  return year !== undefined && isReadableDate(`20${year}-${month}-${day}`);
}

export const isAnythingMoreThanTwoDecimals = anyFails((text) => (text.split('.')[1] ?? '').length <= 2);
export const isAnythingNotPreviousDate = anyFails((text) => readDate(text) <= new Date());
export const isAnythingNotDate = anyFails(isWholeDate);
export const isAnythingNotNumber = anyFails(isNumber);
export const isAnythingNotPracticeNumber = anyFails(
  (text) => isNumber(text) && isValidNumber(text) && text.length === 7,
);
export const isAnythingNotPhoneNumber = anyFails((text) => isNumber(text) && text.length > 8);
export const isAnythingNotEmail = anyFails((text) => EMAIL.test(text));
export const isAnythingNotRsaId = anyFails(isRsaId);

/** Tests the shape HH:MM, not the range of its numbers. */
export function isValidTime(text: string): boolean {
  return text.length === 5 && text[2] === ':' && isValidNumber(text);
}

/** Holds no letter. The empty text passes. */
export function isValidNumber(text: string): boolean {
  return !LETTER.test(text);
}

export function isDateEndBeforeStart(start: DateInput, end: DateInput): boolean {
  return readDate(end) < readDate(start);
}

/** Rounded to hundredths before it is cut, so that a day that ends at 23:59:59 counts in full. */
function wholeHoursBetween(start: string, end: string, wholeDays: boolean): number {
  const from = readDate(wholeDays ? `${start} ${morningTimestamp}` : start);
  const to = readDate(wholeDays ? `${end} ${nightTimestamp}` : end);
  return Math.trunc(roundToCents(Math.abs(to.getTime() - from.getTime()) / HOUR));
}

/** 32 days or more. With `wholeDays` both ends are dates alone, and both days count. */
export function isDateSpanLongerThanMonth(start: string, end: string, wholeDays = false): boolean {
  return wholeHoursBetween(start, end, wholeDays) >= 32 * 24;
}

/** More than 366 days. With `wholeDays` both ends are dates alone, and both days count. */
export function isDateSpanLongerThanYear(start: string, end: string, wholeDays = false): boolean {
  return wholeHoursBetween(start, end, wholeDays) > 366 * 24;
}

interface ScheduleItem {
  schedule_schedule?: { schedule_start_time?: string; schedule_end_time?: string };
}

type Schedule<T> = readonly T[] | null | undefined;

/** Touching ends overlap too. With `returnItem` the answer is the last item that overlaps, in place of true. */
export function isTimespanOverlap(start: string, end: string, items: Schedule<ScheduleItem>): boolean;
export function isTimespanOverlap<T extends ScheduleItem>(
  start: string,
  end: string,
  items: Schedule<T>,
  returnItem: true,
): T | false;
export function isTimespanOverlap(start: string, end: string, items: Schedule<ScheduleItem>, returnItem = false) {
  const [a, b] = [minuteOfDay(start), minuteOfDay(end)];
  const found = items?.findLast(({ schedule_schedule: times }) => {
    const [s, e] = [minuteOfDay(times?.schedule_start_time), minuteOfDay(times?.schedule_end_time)];
    const oneCoversTheOther = (a <= s && e <= b) || (s <= a && b <= e);
    return oneCoversTheOther || (a <= s && s <= b && b <= e) || (s <= a && a <= e && e <= b);
  });
  return returnItem ? (found ?? false) : found !== undefined;
}

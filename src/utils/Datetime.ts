import type { Callback } from '../models';
import { attachDatePicker, type DatePickerSettings } from '../toolkit/datePicker';

/** A point in time, its milliseconds since 1970, or a text that `readDate` reads. */
export type DateInput = Date | number | string | null | undefined;

export const morningTimestamp = '00:00:00';
export const nightTimestamp = '23:59:59';

const DATE_TEXT =
  /^([1-9]\d{3})[-/](\d\d?)(?:[-/](\d\d?)(?:[T ](\d\d:\d\d(?::\d\d(?:\.\d+)?)?)(?:(Z)|([+-]\d\d):?(\d\d)?)?)?)?$/;

const MONTHS = 'january february march april may june july august september october november december'.split(' ');

/**
 * Reads year-month-day (dashes or slashes; without the day, the first), with an optional time and zone. Without a zone
 * it is local time, so a date alone names the same calendar day everywhere. Any other text, a day that the calendar
 * lacks, and the year 0026, which is a slip for 2026, give an invalid date.
 */
export function readDate(value: DateInput): Date {
  if (typeof value !== 'string') return new Date(value ?? Number.NaN);
  const [, year, month = '', day = '1', time = morningTimestamp, utc = '', offsetHours, offsetMinutes = '00'] =
    DATE_TEXT.exec(value.trim()) ?? [];
  if (!year || Number(day) > daysInMonth(Number(year), Number(month) - 1)) return new Date(Number.NaN);
  const zone = offsetHours ? `${offsetHours}:${offsetMinutes}` : utc;
  return new Date(`${year}-${pad(month)}-${pad(day)}T${time}${zone}`);
}

export function isReadableDate(value: DateInput): boolean {
  return !Number.isNaN(readDate(value).getTime());
}

/** What a form accepts as a date: a readable one with a day, its month and day in two digits each. */
export function isWholeDate(text: string): boolean {
  return text.length >= 10 && isReadableDate(text);
}

/** The server's time stamps carry local digits whatever zone they name, so the fraction and zone are cut off. */
function readAsSent(value: DateInput): Date {
  return readDate(typeof value === 'string' ? value.split('.')[0] : value);
}

function pad(part: number | string, length = 2): string {
  return String(part).padStart(length, '0');
}

function daysInMonth(year: number, monthIndex: number): number {
  return new Date(year, monthIndex + 1, 0).getDate();
}

/** YYYY-MM-DD, or YYYY-MM-DD HH:MM. Like every text of this file, empty for an unreadable date. */
export function setFriendly(value: DateInput, withTime = false): string {
  const date = readAsSent(value);
  if (!isReadableDate(date)) return '';
  const day = `${pad(date.getFullYear(), 4)}-${pad(date.getMonth() + 1)}-${pad(date.getDate())}`;
  return withTime ? `${day} ${pad(date.getHours())}:${pad(date.getMinutes())}` : day;
}

/** A whole date is written out in full. Anything else keeps its wording, for the checks to find. */
export function typedDate(typed: string): string {
  const text = typed.trim().replace(/[/\\]/g, '-');
  return (/^\d{4}-\d\d?-\d\d?$/.test(text) && setFriendly(text)) || text;
}

export function today(): string {
  return setFriendly(new Date());
}

export function startOfMonth(): string {
  return `${today().slice(0, 7)}-01`;
}

/** From the first second of one day to the last of another, as requests name a period. */
export function wholeDays(start: DateInput, end: DateInput): { start: string; end: string } {
  return { start: `${setFriendly(start)} ${morningTimestamp}`, end: `${setFriendly(end)} ${nightTimestamp}` };
}

/** DD/MM/YY. A time stamp is shifted to local time, unless it ends in ".040Z". */
export function setFriendlyslashy(value: DateInput): string {
  const date = readDate(typeof value === 'string' ? value.replace('.040Z', '') : value);
  if (!isReadableDate(date)) return '';
  return `${pad(date.getDate())}/${pad(date.getMonth() + 1)}/${pad(date.getFullYear() % 100)}`;
}

/** YYYY-MM-DD from a text that begins with YYYYMMDD or with YYYY-MM-DD. */
export function setFriendlyDob(text: string | null | undefined): string {
  if (!text) return '';
  return setFriendly(`${text.slice(0, 4)}-${text.slice(4, 6)}-${text.slice(6, 8)}`) || setFriendlyMcDob(text);
}

/** YYYY-MM-DD from a text that begins with it, whatever time and zone follow. */
export function setFriendlyMcDob(text: string | null | undefined): string {
  return text ? setFriendly(`${text.slice(0, 4)}-${text.slice(5, 7)}-${text.slice(8, 10)}`) : '';
}

/** The day of a time stamp, by its digits alone. */
export const datePartOf = (stamp: string | undefined): string => stamp?.split('T')[0] ?? '';

/** Whole years, one more from the start of each birthday. Nothing for an unreadable date. */
export function calculateAge(dateOfBirth: DateInput): number | undefined {
  const born = readAsSent(dateOfBirth);
  if (!isReadableDate(born)) return undefined;
  const now = new Date();
  const birthdayToCome = now < new Date(now.getFullYear(), born.getMonth(), born.getDate());
  return Math.abs(now.getFullYear() - born.getFullYear() - (birthdayToCome ? 1 : 0));
}

/** The Monday and the Sunday of the date's week, both at the date's time of day. */
export function getWeekContext(value: DateInput): { start: Date; end: Date } {
  const date = readDate(value);
  const sinceMonday = (date.getDay() + 6) % 7;
  return { start: addDays(date, -sinceMonday), end: addDays(date, 6 - sinceMonday) };
}

export function addDays(date: Date, days: number): Date {
  const moved = new Date(date);
  moved.setDate(date.getDate() + days);
  return moved;
}

/** The string-table key of the date's month. */
export function getMonthString(value: DateInput): string {
  const month = MONTHS[readDate(value).getMonth()];
  return month ? `%stringz_app_${month}%` : '';
}

/** The rows of the month's grid, whose weeks begin on Sunday. */
export function numberOfCalendarWeekLines(value: DateInput): number {
  const date = readDate(value);
  const [year, month] = [date.getFullYear(), date.getMonth()];
  return Math.ceil((new Date(year, month, 1).getDay() + daysInMonth(year, month)) / 7);
}

/** How a user who comes back is noticed. A timer would stand still while the computer sleeps. */
const SIGNS = ['visibilitychange', 'pointermove', 'keydown', 'input', 'click'];

/** For what is shown as today's, and may be left open overnight. Calls back with the day before, as long as `el` stays. */
export function onNewDay(el: Element, cb: (before: string) => void): void {
  let day = today();
  const listening = new AbortController();
  const look = () => {
    if (!el.isConnected) return listening.abort();
    const before = day;
    day = today();
    if (day !== before) cb(before);
  };
  for (const sign of SIGNS) document.addEventListener(sign, look, { capture: true, signal: listening.signal });
}

/** For the date of something new. What was begun on the day before keeps that day, and so does a date that was chosen. */
export function followToday(input: HTMLInputElement, isUntouched = () => true): void {
  onNewDay(input, (before) => {
    if (input.value !== before || !isUntouched()) return;
    input.value = today();
    input.dispatchEvent(new Event('change', { bubbles: true }));
  });
}

/** For a log of today's, which is searched for the new day too, unless the user has chosen a day or is at work in it. */
export function searchEachDay(inputs: HTMLInputElement[], isAtWork: () => boolean, search: () => void): void {
  const [first] = inputs;
  if (!first) return;
  onNewDay(first, (before) => {
    if (inputs.some(({ value }) => value !== before) || isAtWork()) return;
    for (const input of inputs) input.value = today();
    search();
  });
}

/**
 * Attaches the date picker to the target, or to every `date-picker` input of the page; a start value becomes their
 * text. Choosing a date calls `onSelect`, or else runs the input's `data-change` operation.
 */
export function initDatetime(
  start?: DateInput,
  settings?: DatePickerSettings | null,
  target?: HTMLElement | null,
  onSelect?: Callback<string> | null,
): void {
  const options = {
    readDate,
    ...(isReadableDate(start) && { startDate: readAsSent(start) }),
    ...(onSelect && { onSelect: (text: string) => onSelect(null, text) }),
    ...settings,
  };
  for (const element of target ? [target] : document.querySelectorAll<HTMLElement>('input.date-picker')) {
    if (element instanceof HTMLInputElement) {
      element.value = start ? setFriendly(start) : element.value.replace(/T.*/, '');
    }
    attachDatePicker(element, options);
  }
}

/** Posted names and days, read as they were typed or refused. `what` begins the reason. */
import { Refusal } from './http';

const MAX_NAME_LENGTH = 100;

/** The trimmed text, which may be neither empty nor overlong. */
export function requiredName(text: string | undefined, what: string): string {
  const name = text?.trim();
  if (!name) throw new Refusal(422, `${what} is required.`);
  if (name.length > MAX_NAME_LENGTH) throw new Refusal(422, `${what} may have ${MAX_NAME_LENGTH} characters at most.`);
  return name;
}

export const isSameName = (a = '', b = ''): boolean => a.localeCompare(b, 'en', { sensitivity: 'accent' }) === 0;

/** Exactly a day of the calendar, "2024-03-07". */
export const isDay = (text: string) => new Date(text).toJSON()?.slice(0, 10) === text;

/** The forms take slashes too, and a date that was read may come back with a time. Nothing for what is no day. */
export function dayIn(typed = ''): string | undefined {
  const [, year, month = '', date = ''] = /^(\d{4})[-/](\d\d?)[-/](\d\d?)(?:[T ]|$)/.exec(typed.trim()) ?? [];
  const day = `${year}-${month.padStart(2, '0')}-${date.padStart(2, '0')}`;
  return isDay(day) ? day : undefined;
}

export function requiredDay(typed: string | undefined, what: string): string {
  const day = dayIn(typed);
  if (!day) throw new Refusal(422, `${what} must be a date: year, month and day.`);
  return day;
}

/** The day, the week and the month that the calendar shows. A day is "YYYY-MM-DD", and days compare as texts. */
import type { Appointment } from '../../models/calendar/appointments';
import { addDays, getWeekContext, readDate, setFriendly } from '../../utils/Datetime';

export type Period = 'day' | 'week' | 'month';

/** How far the arrows move. */
export const DAYS_PER_STEP = { day: 1, week: 7, month: 30 };

export const dayAfter = (day: string, days: number): string => setFriendly(addDays(readDate(day), days));

/** Sunday is 0. */
export const weekdayOf = (day: string): number => readDate(day).getDay();

export const dayOfMonth = (day: string): number => Number(day.slice(8));

/** Never read as a moment, which in another zone would fall on another day. */
export const dayOf = ({ schedule_schedule }: Appointment): string =>
  schedule_schedule?.schedule_date?.slice(0, 10) ?? '';

/** The days of the period that holds `day`. A week begins on Monday. */
export function daysOf(period: Period, day: string): string[] {
  const run = (first: string, length: number) => Array.from({ length }, (_, i) => dayAfter(first, i));
  if (period === 'day') return [day];
  if (period === 'week') return run(setFriendly(getWeekContext(day).start), 7);
  const month = day.slice(0, 8);
  return run(`${month}01`, 31).filter((other) => other.startsWith(month));
}

export function ordinal(dayNumber: number): string {
  const isTeen = dayNumber > 10 && dayNumber < 20;
  return `${dayNumber}${(!isTeen && ['th', 'st', 'nd', 'rd'][dayNumber % 10]) || 'th'}`;
}

export const idOf = ({ schedule_schedule }: Appointment): string => String(schedule_schedule?.schedule_id);

/**
 * The server sends what any view could need, and a booking between two pages moves a row into both. Of each page that
 * it is given, the sieve keeps the appointments of the period that it has not seen before.
 */
export function sieveFor(period: Period, day: string): (page: readonly Appointment[]) => Appointment[] {
  const days = new Set(daysOf(period, day));
  const seen = new Set<string>();
  return (page) =>
    page.filter((entry) => {
      const id = idOf(entry);
      if (!days.has(dayOf(entry)) || seen.has(id)) return false;
      seen.add(id);
      return true;
    });
}

/** The rules of the day's grid: cells of ten minutes, counted from 0 at midnight. */
import type { Data } from '../../models';
import { isTime, minuteOfDay, timeOfMinute } from '../../models/calendar/times';

export type Span = Data<'Schedule'>;

/** Both ends belong to it. */
export interface Run {
  first: number;
  last: number;
}

const MINUTES_PER_CELL = 10;
const CELLS_PER_HOUR = 6;
const LAST_CELL = 24 * CELLS_PER_HOUR - 1;

/** It ends on a minute 9, so that the next booking does not touch it. */
export function spanOf({ first, last }: Run): Span {
  return {
    schedule_start_time: timeOfMinute(first * MINUTES_PER_CELL),
    schedule_end_time: timeOfMinute((last + 1) * MINUTES_PER_CELL - 1),
  };
}

/** The cells that an appointment is painted into: its length, rounded up. None unless it ends after it starts. */
export function runOf({ schedule_start_time, schedule_end_time }: Span = {}): Run | undefined {
  const [start, end] = [minuteOfDay(schedule_start_time), minuteOfDay(schedule_end_time)];
  const first = Math.floor(start / MINUTES_PER_CELL);
  if (!(end > start && first >= 0 && first <= LAST_CELL)) return undefined;
  return { first, last: Math.min(LAST_CELL, first + Math.ceil((end - start) / MINUTES_PER_CELL) - 1) };
}

/** A drag, in either direction. It stays within the hour in which it began. */
export function dragged(from: number, to: number): Run {
  const hourBegins = from - (from % CELLS_PER_HOUR);
  const reached = Math.max(hourBegins, Math.min(hourBegins + CELLS_PER_HOUR - 1, to));
  return { first: Math.min(from, reached), last: Math.max(from, reached) };
}

/** Cells that follow right after the selection extend it; any others replace it. */
export function joined(selection: Run | undefined, next: Run): Run {
  return selection && next.first === selection.last + 1 ? { first: selection.first, last: next.last } : next;
}

export const areTimes = (span: Span): boolean => isTime(span.schedule_start_time) && isTime(span.schedule_end_time);

const MINUTE = 60_000;

/**
 * A moment as this machine's wall clock shows it, "2024-03-07T09:05:00": the client shows the digits as they are sent.
 * Its date ranges have a blank in place of the "T", so compare in SQL as `datetime(column) BETWEEN ? AND ?`.
 */
export function timestamp(moment = new Date()): string {
  return new Date(moment.getTime() - moment.getTimezoneOffset() * MINUTE).toISOString().slice(0, 19);
}

/** The day of a moment, "2024-03-07". */
export function day(moment = new Date()): string {
  return timestamp(moment).slice(0, 10);
}

export function daysAgo(days: number): Date {
  return new Date(Date.now() - days * 24 * 60 * MINUTE);
}

/** Counted on the calendar, so that neither the hour nor a change of the clocks moves it to another day. */
export function daysBefore(days: number, hour = 12, minute = 0): Date {
  const today = new Date();
  return new Date(today.getFullYear(), today.getMonth(), today.getDate() - days, hour, minute);
}

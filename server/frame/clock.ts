/**
 * A moment as this machine's wall clock shows it, "2024-03-07T09:05:00": the client shows the digits as they are sent.
 * Its date ranges have a blank in place of the "T", so compare in SQL as `datetime(column) BETWEEN ? AND ?`.
 */
export function timestamp(moment = new Date()): string {
  return new Date(moment.getTime() - moment.getTimezoneOffset() * 60_000).toISOString().slice(0, 19);
}

/** The day of a moment, "2024-03-07". */
export function day(moment = new Date()): string {
  return timestamp(moment).slice(0, 10);
}

/** At this time of that day, or between two for a fraction. A change of the clocks in between moves nothing. */
export function daysAgo(days: number): Date {
  const moment = new Date();
  moment.setMinutes(moment.getMinutes() - days * 24 * 60);
  return moment;
}

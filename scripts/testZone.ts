const HOME = 'Africa/Johannesburg';
const AN_HOUR_BEHIND = 'Africa/Lagos';

/**
 * Puts this process and its workers in the practice's time zone. A run seeds "today" once and must not cross midnight,
 * so one that begins in the day's last half hour takes place an hour to the west.
 */
export function enterTestZone(): string {
  const isLate = new Date().toLocaleTimeString('en-GB', { timeZone: HOME }) >= '23:30';
  process.env.TEST_ZONE ??= isLate ? AN_HOUR_BEHIND : HOME;
  process.env.TZ = process.env.TEST_ZONE;
  return process.env.TZ;
}

/** Times of day. As HH:MM they compare as texts. */

export const isTime = (text = ''): boolean => /^([01]\d|2[0-3]):[0-5]\d$/.test(text);

/** Not a number for what does not begin with hours and minutes. */
export function minuteOfDay(time = ''): number {
  const [hours = '', minutes = ''] = time.split(':');
  return Number.parseInt(hours, 10) * 60 + Number.parseInt(minutes, 10);
}

export function timeOfMinute(minute: number): string {
  return [Math.floor(minute / 60), minute % 60].map((part) => String(part).padStart(2, '0')).join(':');
}

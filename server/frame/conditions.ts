/** The SQL conditions that lists and reports share. A filter's members are the named parameters of its query. */
import type { Id } from '../../src/models';

/** One that was not asked for is left out. */
export const allOf = (conditions: (string | 0 | false | undefined)[]): string =>
  conditions.filter(Boolean).join(' AND ') || 'true';

/** Both days belong to the period, and either end may be open. */
export const inPeriod = (column: string, { start, end }: { start?: string; end?: string }): string =>
  allOf([start && `date(${column}) >= date(@start)`, end && `date(${column}) <= date(@end)`]);

/** What has no location would otherwise be in no list while one is chosen. */
export const atLocation = ({ locationId }: { locationId?: Id }): string =>
  allOf([locationId && '(pos_id = @locationId OR pos_id IS NULL)']);

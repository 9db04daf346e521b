/** How old a debt is: the one rule of every age report, for the client and the local server alike. */

/** Youngest first. Each is named after the age in days at which it begins. */
export const AGE_BUCKETS = ['current', '30', '60', '90', '120'] as const;

export type AgeBucket = (typeof AGE_BUCKETS)[number];

/** In whole cents. */
export type AgedCents = Record<AgeBucket | 'total', number>;

export interface Debt {
  /** The bill's time stamp. */
  captured: string | undefined;
  cents: number;
}

const DAY_MS = 86_400_000;
const DAYS_TO_A_BUCKET = 30;

/** By the age in days, rounded. A time without a zone is local; one that cannot be read has no bucket. */
export function ageBucketOf(captured = '', now = Date.now()): AgeBucket | undefined {
  // A date alone would be read as UTC.
  const time = new Date(/^\d{4}-\d\d-\d\d$/.test(captured) ? `${captured}T00:00` : captured).getTime();
  const days = Math.max(0, Math.round((now - time) / DAY_MS));
  return AGE_BUCKETS[Math.min(Math.floor(days / DAYS_TO_A_BUCKET), AGE_BUCKETS.length - 1)];
}

/** A credit counts as nothing, unless `withCredits`. A debt without an age is in the total alone. */
export function sumByAge(debts: Iterable<Debt>, { withCredits = false, now = Date.now() } = {}): AgedCents {
  const sums = { current: 0, 30: 0, 60: 0, 90: 0, 120: 0, total: 0 };
  for (const { captured, cents } of debts) {
    const counted = cents > 0 || withCredits ? cents : 0;
    const bucket = ageBucketOf(captured, now);
    if (bucket) sums[bucket] += counted;
    sums.total += counted;
  }
  return sums;
}

/*
 * Checks the edges of the age buckets and the treatment of credits, against a fixed `now` so that
 * no result depends on the day of the run.
 */
import { expect, test } from 'vitest';
import { ageBucketOf, sumByAge } from './ageBuckets';

const now = Date.UTC(2024, 5, 30, 12);
const daysAgo = (days: number) => new Date(now - days * 86_400_000).toISOString();

// Ages are rounded first: 29.4 becomes 29, 29.5 becomes 30.
test.each([
  [-1, 'current'],
  [29.4, 'current'],
  [29.5, '30'],
  [59.5, '60'],
  [89.4, '60'],
  [119.4, '90'],
  [119.5, '120'],
  [4000, '120'],
])('a bill of %d days ago is in the bucket %s', (days, bucket) => {
  expect(ageBucketOf(daysAgo(days), now)).toBe(bucket);
});

test('credits count only when asked for, and a debt without an age only in the total', () => {
  // Two debts share bucket 30, so the credit shows there: 1000 - 300 = 700.
  const debts = [
    { captured: daysAgo(40), cents: 1000 },
    { captured: daysAgo(45), cents: -300 },
    { captured: 'unreadable', cents: 50 },
  ];
  expect(sumByAge(debts, { now })).toEqual({ current: 0, 30: 1000, 60: 0, 90: 0, 120: 0, total: 1050 });
  expect(sumByAge(debts, { now, withCredits: true })).toMatchObject({ 30: 700, total: 750 });
});

/*
 * Checks how a suite's exit and its report, if any, become counts, including the one failure added
 * when a suite went wrong without naming a failed test.
 */
import { expect, test } from 'vitest';
import { tally } from './tally';

test.each([
  ['passed', true, { passed: 5, failed: 0 }, { passed: 5, failed: 0 }],
  ['had failures', false, { passed: 3, failed: 2 }, { passed: 3, failed: 2 }],
  ['broke outside its tests', false, { passed: 5, failed: 0 }, { passed: 5, failed: 1 }],
  ['ran nothing', true, { passed: 0, failed: 0 }, { passed: 0, failed: 1 }],
  ['left no report', true, undefined, { passed: 0, failed: 1 }],
])('a suite that %s', (_, endedWell, reported, counted) => {
  expect(tally(endedWell, reported)).toEqual(counted);
});

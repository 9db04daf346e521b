export interface Tally {
  passed: number;
  failed: number;
}

/**
 * What a suite adds to the total. One that left no report, ran nothing or ended badly without naming a failed test
 * (a file that does not load, an error outside any test) counts as one failure.
 */
export function tally(endedWell: boolean, reported: Tally | undefined): Tally {
  const { passed, failed } = reported ?? { passed: 0, failed: 0 };
  return { passed, failed: failed || (endedWell && passed > 0 ? 0 : 1) };
}

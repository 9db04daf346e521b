import { type Benchmark, callInPage, loggedIn, type Stage } from './frame';

type Pair = { small: number; large: number };

const RUNS = 3;

async function measure(stage: Stage): Promise<Pair[]> {
  const page = await loggedIn(stage, { online: true });
  // The first warms the script up, which would flatter the ratio.
  const sizes = [1000, ...Array.from({ length: RUNS }, () => [1000, 5000]).flat()];
  const [, ...times] = await callInPage<number[]>(page, 'reports.page.ts', 'timeDaySummaries', sizes);
  return Array.from({ length: RUNS }, (_, run) => ({
    small: Number(times[2 * run]),
    large: Number(times[2 * run + 1]),
  }));
}

let measured: Promise<Pair[]> | undefined;

/** All three lines tell of the same runs. */
const line = (name: string, unit: Benchmark['unit'], pick: (pair: Pair) => number, aim?: number): Benchmark => ({
  name: `Day summary: ${name}`,
  unit,
  aim,
  samples(stage) {
    measured ??= measure(stage);
    return measured.then((pairs) => pairs.map(pick));
  },
});

export const benchmarks = [
  line('1,000 bills', 'ms', ({ small }) => small),
  line('5,000 bills', 'ms', ({ large }) => large),
  line('5,000 to 1,000', '%', ({ small, large }) => (100 * large) / small, 600),
];

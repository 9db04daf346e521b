import { type Benchmark, callInPage } from './frame';

const table = (rows: number, runs: number, aim: number): Benchmark => ({
  name: `Table of ${rows} rows, bound, drawn and laid out`,
  unit: 'ms',
  aim,
  async samples({ newPage }) {
    const page = await newPage();
    await page.goto('/');
    return callInPage(page, 'tables.page.ts', 'timeTable', rows, runs);
  },
});

export const benchmarks = [table(10, 101, 2), table(1000, 15, 100)];

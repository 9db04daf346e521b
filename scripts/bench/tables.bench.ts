/*
 * Gives the cost of drawing 1,000 rows as a percentage of bare insertion, once with the layout and
 * once without.
 */
import { type Benchmark, callInPage } from './frame';

const table = (withLayout: boolean, aim: number): Benchmark => ({
  name: `1,000 rows against bare insertion, ${withLayout ? 'with' : 'without'} layout`,
  unit: '%',
  aim,
  async samples({ newPage }) {
    const page = await newPage();
    await page.goto('/');
    // Without layout it takes 400 runs instead of 100.
    return callInPage(page, 'tables.page.ts', 'compareTables', 1000, withLayout ? 100 : 400, withLayout);
  },
});

export const benchmarks = [table(false, 125), table(true, 110)];

/*
 * Measures the payment allocation with 200 lines in two ways, each on its own logged-in page: 21
 * drawings of the whole list, and 61 changes of one amount.
 */
import { type Benchmark, callInPage, loggedIn } from './frame';

export const benchmarks: Benchmark[] = [
  {
    name: '200 open lines, drawn and allocated',
    unit: 'ms',
    aim: 100,
    samples: async (stage) => callInPage(await loggedIn(stage), 'allocation.page.ts', 'timeDrawing', 200, 21),
  },
  {
    name: 'A key in one of 200 amounts, to shares and totals',
    unit: 'ms',
    aim: 16,
    samples: async (stage) => callInPage(await loggedIn(stage), 'allocation.page.ts', 'timeAmountKey', 200, 61),
  },
];

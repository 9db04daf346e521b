import { openCapture } from '../../e2e/bills/steps';
import { logIn } from '../../e2e/steps';
import { type Benchmark, callInPage } from './frame';

export const benchmarks: Benchmark[] = [
  {
    name: 'A key in a quantity, to the totals of 50 lines',
    unit: 'ms',
    aim: 16,
    async samples({ newPage }) {
      const page = await newPage();
      await logIn(page);
      await openCapture(page, 'Imraan Essop');
      return callInPage(page, 'capture.page.ts', 'timeQuantityKey', 50, 61);
    },
  },
];

/*
 * Opens the capture screen for one patient, on a page that keeps its network, and times 61
 * quantity changes among 50 lines.
 */
import { openCapture } from '../../e2e/bills/steps';
import { type Benchmark, callInPage, loggedIn } from './frame';

export const benchmarks: Benchmark[] = [
  {
    name: 'A key in a quantity, to the totals of 50 lines',
    unit: 'ms',
    aim: 16,
    async samples(stage) {
      const page = await loggedIn(stage, { online: true });
      await openCapture(page, 'Imraan Essop');
      return callInPage(page, 'capture.page.ts', 'timeQuantityKey', 50, 61);
    },
  },
];

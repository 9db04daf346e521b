/*
 * Measures how long ten more rows take in four long lists, around the tenth page and at the end.
 * Each measuring function logs in, runs a script in the browser and gets back one pair of times
 * for each run. `linesOf` turns that single measurement into three benchmarks: the two times and
 * their ratio.
 */
import { type Benchmark, callInPage, loggedIn, type Stage } from './frame';
import type { PageTimes } from './pages.page';

async function measureLoginLog(stage: Stage): Promise<PageTimes> {
  const page = await loggedIn(stage, { online: true, role: 'top' });
  return callInPage(page, 'paging.page.ts', 'timePages', 41);
}

async function measureEdiLog(stage: Stage): Promise<PageTimes> {
  const page = await loggedIn(stage);
  // Fetched inside the page, so that the relative address resolves against the page's own.
  const sample = await page.evaluate(() => fetch('api/BillList').then((answer) => answer.json()));
  return callInPage(page, 'ediLog.page.ts', 'timePages', sample, 61);
}

async function measureClaimsList(stage: Stage): Promise<PageTimes> {
  const page = await loggedIn(stage, { online: true });
  const address = 'api/ClaimsList?claims_list_start_date=2000-01-01&claims_list_end_date=2999-01-01';
  const sample = await page.evaluate((url) => fetch(url).then((answer) => answer.json()), address);
  return callInPage(page, 'claimsList.page.ts', 'timePages', sample, 11);
}

async function measurePaymentLog(stage: Stage): Promise<PageTimes> {
  return callInPage(await loggedIn(stage), 'paymentLog.page.ts', 'timePages', 31);
}

/** The same time, give or take what equal work differs by. */
const NO_LONGER = 125;

/** All three lines tell of the same runs. */
function linesOf(list: string, measure: (stage: Stage) => Promise<PageTimes>): Benchmark[] {
  // Holds the promise, not its result: a line that asks while the measurement still runs joins it.
  // A failure is kept too, and then fails all three lines.
  let measured: Promise<PageTimes> | undefined;
  const line = (
    name: string,
    unit: Benchmark['unit'],
    pick: (times: PageTimes) => number[],
    aim?: number,
  ): Benchmark => ({
    name: `${list} in pages of ten: ${name}`,
    unit,
    aim,
    samples(stage) {
      measured ??= measure(stage);
      return measured.then(pick);
    },
  });
  // Pairs the times by run: 12 ms at the end against 10 ms at the tenth page gives 120, within the
  // aim of 125.
  const ratios = ({ tenth, last }: PageTimes) => last.map((time, run) => (100 * time) / (tenth[run] ?? Number.NaN));
  // The first two lines hand out copies, since the ratios need both arrays in the order of the
  // runs.
  return [
    line('tenth page', 'ms', ({ tenth }) => [...tenth]),
    line('last page', 'ms', ({ last }) => [...last]),
    line('last to tenth', '%', ratios, NO_LONGER),
  ];
}

export const benchmarks = [
  ...linesOf('List of 1000 rows', measureLoginLog),
  ...linesOf('EDI log of 2000 bills', measureEdiLog),
  ...linesOf('List of 2000 claims', measureClaimsList),
  ...linesOf('Log of 2000 payments', measurePaymentLog),
];

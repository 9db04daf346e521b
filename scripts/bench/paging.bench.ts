import { demoLogins } from '../../server/seed/logins';
import { serverSettings } from '../../server/settings';
import { type Benchmark, callInPage, type Stage } from './frame';

type Times = { tenth: number[]; last: number[] };

async function measure({ newPage }: Stage): Promise<Times> {
  const page = await newPage();
  await page.goto('/');
  await page.getByLabel('Practice Number').fill(demoLogins.top);
  await page.getByLabel('Password').fill(serverSettings({}).demoPassword);
  await page.keyboard.press('Enter');
  await page.locator('#layout-qov-wrapper').waitFor();
  return callInPage(page, 'paging.page.ts', 'timePages', 41);
}

let measured: Promise<Times> | undefined;

/** All three lines tell of the same runs. */
const line = (name: string, unit: Benchmark['unit'], pick: (times: Times) => number[], aim?: number): Benchmark => ({
  name: `List of 1000 rows in pages of ten: ${name}`,
  unit,
  aim,
  samples(stage) {
    measured ??= measure(stage);
    return measured.then(pick);
  },
});

/** The same time, give or take two ticks of the browser's clock: one tick is about a twentieth of a page. */
const NO_LONGER = 110;

export const benchmarks = [
  line('tenth page', 'ms', ({ tenth }) => [...tenth]),
  line('last page', 'ms', ({ last }) => [...last]),
  line(
    'last to tenth',
    '%',
    ({ tenth, last }) => last.map((time, run) => (100 * time) / (tenth[run] ?? Number.NaN)),
    NO_LONGER,
  ),
];

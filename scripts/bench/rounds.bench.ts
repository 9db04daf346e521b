import { type Benchmark, callInPage, loggedIn, type Stage } from './frame';
import type { Screen } from './rounds.page';

/** 200 rounds: the times of the second to the twentieth, and what the page holds after that one and at the end. */
async function goRounds(stage: Stage) {
  const page = await loggedIn(stage, { online: true });
  const devTools = await page.context().newCDPSession(page);
  async function held() {
    // The second collection frees the nodes that the first one's objects held.
    for (const _ of [1, 2]) await devTools.send('HeapProfiler.collectGarbage');
    // The script's objects and compiled code, the page's own objects, and buffers.
    const { usedSize, embedderHeapUsedSize, backingStorageSize } = await devTools.send('Runtime.getHeapUsage');
    const { nodes } = await devTools.send('Memory.getDOMCounters');
    return { memory: usedSize + embedderHeapUsedSize + backingStorageSize, nodes };
  }
  await callInPage(page, 'rounds.page.ts', 'prepare');
  const times = await page.evaluate<Record<Screen, number>[]>('bench.rounds(19)');
  const early = await held();
  await page.evaluate('bench.rounds(180)');
  return { times, early, late: await held() };
}

let gone: ReturnType<typeof goRounds> | undefined;
const results = (stage: Stage) => (gone ??= goRounds(stage));

const drawn = (screen: Screen): Benchmark => ({
  name: `From a choice to the drawn ${screen} screen`,
  unit: 'ms',
  aim: 50,
  samples: async (stage) => (await results(stage)).times.map((round) => round[screen]),
});

const growth = (name: string, kind: 'memory' | 'nodes'): Benchmark => ({
  name: `${name} after 200 rounds, against after 20`,
  unit: '%',
  aim: 110,
  async samples(stage) {
    const { early, late } = await results(stage);
    return [(100 * late[kind]) / early[kind]];
  },
});

export const benchmarks: Benchmark[] = [
  ...(['account', 'capture', 'claim', 'payment', 'calendar'] as const).map(drawn),
  growth('Memory', 'memory'),
  growth('DOM nodes', 'nodes'),
];

import type { Benchmark, Stage } from './frame';

/** Notes the time at which the first frame with the login's input has been drawn. */
const stopwatch = `
  new MutationObserver((_, observer) => {
    if (!document.getElementById('login_practice_number')) return;
    observer.disconnect();
    requestAnimationFrame(() => setTimeout(() => { window.loginShownAt = performance.now(); }));
  }).observe(document, { childList: true, subtree: true });`;

/** 1.6 Mbit/s down and 0.75 up, in bytes a second, and 150 ms there and back. */
const SLOW_LINE = { offline: false, downloadThroughput: 200_000, uploadThroughput: 94_000, latency: 150 };

/** A new window of the browser is busy with itself for about a second. A user's has long been open. */
const WINDOW_AT_REST_MS = 1500;

interface Visit {
  line?: typeof SLOW_LINE;
  afterMs?: number;
}

async function firstVisit({ newPage }: Stage, { line, afterMs = WINDOW_AT_REST_MS }: Visit): Promise<number> {
  const page = await newPage();
  await page.waitForTimeout(afterMs);
  if (line) {
    const devTools = await page.context().newCDPSession(page);
    await devTools.send('Network.enable');
    await devTools.send('Network.emulateNetworkConditions', line);
  }
  await page.addInitScript(stopwatch);
  await page.goto('/');
  const shownAt = await page.waitForFunction('window.loginShownAt', null, { timeout: 5000 }).catch(() => {
    throw new Error('the login did not appear');
  });
  const time = Number(await shownAt.jsonValue());
  await page.close();
  return time;
}

const visits =
  (runs: number, visit: Visit = {}) =>
  async (stage: Stage) => {
    const times = [];
    for (let run = 0; run < runs; run++) times.push(await firstVisit(stage, visit));
    return times;
  };

export const benchmarks: Benchmark[] = [
  { name: 'First visit to a usable login', unit: 'ms', aim: 300, samples: visits(9) },
  { name: 'The same while the window is still opening', unit: 'ms', samples: visits(5, { afterMs: 0 }) },
  { name: 'The same at 1.6 Mbit/s and 150 ms', unit: 'ms', aim: 2000, samples: visits(3, { line: SLOW_LINE }) },
];

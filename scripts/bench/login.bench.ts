import type { Benchmark, Stage } from './frame';

/** Notes the time at which the first frame with the login's input has been drawn. */
const stopwatch = `
  new MutationObserver((_, observer) => {
    if (!document.getElementById('login_practice_number')) return;
    observer.disconnect();
    requestAnimationFrame(() => setTimeout(() => { window.loginShownAt = performance.now(); }));
  }).observe(document, { childList: true, subtree: true });`;

async function firstVisit({ newPage }: Stage): Promise<number> {
  const page = await newPage();
  await page.addInitScript(stopwatch);
  await page.goto('/');
  const shownAt = await page.waitForFunction('window.loginShownAt', null, { timeout: 5000 }).catch(() => {
    throw new Error('the login did not appear');
  });
  const time = Number(await shownAt.jsonValue());
  await page.close();
  return time;
}

export const benchmarks: Benchmark[] = [
  {
    name: 'First visit to a usable login',
    unit: 'ms',
    aim: 300,
    async samples(stage) {
      const times = [];
      for (let run = 0; run < 9; run++) times.push(await firstVisit(stage));
      return times;
    },
  },
];

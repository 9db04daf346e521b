/** `npm run bench [word]`: runs the files `bench/*.bench.ts`, or those with the word in their name. */
import { mkdtemp, readdir, rm } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { chromium } from '@playwright/test';
import { startServer } from '../server/server';
import { serverSettings } from '../server/settings';
import type { Benchmark, Stage } from './bench/frame';
import { build } from './build';
import { launchOptions } from './chromium';
import { fromRoot } from './root';
import { clientSettings } from './settings';

async function measure({ unit, aim, samples }: Benchmark, stage: Stage): Promise<string> {
  const sorted = (await samples(stage)).sort((a, b) => a - b);
  const median = sorted[Math.floor(sorted.length / 2)];
  if (median === undefined) throw new Error('no samples');
  const verdict = aim === undefined ? '' : `   aim ${aim} ${unit}: ${median < aim ? 'met' : 'MISSED'}`;
  return `${median.toFixed(1).padStart(7)} ${unit}${verdict}`;
}

async function runAll(stage: Stage, word: string): Promise<void> {
  const files = (await readdir(fromRoot('scripts/bench'))).filter((file) => file.endsWith('.bench.ts'));
  for (const file of files.filter((name) => name.includes(word))) {
    const { benchmarks }: { benchmarks: Benchmark[] } = await import(`./bench/${file}`);
    for (const benchmark of benchmarks) {
      const result = await measure(benchmark, stage).catch((error: Error) => {
        process.exitCode = 1;
        return `not measured: ${error.message}`;
      });
      console.log(benchmark.name.padEnd(52), result);
      for (const context of browser.contexts()) await context.close();
    }
  }
}

const folder = await mkdtemp(join(tmpdir(), 'orbenta-bench-'));
const clientDir = join(folder, 'client');
await build(clientDir, clientSettings({}));
const browser = await chromium.launch(launchOptions({ whole: true }));
const server = await startServer({
  ...serverSettings({}),
  dataDir: join(folder, 'data'),
  staticDir: clientDir,
  port: 0,
});

try {
  await runAll({ clientDir, newPage: () => browser.newPage({ baseURL: server.url }) }, process.argv[2] ?? '');
} finally {
  await browser.close();
  await server.close();
  await rm(folder, { recursive: true, force: true });
}

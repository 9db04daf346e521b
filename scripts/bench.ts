/** `npm run bench [word]`: runs the files `bench/*.bench.ts`, or those with the word in their name. */
import { readdir } from 'node:fs/promises';
import type { Benchmark } from './bench/frame';
import { fromRoot } from './root';
import { onStage, type Stage } from './stage';

async function measure({ unit, aim, samples }: Benchmark, stage: Stage): Promise<string> {
  // Without the comparison, `sort` would order the numbers as text, 10 before 9.
  const sorted = (await samples(stage)).sort((a, b) => a - b);
  // Of 31 samples this takes index 15, the middle one; of an even count, the upper of the middle
  // two. An empty list gives undefined.
  const median = sorted[Math.floor(sorted.length / 2)];
  if (median === undefined) throw new Error('no samples');
  // Judged before rounding: with an aim of 50, a median of 49.96 prints as 50.0 and is met, while
  // exactly 50 is missed.
  const verdict = aim === undefined ? '' : `   aim ${aim} ${unit}: ${median < aim ? 'met' : 'MISSED'}`;
  return `${median.toFixed(1).padStart(7)} ${unit}${verdict}`;
}

async function runAll(stage: Stage, word: string): Promise<void> {
  const files = (await readdir(fromRoot('scripts/bench'))).filter((file) => file.endsWith('.bench.ts'));
  for (const file of files.filter((name) => name.includes(word))) {
    const { benchmarks }: { benchmarks: Benchmark[] } = await import(`./bench/${file}`);
    for (const benchmark of benchmarks) {
      // A failure becomes the printed result, so the remaining benchmarks still run and only the
      // exit code tells of it.
      const result = await measure(benchmark, stage).catch((error: Error) => {
        process.exitCode = 1;
        return `not measured: ${error.message}`;
      });
      console.log(benchmark.name.padEnd(52), result);
      await stage.closePages();
    }
  }
}

await onStage((stage) => runAll(stage, process.argv[2] ?? ''));

/*
 * Adds up the Brotli-compressed sizes of the built files with a given ending, in units of 1,000
 * bytes, so the client must have been built before.
 */
import { readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import { brotli } from '../../server/frame/staticFiles';
import type { Benchmark } from './frame';

const compressed = (name: string, ending: string, aim?: number): Benchmark => ({
  name: `${name}, as served`,
  unit: 'KB',
  aim,
  async samples({ clientDir }) {
    const folder = join(clientDir, 'bin/build');
    // Source maps end in `.map` and stay out; `.css` takes in every sheet of the folder.
    const files = readdirSync(folder).filter((file) => file.endsWith(ending));
    const served = await Promise.all(files.map((file) => brotli(readFileSync(join(folder, file)))));
    return [served.reduce((sum, { length }) => sum + length, 0) / 1000];
  },
});

export const benchmarks = [
  compressed('Script', 'build.min.js', 240),
  compressed('Chart script', 'charts.min.js'),
  compressed('Styles', '.css'),
];

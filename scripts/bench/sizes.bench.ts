import { readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import { gzipSync } from 'node:zlib';
import type { Benchmark } from './frame';

const compressed = (name: string, ending: string, aim?: number): Benchmark => ({
  name: `${name}, gzipped`,
  unit: 'KB',
  aim,
  async samples({ clientDir }) {
    const folder = join(clientDir, 'bin/build');
    const files = readdirSync(folder).filter((file) => file.endsWith(ending));
    return [files.reduce((sum, file) => sum + gzipSync(readFileSync(join(folder, file))).length, 0) / 1000];
  },
});

export const benchmarks = [
  compressed('Script', 'build.min.js', 266),
  compressed('Chart script', 'charts.min.js'),
  compressed('Styles', '.css'),
];

import { readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import { expect, test } from 'vitest';
import { fromRoot } from './root';

/** What the files of each folder may import, beside the packages and the folder itself. */
const mayImport = {
  'src/config': [],
  'src/models': [],
  'src/toolkit': ['src/config'],
  // A utility knows no screen. It reaches a controller through the registry.
  'src/utils': ['src/config', 'src/models', 'src/toolkit', 'src/views/core'],
  // A template names an operation as data.
  'src/views': ['src/config', 'src/models', 'src/toolkit', 'src/utils'],
  'src/controllers': ['src/config', 'src/models', 'src/toolkit', 'src/utils', 'src/views'],
  server: ['src/models', 'scripts/settings'],
};

const isIn = (path: string, folder: string) => path === folder || path.startsWith(`${folder}/`);

function sourcesIn(folder: string): string[] {
  const files = readdirSync(fromRoot(folder), { recursive: true, encoding: 'utf8' });
  return files.filter((file) => /(?<!\.test)\.ts$/.test(file)).map((file) => join(folder, file));
}

/** The project's own modules that a file imports, as paths from the root. */
function importsOf(file: string): string[] {
  const names = readFileSync(fromRoot(file), 'utf8').matchAll(/\b(?:from|import)\b\s*\(?\s*'(\.[^']*)'/g);
  return [...names].map(([, name = '']) => join(file, '..', name));
}

test.each(Object.entries(mayImport))('%s imports only what lies below it', (folder, others) => {
  const files = folder === 'src/config' ? ['src/config.ts'] : sourcesIn(folder);
  const wrong = files
    .flatMap((file) => importsOf(file).map((path) => ({ file, path })))
    .filter(({ path }) => ![folder, ...others].some((allowed) => isIn(path, allowed)));
  expect(wrong).toEqual([]);
});

import { spawnSync } from 'node:child_process';
import { mkdirSync, mkdtempSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { dirname, join } from 'node:path';
import { expect, onTestFinished, test } from 'vitest';
import { fromRoot } from './root';

/** The imports that the project's lint settings refuse in a file at that path. */
function refusedIn(path: string, imports: string[]): string[] {
  const project = mkdtempSync(join(tmpdir(), 'orbenta-lint-'));
  onTestFinished(() => rmSync(project, { recursive: true }));
  const { linter, overrides } = JSON.parse(readFileSync(fromRoot('biome.json'), 'utf8'));
  writeFileSync(join(project, 'biome.json'), JSON.stringify({ linter, overrides }));
  mkdirSync(join(project, dirname(path)), { recursive: true });
  writeFileSync(join(project, path), imports.map((name, line) => `export * as m${line} from '${name}';`).join('\n'));

  const biome = fromRoot('node_modules/@biomejs/biome/bin/biome');
  const { stdout } = spawnSync(process.execPath, [biome, 'lint', '--reporter=github', path], { cwd: project });
  const lines = [...String(stdout).matchAll(/^::error .*noRestrictedImports.*?,line=(\d+)/gm)].map(([, n]) =>
    Number(n),
  );
  return imports.filter((_, index) => lines.includes(index + 1));
}

test.each([
  { path: 'src/config.ts', allowed: [], refused: ['./models', './utils/Store', '../scripts/settings'] },
  {
    path: 'src/models/bills/records.ts',
    allowed: ['../fields', '../core/records'],
    refused: ['../../config', '../../utils', '../../toolkit/dom', '../../views/core/parts', '../../controllers'],
  },
  {
    path: 'src/toolkit/dialog.ts',
    allowed: ['./dom', '../config', 'air-datepicker'],
    refused: ['../utils/Draw', '../models', '../views/core/parts', '../controllers/shell/App', '../main'],
  },
  {
    path: 'src/utils/Store.ts',
    allowed: ['./registry', '../config', '../models', '../toolkit/dom', '../views/core/parts'],
    refused: ['../controllers', '../main', '../views', '../views/shell/Image', '../../server/server'],
  },
  {
    path: 'src/views/shell/Login.ts',
    allowed: ['../core/parts', '../../utils/registry'],
    refused: ['../../controllers', '../../controllers/shell/Login', '../../../server/server'],
  },
  {
    path: 'src/controllers/shell/Login.ts',
    allowed: ['../../views', '../../utils', '../../models'],
    refused: ['../../../server/seed/logins'],
  },
  {
    path: 'server/handlers/shell.ts',
    allowed: ['../../src/models', '../../src/models/shell/users', '../server'],
    refused: ['../../src/config', '../../src/utils/Calculate'],
  },
  { path: 'src/utils/Store.test.ts', allowed: ['../controllers', '../../server/server'], refused: [] },
])('imports point one way: $path', ({ path, allowed, refused }) => {
  expect(refusedIn(path, [...allowed, ...refused])).toEqual(refused);
});

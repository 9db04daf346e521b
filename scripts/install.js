// Runs before the start, the build and the tests, on bare Node: installs packages that are missing or out of date.
import { execSync } from 'node:child_process';
import { lstatSync, utimesSync } from 'node:fs';

const stat = (path) => lstatSync(path, { throwIfNoEntry: false });
const receipt = 'node_modules/.package-lock.json';
const installedAt = stat(receipt)?.mtimeMs ?? 0;

// A linked node_modules belongs to another checkout.
if (!stat('node_modules')?.isSymbolicLink() && installedAt < stat('package-lock.json').mtimeMs) {
  const command = installedAt ? 'install --no-save' : 'ci';
  execSync(`npm ${command} --include=dev --no-audit --no-fund`, { stdio: 'inherit' });
  utimesSync(receipt, new Date(), new Date());
}

/** `npm test`: the checks, the unit tests and the browser tests. Each runs, whatever became of the one before. */
import { spawnSync } from 'node:child_process';
import { mkdtempSync, readFileSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import type { JSONReport } from '@playwright/test/reporter';
import type { JsonTestResults } from 'vitest/reporters';
import { fromRoot } from './root';
import { type Tally, tally } from './tally';

/**
 * A new folder for each run, so that a suite that writes no report cannot be judged by an earlier
 * one.
 */
const reports = mkdtempSync(join(tmpdir(), 'orbenta-reports-'));

/**
 * `status` is null when a signal ended the command or it could not start, so that counts as
 * failure too.
 */
function run(command: string, env = {}): boolean {
  return (
    spawnSync(command, { shell: true, stdio: 'inherit', cwd: fromRoot(), env: { ...process.env, ...env } }).status === 0
  );
}

/**
 * A missing file and broken JSON both give undefined, which `tally` turns into one failure. The
 * type is taken on trust: nothing checks the content.
 */
function readReport<T>(file: string): T | undefined {
  try {
    return JSON.parse(readFileSync(file, 'utf8'));
  } catch {
    return undefined;
  }
}

function unitTests(): Tally {
  const file = join(reports, 'unit.json');
  // Naming a reporter replaces the usual one, so `default` is named as well to keep the results in
  // the terminal.
  const endedWell = run(`npm run test:unit -- --reporter=default --reporter=json --outputFile.json="${file}"`);
  const report = readReport<JsonTestResults>(file);
  return tally(endedWell, report && { passed: report.numPassedTests, failed: report.numFailedTests });
}

function browserTests(): Tally {
  const file = join(reports, 'browser.json');
  const endedWell = run('npm run test:e2e -- --reporter=dot,json', { PLAYWRIGHT_JSON_OUTPUT_FILE: file });
  const stats = readReport<JSONReport>(file)?.stats;
  // A test that passed only on a retry counts as failed: 10 expected, 1 unexpected and 2 flaky
  // make 10 passed and 3 failed.
  return tally(endedWell, stats && { passed: stats.expected, failed: stats.unexpected + stats.flaky });
}

const checksPassed = run('npm run check');
const unit = unitTests();
const browser = browserTests();
rmSync(reports, { recursive: true, force: true });

/**
 * The checks add one failure at most, however many problems they print.
 */
const failed = (checksPassed ? 0 : 1) + unit.failed + browser.failed;
const verdict = (suite: Tally) => (suite.failed ? `FAILED (${suite.failed})` : `ok (${suite.passed})`);

console.log(`
Types, format, lint  ${checksPassed ? 'ok' : 'FAILED'}
Unit tests           ${verdict(unit)}
Browser tests        ${verdict(browser)}

${unit.passed + browser.passed} passed, ${failed} failed`);
process.exitCode = failed ? 1 : 0;

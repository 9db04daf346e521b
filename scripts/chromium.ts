import { execSync } from 'node:child_process';
import { existsSync, readFileSync } from 'node:fs';
import { delimiter, join } from 'node:path';
import { chromium, type LaunchOptions } from '@playwright/test';
import { fromRoot } from './root';

const commands = ['chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable'];
const usualPlaces = [
  '/usr/bin/chromium',
  '/opt/google/chrome/chrome',
  '/Applications/Chromium.app/Contents/MacOS/Chromium',
  '/Applications/Google Chrome.app/Contents/MacOS/Google Chrome',
  'C:\\Program Files\\Google\\Chrome\\Application\\chrome.exe',
];

/** The same engine without the browser around it. It runs the tests in half the time. */
const SHELL = 'chromium-headless-shell';

function onPath(names: string[]): string[] {
  const folders = (process.env.PATH ?? '').split(delimiter);
  return names.flatMap((name) => folders.map((folder) => join(folder, name)));
}

const firstThere = (paths: string[]) => paths.find((path) => existsSync(path));

const find = () => firstThere([...onPath(commands), ...usualPlaces, chromium.executablePath()]);

function install(): string {
  const isDebian = existsSync('/etc/os-release') && /^ID=debian$/m.test(readFileSync('/etc/os-release', 'utf8'));
  const command =
    isDebian && process.getuid?.() === 0
      ? `apt-get update && DEBIAN_FRONTEND=noninteractive apt-get install -y --no-install-recommends chromium ${SHELL}`
      : 'npx playwright install chromium';
  console.log(`No Chromium was found. Getting one: ${command}`);
  execSync(command, { cwd: fromRoot(), stdio: 'inherit' });
  const path = find();
  if (!path) throw new Error('Chromium could not be installed. Install it and name it in CHROMIUM_PATH.');
  return path;
}

/**
 * How tests and benchmarks start the browser. Installs one where the machine has none.
 * `whole` is for what only a whole browser has, such as the pop-up blocker and the PDF viewer.
 */
export function launchOptions({ whole = false } = {}): LaunchOptions {
  const browser = process.env.CHROMIUM_PATH || find() || install();
  const shell = whole || process.env.CHROMIUM_PATH ? undefined : firstThere(onPath([SHELL]));
  return {
    executablePath: shell ?? browser,
    // Playwright already switches off the browser's own background traffic.
    args: ['--disable-gpu', '--disable-quic'],
  };
}

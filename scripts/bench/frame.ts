import { join } from 'node:path';
import type { Page } from '@playwright/test';
import { logIn } from '../../e2e/steps';
import type { DemoRole } from '../../server/seed/logins';
import { addToPage } from '../addToPage';
import type { Stage } from '../stage';

export type { Stage };

/** A file `<name>.bench.ts` in this folder exports a list of these as `benchmarks`. */
export interface Benchmark {
  name: string;
  unit: 'ms' | 'KB' | '%';
  /** The median should stay below this. */
  aim?: number;
  samples(stage: Stage): Promise<number[]>;
}

/** Calls an export of a file of this folder inside the open page. */
export async function callInPage<T>(page: Page, file: string, name: string, ...args: unknown[]): Promise<T> {
  await addToPage(page, join(import.meta.dirname, file), 'bench');
  return page.evaluate(`bench.${name}(...${JSON.stringify(args)})`);
}

/** Logs in; after that, unless `online`, no request leaves the page, so no answer's work falls into a measurement. */
export async function loggedIn(
  { newPage }: Stage,
  { online = false, role }: { online?: boolean; role?: DemoRole } = {},
): Promise<Page> {
  const page = await newPage();
  await logIn(page, role);
  if (!online) await page.evaluate('void (XMLHttpRequest.prototype.send = () => {})');
  return page;
}

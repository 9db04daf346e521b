import { join } from 'node:path';
import type { Page } from '@playwright/test';
import * as esbuild from 'esbuild';
import { scriptOptions } from '../build';
import { clientSettings } from '../settings';

export interface Stage {
  /** An empty tab with an empty cache. `page.goto('/')` opens the built page on a freshly seeded server. */
  newPage(): Promise<Page>;
  clientDir: string;
}

/** A file `<name>.bench.ts` in this folder exports a list of these as `benchmarks`. */
export interface Benchmark {
  name: string;
  unit: 'ms' | 'KB';
  /** The median should stay below this. */
  aim?: number;
  samples(stage: Stage): Promise<number[]>;
}

/** Bundles a file of this folder as the client is bundled, and calls one of its exports inside the open page. */
export async function callInPage<T>(page: Page, file: string, name: string, ...args: unknown[]): Promise<T> {
  const { outputFiles } = await esbuild.build({
    ...scriptOptions(clientSettings({})),
    entryPoints: [join(import.meta.dirname, file)],
    globalName: 'bench',
    write: false,
  });
  return page.evaluate(`(() => { ${outputFiles[0]?.text}\nreturn bench.${name}(...${JSON.stringify(args)}); })()`);
}

import { atRest } from './stopwatch.page';

export interface PageTimes {
  tenth: number[];
  last: number[];
}

interface LongList {
  runs: number;
  /** Of ten rows each. */
  pages: number;
  /** Selects the rows. */
  rows: string;
  open(): void;
  /** Makes the page's answer, and gives what delivers it. */
  prepare(page: number): () => void;
}

/** A single page takes only some ticks of the browser's clock. */
const TIMED_TOGETHER = 10;

/**
 * Opens a list `runs` times. Gives what a page took around the tenth and at the end, from the answer to the layout: each
 * is the mean of ten pages, which come to a page at rest as they do over a network.
 */
export async function timeEachPage({ runs, pages, rows, open, prepare }: LongList): Promise<PageTimes> {
  const times: PageTimes = { tenth: [], last: [] };
  const starts = { tenth: 6, last: pages - TIMED_TOGETHER + 1 };
  for (let run = 0; run < runs; run++) {
    open();
    const sums = { tenth: 0, last: 0 };
    for (let page = 1; page <= pages; page++) {
      const timed = (['tenth', 'last'] as const).find(
        (name) => page >= starts[name] && page < starts[name] + TIMED_TOGETHER,
      );
      if (timed) await atRest().then(atRest);
      const deliver = prepare(page);
      const start = performance.now();
      deliver();
      document.body.getBoundingClientRect();
      if (timed) sums[timed] += performance.now() - start;
    }
    times.tenth.push(sums.tenth / TIMED_TOGETHER);
    times.last.push(sums.last / TIMED_TOGETHER);
    if (document.querySelectorAll(rows).length !== pages * 10) throw new Error('rows are missing');
  }
  return times;
}

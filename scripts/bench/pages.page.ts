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

/** One page takes so little that a tick of the browser's clock would count. */
const TIMED_TOGETHER = 10;

/**
 * Opens a list `runs` times. Gives what a page took around the tenth and at the end, from the answer to the layout: each
 * is the mean of ten pages.
 */
export async function timeEachPage({ runs, pages, rows, open, prepare }: LongList): Promise<PageTimes> {
  const times: PageTimes = { tenth: [], last: [] };
  for (let run = 0; run < runs; run++) {
    open();
    for (let page = 1; page <= pages; ) {
      const measured = (page === 6 && times.tenth) || (page === pages - TIMED_TOGETHER + 1 && times.last);
      if (measured) await atRest().then(atRest);
      const deliveries = Array.from({ length: measured ? TIMED_TOGETHER : 1 }, () => prepare(page++));
      const start = performance.now();
      for (const deliver of deliveries) {
        deliver();
        document.body.getBoundingClientRect();
      }
      if (measured) measured.push((performance.now() - start) / TIMED_TOGETHER);
    }
    if (document.querySelectorAll(rows).length !== pages * 10) throw new Error('rows are missing');
  }
  return times;
}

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

/** Opens a list `runs` times, and gives the times of its tenth and last page, from the answer to the layout. */
export async function timeEachPage({ runs, pages, rows, open, prepare }: LongList): Promise<PageTimes> {
  const times: PageTimes = { tenth: [], last: [] };
  for (let run = 0; run < runs; run++) {
    open();
    for (let page = 1; page <= pages; page++) {
      const measured = (page === 10 && times.tenth) || (page === pages && times.last);
      if (measured) await atRest().then(atRest);
      const deliver = prepare(page);
      const start = performance.now();
      deliver();
      document.body.getBoundingClientRect();
      if (measured) measured.push(performance.now() - start);
    }
    if (document.querySelectorAll(rows).length !== pages * 10) throw new Error('rows are missing');
  }
  return times;
}

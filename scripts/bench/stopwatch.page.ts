export const atRest = (): Promise<void> => new Promise((drawn) => requestAnimationFrame(() => setTimeout(drawn)));

/** Waits until the page is at rest, then gives the time that the work takes. */
export async function time(work: () => void): Promise<number> {
  await atRest();
  const start = performance.now();
  work();
  return performance.now() - start;
}

/** With the layout after the work. */
export function timeWithLayout(work: () => void): Promise<number> {
  return time(() => {
    work();
    document.body.getBoundingClientRect();
  });
}

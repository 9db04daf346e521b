/** Waits until the page is at rest, then gives the time that the work and the layout after it take. */
export async function timeWithLayout(work: () => void): Promise<number> {
  await new Promise((drawn) => requestAnimationFrame(() => setTimeout(drawn)));
  const start = performance.now();
  work();
  document.body.getBoundingClientRect();
  return performance.now() - start;
}

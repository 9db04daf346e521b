/** What a search finds while one types: it comes, changes and goes without being pressed by mistake. */

/**
 * What a search has found stays until the next answer, or all that is below would spring up and back at each key. But it
 * cannot be taken for the new text: it fades if that takes long, and a click on it does nothing but leave the focus in the
 * input.
 */
export function holdResults(results: HTMLElement): void {
  results.classList.add('held-results');
  for (const rows of results.children) rows.toggleAttribute('inert', true);
  // The time until they fade begins anew with each key.
  for (const fading of results.getAnimations?.({ subtree: true }) ?? []) fading.currentTime = 0;
  // A place that scrolls, and holds nothing for the Tab key, would be a stop itself.
  results.tabIndex = -1;
  results.onmousedown = (event) => {
    if (event.target === results) event.preventDefault();
  };
}

/** How long the user takes to see what has come. */
const TIME_TO_SEE_MS = 300;

/**
 * Draws what a search has found, or takes it away. A press right after that was aimed at what stood there before, and does
 * nothing: a cover lies over the hits and, if they have moved it, over all that is below them.
 */
export function drawHits(results: HTMLElement, redraw: () => void): void {
  const heightAround = () => results.parentElement?.offsetHeight;
  const before = heightAround();
  const places = [...results.getClientRects()];
  redraw();
  places.push(...results.getClientRects());
  const [place] = places;
  if (!place) return;
  const bottom = heightAround() === before ? Math.max(...places.map((it) => it.bottom)) : innerHeight;

  const cover = document.createElement('span');
  cover.className = 'hits-cover';
  cover.onmousedown = (event) => event.preventDefault();
  results.after(cover);
  cover.style.top = `${place.top - cover.getBoundingClientRect().top}px`;
  cover.style.height = `${bottom - place.top}px`;
  cover.animate([], TIME_TO_SEE_MS).onfinish = () => cover.remove();
}

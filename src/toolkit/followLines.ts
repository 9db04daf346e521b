import { findAll } from './dom';

/**
 * While codes are typed into the first block of `part`, what they lead to stays in sight: their hits, and the newest of
 * the lines below. For that the part moves up below the header with the first key, and not when an answer comes: the hand
 * may be on the mouse by then. A part that opens with lines begins there.
 * The style sheets say on which windows, by holding the block in view.
 */
export function followLines(part: HTMLElement): void {
  const page = document.documentElement;
  const entry = part.firstElementChild ?? part;
  const isFollowed = () => getComputedStyle(entry).position === 'sticky';
  const isUp = () => part.getBoundingClientRect().top < entry.getBoundingClientRect().top;
  let known: Set<string | undefined> | undefined;
  let newest: HTMLElement | undefined;
  let isAiming = false;

  part.addEventListener('pointermove', () => {
    isAiming = true;
  });
  for (const type of ['click', 'keydown'])
    part.addEventListener(type, () => {
      isAiming = false;
    });
  entry.addEventListener('input', () => {
    if (isFollowed() && !isUp()) part.scrollIntoView();
  });

  const observer = new ResizeObserver(() => {
    if (!part.isConnected) return observer.disconnect();
    const lines = findAll(part, '[data-line]');
    const added = lines.findLast(({ dataset }) => !known?.has(dataset.line));
    newest = added ?? lines.find(({ dataset }) => dataset.line === newest?.dataset.line);
    const isOpening = !known;
    known = new Set(lines.map(({ dataset }) => dataset.line));
    if (isOpening) return added && part.scrollIntoView();
    if (isAiming || !entry.contains(document.activeElement) || !isFollowed()) return;

    const { scrollTop } = page;
    const wasUp = isUp();
    entry.scrollIntoView({ block: 'nearest' });
    newest?.scrollIntoView({ block: 'nearest' });
    if (!wasUp && page.scrollTop === scrollTop) return;
    part.scrollIntoView();
    newest?.scrollIntoView({ block: 'nearest' });
  });
  for (const block of part.children) observer.observe(block);
}

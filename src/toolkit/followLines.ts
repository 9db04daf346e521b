import { findAll } from './dom';

/**
 * While codes are typed into the first block of `part`, what they lead to stays in sight: their hits, and the newest of
 * the lines below. If that needs room, the part moves up below the header with the first key. An answer would come too
 * late for it: the hand may be on the mouse by then. What opens with lines begins there; a template, with its name.
 * The style sheets say on which windows, by holding the block in view.
 */
export function followLines(part: HTMLElement, beginsAtLines = true): void {
  const entry = part.firstElementChild ?? part;
  const isFollowed = () => getComputedStyle(entry).position === 'sticky';
  const moveUp = () => {
    if (entry.getBoundingClientRect().top > innerHeight * 0.4) part.scrollIntoView();
  };
  let known: Set<string | undefined> | undefined;
  let newest: HTMLElement | undefined;
  let isAiming = false;
  for (const type of ['pointermove', 'click', 'keydown'])
    part.addEventListener(type, () => {
      isAiming = type === 'pointermove';
    });
  entry.addEventListener('input', () => isFollowed() && moveUp());

  const observer = new ResizeObserver(() => {
    if (!part.isConnected) return observer.disconnect();
    const lines = findAll(part, '[data-line]');
    const added = lines.findLast(({ dataset }) => !known?.has(dataset.line));
    newest = added ?? lines.find(({ dataset }) => dataset.line === newest?.dataset.line);
    const isOpening = !known;
    known = new Set(lines.map(({ dataset }) => dataset.line));
    if (isOpening) return beginsAtLines && added && moveUp();
    if (isAiming || !entry.contains(document.activeElement) || !isFollowed()) return;
    for (const el of [entry, newest]) el?.scrollIntoView({ block: 'nearest' });
  });
  for (const block of part.children) observer.observe(block);
}

import { findAll } from './dom';

const pixels = (el: Element, name: 'scrollMarginTop' | 'scrollMarginBottom' | 'scrollPaddingBottom') =>
  Number.parseFloat(getComputedStyle(el)[name]);

/**
 * While codes are typed into the first block of `part`, what they lead to stays in sight: their hits, and the newest of
 * the lines below. Where there is no room for these, the part moves up below the header with the first key. An answer
 * would come too late for it: the hand may be on the mouse by then. What opens with more lines than there is room for
 * begins there; a template, with its name. The style sheets say on which windows, by holding the block in view, and how
 * much room a search takes.
 */
export function followLines(part: HTMLElement, beginsAtLines = true): void {
  const entry = part.firstElementChild as HTMLElement;
  const screen = part.closest<HTMLElement>('.capture') ?? part;
  let known: Set<string | undefined> | undefined;
  let newest: HTMLElement | undefined;
  let isAiming = false;

  const isFollowed = () => getComputedStyle(entry).position === 'sticky';
  const isUp = () => part.getBoundingClientRect().top <= pixels(part, 'scrollMarginTop') + 1;
  const hitsHeight = () => entry.querySelector<HTMLElement>('.item-hits')?.offsetHeight ?? 0;
  const hasRoomFor = (more: number) => {
    const end = part.getBoundingClientRect().bottom - hitsHeight() + more;
    return end <= innerHeight - pixels(document.documentElement, 'scrollPaddingBottom');
  };
  const moveUp = () => {
    const above = part.getBoundingClientRect().top - screen.getBoundingClientRect().top;
    screen.style.setProperty('--above-lines', `${above}px`);
    part.scrollIntoView();
  };

  for (const type of ['pointermove', 'click', 'keydown'])
    screen.addEventListener(type, () => {
      isAiming = type === 'pointermove';
    });
  entry.addEventListener('input', ({ target }) => {
    if (!isFollowed()) return;
    const boxBottom = () => (target as Element).getBoundingClientRect().bottom;
    const hasRoomForSearch = boxBottom() + pixels(part, 'scrollMarginBottom') <= innerHeight;
    if (!isUp() && !(hasRoomForSearch && hasRoomFor(newest?.offsetHeight ?? 0))) moveUp();
    entry.style.setProperty('--box-bottom', `${boxBottom()}px`);
  });

  const observer = new ResizeObserver(() => {
    if (!part.isConnected) return observer.disconnect();
    if (!hitsHeight()) part.style.setProperty('--entry-height', `${entry.offsetHeight}px`);
    const lines = findAll(part, '[data-line]');
    const added = lines.findLast(({ dataset }) => !known?.has(dataset.line));
    newest = added ?? lines.find(({ dataset }) => dataset.line === newest?.dataset.line);
    const isOpening = !known;
    known = new Set(lines.map(({ dataset }) => dataset.line));
    if (isOpening) {
      if (beginsAtLines && added && !hasRoomFor(0)) moveUp();
      return;
    }
    if (isAiming || !entry.contains(document.activeElement) || !isFollowed()) return;
    // The lines that the last hits have pushed up come back. The box stays where it is.
    if (added && isUp()) part.scrollIntoView();
    entry.scrollIntoView({ block: 'nearest' });
    // Hits do not move their own box.
    if (added || isUp()) newest?.scrollIntoView({ block: 'nearest' });
  });
  for (const block of part.children) observer.observe(block);
}

/** A list with a search box above it: `searchable` of the list frames. */
import { find, findAll, shownText, toggle } from './dom';

const ROW = '.row:not(.row-heading)';

/** Marks the rows that another filter leaves out. */
export const LEFT_OUT = 'left-out';

/** Shows the rows, or those of a page that was added, that hold what is typed, whatever the case of the letters. */
export function searchList(box: HTMLInputElement, page?: Element): void {
  const el = box.parentElement ?? box;
  const text = box.value.trim().toLowerCase();
  for (const row of findAll(page ?? el, ROW)) {
    toggle(row, !row.classList.contains(LEFT_OUT) && shownText(row).toLowerCase().includes(text));
  }
  toggle(find(el, '.no-match'), !el.querySelector(`${ROW}:not(.display-none)`));
}

import { config } from '../../config';
import { drawMore } from '../../utils';
import { views } from '../../views';

/** For a list that shows its first page only. Below the rows drawn into `el`, it says when there may be more. */
export function noteMore(el: Element, rows: readonly unknown[] | null, note = views.Search.contentMore): void {
  if (rows && rows.length >= config.MAX_DATA) drawMore(el, note);
}

import { config } from '../../config';
import type { Callback } from '../../models';
import { latest, newsWatch, onThisScreen, orReport, type Paging, reportProblem, underOverlay } from '../../utils';

/**
 * For the read with which the editing of a stored record begins. A save posts the whole record, so on a row that was
 * read earlier it would undo what a colleague has changed since. `open` draws the form, in `el`, on what `find` gives
 * of the answer. Without that nothing opens, and the user is told.
 */
export function openFresh<Answer, Row>(
  el: Element,
  find: (answer: Answer | null) => Row | null | undefined,
  open: (row: Row) => void,
): Callback<Answer> {
  const take = (answer: Answer | null) => {
    const row = find(answer);
    if (row) open(row);
    else reportProblem('%stringz_app_recordgone%');
  };
  return underOverlay(onThisScreen(latest(el, orReport(take))));
}

export type Pages<Answer, Row> = Pick<Paging<Answer, Row>, 'request' | 'rowsOf'>;

/** Reads a list page after page until the wanted row is there. Without it, `cb` gets nothing. */
export function findRow<Answer, Row>(
  list: Pages<Answer, Row>,
  isWanted: (row: Row) => boolean,
  cb: Callback<Row>,
  offset = 0,
  bringsNews = newsWatch(),
): void {
  list.request(offset, (error, answer) => {
    const rows = (answer && list.rowsOf(answer)) ?? [];
    const row = rows.find(isWanted);
    if (error || row || rows.length < config.MAX_DATA || !bringsNews(rows)) cb(error, row ?? null);
    else findRow(list, isWanted, cb, offset + config.MAX_DATA, bringsNews);
  });
}

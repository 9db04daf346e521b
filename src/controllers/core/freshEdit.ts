import { config } from '../../config';
import type { Callback } from '../../models';
import { latest, type Paging, underOverlay, utils, wording } from '../../utils';
import { TIMED_OUT } from '../../utils/http';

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
  const take: Callback<Answer> = (error, answer) => {
    const row = error ? undefined : find(answer);
    if (row) open(row);
    // The error console passes over a time-out.
    else if (error) utils.error.setViewError(error === TIMED_OUT ? wording('%stringz_loading_failed%') : error);
    else utils.error.setViewError(wording('%stringz_app_recordgone%'));
  };
  return underOverlay(latest(el, take));
}

export type Pages<Answer, Row> = Pick<Paging<Answer, Row>, 'request' | 'rowsOf'>;

/** Reads a list page after page until the wanted row is there. Without it, `cb` gets nothing. */
export function findRow<Answer, Row>(
  list: Pages<Answer, Row>,
  isWanted: (row: Row) => boolean,
  cb: Callback<Row>,
  offset = 0,
  before = '',
): void {
  list.request(offset, (error, answer) => {
    const rows = (answer && list.rowsOf(answer)) ?? [];
    const row = rows.find(isWanted);
    const page = JSON.stringify(rows);
    if (error || row || rows.length < config.MAX_DATA || page === before) cb(error, row ?? null);
    else findRow(list, isWanted, cb, offset + config.MAX_DATA, page);
  });
}

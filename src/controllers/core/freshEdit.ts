import { config } from '../../config';
import type { Callback } from '../../models';
import { awaited, inWords, newsWatch, type Paging, reportProblem, type WriteEnds, written } from '../../utils';

/**
 * For the read with which the editing of a stored record begins. A save posts the whole record, so on a row that was
 * read earlier it would undo what a colleague has changed since. `open` gets the answer, or what `find` gives of it.
 * Without that nothing opens, and the user is told.
 */
export function openFresh<Row, Answer = Row>(
  open: (row: Row) => void,
  find = (answer: Answer | null) => answer as Row | null | undefined,
): Callback<Answer> {
  return awaited((answer) => {
    const row = find(answer);
    if (row) open(row);
    else reportProblem('%stringz_app_recordgone%');
  });
}

/**
 * A save that begins with a read is one act: the form is locked from the click to the end, and the write goes out wherever
 * the user has gone. `send` gets what was read, and ends the act: with the write's answer, or with the reason why nothing is
 * sent, as a text or its key.
 */
export function saveFresh<Answer, Saved>(
  read: (cb: Callback<Answer>) => void,
  ends: WriteEnds<Saved> & { locks: Element },
  send: (answer: Answer | null, end: Callback<Saved>) => void,
): void {
  const end = written({ el: ends.locks, ...ends });
  read((error, answer) => (error ? end(inWords(error), null) : send(answer, end)));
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

/** What the lists of notes, messages, documents and employers share: one request, and no table for no rows. */
import { orReport, whileLoading } from '../../utils';
import type { Fetch } from '../core/choices';

/** Rows that are in `el` already stay until the answer is there, and beside the note of a failure. */
export function loadList<Row>(el: HTMLElement, fetch: Fetch<Row>, setViewTable: (rows: Row[]) => void): void {
  const onRows = (rows: Row[] | null) => (rows?.length ? setViewTable(rows) : el.replaceChildren());
  fetch(whileLoading(el, orReport(onRows)));
}

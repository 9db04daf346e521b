/*
 * Fetches a journal's lines by its uuid and draws them as a table. The request goes through
 * `whileLoading` and `orReport` before its rows reach setViewTable, which can also be called
 * directly with rows already at hand. A picked row is answered through the callback.
 */
import type { Callback, Rec } from '../../models';
import type { StoredLine } from '../../models/bills/lines';
import { Controller, orReport, Store, whileLoading } from '../../utils';
import { views } from '../../views';
import { answerRow } from '../core/choices';
import { drawSettledLines } from './settledLines';

/** The table of a stored journal's lines. */
export class JournalItemList extends Controller {
  handleSetViewTable({ el, journalUuid }: { el: HTMLElement; journalUuid?: string }, cb: Callback<StoredLine>): void {
    // An answer without results is drawn as an empty list.
    const drawLines = (answer: Rec<'JournalItemList'> | null) =>
      this.setViewTable(el, answer?.journal_item_list_results ?? [], cb);
    const query = Store.JournalItemList({ journal_item_list_journal_uuid: journalUuid });
    this.getJournalItemList(query, whileLoading(el, orReport(drawLines)));
  }

  setViewTable(el: HTMLElement, rows: readonly StoredLine[], cb: Callback<StoredLine>): void {
    drawSettledLines(el, rows, views.JournalItemList, cb);
  }

  readonly handleDoSelectJournalItemList = answerRow;
}

/*
 * Runs the journal search step: `openSearchStep` is given the last search, a way to request rows
 * and a way to draw them. Rows are drawn by JournalList, and a picked one goes to the caller's
 * callback.
 */
import type { Callback, Data } from '../../models';
import type { JournalRow } from '../../models/payments/stored';
import { Controller, controller, Store } from '../../utils';
import { searchAnswer } from '../shell/searchAnswer';
import { openSearchStep } from './searchStep';

/** Finds stored journals. Drawn again, it repeats its last search. */
export class JournalSearch extends Controller {
  cache: { journalSearch?: Data<'JournalSearch'> } = {};

  handleSetView({ el }: { el: HTMLElement }, cb: Callback<JournalRow>): void {
    openSearchStep<Data<'JournalSearch'>, JournalRow>({
      el,
      type: 'Journal',
      state: this.cache.journalSearch,
      request: (search, onRows) => this.handleJournalSearchReq(search, onRows),
      drawRows: (result, rows) => controller('JournalList').setViewTable({ el: result, journalListResults: rows }, cb),
    });
  }

  handleJournalSearchReq(search: Data<'JournalSearch'>, cb: Callback<JournalRow[]>): void {
    // Kept before the request goes out, so a search that fails is remembered too.
    this.cache.journalSearch = search;
    this.getJournalSearch(Store.JournalSearch(search), searchAnswer('journal_search_results', cb));
  }
}

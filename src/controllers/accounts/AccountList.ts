/*
 * Shows accounts that a caller has found and hands back the one the user picks. Both views draw
 * through `drawRows` and differ in their templates and in the paging. Nothing is fetched here: a
 * paging button calls the same callback with a null account and a direction, and the caller has to
 * load that page and draw it. The cache keeps this callback and the next button between drawing
 * and click.
 */
import { config } from '../../config';
import type { Composite } from '../../models/accounts/account';
import { find, hide, toggle } from '../../toolkit';
import { Controller, drawMore, fill } from '../../utils';
import { views } from '../../views';
import { answerRow, drawTable } from '../core/choices';
import { type PickCallback, patientRow } from './patientRows';

type PageCallback = (error: null, account: Composite | null, action?: 'next' | 'previous') => void;

interface Results {
  el: HTMLElement;
  accountListResults?: Composite[] | null;
}

function drawRows({ el, accountListResults }: Results, item: string, headings: string, cb: PickCallback): void {
  const displayOf = (account: Composite, tmp_account_array_index: number) => ({
    ...patientRow(account, views.Image.accountIcon),
    tmp_account_array_index,
  });
  const table = { item: fill(item, { function: 'AccountList.handleDoSelectAccountList' }), headings, displayOf };
  drawTable(el, { ...table, rows: accountListResults ?? [] }, (account) => cb(null, account));
}

/** Accounts that were found, each for one of its people: as a table with paging, or as bare rows to pick from. */
export class AccountList extends Controller {
  private cache: { cb?: PageCallback; next?: HTMLElement } = {};

  readonly handleDoSelectAccountList = answerRow;

  setViewTable(results: Results & { controls?: boolean; currentCtx?: number }, cb: PageCallback): void {
    const { el, accountListResults: rows, controls, currentCtx = 0 } = results;
    const { listItemTable, listHeadingsTable, contentControls } = views.AccountList;
    drawRows(results, listItemTable, listHeadingsTable, cb);
    if (!controls || !rows) return;
    drawMore(el, contentControls);
    this.cache = { cb, next: find(el, '#accountlist-toggle-next') };
    // A full page is the only hint that more may follow. If `MAX_DATA` were 50, then 50 rows would
    // show the next button and 49 would hide it. `currentCtx` must have reached one page before
    // there is a way back, so its default of 0 gives none.
    toggle(this.cache.next, rows.length >= config.MAX_DATA);
    toggle(find(el, '#accountlist-toggle-previous'), currentCtx >= config.MAX_DATA);
  }

  setViewButton(results: Results, cb: PickCallback): void {
    drawRows(results, views.AccountList.listItemButton, '', cb);
  }

  /** When the next page proves empty, this one stays as the last, with its way back. */
  handleDoNext(): void {
    hide(this.cache.next);
    this.cache.cb?.(null, null, 'next');
  }

  handleDoPrevious(): void {
    this.cache.cb?.(null, null, 'previous');
  }
}

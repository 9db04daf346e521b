import { config } from '../../config';
import type { Callback, Data } from '../../models';
import type { Composite } from '../../models/accounts/account';
import { find } from '../../toolkit';
import { controller, draw, wrapped } from '../../utils';
import { views } from '../../views';
import { setViewPatientOf } from '../accounts/openAccount';
import { answerRow } from '../core/choices';
import { answerSwitch } from '../core/selection';
import { BillListForReports } from './billListForReports';
import { BillListing, type Layout } from './billListing';
import { BillPages, type PageListeners, pagesOf } from './billPages';
import type { ListRow } from './storedBill';

/** Gets the row that is clicked, as the server sent it; or the error, once a page has failed for good. */
type RowCallback = Callback<ListRow>;

interface ListArguments extends Pick<PageListeners, 'onRows' | 'onForeign'> {
  el: HTMLElement;
  billList: Data<'BillList'>;
  listType: Layout;
  /** After a row's switch has changed, with all selected rows of all pages. */
  onSelect?(selection: ListRow[]): void;
}

interface ScreenArguments extends Partial<ListArguments> {
  el: HTMLElement;
  /** Whose bills these are, for the page's header. */
  account?: Composite;
  /** The way back. */
  cb?(): void;
}

/** Lists of stored bills and drafts, inside other screens or as a screen of its own. */
export class BillList extends BillListForReports {
  /** The screen, opened without arguments, is drawn from these again. */
  cache: { controllerArgs?: ScreenArguments; cb?: RowCallback } = {};

  handleSetViewQov(args: ScreenArguments, cb: RowCallback): void {
    const { el, billList, listType = 'setViewListButton', account } = args;
    if (!billList) return controller('App').init();
    this.cache = { controllerArgs: args, cb };
    draw(el, views.BillList.contentScreen);
    if (account) setViewPatientOf(account);
    this.handleSetView({ el: find(el, '#billlist-screen'), billList, listType }, cb);
  }

  handleGoBack(): void {
    const goBack = this.cache.controllerArgs?.cb;
    if (goBack) goBack();
    else controller('App').initEarlierScreen();
  }

  /** Fetches and draws a list. What it returns filters and selects that list's rows. */
  handleSetView({ el, billList, listType, onRows, onForeign, onSelect }: ListArguments, cb: RowCallback): BillListing {
    draw(el, wrapped(views.BillList));
    const listing = new BillListing(find(el, '#billlist'), listType, cb, onSelect);
    const listeners = { onRows, onForeign, onFailure: (error: string) => cb(error, null) };
    new BillPages(find(el, '#billlist-wrapper'), listing, billList, listeners).open(
      billList.bill_list_current_ctx ?? 0,
    );
    return listing;
  }

  /** For rows that the caller has fetched. */
  setViewTable(el: HTMLElement, rows: readonly ListRow[], cb: RowCallback): void {
    new BillListing(el, 'setViewTable', cb).draw(rows);
  }

  /** The short rows of a live search. */
  setViewResult({ el, data, cb }: { el: HTMLElement; data: readonly ListRow[]; cb: RowCallback }): void {
    new BillListing(el, 'setViewResult', cb).draw(data);
  }

  readonly handleDoSelectBillList = answerRow;
  readonly handleDoSelectBillListSelect = answerSwitch;

  handleDoPage(link: Element): void {
    pagesOf(link)?.open((Number(link.textContent) - 1) * config.MAX_DATA);
  }

  handleDoPrevious(control: Element): void {
    pagesOf(control)?.turn(-1);
  }

  handleDoNext(control: Element): void {
    pagesOf(control)?.turn(1);
  }
}

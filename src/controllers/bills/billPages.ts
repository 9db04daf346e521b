/** Reads a list of bills from the server: page after page, or in batch mode the one page that the user asks for. */

import { config } from '../../config';
import type { Callback, Data } from '../../models';
import { groupsOf } from '../../models/groups';
import { find, keepingFocus, keptFor, toggle } from '../../toolkit';
import {
  boundRows,
  controller,
  draw,
  fill,
  inWords,
  isSameId,
  newsWatch,
  Store,
  shownIf,
  utils,
  whileLoading,
} from '../../utils';
import { views } from '../../views';
import { noteMore } from '../core/firstPage';
import { main } from '../shell/main';
import type { BillListing } from './billListing';
import { type ListRow, serviceDayOf } from './storedBill';

type Query = Data<'BillList'>;

export interface PageListeners {
  /** After every answer, with the rows that stand in the list. It is done when no further page is asked for. */
  onRows?(rows: readonly ListRow[], isDone: boolean): void;
  /** Once the retries are used up, and the failure is on the error console. */
  onFailure?(error: string): void;
  /** The answer was to some other list, and nothing more is asked for. */
  onForeign?(): void;
}

const PAGE = config.MAX_DATA;
const RETRIES = 5;
const LINKS_TO_A_LINE = 10;
const FOREIGN_ANSWER = 'Invalid Tracer Token';

/** Anywhere else, a list shows its first page only, and says so. */
const SCREENS_OF_WHOLE_LISTS = ['BillList', 'Account', 'Dashboard', 'DashboardZephraOnline', 'EdiLog'];

const ECHOES = ['bill_list_start_date', 'bill_list_end_date', 'bill_list_batch'] as const;

function isAnswerTo(query: Query, answer: Query): boolean {
  const isEchoed = (field: keyof Query) => String(answer[field] ?? '') === String(query[field] ?? '');
  return ECHOES.every(isEchoed) && (!answer.bill_list_account_uuid || isEchoed('bill_list_account_uuid'));
}

/** By day of service and, within a day, by time of capture. A draft names no such time, and keeps its place in the day. */
function newestFirst(rows: readonly ListRow[]): ListRow[] {
  // The rows of a day are turned around once more when the days are sorted.
  const oldestFirst = groupsOf(rows.toReversed(), serviceDayOf).flatMap(([, ofDay]) => {
    const timed = ofDay.map((row) => ({ row, time: row.bill_bill?.bill_timestamp }));
    return utils.sort.sortDatesData(timed, 'time').map(({ row }) => row);
  });
  // biome-ignore format: one kind of date to a line
  return utils.sort.sortDatesDataExtraLevelIn(
    oldestFirst,
    'bill_meta', 'bill_meta_dos',
    'bill_new_bill_meta', 'bill_meta_dos',
    'bill_bill', 'bill_timestamp',
    true,
  );
}

const readers = new WeakMap<Element, BillPages>();

export const pagesOf = (control: Element): BillPages | undefined => keptFor(readers, control);

export class BillPages {
  private offset = 0;
  private isLoading = false;
  private rows: ListRow[] = [];
  private bringsNews = newsWatch();
  /** Shared by all pages of the list. */
  private retriesLeft = RETRIES;

  constructor(
    private readonly wrapper: HTMLElement,
    private readonly listing: BillListing,
    private readonly query: Query,
    private readonly listeners: PageListeners,
  ) {
    readers.set(wrapper, this);
  }

  /** Starts the list anew, at the page that skips `offset` rows. */
  open(offset: number): void {
    this.rows = [];
    this.bringsNews = newsWatch();
    this.listing.begin();
    this.load(Math.max(0, offset));
  }

  /** Not while a page is on its way: that may be the last. */
  turn(pages: number): void {
    if (!this.isLoading) this.open(this.offset + pages * PAGE);
  }

  private load(offset: number): void {
    this.offset = offset;
    this.isLoading = true;
    const deliver: Callback<Query> = whileLoading(this.listing.el, (error, answer) => {
      this.isLoading = false;
      if (error) this.retry(error);
      else if (!answer || isAnswerTo(this.query, answer)) this.take(newestFirst(answer?.bill_list_results ?? []));
      else this.leaveIncomplete();
    });
    const record = Store.BillList({ ...this.query, bill_list_current_ctx: offset });
    controller('BillList').getBillList(record, (error, answer) => {
      const isForeign = answer && !isSameId(answer.bill_list_token, controller('Session').getEmployer()?.employer_id);
      if (isForeign) deliver(FOREIGN_ANSWER, null);
      else deliver(error, answer);
    });
  }

  /** The answer is to some other list. */
  private leaveIncomplete(): void {
    controller('Loading').setViewFailure(this.listing.el);
    this.listeners.onForeign?.();
  }

  private retry(error: string): void {
    if (this.retriesLeft-- > 0) return this.load(this.offset);
    // The note about it stands below the rows.
    utils.error.setViewError(this.rows.length ? inWords(error) : error);
    this.listeners.onFailure?.(error);
  }

  private take(answered: ListRow[]): void {
    const { bill_list_batch: isBatch } = this.query;
    const page = this.bringsNews(answered) ? answered : [];
    if (page.length) this.listing.draw(page, this.rows.length > 0);
    this.rows.push(...page);
    toggle(find(this.wrapper, '#billlist-empty'), this.rows.length === 0);
    const isFull = page.length >= PAGE;
    if (isBatch) this.setViewControls(isFull);

    const goesOn = !isBatch && isFull && SCREENS_OF_WHOLE_LISTS.includes(main.navigation.cache.currentController ?? '');
    if (!isBatch && !goesOn) noteMore(this.listing.el, page, views.BillList.contentMore);
    this.listeners.onRows?.(this.rows, !goesOn);
    if (goesOn && this.wrapper.isConnected) this.load(this.offset + PAGE);
  }

  private setViewControls(isFull: boolean): void {
    const count = Number(this.query.bill_list_results_count);
    const links = Array.from({ length: count > PAGE ? Math.ceil(count / PAGE) : 0 }, (_, i) => ({
      tmp_number_label: i + 1,
      tmp_is_current: String(i * PAGE === this.offset),
      tmp_show_break: shownIf((i + 1) % LINKS_TO_A_LINE === 0),
    }));
    const { contentControls, contentControlsPage } = views.BillList;
    const el = find(this.wrapper, '#billlist-controls');
    keepingFocus(el, () => {
      draw(el, fill(contentControls, { pages: boundRows(links, contentControlsPage) }));
      toggle(find(el, '#billlist-toggle-previous'), this.offset > 0);
      toggle(find(el, '#billlist-toggle-next'), isFull && this.offset + PAGE !== count);
    });
  }
}

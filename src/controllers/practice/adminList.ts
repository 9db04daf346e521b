/** What the lists that span all practices have in common. */

import type { Callback } from '../../models';
import { Controller, drawPage, everyPage, type Paging, stripe, utils } from '../../utils';
import type { adminList } from '../../views/practice/adminList';

/** A list that shows all there is, each page sorted by itself and put below the pages before it. */
export abstract class AdminList<Row extends object> extends Controller {
  cache = { arrayIndex: 0 };

  protected abstract readonly view: ReturnType<typeof adminList>;
  /** The time by which the rows of a page are sorted, newest first. */
  protected abstract readonly sortKey: keyof Row;

  /** Sorts `rows` in place, into the order in which they are drawn. */
  setViewList(el: HTMLElement, rows: Row[], append: boolean): void {
    if (!append) this.cache.arrayIndex = 0;
    const sorted = utils.sort.sortDatesData(rows, this.sortKey, true);
    drawPage(el, {
      rows: sorted.map((row) => ({ ...row, tmp_class: stripe(this.cache.arrayIndex++) })),
      item: this.view.listItem,
      headings: this.view.listHeadings,
      frame: this.view.listFrame,
      append,
    });
  }

  /** `cb` hears of a failure, or of the end of the list. */
  protected load<Answer>(
    el: HTMLElement,
    source: Pick<Paging<Answer, Row>, 'request' | 'rowsOf'>,
    cb?: Callback<never>,
  ): void {
    everyPage(el, {
      ...source,
      onPage: (rows, offset) => this.setViewList(el, rows, offset > 0),
      onDone: () => cb?.(null, null),
      onFailure: (error) => cb?.(error, null),
    });
  }
}

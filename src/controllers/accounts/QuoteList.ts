/*
 * Loads an account's quotations page by page into a table, and opens the option menu of the row
 * that is picked. The chosen action goes to the caller along with the quotation; for a deletion
 * the row leaves the table first.
 */
import type { Data } from '../../models';
import { focusScreen } from '../../toolkit';
import { Controller, controller, draw, everyPage, Store } from '../../utils';
import { views } from '../../views';
import { answerRow, drawTable } from '../core/choices';
import { describeQuote, type QuoteAction, type SavedQuote } from './savedQuotes';

type OnAction = (error: null, quote: SavedQuote, action: QuoteAction) => void;

export class QuoteList extends Controller {
  readonly handleDoSelectQuoteList = answerRow;

  handleSetView({ el, quoteList }: { el: HTMLElement; quoteList: Data<'QuoteList'> }, cb: OnAction): void {
    // Collects the rows of all pages so far, since each page draws the table again from the whole
    // array.
    const quotes: SavedQuote[] = [];
    everyPage<Data<'QuoteList'>, SavedQuote>(el, {
      request: (offset, onPage) =>
        this.getQuoteList(Store.QuoteList({ ...quoteList, quote_list_current_ctx: offset }), onPage),
      rowsOf: (answer) => answer.quote_list_result,
      onPage: (rows) => {
        quotes.push(...rows);
        this.setViewTable({ el, quotes }, cb);
      },
      // Only a total of 0 draws the empty text.
      onDone: (total) => total || draw(el, views.QuoteList.contentEmpty),
    });
  }

  /** A deleted quotation's row goes at once. */
  setViewTable({ el, quotes }: { el: HTMLElement; quotes: SavedQuote[] }, cb: OnAction): void {
    const { listItemTable: item, listHeadingsTable: headings } = views.QuoteList;
    drawTable(el, { rows: quotes, item, headings, displayOf: describeQuote }, (quote) =>
      controller('Quote').setViewOptionMenu(quote, (_, action) => {
        if (action === 'delete') {
          // The quotation stays in the array, so the positions of the other rows remain right:
          // with the second of three rows gone, the third is still found at 2.
          el.querySelector(`[data-arg="${quotes.indexOf(quote)}"]`)?.remove();
          focusScreen();
        }
        cb(null, quote, action);
      }),
    );
  }
}

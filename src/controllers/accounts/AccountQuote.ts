/*
 * Draws the list of an account's saved quotations and sends each action on a row to where it is
 * handled. Printing and deleting go to the Quote controller, and what remains goes to the caller.
 * Printing uses the header of the account as it is now.
 */
import type { Data } from '../../models';
import { find } from '../../toolkit';
import { Controller, controller, draw, wrapped } from '../../utils';
import { views } from '../../views';
import type { SavedQuote } from './savedQuotes';

type OnCopy = (error: null, quote: SavedQuote, action: 'copy') => void;

/** The Quotation tab: the account's saved quotations. A copy is its caller's to open. */
export class AccountQuote extends Controller {
  handleSetView({ el, accountQuote }: { el: HTMLElement; accountQuote: Data<'AccountQuote'> }, cb: OnCopy): void {
    draw(el, wrapped(views.AccountQuote));
    const header = accountQuote.account_quote_account?.account_account;
    const list = {
      el: find(el, '#accountquote-quotelist'),
      quoteList: { quote_list_account_uuid: header?.account_uuid },
    };

    function loadAccountQuoteList(): void {
      // Also runs as the callback of a deletion, when the user may have left the tab. There is no
      // point in loading a list for an element that is off the page.
      if (!list.el.isConnected) return;
      controller('QuoteList').handleSetView(list, (_, quote, action) => {
        if (action === 'print') controller('Quote').handleDoPrintQuote(quote, header);
        else if (action === 'delete') controller('Quote').handleDoDeleteQuote(quote, loadAccountQuoteList);
        else cb(null, quote, action);
      });
    }
    loadAccountQuoteList();
  }
}

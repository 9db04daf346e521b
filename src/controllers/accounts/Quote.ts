/*
 * Offers the actions for a saved quotation in a lightbox, and carries out printing and deletion.
 * The buttons only report a choice to the callback from `setViewOptionMenu`; they do not print or
 * delete by themselves. Whoever gets the choice calls the matching operation with the quotation.
 */
import type { AccountHeader } from '../../models/accounts/account';
import { bound, Controller, controller, Store, written } from '../../utils';
import { views } from '../../views';
import { billOnPaper } from '../reports/unstoredBills';
import { describeQuote, type QuoteAction, quotedBill, type SavedQuote } from './savedQuotes';

type OnChoice = (error: null, action: QuoteAction) => void;

/** The option box of a saved quotation, and what its buttons lead to. */
export class Quote extends Controller {
  /**
   * Holds one callback at a time: opening another menu replaces it.
   */
  private cache: { cb?: OnChoice } = {};

  setViewOptionMenu(quote: SavedQuote, cb: OnChoice): void {
    this.cache = { cb };
    controller('Lightbox').setViewFullscreen(bound(views.Quote.contentOptions, describeQuote(quote)));
  }

  handleDoPrintQuoteUi(): void {
    this.choose('print');
  }

  handleDoCopyFullClaimUi(): void {
    // Without the privilege no choice is reported, and this method leaves the box open.
    if (controller('UserPrivilege').allows('ReportQuote', 'EDIT')) this.choose('copy');
  }

  handleDoDeleteQuoteUi(): void {
    if (controller('UserPrivilege').allows('ReportQuote', 'DELETE')) this.choose('delete');
  }

  handleDoGoBackUi(): void {
    controller('Lightbox').removeViewFullscreen();
  }

  handleDoPrintQuote(quote: SavedQuote, account?: AccountHeader): void {
    // Without the privilege this is false and no bill is built, so the next line ends the print.
    const bill = controller('UserPrivilege').allows('ReportQuote', 'VIEW') && quotedBill(quote, account);
    if (!bill) return;
    const report_quote_bill = { ...billOnPaper(bill), bill_quote_uuid: quote.quote_uuid };
    controller('ReportQuote').handleSetViewPrint({ reportQuote: { report_quote_bill } });
  }

  /** Calls back after a failure too, once that is on the error console. */
  handleDoDeleteQuote({ quote_id }: SavedQuote, cb: () => void): void {
    const deletion = Store.QuoteEdit({ quote_edit_id: quote_id, quote_edit_active: 'false' });
    controller('QuoteEdit').setQuoteEdit(deletion, written({ isQuiet: true, onEnd: cb }));
  }

  private choose(action: QuoteAction): void {
    // The box closes before the callback runs; the other way round, this would close a lightbox
    // that the callback had just opened.
    this.handleDoGoBackUi();
    this.cache.cb?.(null, action);
  }
}

import type { Callback, Data } from '../../models';
import { Controller, controller, Store, written } from '../../utils';

export class QuoteNew extends Controller {
  /** A failure is on the error console before `cb` gets it. Without a bill or an account, nothing happens at all. */
  handleSaveQuoteNew({ quoteNew }: { quoteNew: Data<'QuoteNew'> }, cb: Callback<Data<'QuoteNew'>>): void {
    if (!quoteNew.quote_new_bill_blob || !quoteNew.quote_new_account_uuid) return;
    const onAnswer = () => controller('PopUp').handleSetViewLocal('%stringz_quotenew_quotesaved%');
    this.setQuoteNew(Store.QuoteNew(quoteNew), written({ onAnswer, onEnd: cb }));
  }
}

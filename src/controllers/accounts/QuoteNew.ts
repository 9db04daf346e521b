import type { Callback, Data, Rec } from '../../models';
import { Controller, controller, orReport, Store, underOverlay } from '../../utils';

export class QuoteNew extends Controller {
  /** A failure is on the error console before `cb` gets it. Without a bill or an account, nothing happens at all. */
  handleSaveQuoteNew({ quoteNew }: { quoteNew: Data<'QuoteNew'> }, cb: Callback<Data<'QuoteNew'>>): void {
    if (!quoteNew.quote_new_bill_blob || !quoteNew.quote_new_account_uuid) return;
    const onSaved = (answer: Data<'QuoteNew'> | null) => {
      controller('PopUp').handleSetViewLocal('%stringz_quotenew_quotesaved%');
      cb(null, answer);
    };
    this.setQuoteNew(Store.QuoteNew(quoteNew), underOverlay(orReport(onSaved, (error) => cb(error, null))));
  }

  setQuoteNew(record: Rec<'QuoteNew'>, cb: Callback<Rec<'QuoteNew'>>): void {
    record.set(record, cb);
  }
}

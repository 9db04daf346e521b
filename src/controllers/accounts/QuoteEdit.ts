import type { Callback, Rec } from '../../models';
import { Controller } from '../../utils';

export class QuoteEdit extends Controller {
  setQuoteEdit(record: Rec<'QuoteEdit'>, cb: Callback<Rec<'QuoteEdit'>>): void {
    record.set(record, cb);
  }
}

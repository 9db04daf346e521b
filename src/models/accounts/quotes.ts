/** A quotation is a bill in progress that was saved against its account. */
import { BillNew } from '../bills/records';
import { count, flag, id, list, nested, setsState, text } from '../fields';
import { Account } from './account';

export const Quote = {
  quote_id: id,
  /** The JSON of the `BillNew` that was saved. */
  quote_bill_blob: text,
  quote_timestamp: text,
  quote_active: flag,
  /** The reference on the paper. */
  quote_uuid: text,
};

export const quotes = {
  AccountQuote: { account_quote_account: nested(Account) },
  Quote,
  QuoteNew: {
    meta: { receipt: 'quote_new_quote_uuid' },
    quote_new_bill_blob: nested(BillNew),
    quote_new_account_uuid: text,
    quote_new_quote_uuid: text,
  },
  QuoteList: {
    meta: { key: ['quote_list_account_uuid'] },
    quote_list_account_uuid: text,
    quote_list_result: list(Quote),
    quote_list_current_ctx: count,
  },
  /** The text "false" deletes the quotation. */
  QuoteEdit: { meta: setsState('QuoteNew'), quote_edit_id: id, quote_edit_active: text },
};

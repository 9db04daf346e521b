/*
 * Saves a bill as JSON text on an account, lists an account's quotations newest first, and deletes
 * one by clearing its flag. The reference that clients see is not stored: `referenceOf` derives it
 * from the row's id both on saving and on listing, and so the two agree.
 */
import { Quote } from '../../src/models/accounts/quotes';
import { timestamp } from '../frame/clock';
import { fromRow, insert } from '../frame/database';
import { type Feature, onGet, onPost } from '../frame/feature';
import { Refusal } from '../frame/http';
import { readPage } from '../frame/paging';
import { accountIdOf, accountIdOfHeader } from './accounts';

/**
 * Id 42 gives Q000042. An id of more than six digits keeps them all.
 */
const referenceOf = (quoteId: unknown) => `Q${String(quoteId).padStart(6, '0')}`;

export const quotes: Feature = {
  tables: [
    `CREATE TABLE quotes (
      quote_id INTEGER PRIMARY KEY,
      account_id INTEGER NOT NULL REFERENCES accounts,
      quote_bill_blob TEXT NOT NULL,
      quote_timestamp TEXT NOT NULL,
      quote_active INTEGER NOT NULL DEFAULT 1
    ) STRICT;
    CREATE INDEX quotes_by_account ON quotes (account_id)`,
  ],
  handlers: [
    onGet('QuoteList', 'edition', (query, context) => {
      const accountId = accountIdOf(query.quote_list_account_uuid, context);
      const sql = 'SELECT * FROM quotes WHERE account_id = ? AND quote_active ORDER BY quote_id DESC';
      const rows = readPage<{ quote_id: number }>(context.db, sql, query.quote_list_current_ctx, accountId);
      const quote_list_result = rows.map((row) => ({ ...fromRow(Quote, row), quote_uuid: referenceOf(row.quote_id) }));
      return { quote_list_result };
    }),

    onPost('QuoteNew', ['ReportQuote', 'VIEW'], ({ quote_new_bill_blob: bill, quote_new_account_uuid }, context) => {
      if (!bill) throw new Refusal(422, 'A quotation needs a bill.');
      const account_id = accountIdOf(quote_new_account_uuid, context);
      // The account is named twice, in the request and in the bill's own header, and both must
      // lead to the same id. Otherwise a bill could be listed among the quotations of another
      // account.
      if (accountIdOfHeader(bill.bill_new_account, context) !== account_id) {
        throw new Refusal(422, "The quotation's bill belongs to another account.");
      }
      const quote = { account_id, quote_bill_blob: JSON.stringify(bill), quote_timestamp: timestamp() };
      return { quote_new_account_uuid, quote_new_quote_uuid: referenceOf(insert(context.db, 'quotes', quote)) };
    }),

    onPost('QuoteEdit', ['ReportQuote', 'DELETE'], (edit, { db, practiceId }) => {
      if (edit.quote_edit_active !== 'false') throw new Refusal(422, 'A quotation can only be deleted.');
      // The subquery keeps the update within the user's practice, so an id from elsewhere changes
      // no row and gets the same 404 as one that does not exist. A quotation that is deleted
      // already still matches, and deleting it again succeeds.
      const sql = `UPDATE quotes SET quote_active = 0
        WHERE quote_id = ? AND account_id IN (SELECT account_id FROM accounts WHERE practice_id = ?)`;
      if (!db.prepare(sql).run(edit.quote_edit_id, practiceId).changes) {
        throw new Refusal(404, 'There is no such quotation.');
      }
    }),
  ],
};

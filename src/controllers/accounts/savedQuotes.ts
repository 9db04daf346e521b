/** What is read from a saved quotation. */

import type { Data } from '../../models';
import type { AccountHeader } from '../../models/accounts/account';
import { reportProblem, utils } from '../../utils';
import { type BillData, withKinds } from '../bills/billInProgress';
import { describeTotals } from '../bills/lineDisplay';
import { diagnosisCodes } from '../codes/codeTexts';
import { parsedBlob } from '../core/drafts';
import { TBA } from '../reports/billDetails';
import { billOnPaper, shownLines } from '../reports/unstoredBills';
import { fullNameOf } from './people';

export type SavedQuote = Data<'Quote'>;
export type QuoteAction = 'print' | 'copy' | 'delete';

/**
 * The quoted bill under today's header of its account: the reference of its day may be another account's by now.
 * One that cannot be read says so.
 */
export function quotedBill(quote: SavedQuote, account?: AccountHeader): BillData | undefined {
  const saved = parsedBlob(quote.quote_bill_blob);
  if (saved) return withKinds({ ...saved, bill_new_account: account });
  reportProblem('%stringz_quote_unreadable%');
  return undefined;
}

/** The amounts are those of its paper. One that cannot be read has none, but is listed, so that it can be deleted. */
export function describeQuote(quote: SavedQuote, index = 0) {
  const saved = parsedBlob(quote.quote_bill_blob);
  const bill = billOnPaper(withKinds(saved ?? {}));
  const totals = saved && describeTotals(shownLines(bill));
  const name = fullNameOf(bill.bill_person);
  return {
    tmp_quote_array_index: index,
    tmp_quote_uuid: quote.quote_uuid || TBA,
    tmp_quote_timestamp: utils.datetime.setFriendly(quote.quote_timestamp),
    tmp_quote_bill_dos: utils.datetime.setFriendly(bill.bill_meta?.bill_meta_dos),
    tmp_quote_bill_full_name: saved ? name : utils.stringz.get('%stringz_quote_unreadable%'),
    tmp_quote_bill_scheme_liable: totals?.tmp_total_scheme_liable,
    tmp_quote_bill_patient_liable: totals?.tmp_total_patient_liable,
    tmp_quote_bill_diag: diagnosisCodes(bill.bill_diagnosis),
  };
}

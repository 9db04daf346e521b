/*
 * Serves a claim and its lines, prepares a rejected claim for correction, and carries out
 * reversal, deletion, resubmission and the hiding of a remittance. The handlers first resolve the
 * posted id to a ledger bill or line in the caller's context, then hand it to the ledger or to the
 * schemes, which do the writing. The bill they hold is a reading from before that write, so an
 * answer that shows the new state needs a fresh one.
 */
import type { Data } from '../../src/models';
import { inCents } from '../../src/models/money/rounding';
import { answerOf } from '../bills/submission';
import { type Feature, onGet, onPost } from '../frame/feature';
import { Refusal } from '../frame/http';
import { PAGE_SIZE } from '../frame/paging';
import { claimOf } from '../ledger/claimShape';
import { type Clerk, clerkOf } from '../ledger/documents';
import { hideRemittances, refuseIfIrreplaceable, setBillDeleted } from '../ledger/marks';
import { findBill, type LedgerBill, LINE_TYPES, namedBill, namedLine, readBill } from '../ledger/reader';
import { accountOfBill, CLAIM_STATUSES, responseLinesOf } from '../ledger/shapes';
import { askForReversal, sendToScheme } from './pretendedSchemes';

/** Reads a claim, and acts on it. */
export const claims: Feature = {
  handlers: [
    onGet('Claims', 'edition', ({ Uniqueid }, context) => {
      // A claim that is not found gives an empty list, not a refusal.
      const bill = findBill(context, 'claim', Uniqueid);
      return bill ? [claimOf(context.db, bill)] : [];
    }),

    onGet('ResponseItemsList', 'edition', (query, context) => {
      const { response_items_list_unique_id: claim, response_items_list_current_ctx: offset = 0 } = query;
      // Deleted lines are among these and take up places in the pages, so an offset counts them
      // too.
      const lines = responseLinesOf(namedBill(context, 'claim', claim));
      return { response_items_list_results: lines.slice(offset, offset + PAGE_SIZE) };
    }),

    onGet('ClaimStatusType', 'dashboard', () =>
      Object.entries(CLAIM_STATUSES).map(([claim_status_type_code, claim_status_type_description]) => ({
        claim_status_type_code,
        claim_status_type_description,
      })),
    ),

    onGet('ClaimsEdit', ['Claim', 'EDIT'], (query, context) => {
      const bill = namedBill(context, 'claim', query.claims_edit_claims_uuid);
      // Comes before the correction is built, so a claim that may not be replaced gives the client
      // nothing to edit.
      refuseIfIrreplaceable(bill);
      // Starts from what was first posted and overrides what must differ. The bill's id and number
      // tie the correction to the claim it replaces. The draft's id and the duplicate confirmation
      // belong to the first post, and JSON.stringify leaves out the undefined fields.
      const correction: Data<'BillNew'> = {
        ...bill.posted,
        bill_new_account: accountOfBill(context.db, bill),
        bill_new_bill: { ...bill.posted.bill_new_bill, bill_uuid: bill.bill_uuid },
        bill_new_bill_edit: { bill_edit_bill_id: bill.bill_number },
        bill_new_cache_uuid: undefined,
        bill_new_duplicate: undefined,
      };
      for (const type of LINE_TYPES) {
        // The posted lines give way to those that stand now, so a line deleted since does not
        // return. A type without lines becomes an empty list.
        const lines = bill.lines.filter((line) => line.type === type && !line.isDeleted);
        correction[`bill_new_${type}`] = lines.map(({ item }) => item);
      }
      return { claim_edit_bill_new: JSON.stringify(correction) };
    }),

    onPost('ClaimsReverse', ['ClaimReverse', 'DO'], (record, context) => {
      // The empty status tells the client that the request was taken but the claim still stands.
      const isDone = askForReversal(clerkOf(context), namedBill(context, 'claim', record.claims_reverse_claims_uuid));
      return { claim_reverse_response_status: isDone ? 'PRO' : '' };
    }),
    onPost('ClaimsDelete', ['ClaimDelete', 'DO'], (record, context) => {
      setBillDeleted(clerkOf(context), namedBill(context, 'claim', record.claims_delete_claims_uuid), true);
    }),
    onPost('ClaimsUndelete', ['ClaimDelete', 'DO'], (record, context) => {
      setBillDeleted(clerkOf(context), namedBill(context, 'claim', record.claims_undelete_claims_uuid), false);
    }),
    onPost('ClaimsResubmit', ['ClaimResubmit', 'DO'], (record, context) => {
      const bill = resubmit(clerkOf(context), namedBill(context, 'uuid', record.claims_resubmit_bill_uuid));
      return { claim_resubmit_result: answerOf(context.db, bill) };
    }),

    onPost('EraHideNew', ['EraHideNew', 'DO'], (record, context) => {
      const [bill, line] = namedLine(context, record.era_hide_new_bill_item_id);
      const { remitted } = line.figures;
      // Amounts are compared in cents: a remittance of 513.00 is 51300, and a posted 513.01 gives
      // 51301 and is refused. Zero is tested apart, because a posted zero would otherwise match a
      // line without a remittance.
      if (remitted === 0 || remitted !== inCents(record.era_hide_new_bill_item_era_total)) {
        throw new Refusal(409, `This is no longer the line's remittance. Open claim ${bill.bill_number} again.`);
      }
      hideRemittances(clerkOf(context), line);
    }),
  ],
};

/** Sends a scheme bill again that never became a claim, and gives it as it then stands. */
export function resubmit(clerk: Clerk, bill: LedgerBill): LedgerBill {
  const refuse = (reason: string) => new Refusal(409, `Claim ${bill.bill_number} cannot be resubmitted: ${reason}.`);
  // The cover is tested first, so a private bill is refused for that reason even if it has been
  // deleted.
  if (!bill.cover) throw refuse('it is billed privately');
  if (bill.claim_uuid) throw refuse('the scheme has it already');
  if (!bill.bill_stands) throw refuse('it has been deleted');
  // The word again gets the bill past a scheme that was out of reach the first time.
  sendToScheme(clerk, bill, 'again');
  // Read anew, because the claim and its answer were written to the database after this bill was
  // read.
  return readBill(clerk.db, bill.bill_id);
}

/*
 * Turns posted drafts into bills and payments, and sends bills again that have no claim yet. For a
 * draft, the handler first checks the right, then retires the draft, then stores the work. The
 * loops have no rollback of their own: a refusal is thrown through the handler, and what was
 * stored before it has to be undone around it.
 */
import { submitDraft } from '../bills/drafts';
import { submitPostedBill } from '../bills/submission';
import { demand } from '../frame/access';
import { type Feature, onPost } from '../frame/feature';
import { Refusal } from '../frame/http';
import { clerkOf } from '../ledger/documents';
import { namedBill } from '../ledger/reader';
import { storePayment } from '../payments/capture';
import { resubmit } from './claims';

/** Stores saved work, all of a post or none. The client cuts a refusal at its first dash, so none may hold one. */
export const bulk: Feature = {
  handlers: [
    onPost('BulkSubmit', 'edition', (record, context) => {
      const { bulk_submit_bill: bills = [], bulk_submit_pay: payments = [] } = record;
      if (!bills.length && !payments.length) throw new Refusal(422, 'There is nothing to submit.');
      for (const draft of bills) {
        // Demanded inside the loop, so a post of payments alone does not need the right to submit
        // claims.
        demand(context.user, ['BulkSubmitClaim', 'DO']);
        submitDraft(context, draft.bill_new_cache_uuid, 'bill');
        // The draft was retired one step earlier, so the bill goes on without the draft's id.
        submitPostedBill(context, { ...draft, bill_new_cache_uuid: undefined });
      }
      for (const draft of payments) {
        demand(context.user, ['BulkSubmitPayment', 'DO']);
        submitDraft(context, draft.pay_new_cache_uuid, 'pay');
        storePayment(clerkOf(context), draft);
      }
      return { bulk_submit_pay: payments };
    }),

    onPost('BulkResubmit', ['ClaimResubmit', 'DO'], (record, context) => {
      // A second right, on top of the one that the route demands.
      demand(context.user, ['EdiLog', 'VIEW']);
      const { bulk_resubmit_bill: bills = [] } = record;
      if (!bills.length) throw new Refusal(422, 'There is nothing to submit.');
      for (const bill of bills) resubmit(clerkOf(context), namedBill(context, 'uuid', bill.bill_bill?.bill_uuid));
    }),
  ],
};

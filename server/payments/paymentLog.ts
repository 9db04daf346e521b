import type { LoggedPay } from '../../src/models/payments/stored';
import { type Caller, type Feature, onGet, onPost } from '../frame/feature';
import { clerkOf } from '../ledger/documents';
import { deleteDocument } from '../ledger/marks';
import { paymentOf } from '../ledger/moneyShapes';
import { type DocumentFilter, findDocuments, linesOfDocument } from './finding';

const LOG = ['PaymentLog', 'VIEW'] as const;

/** Finds stored payments and those saved for later, shows their lines, and deletes them. */
export const paymentLog: Feature = {
  handlers: [
    onGet('PayList', LOG, (query, context) => {
      const { pay_list_start_date: start, pay_list_end_date: end, pay_list_account_uuid: account } = query;
      const filter = { start, end, account, withDrafts: query.pay_list_cache && !account };
      return { ...query, pay_list_results: listPayments(context, filter, query.pay_list_current_ctx) };
    }),

    onGet('PaymentSearch', LOG, (search, context) => {
      const filter = {
        text: search.payment_search_criteria,
        reference: search.payment_search_payment_ref,
        account: search.payment_search_account_ref,
        claimNumber: search.payment_search_bill_ref,
        locationId: search.payment_search_location_id,
      };
      return { payment_search_results: listPayments(context, filter, search.payment_search_current_ctx) };
    }),

    onGet('PayItemList', LOG, (query, context) => ({
      pay_item_list_results: linesOfDocument(context, 'payment', query.pay_item_list_pay_uuid),
    })),

    onPost('PayDelete', ['Payment', 'EDIT'], (record, context) => {
      deleteDocument(clerkOf(context), 'payment', record.pay_delete_pay_uuid);
    }),
  ],
};

function listPayments(caller: Caller, filter: DocumentFilter, offset?: number): LoggedPay[] {
  return findDocuments(caller, 'payment', filter, offset).map(({ id, draftUuid, blob }) => {
    // A blob may hold the uuid of the draft that it was resumed from.
    if (draftUuid !== null) return { ...JSON.parse(blob), pay_new_cache_uuid: draftUuid };
    // Users know a corrected claim by the number of the one that it replaced.
    const { pay_item: [line] = [], pay_bill: bill, ...payment } = paymentOf(caller.db, id);
    return { ...payment, pay_bill: bill && { ...bill, bill_id: line?.bill_item_bill_id } };
  });
}

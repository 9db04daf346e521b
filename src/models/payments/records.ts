import { count, id, list, text } from '../fields';

export const payments = {
  PaymentSearch: {
    payment_search_criteria: text,
    payment_search_location_id: id,
    payment_search_payment_ref: text,
    payment_search_account_ref: text,
    payment_search_bill_ref: text,
    payment_search_results: list({}),
    payment_search_current_ctx: count,
  },
  JournalSearch: {
    journal_search_criteria: text,
    journal_search_account_uuid: text,
    journal_search_claim_number: text,
    journal_search_results: list({}),
    journal_search_current_ctx: count,
  },
};

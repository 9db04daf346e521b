import { countBills, listBills } from '../bills/listing';
import { type Feature, onGet } from '../frame/feature';

/** The count behind the EDI log's list, and the search that the log shares with the payment screens. */
export const ediLog: Feature = {
  handlers: [
    onGet('EdiFilter', ['EdiLog', 'VIEW'], (query, context) => ({
      ...query,
      edi_filter_results_count: countBills(context, {
        preset: query.edi_filter_state || query.edi_filter_status,
        start: query.edi_filter_start_date,
        end: query.edi_filter_end_date,
        byService: query.edi_filter_dos,
        locationId: query.edi_filter_location_id,
        doctorId: query.edi_filter_practice_contact_id,
        withDrafts: true,
        withHidden: query.edi_filter_practice_incl_delete,
      }),
    })),

    onGet('EdiSearch', 'edition', (search, context) => {
      const account = search.edi_search_account_ref?.trim();
      const numberStart = account ? undefined : search.edi_search_claim_number?.trim();
      // Who knows its number finds a deleted or archived bill too. An account's list has neither.
      const filter = { account, numberStart, locationId: search.edi_search_location_id, withHidden: !account };
      const edi_search_results =
        account || numberStart ? listBills(context, filter, search.edi_search_current_ctx) : [];
      return { ...search, edi_search_results, edi_search_token: [String(context.practiceId)] };
    }),
  ],
};

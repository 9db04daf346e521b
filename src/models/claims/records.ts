import { count, flag, id, list, text, texts } from '../fields';

export const claims = {
  EdiSearch: {
    edi_search_criteria: text,
    edi_search_location_id: id,
    edi_search_claim_number: text,
    edi_search_account_ref: text,
    edi_search_results: list({}),
    edi_search_current_ctx: count,
    /** The ids of the employers to which the answer belongs. */
    edi_search_token: texts,
  },
  EdiFilter: {
    edi_filter_start_date: text,
    edi_filter_end_date: text,
    edi_filter_dos: flag,
    edi_filter_all: flag,
    edi_filter_results: list({}),
    edi_filter_results_count: count,
    edi_filter_location_id: id,
    edi_filter_practice_contact_id: id,
    edi_filter_practice_incl_delete: flag,
    edi_filter_state: text,
    edi_filter_admin: text,
    edi_filter_status: text,
    edi_filter_skip_validation: flag,
  },
};

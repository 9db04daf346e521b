/*
 * Renders the claims that await a response in three columns, each of which stacks several details
 * in one cell. The rows go into the empty `claimsresponsependinglist`, with separate notes for an
 * empty list and for a list limited to one page.
 */
import { type Column, headingRow, row } from '../core/parts';

/**
 * Sets the first part in bold and each further part on a line beneath it; with one part alone
 * there is no line break.
 */
const lines = (first: string, ...more: string[]) => [`<strong>${first}</strong>`, ...more].join(' <br>');

/**
 * Number and liable amount share the bold first line of the claim's cell, so they are passed as
 * one part.
 */
const columns: Column[] = [
  { label: '%stringz_practice_practice%', value: lines('%practice_number%', '%practice_name%') },
  {
    label: '%stringz_claim_claim%',
    value: lines('%tmp_bill_uuid% - %tmp_bill_scheme_liable%', '%tmp_bill_status%', '%tmp_bill_timestamp%'),
  },
  { label: '%stringz_account_account%', value: lines('%tmp_account_uuid%', '%tmp_patient%', '%person_id_number%') },
];

export const ClaimsResponsePendingList = {
  wrapper: '<div id="claimsresponsependinglist-wrapper">%claimsresponsependinglist-content%</div>',
  content: '<div id="claimsresponsependinglist" class="stack"></div>',
  contentEmpty: '<p class="empty">%stringz_claimsresponsepending_none%</p>',
  contentMore: '<p class="empty">%stringz_search_onlythispage%</p>',
  listHeadings: headingRow(columns),
  listItem: row(columns, { class: 'pending-claim row-striped %tmp_class%', tip: '%stringz_btn_moreinfo%' }),
};

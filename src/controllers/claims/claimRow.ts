/** What a row of the claims list binds. */
import { shownIf, utils } from '../../utils';
import { inCents, money } from '../../utils/money';
import { statusClassOf } from './ClaimStatusTypeList';
import { type ClaimData, claimNumberOf, patientNameOf } from './claimDisplay';
import { responseTotals } from './responseLines';

/** `index` is what the row hands to its handler. */
export function describeClaimRow(claim: ClaimData, index: number) {
  // Reads the lines from `tmp_response_items` alone, where `describeClaim` prefers `claims_item`.
  // A claim without lines is summed as an empty list.
  const totals = responseTotals(claim.tmp_response_items);
  // What was paid holds the remittance already.
  const { tmp_total_pay_total_combined: paid, tmp_total_journal_total: credit } = totals;
  // Without a description the row reads as pending and gets the same yellow as a rejection.
  const status = claim.claim_status_type_description;
  // The row turns green once payments and credit together reach the claimed amount. For a claim of
  // 500.00 with 450.00 paid and 50.00 credited, 45000 + 5000 >= 50000 holds; with 49.99 credited
  // it does not. The remittance must not be added again.
  return {
    tmp_claims_array_index: index,
    tmp_claim_number: claimNumberOf(claim.claim_number),
    tmp_claims_full_name: patientNameOf(claim),
    tmp_claims_datetime_received: utils.datetime.setFriendly(claim.datetime_received),
    tmp_claims_date_of_service: utils.datetime.setFriendly(claim.date_of_service),
    tmp_scheme_admin: claim.Scheme_name,
    tmp_claims_claim_amount: money(claim.Claim_amount),
    tmp_claims_processed_amount: money(totals.tmp_total_claimed_amount),
    tmp_claims_patient_amount: money(totals.tmp_total_pat_liable),
    tmp_claims_era_amount: money(totals.tmp_total_era_amount),
    tmp_show_claims_era_amount: shownIf(inCents(totals.tmp_total_era_amount) > 0),
    tmp_bill_paid_total: money(paid),
    bill_credit_total: money(credit),
    claim_status_type_description: status || '%stringz_app_responsepending%',
    tmp_class: statusClassOf(claim.cl_status || ''),
    tmp_status_color: !status || status.includes('Rej') ? 'color-yellow' : '',
    tmp_line_color: inCents(paid) + inCents(credit) >= inCents(claim.Claim_amount) ? 'color-green' : '',
  };
}

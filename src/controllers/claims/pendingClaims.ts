/** What the list of unanswered claims shows of a claim, and which claims its filter keeps. */
import { withoutLocation } from '../../models/accounts/reference';
import { PENDING_STATES, type PendingClaim } from '../../models/claims/tracker';
import { escapeText } from '../../utils';
import { setFriendly } from '../../utils/Datetime';
import { money } from '../../utils/money';

/**
 * A field that is missing or empty sets no limit.
 */
export interface PendingFilter {
  start_date?: string;
  end_date?: string;
  practice_number?: string;
  bill_state?: string;
}

export function describePendingClaim(claim: PendingClaim) {
  // The id inside `bill_edit` goes before the claim's own. Empty parts of the name drop out, so no
  // double spaces arise.
  return {
    tmp_bill_uuid: escapeText(claim.bill_edit?.bill_id || claim.bill_id),
    tmp_bill_scheme_liable: money(claim.bill_scheme_liable),
    tmp_bill_status: claim.bill_status,
    tmp_bill_timestamp: setFriendly(claim.bill_timestamp, true),
    tmp_account_uuid: withoutLocation(claim.account_uuid),
    tmp_patient: [claim.person_title, claim.person_first_name, claim.person_last_name].filter(Boolean).join(' '),
    practice_number: claim.practice_number,
    practice_name: claim.practice_name,
    person_id_number: claim.person_id_number,
  };
}

/** Both days belong to the range. A date that is only half typed filters nothing. */
export function passesPendingFilter(claim: PendingClaim, filter: PendingFilter): boolean {
  // The days are compared as texts, which gives the right order only while `setFriendly` writes
  // year, month and day in that order.
  const day = setFriendly(claim.bill_timestamp);
  const [start, end] = [setFriendly(filter.start_date), setFriendly(filter.end_date)];
  // Any other choice counts as sent. With no choice this value goes unused, as the last condition
  // below then lets both kinds pass.
  const state = filter.bill_state === 'Waiting To Send' ? PENDING_STATES.unsent : PENDING_STATES.sent;
  // All conditions must hold. The practice number is matched from its start, so "12" keeps "1234"
  // but not "4123".
  return (
    (!start || day >= start) &&
    (!end || day <= end) &&
    String(claim.practice_number ?? '').startsWith(filter.practice_number ?? '') &&
    (!filter.bill_state || claim.bill_status === state)
  );
}

/** What a claim's header binds, on the screen and on paper. */

import type { Data, Id } from '../../models';
import { withoutLocation } from '../../models/accounts/reference';
import { escapeText, fill, Store, shownIf, utils } from '../../utils';
import { type Amount, inCents, money } from '../../utils/money';
import { views } from '../../views';
import { attendingDoctor } from '../bills/billHeading';
import { courseOf } from '../bills/header';
import { responseTotals } from './responseLines';

export type ClaimData = Data<'Claims'>;

/**
 * Compared in cents, so a sum of zero or less hides its row.
 */
const shownIfAny = (amount: Amount) => shownIf(inCents(amount) > 0);

/** A claim's number as users know it: the switch puts three or four sevens before it. */
export const claimNumberOf = (number: Id | null | undefined): string => String(number ?? '').replace(/^7{3,4}/, '');

/** A rejection, also of a part, stands out. */
export const colourOfResult = (result: string | null | undefined): string =>
  result?.includes('Rej') ? 'color-yellow' : 'color-grey';

/**
 * Empty parts drop out before the join, so a claim with only a surname gets no leading space.
 */
export const patientNameOf = (claim: ClaimData): string =>
  [claim.Pat_firstnames, claim.Pat_Surname].filter(Boolean).join(' ');

/**
 * The member code steps in where the account's own reference is missing or empty.
 */
export const accountRefOf = (claim: ClaimData): string | undefined =>
  withoutLocation(claim.account_uuid) || claim.Member_PMA_acc_code;

/**
 * The claim's own doctor counts only with both name and number, shown as the number and then the
 * name. With just one of the two, the attending doctor of the bill is shown instead, and without
 * that an empty text.
 */
function doctorOf({ Doctor_name: name, Prescribing_doctor_number: number, bill_meta: header }: ClaimData): string {
  if (name && number) return `${number} ${name}`;
  const attending = attendingDoctor(header || undefined);
  return attending ? `%stringz_bill_attdoc% : ${attending}` : '';
}

/** Markup. */
function statusOf({ claim_status_type_description: description, bill_status: status }: ClaimData): string {
  // Escaping has to come before the breaks are put in, or the `<br>` would be escaped too. An
  // answer "A - B" becomes two lines, and an empty one reads as still awaited.
  const answer = escapeText(description).replaceAll(' - ', '<br>') || '%stringz_app_awaitingresponse%';
  if (!status) return answer;
  const standing = fill(views.Claims.billStatus, { status: escapeText(status.bill_status_stringz_key) });
  return `${answer}<br>${standing}`;
}

function totalsOf(claim: ClaimData) {
  // An empty `claims_item` still wins over `tmp_response_items`, since `??` passes over null and
  // undefined only. With no lines the processed amount stays blank, while the claimed amount comes
  // from the claim itself.
  const lines = claim.claims_item ?? claim.tmp_response_items;
  const totals = responseTotals(lines);
  return {
    tmp_claims_claim_amount: money(claim.Claim_amount),
    tmp_claims_processed_amount: lines?.length ? money(totals.tmp_total_claimed_amount) : '',
    tmp_claims_patient_amount: money(totals.tmp_total_pat_liable),
    tmp_show_claims_patient_amount: shownIfAny(totals.tmp_total_pat_liable),
    tmp_claims_era_amount: money(totals.tmp_total_era_amount),
    tmp_show_claims_era_amount: shownIfAny(totals.tmp_total_era_amount),
    tmp_bill_paid_total: money(totals.tmp_total_pay_total_combined),
    tmp_show_bill_paid_total: shownIfAny(totals.tmp_total_pay_total_combined),
    tmp_bill_credit_total: money(totals.tmp_total_journal_total),
    tmp_show_bill_credit_total: shownIfAny(totals.tmp_total_journal_total),
  };
}

/**
 * The claim is spread first, so that the display fields replace its fields of the same name. The
 * status and the warnings build markup from the raw claim, not from the sterilized copy, and so
 * must escape its texts themselves.
 */
export function describeClaim(claim: ClaimData) {
  const header = claim.bill_meta;

  return {
    ...Store.Claims(Store.sterilize('Claims', claim)),
    ...totalsOf(claim),
    tmp_claim_number: claimNumberOf(claim.claim_number),
    tmp_claims_full_name: patientNameOf(claim),
    tmp_claims_id_or_dob: claim.Pat_id || utils.datetime.setFriendlyDob(claim.Pat_DOB),
    tmp_att_doc: doctorOf(claim),
    tmp_claim_status_type_description: statusOf(claim),
    tmp_claim_status_color: colourOfResult(claim.claim_status_type_description),
    tmp_bill_meta_pos: header?.bill_meta_pos ? `( ${header.bill_meta_pos} )` : '',
    tmp_bill_isacute: header ? courseOf(header) : '',
    tmp_bill_showacute: shownIf(header),
    tmp_claims_date_of_service: utils.datetime.setFriendly(claim.date_of_service),
    tmp_account_uuid: accountRefOf(claim),
    tmp_claim_warning: (claim.Warning || []).map((warning) => `( ${escapeText(warning)} )<br>`).join(''),
  };
}

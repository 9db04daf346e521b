/** What stands above a stored bill's lines, on the screen and on paper. */

import { withoutLocation } from '../../models/accounts/reference';
import { escapeText, shownIf } from '../../utils';
import { setFriendly } from '../../utils/Datetime';
import { money } from '../../utils/money';
import { shownFromOne } from '../../utils/money/texts';
import { fullNameOf, idOrDobOf } from '../accounts/people';
import type { Header } from './billInProgress';
import { coloured } from './billRow';
import { courseOf } from './header';
import { isSchemeBill, numberOf, type StoredBill } from './storedBill';

/**
 * An empty or missing text gives an empty string, so that no bare brackets are shown.
 */
const bracketed = (text?: string) => (text ? `( ${text} )` : '');

/** One of the practice's doctors shows by name, and one that was typed in as it was typed. */
export function attendingDoctor({ bill_meta_att_doc: doctor }: Header = {}): string {
  // A typed name is returned unchanged, and a missing doctor gives an empty string, which `visit`
  // relies on to leave out the label.
  if (!doctor || typeof doctor !== 'object') return doctor ?? '';
  // The practice's name goes first. Without it, `join` turns a missing part into an empty text and
  // `trim` removes the space left over, so a last name alone has no leading blank.
  return doctor.practice_name || [doctor.practice_doctor_initials, doctor.practice_doctor_last_name].join(' ').trim();
}

/**
 * The figures are those of the bill itself, not of a claim made from it. A bill without
 * `bill_bill` still gets every field.
 */
function amounts({ bill_bill: own = {} }: StoredBill) {
  return {
    tmp_bill_total: money(own.bill_total),
    tmp_bill_paid_total: money(own.bill_paid_total),
    tmp_bill_credit_total: money(own.bill_credit_total),
    tmp_bill_scheme_liable: money(own.bill_scheme_liable),
    tmp_bill_patient_liable: money(own.bill_patient_liable),
    tmp_show_bill_paid_total: shownFromOne(own.bill_paid_total),
    tmp_show_bill_credit_total: shownFromOne(own.bill_credit_total),
    tmp_show_bill_scheme_liable: shownFromOne(own.bill_scheme_liable),
    tmp_show_bill_patient_liable: shownFromOne(own.bill_patient_liable),
  };
}

function visit({ bill_meta: header, bill_bill: own }: StoredBill) {
  const doctor = attendingDoctor(header);

  // The day of the visit goes before the time of storing, and an empty day falls back too. Without
  // a header there is no course to name, and its place is hidden.
  return {
    tmp_bill_timestamp: setFriendly(header?.bill_meta_dos || own?.bill_timestamp),
    tmp_att_doc: doctor && `%stringz_bill_attdoc% : ${doctor}`,
    tmp_bill_isacute: header ? courseOf(header) : '',
    tmp_bill_showacute: shownIf(header),
    tmp_bill_meta_pos: bracketed(header?.bill_meta_pos),
  };
}

/** A new object: the bill with its display fields. */
export function describeHeading(bill: StoredBill) {
  // Any draft uuid on the bill turns its number into the "incomplete" text and sets the claim
  // status, so a stored bill must not carry one.
  const { bill_person: person, bill_medical_scheme: scheme, bill_cache_uuid: isDraft } = bill;
  const privateType = bill.bill_type?.bill_type_stringz_key || '%stringz_app_privatepatientbill%';
  // The bill is spread first, so the display fields win over fields of the same name that it
  // already had, as when a described bill is described again.
  return {
    ...bill,
    ...visit(bill),
    ...amounts(bill),
    tmp_bill_uuid: isDraft ? coloured('%stringz_incomplete_incomplete%', 'color-dark-red') : escapeText(numberOf(bill)),
    tmp_bill_claim_status: isDraft ? '%stringz_app_incompleteclaim%' : '',
    tmp_account_uuid: withoutLocation(bill.bill_account?.account_uuid) ?? '',
    tmp_bill_full_name: escapeText(fullNameOf(person)),
    tmp_bill_id_or_dob: idOrDobOf(person ?? {}),
    tmp_bill_status_type_description: isSchemeBill(bill) ? '%stringz_app_responsepending%' : privateType,
    tmp_bill_status: bracketed(bill.bill_status?.bill_status_name),
    tmp_bill_show_scheme: shownIf(isSchemeBill(bill)),
    tmp_bill_scheme: [scheme?.medical_scheme_admin, scheme?.medical_scheme_plan].join(' ').trim(),
  };
}

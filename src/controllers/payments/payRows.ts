/** What lists and the payment screen bind of a payment. Nothing here changes what it is given. */

import type { Data } from '../../models';
import { withoutLocation } from '../../models/accounts/reference';
import type { PayDraft } from '../../models/payments/records';
import type { LoggedPay, PayRow } from '../../models/payments/stored';
import { escapeText, fill, shownIf, utils } from '../../utils';
import { money, toNumber } from '../../utils/money';
import { shownFromOne } from '../../utils/money/texts';
import { views } from '../../views';

/**
 * The cache id alone decides: a row without one, or with an empty one, counts as stored. `keyOf`
 * relies on this to choose its prefix, so a draft and a stored payment with the same number still
 * get different keys.
 */
export const isDraft = (row: LoggedPay) => !!row.pay_new_cache_uuid;

/** Drafts and stored payments never share a key. */
export const keyOf = (row: LoggedPay) => (isDraft(row) ? `draft ${row.pay_new_cache_uuid}` : `stored ${row.pay_id}`);

/**
 * The first that is not empty wins, and the reference in the details goes before the payment's own
 * ids: with `REF15` there and `u15` in `pay_pay`, the result is `REF15`.
 */
export const referenceOf = (pay: PayRow) => pay.pay_meta?.pay_meta_pay_uuid || pay.pay_uuid || pay.pay_pay?.pay_uuid;

/** A payment saved for later, in the shape of a stored one. */
export function convertPayNewToPay(draft: PayDraft): PayRow {
  // Carrying the cache id over is what makes `describePayRow` call the row incomplete. If the
  // draft lists no accounts, they are gathered from its allocated lines, where one account may
  // come several times; `codesOf` drops the repeats later. No `pay_total` is set at the top level,
  // so the row's total comes from `pay_pay`.
  return {
    pay_cache_uuid: draft.pay_new_cache_uuid,
    pay_id: draft.pay_new_id,
    pay_account: draft.pay_new_account,
    pay_account_uuid: draft.pay_new_account_uuid?.length
      ? draft.pay_new_account_uuid
      : draft.pay_new_allocate?.flatMap((line) => line.pay_item_account_uuid || []),
    pay_bill: draft.pay_new_bill?.bill_bill,
    pay_medical_scheme: draft.pay_new_medical_scheme?.medical_scheme_admin,
    pay_pay: draft.pay_new_pay,
    pay_meta: draft.pay_new_pay_meta,
    pay_type: draft.pay_new_type,
    pay_type_id: draft.pay_new_type?.pay_type_id,
  };
}

type References = readonly (string | undefined)[];

/** Each once, without its location. */
const codesOf = (references: References) => [...new Set(references.map(withoutLocation))];

/** An answer may bring a single one in place of the list. */
function referencesOf(pay: PayRow): References {
  // Wrapping and flattening makes a list of one out of a single text and leaves a list as it is.
  // Empty entries are dropped, so a list of nothing but empty texts falls back to the payment's
  // account too.
  const listed = [pay.pay_account_uuid ?? []].flat().filter(Boolean);
  return listed.length > 0 ? listed : [pay.pay_account?.account_uuid];
}

/**
 * Plain text, not escaped, unlike `accountsMarkup`. `1@000101`, `2@000101` and `1@000102` give
 * `000101, 000102`, because the location goes before repeats are dropped.
 */
export const accountsOf = (pay: PayRow): string => codesOf(referencesOf(pay)).join(', ');

const FEW = 3;

/** As markup. A remittance may be over fifty accounts: the first few show, and the rest unfolds. */
export function accountsMarkup(references: References): string {
  // Escaping comes before the codes are joined, since both results below go into the page as
  // markup.
  const codes = codesOf(references).map(escapeText);
  // Five codes give three in `first` and two in `rest`, so the count is 2: it tells how many are
  // folded away, not how many there are.
  const [first, rest] = [codes.slice(0, FEW).join(', '), codes.slice(FEW)];
  if (!rest.length) return first;
  return fill(views.PayList.manyAccounts, { first, count: String(rest.length), rest: rest.join(', ') });
}

/**
 * The payment's own fields are spread first, so the `tmp_` fields win over any of the same name
 * that it brings.
 */
export function describePayRow(pay: PayRow, index: number) {
  const { pay_medical_scheme: scheme, pay_meta: meta, pay_pay: amounts } = pay;
  const schemeName = scheme?.medical_scheme_admin_name;
  // An absent type becomes NaN and fails the comparison, so an administrator's id is enough to
  // make it a scheme's payment.
  const isScheme = Number(pay.pay_type_id) === 1 || !!scheme?.medical_scheme_admin_id;
  return {
    ...pay,
    tmp_pay_array_index: index,
    tmp_pay_account_uuid: accountsOf(pay),
    tmp_pay_accounts: accountsMarkup(referencesOf(pay)),
    tmp_pay_total: money(pay.pay_total || amounts?.pay_total),
    tmp_pay_unallocated: money(amounts?.pay_unallocated),
    tmp_pay_uuid: pay.pay_cache_uuid ? views.PayList.incomplete : escapeText(referenceOf(pay)),
    tmp_pay_medical_scheme_admin_name: pay.pay_medical_scheme_admin_name?.trim() || schemeName,
    tmp_medical_scheme_admin_name: schemeName,
    tmp_pay_patient_name: schemeName ? '%stringz_app_schemepayment%' : '%stringz_app_privatepayment%',
    tmp_pay_item: '',
    tmp_pay_meta_method: meta?.pay_meta_method,
    tmp_pay_dos: utils.datetime.setFriendly(meta?.pay_meta_dos || amounts?.pay_timestamp || pay.pay_timestamp),
    tmp_pay_show_scheme: shownIf(isScheme),
    tmp_pay_show_privatepay: shownIf(!isScheme),
  };
}

/** The figures above a stored payment. */
export function describePayHeader({ pay_pay: amounts, pay_type: type, pay_medical_scheme: scheme }: PayRow) {
  const { pay_scheme_liable: toScheme, pay_patient_liable: toPatient } = amounts ?? {};
  const isScheme = Number(type?.pay_type_id) === 1;
  // An empty key lets the private text below take over when the type is absent.
  const key = type?.pay_type_stringz_key ?? '';

  // The shares may come as texts, so they are made numbers before they are added; `'0.75'` and
  // `'250'` give R250.75. A share below one is hidden on its own line but still counts in the
  // total.
  return {
    pay_uuid: amounts?.pay_uuid,
    tmp_pay_timestamp: utils.datetime.setFriendly(amounts?.pay_timestamp),
    tmp_pay_status_type_description: isScheme
      ? `${key} %stringz_app_responsepending%`
      : key || '%stringz_app_privatepatientpay%',
    tmp_pay_show_scheme: shownIf(isScheme),
    tmp_medical_scheme_admin_name: scheme?.medical_scheme_admin_name,
    tmp_pay_total: money(toNumber(toScheme) + toNumber(toPatient)),
    tmp_pay_scheme_liable: money(toScheme),
    tmp_pay_patient_liable: money(toPatient),
    tmp_show_pay_scheme_liable: shownFromOne(toScheme),
    tmp_show_pay_patient_liable: shownFromOne(toPatient),
  };
}

/** A stored payment in the shape that the details block reads. */
export function convertPayToPayNew(pay: Data<'Pay'>): Data<'PayNew'> {
  // The scheme and the claim are wrapped one level deeper, undoing what `convertPayNewToPay`
  // unwraps.
  return {
    pay_new_id: pay.pay_id,
    pay_new_pay: pay.pay_pay,
    pay_new_medical_scheme: { medical_scheme_admin: pay.pay_medical_scheme },
    pay_new_pay_meta: pay.pay_meta,
    pay_new_account: pay.pay_account,
    pay_new_bill: { bill_bill: pay.pay_bill },
    pay_new_account_uuid: pay.pay_account_uuid,
  };
}

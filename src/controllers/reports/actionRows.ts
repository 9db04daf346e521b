/** An entry of the user log in words. No entry is changed. */

import { withoutLocation } from '../../models/accounts/reference';
import type { Acted, Action } from '../../models/reports/books';
import { setFriendly } from '../../utils/Datetime';
import { get } from '../../utils/Stringz';
import { fullNameOf } from '../accounts/people';

/**
 * Used by `typeOf` for kinds whose screen has no title of its own. The keys are kinds as `kindOf`
 * returns them, without the `mc_` prefix.
 */
const KIND_NAMES = new Map([
  ['pay', '%stringz_pay_payment%'],
  ['pos', '%stringz_bill_pos%'],
  ['cache', '%stringz_app_sendlaterbill%'],
]);

/**
 * `mc_bill` becomes `bill`, and a missing record or name becomes an empty string, so callers can
 * compare without a check.
 */
const kindOf = (record?: Acted) => record?.meta_type_name?.replace(/^mc_/, '') ?? '';

/** Each word is followed by a blank. */
const kindInWords = (record?: Acted) =>
  kindOf(record)
    .split('_')
    .map((word) => `${word.charAt(0).toUpperCase()}${word.slice(1)} `)
    .join('');

/**
 * The field is found by the record's kind: a record of kind `bill` is known by its `bill_uuid`. An
 * absent or empty value gives `undefined`, which makes `descriptionOf` leave the reference out.
 */
function referenceOf(record: Acted = {}): string | undefined {
  const uuid = Object.entries(record).find(([name]) => name === `${kindOf(record)}_uuid`)?.[1];
  return uuid ? withoutLocation(String(uuid)) : undefined;
}

/** The server may name what the table has no text for. */
const known = (key: string) => (get(key) ? key : undefined);

/**
 * The order matters: the screen's own title wins, then the name of the child's kind, then the kind
 * spelled out, as in "Medical Scheme Plan " for `medical_scheme_plan`.
 */
function typeOf({ action_do, action_child: child }: Action): string {
  const screen = action_do?.action_do_name;
  if (screen === 'financialmovementadd') return '%stringz_financialmovement_financialmovement%';
  return known(`%stringz_${screen}_title%`) ?? KIND_NAMES.get(kindOf(child)) ?? kindInWords(child);
}

function nameOf(child?: Acted): string | undefined {
  if (kindOf(child) === 'person') return fullNameOf(child);
  if (kindOf(child) === 'medical_scheme_plan') return child?.medical_scheme_plan_name;
  return kindOf(child) === 'document' ? child?.document_location?.replace('Document/', '') : undefined;
}

/** Where it was done, and the reference by which to find that. */
function placeOf(entry: Action): [place: string, reference?: string | number] {
  const { action_child: child, action_parent: parent, action_account: account, action_bill: bill } = entry;
  const kind = kindOf(child);
  // A parent takes precedence over the account, and the account over the bill.
  if (parent) return [`On ${kindInWords(parent)}`, referenceOf(parent)];
  // An entry about the account itself passes on, so that it is not described as done on itself.
  if (account && kind !== 'account') {
    const claim = kind === 'bill' ? ` With Claim Number : ${child?.bill_id}, ` : '';
    return [`${claim}On Account `, withoutLocation(account.account_uuid)];
  }
  if (bill) return [` On Claim Number : ${bill.bill_id}, `, referenceOf(child)];
  return ['', kind === 'bill' ? child?.bill_id : referenceOf(child)];
}

/**
 * An empty description falls back to the child's name. Without a reference the trailing comma and
 * blank turn into a full stop: " On Claim Number : 12, " ends as " On Claim Number : 12.".
 */
function descriptionOf(entry: Action): string {
  const lead = entry.action_action?.action_description || nameOf(entry.action_child);
  const [place, reference] = placeOf(entry);
  const ending = reference ? `${place}With Reference ${reference}.` : place.replace(/, $/, '.');
  return lead ? `${lead} ${ending}` : ending;
}

export function describeAction(entry: Action) {
  const verb = entry.action_type?.action_type_name;
  // A verb without a text in the table is shown as the server sent it, and a missing verb stays
  // `undefined`.
  return {
    tmp_action_timestamp: setFriendly(entry.action_action?.action_timestamp, true),
    tmp_action_person: fullNameOf(entry.action_person) || '%stringz_privilege_pleaseupdateuserinfo%',
    tmp_action_verb: verb && (known(`%stringz_actiontype_${verb.toLowerCase()}%`) ?? verb),
    tmp_action_type: typeOf(entry),
    tmp_action_description: descriptionOf(entry),
  };
}

/** New bills that start from an earlier one: repeats, and copies from the history or from a quotation. */
import type { Callback } from '../../models';
import { awaited, controller, isSameId, reportProblem, Store, utils } from '../../utils';
import { parsedBlob } from '../core/drafts';
import { type BillData, CODES, type Header, withKinds } from './billInProgress';
import { asCopied, tidied } from './header';
import { assignMissingItemUuids, linesOf, withoutPersonalDetails } from './lines';
import { patientOf } from './payer';
import type { StoredBill } from './storedBill';

/**
 * Every copy of a bill is made here, dated today. It names what passes on, so nothing of the original's identity does:
 * a copy retires no draft, replaces no bill, settles no appointment and is asked about if it is a duplicate.
 */
export function copyOfBill(original: BillData): BillData {
  const bill = withKinds(original);
  const { bill_meta_bill_uuid, ...header } = bill.bill_new_bill_meta ?? {};
  return {
    bill_new_bill_meta: { ...asCopied(header), bill_meta_dos: utils.datetime.today() },
    bill_new_diagnosis: bill.bill_new_diagnosis,
    ...assignMissingItemUuids(bill),
    bill_new_bill_repeat: bill.bill_new_bill_repeat,
    ...partiesOf(bill),
  };
}

/** Who is billed for whom, and what follows from that. */
export function partiesOf(bill: BillData): BillData {
  return {
    bill_new_type: bill.bill_new_type,
    bill_new_account: bill.bill_new_account,
    bill_new_account_dependent: bill.bill_new_account_dependent,
    bill_new_medical_dependent: bill.bill_new_medical_dependent,
    bill_new_medical_scheme: bill.bill_new_medical_scheme,
    bill_new_patient_employer: bill.bill_new_patient_employer,
    bill_new_script_zero: bill.bill_new_script_zero,
  };
}

/**
 * The copy in the place of another bill. It inherits the day of the visit, the draft to retire and the appointment to
 * settle, or either would be billed again. A correction's appointment has its bill already.
 */
export function inPlaceOf(captured: BillData, copy: BillData): BillData {
  const { bill_meta_dos } = captured.bill_new_bill_meta ?? {};
  return {
    ...copy,
    bill_new_bill_meta: { ...copy.bill_new_bill_meta, ...(bill_meta_dos && { bill_meta_dos }) },
    bill_new_cache_uuid: captured.bill_new_cache_uuid,
    bill_new_trigger_bill_type: captured.bill_new_trigger_bill_type,
    bill_new_schedule: captured.bill_new_bill_edit ? undefined : captured.bill_new_schedule,
  };
}

export type CopyAction = 'copy' | 'copy header';

const isSamePatient = (one: BillData, other: BillData) =>
  isSameId(patientOf(one)?.person_id, patientOf(other)?.person_id);

/** A copy in the place of the bill that is being captured, for its patient and of its type. */
export function copyInto(captured: BillData, original: BillData): BillData {
  const copy = copyOfBill(original);
  const theirs = !isSamePatient(original, captured) && forAnother(copy);
  return inPlaceOf(captured, { ...copy, ...theirs, ...partiesOf(captured) });
}

/** The header alone. The day of the visit stays, and so do its patient's numbers if the original is another's. */
export function headerInto(captured: BillData, original: BillData): Header {
  const { bill_meta_dos, ...header } = copyOfBill(original).bill_new_bill_meta ?? {};
  return { ...tidied(header), ...(!isSamePatient(original, captured) && numbersOf(captured)) };
}

/** Without what is one person's alone: teeth, measurements, and the numbers of an authorisation and of a laboratory's test. */
export function forAnother(bill: BillData) {
  const bill_new_bill_meta = { ...bill.bill_new_bill_meta, bill_meta_pre_auth: '', bill_meta_lab_ref: '' };
  return { ...withoutPersonalDetails(bill), bill_new_bill_meta };
}

const codesOf = (bill: BillData): BillData => Object.fromEntries(CODES.map((name) => [name, bill[name]]));

const numbersOf = ({ bill_new_bill_meta: header }: BillData) => ({
  bill_meta_pre_auth: header?.bill_meta_pre_auth,
  bill_meta_lab_ref: header?.bill_meta_lab_ref,
});

/** A patient's bill as it passed to another, and what that one was left with. */
export interface Passed {
  own: BillData;
  left: BillData;
}

/** For the patient who is chosen again: their codes, and their numbers, each unless they were changed in between. */
export function givenBack(bill: BillData, { own, left }: Passed): BillData {
  const isAsLeft = (partsOf: (bill: BillData) => object) =>
    JSON.stringify(partsOf(bill)) === JSON.stringify(partsOf(left));
  // They never had a line for which the dialog for teeth was closed, and are asked about it again.
  const hadAllLines = linesOf(own).length >= linesOf(left).length;
  return {
    ...(isAsLeft(codesOf) && hadAllLines && codesOf(own)),
    ...(isAsLeft(numbersOf) && { bill_new_bill_meta: { ...bill.bill_new_bill_meta, ...numbersOf(own) } }),
  };
}

export type BillKey = Pick<StoredBill, 'bill_uuid' | 'bill_claim_uuid'>;

/**
 * Fetches a stored bill and gives its copy. One that is gone or unreadable says so. `toCallback` drops an answer that
 * nobody awaits any more.
 */
export function fetchCopy(
  key: BillKey,
  onCopy: (copy: BillData) => void,
  toCallback: (onBills: (bills: StoredBill[] | null) => void) => Callback<StoredBill[]> = awaited,
): void {
  const take = (bills: StoredBill[] | null) => {
    const [stored] = bills ?? [];
    const submitted = parsedBlob(stored?.bill_blob);
    if (!submitted) return reportProblem('%stringz_bill_unreadable%');
    // The account's reference may have changed since, and the old one be another's.
    const account = stored?.bill_account && { bill_new_account: stored.bill_account };
    onCopy(copyOfBill({ ...submitted, ...account }));
  };
  controller('Bill').getBill(Store.Bill({ ...key, bill_blob: 'true' }), toCallback(take));
}

/** What is read from a stored bill, and what gives a bill in progress the same shape. Data in, data out. */

import type { Data, Id } from '../../models';
import { isStructure } from '../../models/revive';
import { isFalse, Store, utils, workingCopy } from '../../utils';
import { type BillData, withKinds } from './billInProgress';
import { linesOf, totalsOf } from './lines';
import { patientOf } from './payer';

export type StoredBill = Data<'Bill'>;

/** A row of a bill list as the server sends it: a stored bill, or a draft as the bill in progress that it is. */
export type ListRow = StoredBill & BillData;

/** The bill that was shown last. Only its view writes it. */
export const billSession = workingCopy('Bill');

export const isDraft = (row: ListRow): boolean => !!row.bill_new_cache_uuid;

export const serviceDayOf = (row: ListRow): string =>
  utils.datetime.setFriendly((row.bill_meta ?? row.bill_new_bill_meta)?.bill_meta_dos);

/** Billed to a scheme, whether or not it has become a claim yet. */
export const isSchemeBill = (bill: Pick<StoredBill, 'bill_type'>): boolean =>
  Number(bill.bill_type?.bill_type_id) === 1;

/** A bill may have a summary of a claim that it never became. Then nothing in it names a claim. */
export const hasClaim = (bill: Pick<StoredBill, 'bill_type' | 'bill_claim'>): boolean =>
  isSchemeBill(bill) && !!bill.bill_claim?.claim_uuid;

export const isDeletedLine = (line: { bill_item_active?: boolean }): boolean => isFalse(line.bill_item_active);

/** What papers print, and what every total counts. */
export const withoutDeleted = <L extends { bill_item_active?: boolean }>(lines: readonly L[]): L[] =>
  lines.filter((line) => !isDeletedLine(line));

/** A corrected bill keeps the number of the one that it replaced. */
export const numberOf = (bill: Pick<StoredBill, 'bill_edit' | 'bill_bill'>): Id | undefined =>
  bill.bill_edit?.bill_id || bill.bill_bill?.bill_id;

/**
 * What a paper prints beside the number of a bill that no longer counts. `statuses` are the bill's own and the scheme's
 * answer, which alone may say that a claim is reversed.
 */
export function voidNote(...statuses: (string | null | undefined)[]): string {
  const [status] = /\b(reversed|deleted)\b/i.exec(statuses.join(' ')) ?? [];
  return status ? `( %stringz_billstatus_${status.toLowerCase()}% )` : '';
}

/** Answers of reports also hold reversed and deleted bills, which no sum may count. */
export const stands = ({ bill_status: status, bill_claim: claim }: Pick<StoredBill, 'bill_status' | 'bill_claim'>) =>
  !voidNote(status?.bill_status_name, claim?.Claim_result);

/** What was known of a submitted bill, under whatever the answer says of it: often little more than its totals. */
export function withAnswer(known: BillData, answer: BillData | null | undefined): BillData {
  const told = Store.sterilize('BillNew', answer ?? {});
  const merged = Object.entries(known).map(([name, value]) => {
    const news = Reflect.get(told, name);
    return [name, isStructure(value) && isStructure(news) ? { ...value, ...news } : (news ?? value)];
  });
  return { ...told, ...Object.fromEntries(merged) };
}

/** Materials count in the totals, but a stored bill has no list for them. */
export function convertBillNewToBill(billNew: BillData): StoredBill {
  return {
    bill_repeat: billNew.bill_new_bill_repeat,
    bill_cache_uuid: billNew.bill_new_cache_uuid,
    bill_bill: billNew.bill_new_bill ?? totalsOf(linesOf(billNew)),
    bill_type: billNew.bill_new_type,
    bill_meta: billNew.bill_new_bill_meta,
    bill_account: billNew.bill_new_account,
    bill_person: patientOf(billNew),
    bill_medical_scheme_dependent: billNew.bill_new_medical_dependent,
    bill_medical_scheme: billNew.bill_new_medical_scheme,
    bill_claim: billNew.bill_new_claim,
    bill_diagnosis: billNew.bill_new_diagnosis,
    bill_procedure: billNew.bill_new_procedure,
    bill_medicine: billNew.bill_new_medicine,
    bill_script_zero: billNew.bill_new_script_zero,
  };
}

/** A list's row in the shape in which it is drawn. */
export const asStored = (row: ListRow): ListRow => (row.bill_new_account ? convertBillNewToBill(withKinds(row)) : row);

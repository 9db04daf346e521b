/*
 * Answers requests for stored bills and their lines, and passes changes of standing on to the
 * ledger. Reads turn the query into a filter or a scope, fetch ledger bills and shape them for the
 * client; writes look up the named bill or line and set one mark on it with the clerk of the
 * request. Nothing is kept between calls, so the pages of a list depend on its order being the
 * same each time.
 */
import type { Data } from '../../src/models';
import type { StoredLine } from '../../src/models/bills/lines';
import { accountIdOf } from '../accounts/accounts';
import { demand } from '../frame/access';
import { type Context, type Feature, onGet, onPost } from '../frame/feature';
import { Refusal } from '../frame/http';
import { PAGE_SIZE } from '../frame/paging';
import { clerkOf } from '../ledger/documents';
import { setBillArchived, setBillDeleted, setLineDeleted } from '../ledger/marks';
import { findBill, type LedgerBill, namedBill, namedLine, readBill } from '../ledger/reader';
import { billOf, responseLinesOf, storedLinesOf } from '../ledger/shapes';
import { type BillFilter, countBills, listBills } from './listing';

/** Reads stored bills and their lines, and sets their standing. */
export const storedBills: Feature = {
  handlers: [
    onGet('Bill', 'edition', ({ bill_uuid, bill_claim_uuid, bill_blob }, context) => {
      // When both references are sent, the claim's is used and the bill's is ignored.
      const bill = bill_claim_uuid ? findBill(context, 'claim', bill_claim_uuid) : findBill(context, 'uuid', bill_uuid);
      // A deleted or archived bill reads as absent unless the caller asks for the blob, with the
      // text 'true'. A bill that is not found gives an empty list, not an error.
      const isShown = bill?.bill_active && !bill.bill_archive;
      return bill && (isShown || bill_blob === 'true')
        ? [{ ...billOf(context.db, bill), bill_blob: bill_blob === 'true' ? bill.bill_blob : undefined }]
        : [];
    }),

    onGet('BillList', 'edition', (query, context) => {
      const filter = filterOf(query);
      const { preset, account, personId, dependantId, billUuid } = filter;
      // A preset, or a list tied to no account, person, dependant or bill, ranges over the whole
      // practice and needs the log's right. An account of nothing but spaces was trimmed to empty
      // and counts as none.
      if (preset || !(account || personId || dependantId || billUuid)) demand(context.user, ['EdiLog', 'VIEW']);
      const bill_list_results = listBills(context, filter, query.bill_list_current_ctx);
      // The query is spread first, so a client cannot overwrite the results or the token by
      // sending fields of the same name.
      return { ...query, bill_list_results, bill_list_token: context.practiceId };
    }),

    onGet('AccountBill', 'edition', ({ account_bill_account_uuid: account }, context) => {
      // The id is dropped: the call matters only as a check of the reference before counting.
      accountIdOf(account, context);
      return { account_bill_account_uuid: account, account_bill_result: countBills(context, { account }) };
    }),

    onGet('BillItemList', 'edition', (query, context) => {
      // The context is a number of lines to skip, not a page number. The full list is built for
      // each page, and an offset past its end gives an empty page.
      const offset = query.bill_item_list_current_ctx ?? 0;
      return { bill_item_list_results: linesOf(query, context).slice(offset, offset + PAGE_SIZE) };
    }),

    onGet('BillItemAuditList', 'edition', (query, context) => {
      const { bill_item_audit_list_claim_unique_id: claim, bill_item_audit_list_bill_unique_id: uuid } = query;
      const lines = claim
        ? responseLinesOf(namedBill(context, 'claim', claim), { audited: true })
        : storedLinesOf(context.db, namedBill(context, 'uuid', uuid), { audited: true });
      return { bill_item_audit_list_result: lines };
    }),

    onPost('BillArchive', ['ClaimArchive', 'DO'], (record, context) => {
      setBillArchived(clerkOf(context), namedBill(context, 'uuid', record.bill_archive_bill_uuid), true);
    }),
    onPost('BillUnarchive', ['ClaimArchive', 'DO'], (record, context) => {
      setBillArchived(clerkOf(context), namedBill(context, 'id', record.bill_unarchive_bill_id), false);
    }),
    onPost('BillDelete', ['ClaimDelete', 'DO'], (record, context) => {
      setBillDeleted(clerkOf(context), namedBill(context, 'uuid', record.bill_delete_bill_uuid), true);
    }),
    onPost('BillUndelete', ['ClaimDelete', 'DO'], (record, context) => {
      setBillDeleted(clerkOf(context), namedBill(context, 'id', record.bill_undelete_bill_id), false);
    }),
    onPost('BillItemDelete', ['BillItemDelete', 'DO'], (record, context) => {
      // namedLine gives a tuple, and spreading it fills the arguments between the clerk and the
      // flag.
      setLineDeleted(clerkOf(context), ...namedLine(context, record.bill_item_delete_bill_item_id), true);
    }),
    onPost('BillItemUndelete', ['BillItemDelete', 'DO'], (record, context) => {
      setLineDeleted(clerkOf(context), ...namedLine(context, record.bill_item_undelete_bill_item_id), false);
    }),
  ],
};

/**
 * Joins two request fields into one preset, where the state wins and an empty state falls through
 * to the bill status. The rest is renamed, and a field that was not sent stays undefined, which
 * leaves that filter off.
 */
function filterOf(query: Data<'BillList'>): BillFilter {
  return {
    preset: query.bill_list_state || query.bill_list_bill_status,
    start: query.bill_list_start_date,
    end: query.bill_list_end_date,
    byService: query.bill_list_dos,
    account: query.bill_list_account_uuid?.trim(),
    personId: query.bill_list_person_id,
    dependantId: query.bill_list_medical_scheme_dependent_id,
    billUuid: query.bill_list_bill_uuid,
    locationId: query.bill_list_location_id,
    doctorId: query.bill_list_practice_contact_id,
    withDrafts: query.bill_list_cache,
    withHidden: query.bill_list_delete,
  };
}

/** Without a type, every line of one bill. With one, the open lines of that bill, or else of the account. */
function linesOf(query: Data<'BillItemList'>, context: Context): StoredLine[] {
  const { bill_item_list_type: type, bill_item_list_bill_uuid: billUuid } = query;
  if (!type) return storedLinesOf(context.db, namedBill(context, 'uuid', billUuid));
  // For the type 'patient_liable' the type is itself the side. Any other type takes the side from
  // the sub type, and without one both sides are wanted.
  const side = type === 'patient_liable' ? type : query.bill_item_list_sub_type;
  if (side && side !== 'scheme_liable' && side !== 'patient_liable') throw new Refusal(400, 'There is no such side.');
  // An account query drops a bill uuid sent along with it, or billsInScope would answer for that
  // one bill.
  const scope = {
    billUuid: type === 'account_liable' ? undefined : billUuid,
    account: query.bill_item_list_account_uuid,
    end: query.bill_item_list_end_date,
  };
  // A share of zero is falsy, so a line with nothing open on the wanted side drops out. A line
  // with 0 for the scheme and 340 for the patient passes for the patient's side or for no side,
  // but not for the scheme's. The order of the bills is kept.
  return billsInScope(context, scope).flatMap((bill) =>
    storedLinesOf(context.db, bill).filter(
      (line) =>
        (side !== 'patient_liable' && line.bill_item_scheme_liable) ||
        (side !== 'scheme_liable' && line.bill_item_patient_liable),
    ),
  );
}

/** One bill, or else those of an account, up to a date of service and oldest first. Archived ones are still owed. */
export function billsInScope(context: Context, scope: { billUuid?: string; account?: string; end?: string }) {
  const { db } = context;
  // Dates compare as text, year first, and the end day itself is included. An empty end sets no
  // limit.
  const isInTime = ({ bill_meta_dos }: LedgerBill) => !scope.end || bill_meta_dos <= scope.end;
  // A named bill must still pass the date, so the result can be empty.
  if (scope.billUuid) return [namedBill(context, 'uuid', scope.billUuid)].filter(isInTime);
  // The id settles the order of bills from the same day. BillItemList cuts its pages from this
  // order, so without it a line could repeat or go missing between two pages.
  return db
    .prepare<[number], number>(
      'SELECT bill_id FROM bills WHERE account_id = ? AND bill_stands ORDER BY bill_meta_dos, bill_id',
    )
    .pluck()
    .all(accountIdOf(scope.account, context))
    .map((billId) => readBill(db, billId))
    .filter(isInTime);
}

/*
 * Lists the scheme bills that still wait for an answer, across practices, for the top user. A
 * query finds one page of bill ids with their practice, and pendingClaimOf then reads each bill in
 * full to add its amounts and its patient. The status tells apart a bill that the scheme has from
 * one that did not get through.
 */
import { PENDING_STATES, type PendingClaim } from '../../src/models/claims/tracker';
import type { Database } from '../frame/database';
import { type Feature, onGet } from '../frame/feature';
import { readPage } from '../frame/paging';
import { readBill } from '../ledger/reader';
import { billOf } from '../ledger/shapes';

/**
 * A private bill has no cover and is left out. The bill id settles the order of equal timestamps,
 * so that pages neither repeat nor skip a row.
 */
const UNANSWERED = `SELECT bill_id, practice_number, practice_name FROM bills JOIN practices USING (practice_id)
  WHERE cover IS NOT NULL AND bill_stands AND cl_status IS NULL ORDER BY bill_timestamp DESC, bill_id DESC`;

interface Row {
  bill_id: number;
  practice_number: string;
  practice_name: string;
}

/** The scheme bills of all practices that no scheme has answered, newest first. */
export const responsePending: Feature = {
  handlers: [
    onGet('ClaimsResponsePendingList', 'topPermission', (query, { db }) => {
      const rows = readPage<Row>(db, UNANSWERED, query.claims_response_pending_list_current_ctx);
      return { claims_response_pending_list_results: rows.map((row) => pendingClaimOf(db, row)) };
    }),
  ],
};

/**
 * Having a claim without a status means sent, as with a scheme that answers slowly. Having no
 * claim means unsent, as when the scheme was out of reach.
 */
function pendingClaimOf(db: Database, row: Row): PendingClaim {
  const bill = readBill(db, row.bill_id);
  // The person and the account may be absent, and their fields are then undefined.
  const { bill_edit, bill_account, bill_scheme_liable, bill_person: patient } = billOf(db, bill);
  return {
    ...row,
    bill_edit,
    bill_scheme_liable,
    bill_status: bill.claim_uuid ? PENDING_STATES.sent : PENDING_STATES.unsent,
    bill_timestamp: bill.bill_timestamp,
    claims_response_pending_timestamp: bill.bill_timestamp,
    account_uuid: bill_account?.account_uuid,
    person_title: patient?.person_title,
    person_first_name: patient?.person_first_name,
    person_last_name: patient?.person_last_name,
    person_id_number: patient?.person_id_number,
  };
}

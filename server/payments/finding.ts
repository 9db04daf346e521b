/** Which payments and journals a list or a search holds. */

import type { Id } from '../../src/models';
import type { StoredLine } from '../../src/models/bills/lines';
import { ACCOUNT_CODE } from '../accounts/accounts';
import { allOf, atLocation, inPeriod } from '../frame/conditions';
import type { Caller } from '../frame/feature';
import { readPage } from '../frame/paging';
import { namedDocument } from '../ledger/documents';
import { settledBy } from '../ledger/moneyShapes';

type Kind = 'payment' | 'journal';

export interface DocumentFilter {
  /** Days of capture. */
  start?: string;
  end?: string;
  locationId?: Id;
  /** A part of the payment's reference, or of the document's uuid. */
  reference?: string;
  /** With or without its location. */
  account?: string;
  claimNumber?: string;
  /** Any of the three above, or a part of the method, the type, the paying scheme or a patient's name. */
  text?: string;
  /** Payments saved for later too. They are narrowed by days alone. */
  withDrafts?: boolean;
}

const contains = (column: string, parameter: string) => `instr(lower(${column}), lower(trim(${parameter}))) > 0`;

/** A payment that only writes amounts off has its lines through its journal. */
const onLine = (condition: string) => `EXISTS (SELECT 1 FROM counted_entries AS entry JOIN bill_headers USING (bill_id)
    JOIN accounts USING (account_id) JOIN persons USING (person_id)
  WHERE entry.document_id IN (SELECT document_id FROM ledger_documents
    WHERE document_id = found.document_id OR part_of = found.document_id) AND (${condition}))`;

const isReferenced = (given: string) => contains(`ifnull(found.reference, '') || ' ' || found.document_uuid`, given);
const isAccount = (given: string) => `trim(${given}) COLLATE NOCASE IN (account_uuid, ${ACCOUNT_CODE})`;
const isClaim = (given: string) => `CAST(bill_number AS TEXT) = trim(${given})`;

const MATCHES_TEXT = `(${isReferenced('@text')} OR ${contains('found.description', '@text')}
  OR found.paying_scheme_id IN (SELECT medical_scheme_admin_id FROM scheme_admins WHERE ${contains('medical_scheme_admin_name', '@text')})
  OR ${onLine(`${isAccount('@text')} OR ${isClaim('@text')} OR ${contains(`person_first_name || ' ' || person_last_name`, '@text')}`)})`;

/** One page, newest first: each row is a document's id, or a draft with its uuid. */
export function findDocuments({ db, practiceId }: Caller, kind: Kind, filter: DocumentFilter, offset?: number) {
  const ofDocuments = allOf([
    inPeriod('captured', filter),
    filter.reference && isReferenced('@reference'),
    filter.text && MATCHES_TEXT,
    onLine(allOf([filter.account && isAccount('@account'), filter.claimNumber && isClaim('@claimNumber')])),
  ]);
  const ofDrafts = filter.withDrafts ? inPeriod('cache_timestamp', filter) : 'false';
  const sql = `SELECT document_id AS id, captured, NULL AS draftUuid, NULL AS blob FROM ledger_documents AS found
      WHERE practice_id = @practiceId AND kind = @kind AND ${atLocation(filter)} AND ${ofDocuments}
    UNION ALL SELECT cache_id, cache_timestamp, cache_uuid, cache_blob FROM drafts
      WHERE practice_id = @practiceId AND cache_type = 'pay' AND cache_active AND ${ofDrafts}
    ORDER BY captured DESC, id DESC, draftUuid`;
  type Found = { id: number } & ({ draftUuid: string; blob: string } | { draftUuid: null; blob: null });
  return readPage<Found>(db, sql, offset, { ...filter, kind, practiceId });
}

/** The lines of the practice's payment or journal. A deleted one has none. */
export function linesOfDocument(caller: Caller, kind: Kind, uuid: string | undefined): StoredLine[] {
  return settledBy(caller.db, namedDocument(caller, kind, uuid)).lines;
}

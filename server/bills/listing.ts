/** Which bills and drafts a list holds. Lists, their counts and the dashboard's all ask here, so they cannot differ. */

import type { Data, Id } from '../../src/models';
import { ACCOUNT_CODE } from '../accounts/accounts';
import { allOf, atLocation, inPeriod } from '../frame/conditions';
import type { Caller } from '../frame/feature';
import { Refusal } from '../frame/http';
import { readPage } from '../frame/paging';
import { readBill } from '../ledger/reader';
import { billOf } from '../ledger/shapes';

export interface BillFilter {
  /** One of the dashboard's words. It sets every other member aside. */
  preset?: string;
  start?: string;
  end?: string;
  /** The range is one of dates of service, not of capture. */
  byService?: boolean;
  /** With or without its location. */
  account?: string;
  personId?: Id;
  dependantId?: Id;
  billUuid?: string;
  numberStart?: string;
  locationId?: Id;
  doctorId?: Id;
  withDrafts?: boolean;
  /** Deleted and archived bills too. */
  withHidden?: boolean;
}

const has = (list: string) => `ifnull(json_array_length(cache_blob, '$.bill_new_${list}'), 0) > 0`;
const CAN_BE_SENT = `(${has('diagnosis')} AND (${has('procedure')} OR ${has('medicine')}))`;
const SHOWN = 'bill_active AND NOT bill_archive';

/** What each preset asks of a bill and of a draft. A claim that was only partly rejected is not a rejected one. */
const PRESETS = new Map([
  ['responsepending', [`${SHOWN} AND cover IS NOT NULL AND bill_id NOT IN (SELECT bill_id FROM claims)`, 'false']],
  ['incomplete', ['false', `NOT ${CAN_BE_SENT}`]],
  ['sendlater', ['false', CAN_BE_SENT]],
  ['rejected', [`${SHOWN} AND cl_status = 'REJ'`, 'false']],
]);

/** An equal reference means that account alone, though another location may have the same code. */
const ACCOUNTS = `WITH found AS (SELECT account_id, account_uuid = @account AS is_equal FROM accounts
    WHERE practice_id = @practiceId AND NOT account_removed
      AND @account IN (account_uuid, ${ACCOUNT_CODE}))
  SELECT account_id FROM found WHERE is_equal = (SELECT max(is_equal) FROM found)`;

function conditionsOf(filter: BillFilter): string[] {
  if (filter.preset) {
    const conditions = PRESETS.get(filter.preset);
    if (!conditions) throw new Refusal(400, `The type must be one of: ${[...PRESETS.keys()].join(', ')}.`);
    return conditions;
  }
  const shared = (date: string) => [
    inPeriod(date, filter),
    atLocation(filter),
    filter.account && `account_id IN (${ACCOUNTS})`,
    filter.personId && 'person_id = @personId',
    filter.dependantId &&
      'person_id = (SELECT person_id FROM scheme_dependents WHERE medical_scheme_dependent_id = @dependantId)',
    filter.doctorId && 'practice_contact_id = @doctorId',
  ];
  const ofBills = [
    ...shared(filter.byService ? 'bill_meta_dos' : 'bill_timestamp'),
    filter.dependantId && 'cover IS NOT NULL',
    filter.billUuid ? 'bill_uuid = @billUuid' : 'NOT bill_replaced',
    filter.numberStart && 'instr(bill_number, @numberStart) = 1',
    !filter.withHidden && SHOWN,
  ];
  const ofDrafts = [
    ...shared(filter.byService ? 'cache_date' : 'cache_timestamp'),
    filter.withDrafts && !filter.billUuid && !filter.numberStart ? 'true' : 'false',
  ];
  return [ofBills, ofDrafts].map(allOf);
}

function queryOf({ practiceId }: Caller, filter: BillFilter) {
  const [ofBills, ofDrafts] = conditionsOf(filter);
  const sql = `SELECT bill_id AS id, bill_number AS number, NULL AS draft_uuid, bill_meta_dos AS dated,
      bill_timestamp AS captured FROM bills WHERE practice_id = @practiceId AND ${ofBills}
    UNION ALL SELECT cache_id, NULL, cache_uuid, cache_date, cache_timestamp FROM drafts
      WHERE practice_id = @practiceId AND cache_type = 'bill' AND cache_active AND ${ofDrafts}`;
  return { sql, parameters: { ...filter, practiceId } };
}

export function countBills(caller: Caller, filter: BillFilter): number {
  const { sql, parameters } = queryOf(caller, filter);
  return Number(caller.db.prepare(`SELECT count(*) FROM (${sql})`).pluck().get(parameters));
}

/** Newest date of service first; a number that was typed whole before all. A draft is the bill in progress that it holds. */
export function listBills(caller: Caller, filter: BillFilter, offset?: number): (Data<'Bill'> & Data<'BillNew'>)[] {
  const { db } = caller;
  const { sql, parameters } = queryOf(caller, filter);
  const first = filter.numberStart ? 'length(number),' : '';
  const ordered = `SELECT * FROM (${sql}) ORDER BY ${first} dated DESC, captured DESC, draft_uuid, id DESC`;
  const blobOf = db.prepare('SELECT cache_blob FROM drafts WHERE cache_id = ?').pluck();
  return readPage<{ id: number; draft_uuid: string | null }>(db, ordered, offset, parameters).map(
    ({ id, draft_uuid }) =>
      // A blob may hold the uuid of the draft that it was resumed from.
      draft_uuid
        ? { ...JSON.parse(String(blobOf.get(id))), bill_new_cache_uuid: draft_uuid }
        : billOf(db, readBill(db, id)),
  );
}

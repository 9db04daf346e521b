/** What the EDI log asks of its rows, and how it asks for them. Data in, data out. */

import { type Data, SESSION_PRACTICE } from '../../models';
import { isTrue } from '../../utils';
import { today } from '../../utils/Datetime';
import { isComplete, isUnusable } from '../bills/billRow';
import { linesOf } from '../bills/lines';
import { asStored, hasClaim, isDraft, isSchemeBill, type ListRow, serviceDayOf } from '../bills/storedBill';
import { hoursFromNow, isDeleted } from './offeredActions';

export type Filter = Data<'EdiFilter'>;

/** What the selects above the list show. */
export interface Criteria {
  /** An administrator's name. */
  scheme?: string;
  state?: string;
  /** A claim status's description. A state sets it aside. */
  status?: string;
}

/** The request for the rows that an answer has counted. */
export function listQueryOf(counted: Filter): Data<'BillList'> {
  const { edi_filter_state: state, edi_filter_status: status } = counted;
  return {
    bill_list_start_date: counted.edi_filter_start_date,
    bill_list_end_date: counted.edi_filter_end_date,
    bill_list_cache: true,
    bill_list_dos: isTrue(counted.edi_filter_dos),
    bill_list_batch: !isTrue(counted.edi_filter_all),
    bill_list_location_id: counted.edi_filter_location_id || undefined,
    bill_list_practice_contact_id: counted.edi_filter_practice_contact_id || undefined,
    bill_list_strict_doctor_filter: !status,
    bill_list_resubmissions: true,
    bill_list_results_count: Number(counted.edi_filter_results_count),
    bill_list_bill_status: status || undefined,
    ...(state && {
      bill_list_practice_id: SESSION_PRACTICE,
      bill_list_type: state === 'responsepending' ? state : 'cache',
      bill_list_state: state,
    }),
  };
}

/** A scheme bill that never became a claim. */
const isPending = (row: ListRow): boolean =>
  !isDraft(row) && !row.bill_cache_uuid && isSchemeBill(row) && !hasClaim(row);

/** One that its scheme is still to get. */
export const isUnsent = (row: ListRow): boolean => isPending(row) && !isDeleted(row);

function stateOf(row: ListRow): string | undefined {
  if (!isDraft(row) && !row.bill_cache_uuid) return isPending(row) ? 'responsepending' : undefined;
  return isComplete(asStored(row)) ? 'sendlater' : 'incomplete';
}

export function meets(row: ListRow, { scheme, state, status }: Criteria): boolean {
  if (scheme && (row.bill_medical_scheme ?? row.bill_new_medical_scheme)?.medical_scheme_admin !== scheme) return false;
  if (state) return stateOf(row) === state;
  return !status || row.bill_claim?.Claim_result === status;
}

/** The earliest date of service. */
export const firstServiceOf = (rows: readonly ListRow[]): string | undefined =>
  rows.map(serviceDayOf).filter(Boolean).sort()[0];

/** It names an appointment that is still to come, and would hold back the others. */
const isPreparedEarly = (row: ListRow): boolean => !!row.bill_new_schedule && serviceDayOf(row) > today();

/** Any other draft for a later day has a mistyped one: its check then says so, by name. */
export const canBeSubmitted = (row: ListRow): boolean =>
  isDraft(row) &&
  !isUnusable(asStored(row)) &&
  !!row.bill_new_diagnosis?.length &&
  linesOf(row).length > 0 &&
  !isPreparedEarly(row);

/** Not within an hour of the last attempt, which may still be on its way. */
export function canBeResubmitted(row: ListRow): boolean {
  const { bill_status: status, bill_bill: summary } = row;
  const sent = status?.bill_status_name === 'resubmitted' ? status.meta_timestamp : summary?.bill_timestamp;
  return isUnsent(row) && hoursFromNow(sent) > 1;
}

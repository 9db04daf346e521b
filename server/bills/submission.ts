/** The road of a posted bill: the checks, the ledger, the scheme. */

import type { Data } from '../../src/models';
import { inCents } from '../../src/models/money/rounding';
import { accountIdOfHeader, placeOf } from '../accounts/accounts';
import { peopleOf } from '../accounts/composites';
import { linkBill, refuseIfBilled } from '../calendar/billLinks';
import { sendToScheme } from '../claims/pretendedSchemes';
import { diagnosisOf } from '../codes/diagnoses';
import { demand } from '../frame/access';
import { isDay } from '../frame/checks';
import { day } from '../frame/clock';
import { type Database, preparedOnce } from '../frame/database';
import { type Context, type Feature, onPost } from '../frame/feature';
import { Refusal } from '../frame/http';
import { bookBill, type NewBill, postedLines } from '../ledger/bills';
import { type Clerk, clerkOf } from '../ledger/documents';
import { type Cover, type LedgerBill, namedBill, readBill } from '../ledger/reader';
import { accountOfBill, claimNumberOf, claimSummaryOf, resultOf, summaryOf } from '../ledger/shapes';
import { coverForBill } from '../membership/memberships';
import { doctorIdOf, locationIdOf } from '../practice/places';
import { submitDraft } from './drafts';

export const submission: Feature = {
  handlers: [
    onPost('BillNew', ['Claim', 'ADD'], (posted, context) => answerOf(context.db, submitPostedBill(context, posted))),
  ],
};

/**
 * A bill is a correction when its edit part names a bill in either field. An empty or zero
 * reference does not count.
 */
const isCorrection = ({ bill_new_bill_edit: edit }: Data<'BillNew'>) =>
  Boolean(edit?.bill_edit_bill_id ?? edit?.bill_id);

/** `submitBill` for a user, who needs a further right to replace a claim. */
export function submitPostedBill(context: Context, posted: Data<'BillNew'>): LedgerBill {
  // Asked before any check or booking, so a user without the right changes nothing.
  if (isCorrection(posted)) demand(context.user, ['Claim', 'EDIT']);
  return submitBill(clerkOf(context), posted);
}

/** Stores the bill, retires the draft that it names and sends it to its scheme. Gives it as it then stands. */
export function submitBill(clerk: Clerk, posted: Data<'BillNew'>): LedgerBill {
  // The order matters. The checks come first, so a refused bill books nothing and its draft
  // remains usable.
  const checked = checkedBill(clerk, posted);
  refuseIfBilled(clerk.db, posted, checked.personId);
  // The flag skips the duplicate check alone; the other checks still apply.
  if (!posted.bill_new_duplicate) refuseDuplicate(clerk.db, checked);
  const bill = bookBill(clerk, checked);
  // Needs the bill's number, which exists only after booking.
  linkBill(clerk.db, posted, checked.personId, bill.bill_number);
  if (posted.bill_new_cache_uuid) submitDraft(clerk, posted.bill_new_cache_uuid, 'bill');
  // A private bill has no cover and stops here.
  if (bill.cover) sendToScheme(clerk, bill, 'first');
  // Sending may already have booked the scheme's answer, which the earlier copy does not show.
  // Returning that copy would report shares from before the answer.
  return readBill(clerk.db, bill.bill_id);
}

/** The posted record with what became of it. It names no draft any more, and we make no test output. */
export function answerOf(db: Database, bill: LedgerBill): Data<'BillNew'> {
  // The posted record comes first, so the ledger's values replace the client's. The fields set to
  // undefined are deliberate too: left out, the posted draft uuid and test flag would come back. A
  // bill that replaces no other has its own id as its number, so an edit part appears only when
  // the two differ.
  return {
    ...bill.posted,
    bill_new_id: bill.bill_id,
    bill_new_bill: summaryOf(bill),
    bill_new_account: accountOfBill(db, bill),
    bill_new_claim: claimSummaryOf(bill),
    bill_new_bill_edit: bill.bill_number === bill.bill_id ? undefined : { bill_edit_bill_id: bill.bill_number },
    bill_new_cache_uuid: undefined,
    bill_new_test: undefined,
    response_status: resultOf(bill),
    claim_number: bill.claim_uuid ? claimNumberOf(bill) : undefined,
    Uniqueid: bill.claim_uuid ?? undefined,
  };
}

function checkedBill(clerk: Clerk, posted: Data<'BillNew'>): NewBill {
  // A missing header becomes an empty one, so its date is '' and is refused below with a 422.
  const { bill_new_bill_meta: header = {} } = posted;
  // The account is settled before the patient, because the person is then looked up within that
  // account. Someone from another account is refused even if the person exists.
  const accountId = accountIdOfHeader(posted.bill_new_account, clerk);
  const patient = posted.bill_new_account_dependent ?? posted.bill_new_medical_dependent;
  const personId = placeOf(patient?.person_id, clerk, accountId).person_id;

  const dated = header.bill_meta_dos ?? '';
  // Keeps out lists such as '2024-01-01,2024-01-02', and makes sure that the text comparison on
  // the next line is one of dates.
  if (!isDay(dated)) throw new Refusal(422, 'The date of service must be one date.');
  // Today still passes. The day is taken from the clerk's time.
  if (dated > day(clerk.at)) throw new Refusal(422, 'The date of service cannot be in the future.');
  demandTrueTotals(posted);

  // The bill to replace is found by the uuid in the bill part, not by the id in the edit part that
  // marks the correction.
  const replaces = isCorrection(posted) ? namedBill(clerk, 'uuid', posted.bill_new_bill?.bill_uuid) : undefined;
  if (replaces && replaces.account_id !== accountId) {
    throw new Refusal(422, 'A corrected claim must stay on its account.');
  }
  const doctor = header.bill_meta_att_doc;
  // Working out the cover can still refuse the bill, for a changed scheme. A doctor typed as text
  // gives no id here and survives in the posted record.
  return {
    posted,
    accountId,
    personId,
    locationId: locationIdOf(clerk, header.bill_meta_pos_id),
    doctorId: doctorIdOf(clerk, typeof doctor === 'object' ? doctor.practice_id : undefined),
    dated,
    diagnoses: (posted.bill_new_diagnosis ?? []).map((diagnosis) => catalogued(clerk.db, diagnosis)),
    cover: coverOfPatient(clerk.db, accountId, personId, posted),
    replaces,
  };
}

/** A draft that is sent in bulk may never have had totals. */
function demandTrueTotals(posted: Data<'BillNew'>): void {
  if (!posted.bill_new_bill) return;
  const lines = postedLines(posted);
  // Each side is compared by itself, so an excess on one cannot hide a shortfall on the other.
  for (const side of ['scheme', 'patient'] as const) {
    // Whole cents avoid rounding noise: '200.02' becomes 20002 and must equal 10001 + 10001.
    if (inCents(posted.bill_new_bill[`bill_${side}_liable`]) !== lines.reduce((sum, line) => sum + line[side], 0)) {
      throw new Refusal(422, "The bill's totals are not the sums of its lines.");
    }
  }
}

/** Whether a diagnosis is valid for billing is the catalogue's to say. One that it lacks is not. */
function catalogued(db: Database, { diagnosis_code, ...posted }: Data<'Diagnosis'>): Data<'Diagnosis'> {
  // The catalogue's entry is spread last, so it overrides a diagnosis_valid that the client sent
  // as true.
  return { ...posted, diagnosis_code, ...(diagnosisOf(db, diagnosis_code) ?? { diagnosis_valid: false }) };
}

function coverOfPatient(db: Database, accountId: number, personId: number, bill: Data<'BillNew'>): Cover | undefined {
  // No membership means no cover, and submitBill then sends nothing to a scheme.
  const membership = coverForBill(db, personId, bill.bill_new_type);
  if (!membership) return undefined;
  const planId = bill.bill_new_medical_scheme?.medical_scheme_plan_id;
  // The posted id may be text, hence the conversion. A bill that names no plan skips this check
  // and takes the present membership.
  if (planId !== undefined && Number(planId) !== membership.medical_scheme_plan_id) {
    const { medical_scheme_admin: scheme, medical_scheme_plan: plan } = membership;
    throw new Refusal(
      409,
      `This claim is for another scheme than the account's, which is now ${scheme}, ${plan}. Bill it anew.`,
    );
  }
  const people = peopleOf(db, accountId);
  const patient = people.find(({ person_id }) => person_id === personId) ?? {};
  // These details go into the booking with the bill, which is how it can keep the membership of
  // its day when the account's memberships change later.
  return {
    membership,
    dependant: {
      medical_scheme_dependent_id: patient.medical_scheme_dependent_id,
      medical_scheme_dependent_code: patient.medical_scheme_dependent_code,
      medical_scheme_dependent_main: patient.medical_scheme_dependent_main,
      medical_scheme_dependent_membership_code: patient.medical_scheme_dependent_membership_code,
    },
    mainMember: people.find((person) => person.medical_scheme_dependent_main),
  };
}

/**
 * Bills that no longer stand are left out, so a deleted bill does not block posting the same visit
 * again.
 */
const SAME_VISIT = 'SELECT bill_id FROM bills WHERE person_id = ? AND bill_meta_dos = ? AND bill_stands';

/** Private bills too: the client's guard holds a resend back only once. The client looks for the words. */
function refuseDuplicate(db: Database, { posted, personId, dated, replaces }: NewBill): void {
  // Reduces lines to their distinct codes in sorted order: 4188, 0190, 0190 gives ["0190","4188"].
  // Order, repeats and amounts therefore make no difference.
  const keyOf = (lines: { code: string }[]) => JSON.stringify([...new Set(lines.map(({ code }) => code))].sort());
  const key = keyOf(postedLines(posted));
  // The bill being replaced is skipped, or a correction that keeps its codes would be refused as
  // its own duplicate. Deleted lines are left out of the key, so a stored bill is compared by the
  // codes it still has.
  const twin = preparedOnce<number>(db, SAME_VISIT)
    .pluck()
    .all(personId, dated)
    .filter((billId) => billId !== replaces?.bill_id)
    .map((billId) => readBill(db, billId))
    .find(({ lines }) => keyOf(lines.filter(({ isDeleted }) => !isDeleted)) === key);
  if (twin) {
    throw new Refusal(409, `This is a duplicate claim: ${twin.bill_number} has the same patient, date and codes.`);
  }
}

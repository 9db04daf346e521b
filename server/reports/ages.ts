/** The practice's two age reports. Their keys are the uuids of bills. */
import { ageBucketOf } from '../../src/models/money/ageBuckets';
import { type Caller, type Feature, onGet } from '../frame/feature';
import { batchOf, type Scope, scopeCondition } from './keys';
import { rowsOf } from './rows';

/**
 * The two sums are what the scheme and the patient still owe, in cents.
 */
interface OpenBill {
  uuid: string;
  captured: string;
  schemeCents: number;
  patientCents: number;
}

/** Whatever their date, oldest first. */
function openBills({ db, practiceId }: Caller, scope: Scope): OpenBill[] {
  const { condition, parameters } = scopeCondition(scope);
  // A bill stays while either debtor owes something. With 0 for the scheme and 500 for the patient
  // it is listed; with 0 and -200 it is not, as a credit is no debt.
  const sql = `SELECT bill_uuid AS uuid, bill_timestamp AS captured,
      sum(scheme_cents) AS schemeCents, sum(patient_cents) AS patientCents
    FROM counted_entries AS entry JOIN bills USING (bill_id) WHERE entry.practice_id = @practiceId AND ${condition}
    GROUP BY bill_id HAVING schemeCents > 0 OR patientCents > 0 ORDER BY bill_timestamp, bill_id`;
  // The practice is set after the scope's parameters, so none of them can replace it.
  return db.prepare<object, OpenBill>(sql).all({ ...parameters, practiceId });
}

/**
 * Reads one bill at a time, which keeps the rows in the order of the keys that were sent.
 */
const billsOf = (caller: Caller, uuids: string[]) =>
  uuids.flatMap((uuid) => rowsOf(caller, { kind: 'bill', uuid, scope: {} }, { withoutLines: true }));

export const ages: Feature = {
  handlers: [
    onGet('ReportAgeAnalysis', ['ReportAgeAnalysis', 'VIEW'], (query, context) => {
      // A call with a batch of keys gets their rows; one without selects the bills and gets their
      // uuids.
      const batch = batchOf(query.report_age_analysis_ctx_data);
      if (batch) return { report_age_analysis_bill: billsOf(context, batch) };
      const isAsked = ({ captured, patientCents, schemeCents }: OpenBill) => {
        const bucket = ageBucketOf(captured);
        // One debtor per report, the patient if the account flag is set and else the scheme. The
        // amount is tested again because openBills also keeps bills that only the other debtor
        // owes.
        const cents = query.report_age_analysis_account ? patientCents : schemeCents;
        // The bucket's name completes that of the flag: a bill in `current` is listed if
        // report_age_analysis_is_current is set. A bill without a bucket is left out.
        return cents > 0 && bucket && query[`report_age_analysis_is_${bucket}`];
      };
      const bills = openBills(context, {
        doctors: query.report_age_analysis_practice_contact_id,
        locations: query.report_age_analysis_location_id,
      });
      return { report_age_analysis_ctx_data: bills.filter(isAsked).map(({ uuid }) => uuid) };
    }),

    onGet('ReportTransactionAge', ['ReportTransactionAge', 'VIEW'], (query, context) => {
      const batch = batchOf(query.report_transaction_age_ctx_data);
      if (batch) return { report_transaction_age_bill: billsOf(context, batch) };
      // This report has no buckets and no choice of debtor, so every open bill within the scope is
      // listed.
      const bills = openBills(context, {
        doctors: query.report_transaction_age_practice_contact_id,
        locations: query.report_transaction_age_location_id,
      });
      return { report_transaction_age_ctx_data: bills.map(({ uuid }) => uuid) };
    }),
  ],
};

/*
 * Serves the monthly transactions, in which bills, payments, journals and remittances share one
 * list. The opening request turns the switches of the query into keys and adds the consultation
 * codes and bank details. Later requests send keys alone, as each key of money repeats the scope
 * that it was made with.
 */
import type { Data, Id } from '../../src/models';
import { CONSULTATION_CODES } from '../codes/specialCodes';
import { type Caller, type Feature, onGet } from '../frame/feature';
import { bankDetailsOf } from '../practice/bankDetails';
import { batchOf, type Kind, keysOf, readKey, type Scope, type Selection } from './keys';
import { rowsOf } from './rows';

type Query = Data<'ReportTransactionMonth'>;

/**
 * Finds the practice's own doctor as the contact who has the same number as the practice itself.
 */
const OWN_DOCTOR = `SELECT practice_contact_id FROM doctor_contacts JOIN practices USING (practice_id)
  WHERE practice_id = ? AND practice_contact_practice_hpcsa_number = practice_hpcsa_number`;

export const month: Feature = {
  handlers: [
    onGet('ReportTransactionMonth', ['ReportTransactionMonth', 'VIEW'], (query, context) => {
      const batch = batchOf(query.report_transaction_month_ctx_data);
      if (!batch) {
        return {
          report_transaction_month_ctx_data: listKeys(query, context),
          report_transaction_month_cons: CONSULTATION_CODES,
          report_transaction_month_bank_detail: bankDetailsOf(context),
        };
      }
      const rows = batch.flatMap((text) => {
        const key = readKey(text, ['bill', 'payment', 'journal', 'remittance']);
        // A claim's lines tell whether it was remitted, which the plain report counts too.
        return rowsOf(context, key, { withoutLines: key.kind !== 'bill' && !query.report_transaction_month_detailed });
      });
      return { report_transaction_month_bill: rows };
    }),
  ],
};

/** The own doctor also has bills that name no doctor. Private bills go by their switch, whatever schemes are picked. */
function scopeOf(query: Query, { db, practiceId }: Caller): Scope {
  // A function, so the database is asked only if SELF is picked. With an own doctor of id 3, a
  // choice of SELF and 7 becomes 0, 3 and 7.
  const ownDoctor = () => [0, ...db.prepare<[number], number>(OWN_DOCTOR).pluck().all(practiceId)];
  const doctors = [query.report_transaction_month_practice_contact_id ?? []].flat();
  const schemes = [query.report_transaction_month_scheme ?? []].flat();
  // Adds 0 for private bills only where schemes are picked: 4 becomes 4 and 0. An empty list stays
  // empty, because 0 alone would shut out every claim.
  return {
    doctors: doctors.flatMap<Id>((id) => (id === 'SELF' ? ownDoctor() : id)),
    locations: query.report_transaction_month_location_id,
    schemes: schemes.length > 0 && query.report_transaction_month_services_private ? [...schemes, 0] : schemes,
  };
}

function listKeys(query: Query, caller: Caller): string[] {
  const { report_transaction_month_start_date: start, report_transaction_month_end_date: end } = query;
  const scope = scopeOf(query, caller);
  const keys = (isAsked: boolean | undefined, kind: Kind, more?: Selection) =>
    isAsked ? keysOf(caller, kind, { start, end, scope, ...more }) : [];
  // Needs two switches, the one for services and the one for this half. The halves cannot overlap,
  // as a bill either has a cover or has none.
  const bills = (isAsked: boolean | undefined, ofScheme: boolean) =>
    keys(isAsked && query.report_transaction_month_services, 'bill', {
      ofScheme,
      byOwnDate: query.report_transaction_month_dos,
    });
  // The list is ordered by kind first and by capture only within each part. Journals and
  // remittances have no switch for their own date, so their period is one of capture.
  return [
    ...bills(query.report_transaction_month_services_scheme, true),
    ...bills(query.report_transaction_month_services_private, false),
    ...keys(query.report_transaction_month_payments, 'payment', { byOwnDate: query.report_transaction_month_pay_dos }),
    ...keys(query.report_transaction_month_journals, 'journal'),
    ...keys(query.report_transaction_month_era, 'remittance'),
  ];
}

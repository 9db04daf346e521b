/*
 * Serves the day summary, which shows either claims or payments, never both in one answer. An
 * opening request gets the list of keys, and a later one sends a batch of them back for rows. The
 * claims switch chooses the right that is demanded, the kinds of key that are accepted and the
 * lists that are made, so it must be repeated with each batch.
 */
import type { Data } from '../../src/models';
import { demand } from '../frame/access';
import { type Context, type Feature, onGet } from '../frame/feature';
import { batchOf, type Kind, keysOrNoData, PREFIXES, readKey, type Scope, uuidsOf } from './keys';
import { rowsOf } from './rows';

type Query = Data<'ReportDaySummary'>;

export const daySummary: Feature = {
  handlers: [
    onGet('ReportDaySummary', 'edition', (query, context) => {
      const isClaims = query.report_day_summary_is_claims;
      // Comes before the split into opening and batch, so both kinds of request need the right.
      demand(context.user, [isClaims ? 'ReportDaySummaryClaim' : 'ReportDaySummaryPayment', 'VIEW']);
      const batch = batchOf(query.report_day_summary_ctx_data);
      if (!batch) return { report_day_summary_ctx_data: keysOrNoData(listKeys(query, context)) };
      const rows = batch.flatMap((text) => {
        const key = readKey(text, isClaims ? ['bill'] : ['payment', 'remittance']);
        // The scope is set after the spread and so replaces the empty one that `readKey` found.
        return rowsOf(context, { ...key, scope: scopeOf(query) }, { withoutLines: !query.report_day_summary_detailed });
      });
      // Sorts the rows by the id they carry, so in either mode the lists of the other are empty.
      return {
        report_day_summary_bill: rows.filter((row) => row.bill_id),
        report_day_summary_pay: rows.filter((row) => row.pay_id),
        report_day_summary_era_pay: rows.filter((row) => row.era_id),
      };
    }),
  ],
};

const scopeOf = (query: Query): Scope => ({
  doctors: query.report_day_summary_practice_contact_id,
  locations: query.report_day_summary_location_id,
});

/** The client makes the same keys from its rows, so they hold no scope. Its batches repeat the criteria instead. */
function listKeys(query: Query, context: Context): string[] {
  const { report_day_summary_start_date: start, report_day_summary_end_date: end } = query;
  // A switch that is missing counts as off and costs no query.
  const keys = (isAsked: boolean | undefined, kind: Kind, ofScheme: boolean) =>
    isAsked
      ? uuidsOf(context, kind, { start, end, ofScheme, scope: scopeOf(query) }).map((uuid) => PREFIXES[kind] + uuid)
      : [];
  if (query.report_day_summary_is_claims) {
    return [
      ...keys(query.report_day_is_scheme_claims, 'bill', true),
      ...keys(query.report_day_is_private_claims, 'bill', false),
    ];
  }
  return [
    ...keys(query.report_day_is_era_payments, 'remittance', true),
    ...keys(query.report_day_is_scheme_payments, 'payment', true),
    ...keys(query.report_day_is_private_payments, 'payment', false),
  ];
}

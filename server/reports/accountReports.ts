/** The two reports of one account: its statement and its age table. */
import { fromCents } from '../../src/models/money/rounding';
import { accountIdOf } from '../accounts/accounts';
import { type Feature, onGet } from '../frame/feature';
import { bankDetailsOf } from '../practice/bankDetails';
import { batchOf, type Kind, keysOf, keysOrNoData, readKey } from './keys';
import { rowsOf } from './rows';

/**
 * Only what was billed, to scheme and patient together: payments and journals don't lower it.
 * SQLite's total() gives 0 over no rows, where sum() would give null.
 */
const BILLED = `SELECT total(scheme_cents + patient_cents) FROM counted_entries JOIN bill_headers USING (bill_id)
  WHERE account_id = ? AND kind = 'bill'`;

/**
 * Each report is asked for in two steps. The first call selects and answers with keys; later calls
 * send some of those keys back and get their rows.
 */
export const accountReports: Feature = {
  handlers: [
    onGet('ReportAccountStatement', 'edition', (query, context) => {
      // The flags matter in both steps: they choose the keys at first, and later the kinds that a
      // key is read against. Bills are in whatever the flags say.
      const kinds: Kind[] = ['bill'];
      if (query.report_account_statement_include_payments) kinds.push('payment');
      if (query.report_account_statement_include_journals) kinds.push('journal');

      const batch = batchOf(query.report_account_statement_ctx_data);
      // With a batch the dates and the account of the query are not looked at; the keys alone say
      // what to read.
      if (batch) {
        const options = { audited: query.report_account_statement_detailed };
        return { report_account_statement_bill: batch.flatMap((key) => rowsOf(context, readKey(key, kinds), options)) };
      }
      const selection = {
        start: query.report_account_statement_start_date,
        end: query.report_account_statement_end_date,
        outstanding: query.report_account_statement_outstanding,
        scope: {
          accounts: accountIdOf(query.report_account_statement_account_uuid, context),
          people: query.report_account_statement_dependent_person_id,
        },
      };
      // The keys are grouped by kind, bills first, then payments, then journals.
      const keys = kinds.flatMap((kind) => keysOf(context, kind, selection));
      return {
        report_account_statement_ctx_data: keysOrNoData(keys),
        report_account_statement_bank_detail: bankDetailsOf(context),
      };
    }),

    onGet('ReportAgeAnalysisAccount', 'edition', (query, context) => {
      const batch = batchOf(query.report_age_analysis_account_ctx_data);
      if (batch) {
        // The age table has no use for a bill's lines, so they are left out of its rows.
        const bills = batch.flatMap((key) => rowsOf(context, readKey(key, ['bill']), { withoutLines: true }));
        return { report_age_analysis_account_bill: bills };
      }
      // Resolved once, so that the keys and the billed total are of the same account.
      const accounts = accountIdOf(query.report_age_analysis_account_account, context);
      return {
        report_age_analysis_account_ctx_data: keysOf(context, 'bill', { scope: { accounts } }),
        report_age_analysis_account_total_billed: fromCents(Number(context.db.prepare(BILLED).pluck().get(accounts))),
      };
    }),
  ],
};

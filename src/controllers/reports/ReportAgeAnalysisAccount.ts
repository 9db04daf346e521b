/*
 * Draws a single row with an account's debt by age, its scheme and patient shares and the total
 * billed. An opening request brings the billed total and a context; if the total is zero the row
 * is drawn without bills and the run is finished. Otherwise the bills come in batches, and the row
 * is worked out again from all that have arrived.
 */
import type { Callback, Data } from '../../models';
import { AGE_BUCKETS } from '../../models/money/ageBuckets';
import { Controller, drawList, Store } from '../../utils';
import { type Amount, inCents, moneyOfCents } from '../../utils/money';
import { views } from '../../views';
import type { StoredBill } from '../bills/storedBill';
import { analyseAccount } from './ageing';
import { fetchBatches } from './batchedFetch';
import { ReportRun } from './reportRun';

type Answer = Data<'ReportAgeAnalysisAccount'>;

function drawTable(el: HTMLElement, bills: readonly StoredBill[], billed: Amount): void {
  const { aged, scheme, patient } = analyseAccount(bills);
  // The billed total comes from the opening answer and the other figures from the bills gathered
  // so far, so before the last batch they need not agree.
  const cents: (readonly [string, number])[] = [
    ...AGE_BUCKETS.map((bucket) => [`is_${bucket}`, aged[bucket]] as const),
    ['total_scheme', scheme],
    ['total_patient', patient],
    ['total_outstanding', aged.total],
    ['total_billed', inCents(billed)],
  ];
  const texts = cents.map(([name, amount]) => [`tmp_report_age_analysis_account_${name}`, moneyOfCents(amount)]);
  const { listHeadingsTable: headings, listItemTable: item } = views.ReportAgeAnalysisAccount;
  drawList(el, { rows: [Object.fromEntries(texts)], item, headings });
}

/** The one row under an account's details that says how old its debt is. */
export class ReportAgeAnalysisAccount extends Controller {
  handleSetView({ el, reference }: { el: HTMLElement; reference: string | undefined }): void {
    const run = new ReportRun(el, views.ReportAgeAnalysisAccount.contentPreview, { resends: 5, forWholeRun: true });
    const ask = (query: Answer, cb: Callback<Answer>) =>
      this.getReportAgeAnalysisAccount(Store.ReportAgeAnalysisAccount(query), cb);

    ask(
      {
        report_age_analysis_account_ctx_data: true,
        report_age_analysis_account_account: reference,
        report_age_analysis_account_bill: [],
      },
      (error, opened) => {
        // The answer may come after the element has left the page; then neither the row nor an
        // error is shown.
        if (!run.preview.isConnected) return;
        if (!opened) return run.giveUp(error);
        const bills: StoredBill[] = [];
        const draw = (isFinal: boolean) => {
          drawTable(run.preview, bills, opened.report_age_analysis_account_total_billed);
          if (isFinal) run.finish();
        };
        // Zero cents billed means there is nothing to fetch, so this counts as the final draw.
        if (!inCents(opened.report_age_analysis_account_total_billed)) return draw(true);
        fetchBatches<Answer, Data<'Bill'>>(run, {
          context: opened.report_age_analysis_account_ctx_data,
          // Only the keys go out here; the account's reference was sent with the opening request.
          send: (keys, cb) => ask({ report_age_analysis_account_ctx_data: keys }, cb),
          rowsOf: (answer) => answer.report_age_analysis_account_bill ?? [],
          progress: 'none',
          merge: (rows) => bills.push(...rows),
          draw,
        });
      },
    );
  }
}

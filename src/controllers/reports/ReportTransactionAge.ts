/*
 * Shows bills with something owing in two lists, one for the patient's side and one for the
 * scheme's. The form handler adds today's date, the location and the doctor to the detail switch.
 * The opening request carries these criteria, and its context is what `fetchDebts` works through.
 * Each drawing starts the page anew and fills both lists from the same `debtors`.
 */
import type { Callback, Data } from '../../models';
import { find } from '../../toolkit';
import { controller, Store, utils } from '../../utils';
import { views } from '../../views';
import { main } from '../shell/main';
import type { SessionEmployer } from '../shell/Session';
import { drawAgePage, fetchDebts } from './ageReports';
import { ReportScreen } from './reportScreen';

type Criteria = Data<'ReportTransactionAge'>;

/**
 * Pairs a key of `debtors` with the id of the element that shows it. `BillList` receives the same
 * key as the side.
 */
const LISTS = [
  ['patient', 'report-billlist'],
  ['scheme', 'report-claimlist'],
] as const;

/** Every bill on which something is owed, with that amount in the column of its age. */
export class ReportTransactionAge extends ReportScreen {
  handleSetView({ el }: { el: HTMLElement }, cb?: () => void): void {
    this.setViewForm(el, views.ReportTransactionAge.contentControls, () => ({}), cb);
  }

  handleDoReportTransactionAgeUi(): void {
    const { doctorId, practice } = this.readSubject();
    const reportTransactionAge = Store.ReportTransactionAge({
      ...this.readSwitches(['report_transaction_age_detailed']),
      report_transaction_age_date: utils.datetime.today(),
      report_transaction_age_location_id: main.location ?? undefined,
      report_transaction_age_practice_contact_id: doctorId,
    });
    this.handleSetViewPrint({ reportTransactionAge, practice });
  }

  handleSetViewPrint(args: { reportTransactionAge: Criteria; practice?: SessionEmployer }): void {
    const { reportTransactionAge: criteria, practice } = args;
    const { contentPreview, wrapper } = views.ReportTransactionAge;
    // Binds a query once and leaves context and callback to the caller, so the opening and the
    // batches share one sender. The context is spread last and wins over one in the query.
    const sending = (query: Criteria) => (report_transaction_age_ctx_data: true | string[], cb: Callback<Criteria>) =>
      this.getReportTransactionAge(Store.ReportTransactionAge({ ...query, report_transaction_age_ctx_data }), cb);

    const opening = { ...criteria, report_transaction_age_claims: [], report_transaction_age_bill: [] };
    this.open(sending(opening), (opened) => {
      const run = this.startRun(contentPreview);
      // The batches send their context alone: with `sending({})` the criteria are not repeated.
      fetchDebts<Criteria>(run, {
        context: opened.report_transaction_age_ctx_data,
        send: sending({}),
        rowsOf: (answer) => answer.report_transaction_age_bill ?? [],
        draw(debtors) {
          // The page has to be drawn before the loop, which looks up its list elements in it.
          drawAgePage(run.preview, { wrapper, prefix: 'report_transaction_age', practice, debtors });
          for (const [side, id] of LISTS) {
            const el = find(run.preview, `[id="${id}"]`);
            controller('BillList').setViewListReportAge(el, debtors[side], side);
            controller('BillList').setViewListReportTotalsAge(el, debtors[side], side);
          }
        },
      });
    });
  }
}

/*
 * Runs the claims tracker report, whose two blocks, totals and types, are requested separately for
 * the same criteria. A search reads the criteria, remembers them, and starts both blocks with one
 * shared callback that waits for enough answers before it settles the outcome. The remembered
 * criteria are also what the claims list receives when it is opened from here.
 */
import type { Callback } from '../../models';
import { controller, fill, Store } from '../../utils';
import { views } from '../../views';
import { ChartReportScreen, type Criteria, queryOf } from '../reports/chartReportScreen';
import { hasFigures } from './trackerBlock';

/** The practice's claims of a period, by day and by type. */
export class ClaimsTracker extends ChartReportScreen {
  protected readonly prefix = 'claims_tracker';

  private requested: Partial<Criteria> = {};

  handleSetView(
    { el, claimsTracker = {} }: { el: HTMLElement; claimsTracker?: Partial<Criteria> },
    cb?: () => void,
  ): void {
    const { wrapper, content } = views.ClaimsTracker;
    const markup = fill(wrapper, { 'app-logo': views.Image.logoOrbentaPng, 'claimstracker-content': content });
    // Kept before any search has run, so getHandOver can already pass on the range that the screen
    // was opened with.
    this.requested = claimsTracker;
    this.setViewScreen(el, markup, claimsTracker, () => this.handleDoClaimsTrackerUi());
    cb?.();
  }

  /** What the claims list takes over: the range that was asked for last, and the chosen doctor. */
  getHandOver(): Partial<Criteria> {
    // The filters are spread last, so a current choice overrides the value of the same name from
    // the last search.
    return { ...this.requested, ...this.filters };
  }

  handleDoClaimsTrackerUi(): void {
    // Without usable criteria no search starts, and the last requested range stays as it was.
    const criteria = this.readCriteria();
    if (criteria) this.handleClaimsTrackerReq(criteria);
  }

  handleClaimsTrackerReq(criteria: Criteria): void {
    this.requested = criteria;
    this.setViewRequested(criteria);
    // Created anew for each search, so a late answer to an earlier one is counted in its own array
    // and cannot complete this one.
    const answers: boolean[] = [];
    const onBlock: Callback<object> = (error, results) => {
      // A failed block adds nothing. If the other then has no figures, the array stays at one
      // entry and no outcome is set.
      if (error) return;
      answers.push(hasFigures(results));
      // "No results" waits for the other block, which may yet fail.
      if (answers[0] || answers.length === 2) this.setViewOutcome(!answers.includes(false));
    };
    const reportClaimsTotals = Store.ReportClaimsTotals(queryOf('report_claims_totals', criteria));
    const reportClaimsTypes = Store.ReportClaimsTypes(queryOf('report_claims_types', criteria));
    controller('ReportClaimsTotals').handleSetViewSplit(
      { el: this.part('reportclaimstotals'), reportClaimsTotals },
      onBlock,
    );
    controller('ReportClaimsTypes').handleSetViewSplit(
      { el: this.part('reportclaimstypes'), reportClaimsTypes },
      onBlock,
    );
  }

  handleDoEmailClaimsTrackerUi(): void {
    this.askRecipient((recipient) => this.handleDoEmailClaimsTracker(recipient));
  }

  handleDoEmailClaimsTracker(recipient: string): void {
    this.emailReport(recipient, 'claimstracker');
  }

  handleDoPrintClaimsTrackerUi(): void {
    this.printReport();
  }
}

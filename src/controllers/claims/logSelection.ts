/** What is done with the EDI log's rows once they are shown: filtering, selecting, printing and sending in bulk. */
import type { Callback } from '../../models';
import { find, findAll, hide, setSelect, setSwitch, show, toggle } from '../../toolkit';
import { Controller, controller, draw, fill, shownIf, utils, wording } from '../../utils';
import { views } from '../../views';
import { isDraft, type ListRow } from '../bills/storedBill';
import type { RowSelection } from '../core/selection';
import { filteredBy } from '../reports/reportScreen';
import { FAILED_CHECK } from './BulkSubmit';
import {
  type Criteria,
  canBeResubmitted,
  canBeSubmitted,
  type Filter,
  firstServiceOf,
  isUnsent,
  meets,
} from './logRows';

/** By a preset's word, the value of its option in the state select. */
const STATES: Record<string, string | undefined> = {
  sendlater: utils.stringz.get('%stringz_incomplete_sendlater%'),
  incomplete: utils.stringz.get('%stringz_incomplete_incomplete%'),
  responsepending: utils.stringz.get('%stringz_app_responsepending%'),
};

/**
 * The search is left to the class that extends this one. It has to set `selection`, `found`,
 * `isPaged` and `searchedFor`, as nothing here fills them, and must do so before `takeRows`, which
 * filters the rows at once. `dropRows` takes the list's controls away again.
 */
export abstract class LogSelection extends Controller {
  /** The last search, or the preset that is about to be. */
  cache: { ediFilter?: Filter } = {};
  protected el: ParentNode = document;
  /**
   * Undefined while no rows are shown, so each use has to allow for that.
   */
  protected selection?: RowSelection<ListRow>;
  /** The doctor and the location of the last search, by name. */
  protected searchedFor: (string | null | undefined)[] = [];
  /** How many rows it found. */
  protected found = 0;
  /** The list shows one page of several, and only that is filtered. */
  protected isPaged = false;
  /**
   * Outlives a page: `takeRows` applies it to the newly drawn rows. Under a preset it does not
   * change, except that a reset empties it.
   */
  private criteria: Criteria = {};

  /**
   * Called after a bulk run, since the rows on show no longer match what was sent.
   */
  protected abstract searchAgain(): void;

  handleDoEdiFilterUiState({ value }: HTMLSelectElement): void {
    // The option's value is its text, so the word is looked up backwards. A value that fits no
    // state gives undefined, which lifts the state filter.
    this.setViewRowFilter({ state: Object.keys(STATES).find((word) => STATES[word] === value) });
  }

  handleDoUpdateSelectAllUi({ checked }: HTMLInputElement): void {
    this.selection?.selectAll(checked);
  }

  handleDoEdiReport(): void {
    const rows = this.selection?.rows ?? [];
    const search = this.cache.ediFilter ?? {};
    const reportEdiLog = {
      report_edi_log_bill: rows,
      // A preset is asked for with today's date, and lists older bills too.
      report_edi_log_start_date: (this.isPreset && firstServiceOf(rows)) || search.edi_filter_start_date,
      report_edi_log_end_date: search.edi_filter_end_date,
    };
    // A choice in the selects wins. Where there is none, the state or status of the search itself
    // is named, which is how a preset gets onto the paper.
    const { scheme, state = search.edi_filter_state, status = search.edi_filter_status } = this.criteria;
    const standing = state ? STATES[state] : utils.stringz.captalizeFirstLetter(status);
    const filters = filteredBy(...this.searchedFor, scheme, standing);
    // The note is left out only if no filter is in force and every row found is selected. With 12
    // of 40 rows selected and no filter, the note ends in "12 / 40".
    const isWhole = !filters && rows.length === this.found;
    const how = `${filters || wording('%stringz_edifilter_totalselected%')}: ${rows.length} / ${this.found}`;
    controller('ReportEdiLog').handleSetViewPrint({ reportEdiLog, filtered: isWhole ? '' : how });
  }

  handleDoBulkSubmit(button: HTMLElement): void {
    this.runInBulk('BulkSubmitClaim', button, canBeSubmitted, (bulk_submit_bill, cb) =>
      controller('BulkSubmit').handleBulkSubmitSync({ bulkSubmit: { bulk_submit_bill, bulk_submit_type_id: 1 } }, cb),
    );
  }

  handleDoBulkResubmit(button: HTMLElement): void {
    this.runInBulk('ClaimResubmit', button, canBeResubmitted, (bulk_resubmit_bill, cb) => {
      const bulkResubmit = { bulk_resubmit_bill, bulk_resubmit_type_id: 1 };
      controller('BulkResubmit').handleBulkResubmitSync({ bulkResubmit }, cb);
    });
  }

  handleGoBack(): void {
    controller('Lightbox').removeViewFullscreen();
  }

  protected part(name: string): HTMLElement {
    return find(this.el, `#edifilter-${name}`);
  }

  /** The server has chosen a preset's rows, so the selects only show what it is, and are locked. */
  protected get isPreset(): boolean {
    return !!(this.cache.ediFilter?.edi_filter_state || this.cache.ediFilter?.edi_filter_status);
  }

  /**
   * Each select hands over only its own criterion, and `setViewRowFilter` merges it with the rest.
   * A pick without a scheme administrator or status gives undefined, which lifts that filter.
   */
  protected setViewRowFilters(): void {
    const onScheme = (admin?: { medical_scheme_admin_name?: string }) =>
      this.setViewRowFilter({ scheme: admin?.medical_scheme_admin_name });
    const [schemes, statuses] = [find(this.el, '#edi-filter-scheme'), find(this.el, '#edi-filter-status')];
    controller('MedicalScheme').handleSetViewSelecter(
      schemes,
      null,
      (_, pick) => onScheme(pick?.medical_scheme_admin),
      true,
      true,
    );
    // The status select can show a preset only once its options exist, so the preset is set again
    // when they are drawn.
    controller('ClaimStatusTypeList').handleSetViewSelect(
      { el: statuses, onDrawn: () => this.setViewPreset() },
      (error, type) => {
        // After an error the filter stays as it was, instead of being lifted.
        if (!error) this.setViewRowFilter({ status: type?.claim_status_type_description });
      },
    );
  }

  /**
   * Does not filter the rows again; that waits for the next `setViewRowFilter`. The preset comes
   * last, because setting the selects to their default has just wiped it from them.
   */
  protected resetRowFilters(): void {
    this.criteria = {};
    for (const select of findAll<HTMLSelectElement>(this.part('filter'), 'select')) setSelect(select, 'Default');
    this.setViewPreset();
  }

  /** A page has been drawn, or the whole list. */
  protected takeRows(): void {
    show(this.part('filter'), this.part('selectall'));
    // An empty change filters the new rows by the criteria that already stand.
    this.setViewRowFilter({});
  }

  protected dropRows(): void {
    // Dropped before the summary is drawn, which reads `isAllSelected` from it and so switches
    // "select all" off.
    this.selection = undefined;
    hide(...['filter', 'selectall', 'nomatch', 'onlypage'].map((name) => this.part(name)));
    this.setViewSummary([]);
  }

  protected setViewSummary(selected: ListRow[]): void {
    // No row counts in both, as an unsent one is never a draft. These counts are wider than what a
    // run takes: a draft without a diagnosis counts here and shows the submit button, but
    // `canBeSubmitted` leaves it out.
    const [drafts, pending] = [selected.filter(isDraft).length, selected.filter(isUnsent).length];
    const counts = {
      tmp_selected: selected.length,
      tmp_drafts: drafts,
      tmp_show_drafts: shownIf(drafts),
      tmp_pending: pending,
      tmp_show_pending: shownIf(pending),
    };
    draw(this.part('select-total'), views.EdiFilter.contentSelected, counts);
    toggle(this.part('select-total'), drafts + pending > 0);
    toggle(this.part('action'), selected.length > 0);
    toggle(find(this.el, '#bulk-submit'), drafts > 0);
    toggle(find(this.el, '#bulk-resubmit'), pending > 0);
    setSwitch(find<HTMLInputElement>(this.el, '#edifilter_select_all'), !!this.selection?.isAllSelected);
  }

  /** A fieldset also locks the selects that are still to be drawn into it. */
  private setViewPreset(): void {
    // Runs more than once for a search, so each step sets a state outright and may be repeated. Of
    // the statuses, only the preset "rejected" is shown in its select.
    const { edi_filter_state: state, edi_filter_status: status } = this.cache.ediFilter ?? {};
    for (const filters of findAll<HTMLFieldSetElement>(this.el, 'fieldset')) filters.disabled = this.isPreset;
    if (this.isPreset) show(this.part('filter'));
    if (state) setSelect(find<HTMLSelectElement>(this.el, '#edifilter_filter_state'), STATES[state]);
    if (status !== 'rejected') return;
    const statuses = find(this.el, '#edi-filter-status');
    controller('ClaimStatusTypeList').handleUpdateViewSelect(statuses, { claim_status_type_code: 'REJ' });
  }

  private setViewRowFilter(changed: Criteria): void {
    // A key in `changed` replaces the old one even when its value is undefined; other keys stay.
    // With a scheme chosen, picking a state keeps both, and then clearing the state leaves the
    // scheme. Under a preset the change is ignored, but the rows are still filtered and the hints
    // updated.
    if (!this.isPreset) this.criteria = { ...this.criteria, ...changed };
    this.selection?.filter((row) => meets(row, this.criteria));
    // With several pages, an empty one does not mean that nothing matches, so the user is told
    // instead that only this page is filtered.
    toggle(this.part('nomatch'), !this.isPaged && !!this.selection?.isNoneShown);
    toggle(this.part('onlypage'), this.isPaged && Object.values(this.criteria).some(Boolean));
  }

  /**
   * The common course of both bulk actions: check the right, keep the eligible rows, send them,
   * then search again. Selected rows that are not eligible are left out without a message, unless
   * none remains.
   */
  private runInBulk(
    right: string,
    button: HTMLElement,
    isEligible: (row: ListRow) => boolean,
    run: (rows: ListRow[], cb: Callback<object>) => void,
  ): void {
    if (!controller('UserPrivilege').allows(right, 'DO')) return;
    // A run goes on after its dialog is closed, so the log can be in use while bills are still
    // being sent. A second run, of either kind, has to wait until that one ends.
    if (controller('BulkSubmit').isSending || controller('BulkResubmit').isSending) return;
    const rows = this.selection?.rows.filter(isEligible) ?? [];
    if (!rows.length) return this.refuseSelection();
    hide(button);
    utils.validation.setUiPassed(null, null, this.part('validation'));
    run(rows, (error, record) => {
      if (error === FAILED_CHECK) return this.refuseSelection();
      // If the button has left the page, the user has moved on, and neither the closing dialog nor
      // a new search may disturb what is shown now.
      if (!button.isConnected) return;
      const closing = fill(views.EdiFilter.contentClaimsSubmitted, { total: String(rows.length) });
      // A record comes after Go Back; a dialog closed by its cross gives none, and then only the
      // search runs. The total counts all rows handed over, including those that failed.
      if (record) controller('Lightbox').setViewFullscreen(closing);
      this.searchAgain();
    });
  }

  /**
   * Reached both when no selected row is eligible and when the run reports a failed check.
   */
  private refuseSelection(): void {
    this.resetRowFilters();
    this.selection?.reset();
    utils.validation.setUiError(null, null, this.part('validation'), '%stringz_validation_invalidselection%');
  }
}

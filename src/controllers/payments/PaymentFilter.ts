/*
 * Draws the payment log with its date range, searches it and offers the found rows for opening or
 * for bulk submission. A search builds a new PayList and keeps that list's selection in the cache,
 * through which narrowing, selecting all and submitting then work. Opening the log replaces the
 * whole cache, so one search or submission leaves nothing behind for the next drawing but the
 * state that the list was narrowed to. The selection reports back through setViewAction, which
 * brings the buttons and the count up to date.
 */
import type { Callback, Data } from '../../models';
import type { LoggedPay } from '../../models/payments/stored';
import { find, hide, setSelect, setSwitch, show, toggle } from '../../toolkit';
import { bound, Controller, controller, draw, fill, getDataFromUi, newController, Store, utils } from '../../utils';
import { views } from '../../views';
import type { RowSelection } from '../core/selection';
import { isFullyAllocated } from './allocation';
import { isDraft } from './payRows';

const DATES = ['payment_filter_start_date', 'payment_filter_end_date'] as const;

type Range = Data<'PaymentFilter'>;

interface LogArguments {
  el: HTMLElement;
  paymentFilter: Range;
}

/** The payment log: the payments of some days, and those saved for later, which it can submit in bulk. */
export class PaymentFilter extends Controller {
  cache: {
    opened?: { args: LogArguments; cb: Callback<LoggedPay> };
    /** The last search that passed its checks. */
    paymentFilter?: Range;
    selection?: RowSelection<LoggedPay>;
    /**
     * Set while a bulk run is out, so that a second click sends nothing. There is no explicit
     * reset: the redraw at the end of the run drops it with the old cache.
     */
    isSubmitting?: boolean;
    /** What the list was narrowed to when a row of it was opened. */
    leftAt?: string;
  } = {};

  /** `cb` gets the row that is picked. */
  handleSetView(args: LogArguments, cb: Callback<LoggedPay>): void {
    // Read before the cache is replaced, which also means that a remembered state is restored only
    // once.
    const { leftAt = 'Default' } = this.cache;
    this.cache = { opened: { args, cb } };
    const { wrapper, content, contentSearch, contentFilter, contentAction } = views.PaymentFilter;
    const blocks = fill(content, {
      'paymentfilter-search': bound(contentSearch, Store.PaymentFilter(args.paymentFilter)),
      'paymentfilter-filter': contentFilter,
      'paymentfilter-action': contentAction,
    });
    draw(args.el, fill(wrapper, { 'paymentfilter-content': blocks }));
    utils.datetime.initDatetime();
    utils.datetime.searchEachDay(
      DATES.map((id) => find(args.el, `#${id}`)),
      () => !!this.cache.selection?.rows.length,
      () => this.handleDoPaymentSearchUi(),
    );
    // This must come before the state is set: the search that it may start clears the list, and
    // that puts the select back to "Default".
    this.handleSetViewPaymentFilter();
    setSelect(this.stateSelect, leftAt);
    this.handleDoPaymentFilterUi();
  }

  handleSetViewPaymentFilter(): void {
    if (!controller('UserPrivilege').allows('PaymentLog', 'VIEW')) return;
    show(this.find('paymentfilter'));
    if (!utils.validation.isAnythingEmpty(this.typedRange(), DATES)) this.handleDoPaymentSearchUi();
  }

  /**
   * The list is cleared before the checks, so a range that fails them leaves no rows of an earlier
   * range under the new dates.
   */
  handleDoPaymentSearchUi(): void {
    const range = this.typedRange();
    const checks = utils.validation.dateRangeChecks(range, DATES);
    this.clearList();
    if (!utils.validation.passesChecks(this.part('search'), this.part('validation'), checks)) return;
    this.cache.paymentFilter = range;
    const list = newController('PayList');
    // Kept before the list is drawn, because setViewAction reads the selection from the cache when
    // rows are reported.
    this.cache.selection = list.selection;
    const payList = {
      pay_list_start_date: range.payment_filter_start_date,
      pay_list_end_date: range.payment_filter_end_date,
      pay_list_cache: true,
    };
    const [el, selectAll] = [this.part('result'), this.part('selectall')];
    const onRows = () => show(selectAll, this.part('filter'));
    const onFailure = () => hide(selectAll);
    list.handleSetView(
      { el, payList, onRows, onFailure, onSelect: (rows) => this.setViewAction(rows) },
      (_error, row) => {
        // Noted before the callback runs, as that may open another view. The next handleSetView
        // reads it.
        this.cache.leftAt = this.stateSelect.value;
        this.cache.opened?.cb(null, row);
      },
    );
  }

  /**
   * Any state but "Incomplete" lets every row through, so choosing "Default" undoes the narrowing.
   */
  handleDoPaymentFilterUi(): void {
    const draftsOnly = this.stateSelect.value === 'Incomplete';
    this.cache.selection?.filter((row) => !draftsOnly || isDraft(row));
  }

  handleDoUpdateSelectAllUi({ checked }: HTMLInputElement): void {
    this.cache.selection?.selectAll(checked);
  }

  /**
   * Submits only the drafts among the selected rows. With two stored payments and one draft
   * selected, one is sent; with no draft selected, nothing happens.
   */
  handleDoBulkSubmit(): void {
    const { opened, selection, isSubmitting } = this.cache;
    const drafts = selection?.rows.filter(isDraft) ?? [];
    if (!controller('UserPrivilege').allows('BulkSubmitPayment', 'DO')) return;
    if (!opened || isSubmitting || drafts.length === 0) return;

    // A run that fails its check sends nothing and never answers.
    this.cache.isSubmitting = drafts.every(isFullyAllocated);
    const drawAgain = () => this.handleSetView(opened.args, opened.cb);
    const onEnd: Callback<Data<'BulkSubmit'>> = (error, answer) => {
      // An answer without a list, or with an empty one, falls back to the number sent: with 4
      // drafts sent and none listed, the message says 4.
      const total = String(answer?.bulk_submit_pay?.length || drafts.length);
      if (!error) controller('Lightbox').setViewFullscreen(fill(views.PaymentFilter.contentClaimsSubmitted, { total }));
      drawAgain();
    };
    const bulkSubmit = Store.BulkSubmit({ bulk_submit_pay: drafts, bulk_submit_type_id: 2 });
    newController('BulkSubmit').handleBulkSubmit({ el: opened.args.el, bulkSubmit }, onEnd);
  }

  handleGoBack(): void {
    controller('Lightbox').removeViewFullscreen();
  }

  /**
   * The count covers all selected rows, drafts or not, while the submit button needs at least one
   * draft and stays disabled as long as the selection is filling.
   */
  private setViewAction(selected: LoggedPay[]): void {
    const { selection } = this.cache;
    const submit = this.find<HTMLButtonElement>('bulk-submit');
    toggle(this.part('action'), selected.length > 0);
    toggle(submit, selected.some(isDraft));
    submit.disabled = !!selection?.isFilling;
    this.part('select-total').textContent = String(selected.length);
    setSwitch(this.find('paymentfilter_select_all'), !!selection?.isAllSelected);
    toggle(this.part('none'), !!selection?.isNoneShown);
  }

  /** Also ends the reading of its pages. */
  private clearList(): void {
    this.cache.selection = undefined;
    this.part('result').replaceChildren();
    hide(...['selectall', 'filter', 'action', 'none'].map((name) => this.part(name)));
    setSwitch(this.find('paymentfilter_select_all'), false);
    setSelect(this.stateSelect, 'Default');
  }

  private get stateSelect(): HTMLSelectElement {
    return this.find('paymentfilter_filter_state');
  }

  private typedRange(): Range {
    return getDataFromUi(this.part('search'), Store.PaymentFilter());
  }

  private part(name: string): HTMLElement {
    return this.find(`paymentfilter-${name}`);
  }

  /**
   * Before the log has been opened there is no element to look in, so the whole document is
   * searched.
   */
  private find<E extends HTMLElement>(id: string): E {
    return find<E>(this.cache.opened?.args.el ?? document, `#${id}`);
  }
}

/*
 * Runs the EDI log's filter: it reads the form, asks how many rows match, and then has a bill list
 * draw them. Form searches and presets both end in `search`, which keeps the filter in
 * `cache.ediFilter` so that `searchAgain` can repeat it. A count above zero leads on to
 * `handleSetViewEdiSearchResult`, while zero or a failure puts a message at the form. The result
 * region is also the key by which `latest` tells current answers from late ones, so a new search
 * cuts off the one before.
 */
import { config } from '../../config';
import type { Callback } from '../../models';
import { find, findAll, hide, show } from '../../toolkit';
import {
  controller,
  draw,
  fill,
  getDataFromUi,
  latest,
  newController,
  orReport,
  Store,
  underOverlay,
  utils,
} from '../../utils';
import { views } from '../../views';
import type { ListRow } from '../bills/storedBill';
import { main } from '../shell/main';
import { type Filter, listQueryOf } from './logRows';
import { LogSelection } from './logSelection';

type OpenRow = (error: null, row: ListRow) => void;

const DATES = ['edi_filter_start_date', 'edi_filter_end_date'] as const;

/** The EDI log's form, and the bills and drafts that it finds. */
export class EdiFilter extends LogSelection {
  private openRow?: OpenRow;
  private includesDeleted = false;

  /** Searches at once: for the preset if `ediFilter` is one, else for its dates. `cb` gets the row that is opened. */
  handleSetView({ el, ediFilter }: { el: HTMLElement; ediFilter: Filter }, cb: OpenRow): void {
    const { wrapper, content, contentSearch, contentFilter, contentAction } = views.EdiFilter;
    const blocks = {
      'edifilter-search': contentSearch,
      'edifilter-filter': contentFilter,
      'edifilter-action': contentAction,
    };
    this.el = el;
    this.cache = { ediFilter };
    this.openRow = cb;
    this.includesDeleted = false;
    // A preset lists what the dashboard counted, of any date.
    const dates = Store.EdiFilter(this.isPreset ? {} : ediFilter);
    draw(el, fill(wrapper, { 'edifilter-content': fill(content, blocks) }), dates);
    utils.datetime.initDatetime();
    utils.datetime.searchEachDay(
      DATES.map((id) => find(el, `#${id}`)),
      () => !!this.selection?.rows.length,
      () => this.handleDoEdiSearchUi(),
    );
    this.setViewRowFilters();

    // Serves as both callbacks of the practitioner select, so a plain filter is searched from
    // there and not by a direct call. It does nothing while either date is empty.
    const search = () => this.searchIfDated();
    const doctors = { elId: find(el, '#billmeta-doctor'), val: '...', label: true, immReturn: true, isFilter: true };
    controller('PracticeContact').handleSetViewSelect(doctors, search, search);
    if (this.isPreset) this.searchPreset(ediFilter);
  }

  handleDoEdiSearchUi(): void {
    const form = this.part('search');
    const isOn = (id: string) => find<HTMLInputElement>(form, `#${id}`).checked;
    const filter = {
      ...getDataFromUi(form, Store.EdiFilter()),
      edi_filter_dos: isOn('edi_filter_dos'),
      edi_filter_all: isOn('edi_filter_all'),
    };
    // Comes before the checks, so that a refused form does not keep showing the rows of the search
    // before.
    this.clearResult();
    const checks = utils.validation.dateRangeChecks(filter, DATES);
    if (utils.validation.passesChecks(form, this.part('validation'), checks)) this.search(filter);
  }

  handleDoEdiDeleteUi(pressed: HTMLElement): void {
    for (const button of findAll(this.part('standing'), 'button')) {
      button.setAttribute('aria-pressed', String(button === pressed));
    }
    // The id of the pressed button carries the choice: one that ends in `-delete` includes deleted
    // rows, and another one excludes them.
    this.includesDeleted = pressed.id.endsWith('-delete');
    this.handleDoEdiSearchUi();
  }

  /**
   * Repeats the last filter, but `search` puts the current location and choice about deleted rows
   * over the stored ones.
   */
  protected searchAgain(): void {
    if (this.cache.ediFilter) this.search(this.cache.ediFilter);
  }

  private searchIfDated(): void {
    const isDated = DATES.every((id) => find<HTMLInputElement>(this.el, `#${id}`).value);
    if (isDated) this.handleDoEdiSearchUi();
  }

  private searchPreset(preset: Filter): void {
    const today = utils.datetime.today();
    // Spread after the preset, so today replaces dates that the preset may have. The flag beside
    // it stays in the cached filter, so a repeated preset also goes out without a location.
    const period = { edi_filter_start_date: today, edi_filter_end_date: today };
    this.search({ ...preset, ...period, edi_filter_skip_validation: true });
  }

  private search(filter: Filter): void {
    const [form, message] = [this.part('search'), this.part('validation')];
    // The dashboard counts a preset's rows at all locations.
    const { location, locationName } = filter.edi_filter_skip_validation ? {} : main;
    const ediFilter: Filter = {
      ...filter,
      edi_filter_practice_incl_delete: this.includesDeleted || undefined,
      edi_filter_location_id: location ?? undefined,
    };
    controller('PracticeContact').handleGetSelectDoctor(find(form, '#billmeta-doctor'), (_, doctor) => {
      ediFilter.edi_filter_practice_contact_id = doctor?.practice_contact_id;
      this.searchedFor = [doctor?.tmp_practice_name, locationName];
    });
    // The same object that the practitioner callback writes to, so the cache gets that id as well.
    this.cache.ediFilter = ediFilter;
    this.clearResult();
    this.resetRowFilters();
    utils.validation.setUiPassed(form, DATES, message);

    // A missing answer, a missing count and a count of 0 or '0' are all falsy here and give the
    // "no data" message. A count of '2' goes on to the list.
    const onCounted = (counted: Filter | null) => {
      if (counted && Number(counted.edi_filter_results_count)) this.handleSetViewEdiSearchResult(counted);
      else utils.validation.setUiError(form, DATES, message, '%stringz_validation_nodatafoundforsearchcriteria%');
    };
    const onFailure = () => utils.validation.setUiError(form, null, message, '%stringz_search_failed%');
    this.getEdiFilter(
      Store.EdiFilter(ediFilter),
      underOverlay(latest(this.part('result'), orReport(onCounted, onFailure))),
    );
  }

  private handleSetViewEdiSearchResult(counted: Filter): void {
    const billList = { ...listQueryOf(counted), bill_list_delete: this.includesDeleted || undefined };
    const isWhole = !billList.bill_list_batch;
    // Without a batch the list is fetched whole, under an overlay that stays until `uncover` is
    // called. Each way out must therefore call it: the last page, a foreign answer and an error.
    const uncover: Callback<ListRow> = isWhole ? underOverlay(() => {}) : () => {};
    const onRows = (rows: readonly ListRow[], isDone: boolean) => {
      if (!isDone) return;
      uncover(null, null);
      // For a whole list, the rows that arrived replace the total that was shown from the count.
      if (isWhole) this.setViewTotal(rows.length);
      if (rows.length) this.takeRows();
    };
    const { selection } = newController('BillList').handleSetView(
      {
        el: this.part('result'),
        billList,
        listType: 'setViewTableSelect',
        onRows,
        onForeign: () => uncover(null, null),
        onSelect: (rows) => this.setViewSummary(rows),
      },
      (error, row) => (row ? this.openRow?.(null, row) : uncover(error, null)),
    );
    this.selection = selection;
    this.setViewTotal(billList.bill_list_results_count);
    // Reads `found`, which `setViewTotal` has just set, so the order of these two lines matters.
    this.isPaged = !isWhole && this.found > config.MAX_DATA;
    show(this.part('legends'));
  }

  private setViewTotal(tmp_count = 0): void {
    this.found = tmp_count;
    draw(this.part('total'), views.EdiFilter.contentTotal, { tmp_count });
  }

  /** Also drops the answers that are still out for the rows. */
  private clearResult(): void {
    for (const name of ['result', 'total']) this.part(name).replaceChildren();
    latest(this.part('result'), () => {});
    hide(this.part('legends'));
    this.dropRows();
  }
}

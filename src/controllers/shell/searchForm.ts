import type { Callback } from '../../models';
import { find, findAll, leadDown } from '../../toolkit';
import { getDataFromUi, Store, utils, wording } from '../../utils';
import { failureKey } from '../../utils/http';
import { main } from './main';
import { criteriaFields, emptySearch, type Fields, type SearchType, searchField } from './searchTypes';

const GENERIC_FIELDS = ['search_criteria'];

/** One search form on the page: of a type, or without one the generic form with its single input. */
export class SearchForm {
  /** The text for which it was sent last. */
  private searched?: string;
  /** The location to which that search was narrowed. */
  searchedAt?: string | null;

  constructor(
    readonly el: HTMLElement,
    private readonly type: SearchType | undefined,
    private readonly cb: Callback<Fields>,
    results?: HTMLElement,
  ) {
    leadDown(el, () => (this.typed === this.searched ? results : undefined));
  }

  submit(): void {
    const { type, fields } = this;
    const search = getDataFromUi<Fields>(this.el, type ? emptySearch(type) : Store.Search());
    // Before the check: the location alone is enough to search by.
    const location = type && searchField(type, 'location_id');
    if (location && main.location) search[location] = main.location;

    const passes = utils.validation.passesChecks(this.el, this.message, [
      {
        fails: () =>
          utils.validation.isAllEmpty(
            search,
            Object.keys(search).filter((name) => name !== 'meta'),
          ),
        fields,
        key: type ? '%stringz_validation_inputrequired%' : '%stringz_validation_inputsrequired%',
      },
    ]);
    if (!passes) return;
    if (type) search[searchField(type, 'current_ctx')] = 0;
    this.searched = this.typed;
    this.searchedAt = location && fields.includes(location) ? main.locationName : null;
    this.cb(null, search);
  }

  focus(): void {
    find(this.el, 'input').focus();
  }

  clear(): void {
    for (const input of this.inputs) input.value = '';
    this.clearMessage();
  }

  clearMessage(): void {
    utils.validation.setUiPassed(this.el, this.fields, this.message);
  }

  /** Who is of another location must not pass for new, and be added again. */
  showNothingFound(): void {
    const key = '%stringz_validation_nodatafoundforsearchcriteria%';
    utils.validation.setUiFailed(this.el, GENERIC_FIELDS, this.message, key);
    if (this.searchedAt) this.message.append(` ${wording('%stringz_pos_currentlocation%')}: ${this.searchedAt}.`);
  }

  showFailure(): void {
    utils.validation.setUiFailed(this.el, null, this.message, failureKey('%stringz_search_failed%'));
  }

  private get inputs(): HTMLInputElement[] {
    return findAll(this.el, 'input');
  }

  private get typed(): string {
    return this.inputs.map(({ value }) => value).join('\n');
  }

  private get fields(): string[] {
    return this.type ? criteriaFields(this.type) : GENERIC_FIELDS;
  }

  private get message(): HTMLElement {
    return find(this.el, '#search-validation');
  }
}

import type { Callback } from '../../models';
import { find, findAll, leadDown } from '../../toolkit';
import { getDataFromUi, Store, utils } from '../../utils';
import { failureKey } from '../../utils/http';
import { main } from './main';
import { criteriaFields, emptySearch, type Fields, type SearchType, searchField } from './searchTypes';

const GENERIC_FIELDS = ['search_criteria'];

/** One search form on the page: of a type, or without one the generic form with its single input. */
export class SearchForm {
  /** The text for which it was sent last. */
  private searched?: string;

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
    if (type && main.location) search[searchField(type, 'location_id')] = main.location;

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

  showNothingFound(): void {
    const key = '%stringz_validation_nodatafoundforsearchcriteria%';
    utils.validation.setUiFailed(this.el, GENERIC_FIELDS, this.message, key);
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

/** What the searches for payments and for journals have in common. Both show the first page only. */
import type { Callback } from '../../models';
import { find, show } from '../../toolkit';
import { controller, draw, fill, utils } from '../../utils';
import { views } from '../../views';
import { noteMore } from '../core/firstPage';

interface SearchStep<Search, Row> {
  el: HTMLElement;
  type: 'Payment' | 'Journal';
  /** An earlier search, to be shown and run again. */
  state?: Search;
  /**
   * Must call back with rows, or with an error; no rows at all is treated as a failure.
   */
  request(search: Search, cb: Callback<Row[]>): void;
  drawRows(el: HTMLElement, rows: Row[]): void;
}

export function openSearchStep<Search extends object, Row>(step: SearchStep<Search, Row>): void {
  const { el, type, state } = step;
  // Ids in the markup and text keys are built from this: `Payment` gives `paymentsearch`, hence
  // `#paymentsearch-result`.
  const name = `${type.toLowerCase()}search`;
  const { wrapper, content } = views[`${type}Search`];
  draw(el, fill(wrapper, { [`${name}-content`]: content }));
  // Without the right to view, the frame has been drawn but the search part is not shown and no
  // form is set up.
  if (!controller('UserPrivilege').allows(`${type}Log`, 'VIEW')) return;
  show(find(el, `#${name}`));
  const result = find(el, `#${name}-result`);

  const onRows: Callback<Row[]> = (error, rows) => {
    if (error || !rows) return controller('Search').formInUse()?.showFailure();
    step.drawRows(result, rows);
    noteMore(result, rows);
  };
  const search = { search_type: type, search_label: utils.stringz.get(`%stringz_${name}_title%`) };
  controller('Search')
    .handleSetView<Search>({ el: find(el, `#${name}-search`), search, state, results: result }, (_error, record) => {
      // Cleared before the request goes out, so rows of the previous search do not stay under a
      // new one, even if it fails or yields no record.
      result.replaceChildren();
      if (record) step.request(record, onRows);
    })
    .focus();
}

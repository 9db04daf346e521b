/*
 * Lays out the new-item panel: a tab container, the item search and a custom container that starts
 * hidden.
 */
import { itemSearch } from '../core/liveSearch';

export const BillItemNew = {
  contentInput: `
    <div class="stack">
      <div id="billitemnew-tab"></div>
      <div id="billitemnew-standard">${itemSearch('BillItem', '%stringz_billitemnew_searchforitem%')}</div>
      <div id="billitemnew-custom" class="display-none"></div>
    </div>`,
};

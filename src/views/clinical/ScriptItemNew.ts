/*
 * Puts a labelled search for medicines in place, through the shared item search.
 */
import { itemSearch } from '../core/liveSearch';

export const ScriptItemNew = {
  contentInput: `
    <div class="field">
      <span class="field-label">%stringz_script_medicines%</span>
      ${itemSearch('ScriptItem', '%stringz_search_searchformedicine%')}
    </div>`,
};

/*
 * Lays out an account's history: a patient field and a switch for deleted entries, above an empty
 * content host.
 */
import { switchInput } from '../core/parts';

/**
 * The change handler is named as plain text, so renaming that controller method means changing
 * this string too.
 */
const showDeleted = switchInput('account_history_show_delete', ['H', 'S'], {
  'aria-label': '%stringz_delete_showdelete%',
  'data-change': 'AccountHistory.handleDoUpdateAccountHistory',
});

export const AccountHistory = {
  wrapper: `
    <div id="accounthistory" class="stack">
      <div class="filters">
        <div id="accounthistory-patient" class="field-place"></div>
        <label id="accounthistory-controls" class="captioned-switch below-lines">
          <span>%stringz_delete_hidedelete%</span>${showDeleted}<span>%stringz_delete_showdelete%</span>
        </label>
      </div>
      <div id="accounthistory-content"></div>
    </div>`,
};

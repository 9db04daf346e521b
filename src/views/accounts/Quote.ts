/*
 * Shows one quote with its date, patient, diagnosis and both liable amounts, above buttons to
 * print, copy, delete or go back.
 */
import type { Action } from '../../utils/registry';
import { type Button, button, goBackButton } from '../core/parts';

/**
 * Typing click as Action<'Quote'> lets the compiler reject a handler that doesn't belong to the
 * Quote controller, which a plain string would let through.
 */
const action = (label: string, tip: string, click: Action<'Quote'>, kind: Button['kind']) =>
  button(label, { tip, kind, click });

export const Quote = {
  contentOptions: `
    <div id="billitem" class="notice">
      <h2><span class="color-orange">%tmp_quote_bill_dos%</span> %tmp_quote_bill_full_name%</h2>
      <p>%tmp_quote_bill_diag%</p>
      <p>
        %stringz_claims_totalmedicalaidliable% : %tmp_quote_bill_scheme_liable%<br>
        %stringz_claims_totalpatientliable% : %tmp_quote_bill_patient_liable%
      </p>
      <div id="billitem-controls" class="controls controls-upright">
        ${action('%stringz_quote_printquote%', '%stringz_btn_print%', 'Quote.handleDoPrintQuoteUi', 'primary')}
        ${action('%stringz_app_copyfullcaim%', '%stringz_btn_copy%', 'Quote.handleDoCopyFullClaimUi', 'secondary')}
        ${action('%stringz_quote_deletequote%', '%stringz_btn_delete%', 'Quote.handleDoDeleteQuoteUi', 'danger')}
        ${goBackButton('Quote.handleDoGoBackUi')}
      </div>
    </div>`,
};

/*
 * Shows the details of a financial movement above its list of allocations, with buttons to shift
 * the balance to one side or the other and to undo. A second template reports the submitted
 * movement with its total and leads back through `handleGoBack`.
 */
import { outcome } from '../core/dialogs';
import { button, facts } from '../core/parts';
import { failureNotes } from './allocationWithoutPayment';

/**
 * `side` is used twice, in the label's key and as the argument: `shift('scheme')` gives the key
 * `%stringz_financialmovementadd_shiftscheme%` and `data-arg="scheme"`. A further side would need
 * a text under such a key.
 */
const shift = (side: string) =>
  button(`%stringz_financialmovementadd_shift${side}%`, {
    kind: 'secondary',
    tip: '%stringz_btn_move%',
    click: 'FinancialMovementAdd.handleDoToggleBalanceUi',
    args: [side],
  });

export const FinancialMovementAdd = {
  wrapper: '<div id="financialmovementadd-wrapper" class="stack">%financialmovementadd-content%</div>',
  content: `
    <section class="card stack">
      <h2>%stringz_financialmovementadd_details%</h2>
      ${facts([
        ['%stringz_financialmovementadd_dos%', '%tmp_financial_movement_meta_dos%'],
        ['%stringz_account_accountref%', '%tmp_account_uuid%'],
        ['%stringz_claims_claimref%', '%tmp_bill_uuid%'],
      ])}
    </section>
    <section class="card stack">
      <div class="toolbar">
        <h2>%stringz_financialmovementadd_allocations%</h2>
        <div id="financialmovementadd-controls" class="controls">
          ${shift('scheme')}${shift('patient')}
          ${button('%stringz_app_undo%', { kind: 'quiet', tip: '%stringz_btn_revert%', click: 'FinancialMovementAdd.handleDoUndoUi' })}
        </div>
      </div>
      <div id="financialmovementadd_list"></div>
      ${failureNotes('FinancialMovementAdd')}
    </section>`,
  contentResult: outcome(
    '%stringz_financialmovementadd_financialmovementsubmitted%',
    '%stringz_financialmovementadd_allocationsmade% : %tmp_financial_movement_total%',
    'FinancialMovementAdd.handleGoBack',
  ),
};

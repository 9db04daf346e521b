/*
 * The payment capture pane and the notice shown when the user leaves an unfinished one. Payer
 * pickers come first, then the form with date, method and total, then the slot for the allocation.
 */
import { draftWarning } from '../core/dialogs';
import { button, form, formFoot, goBackButton } from '../core/parts';

/**
 * Auto-allocate has no click of its own and works by submitting the form; manual allocation
 * bypasses the submit through its own handler.
 */
const foot = formFoot(
  'paymentadd-paytypevalidation',
  button('%stringz_paynew_autoallocate%'),
  button('%stringz_pay_allocate%', { kind: 'secondary', click: 'PaymentAdd.handleDoAllocateUi' }),
);

const details = `
  <div id="paymentadd-paymeta"></div>
  <div id="paymentadd-paytotal" class="payment-fields"></div>
  ${foot}`;

/**
 * The %save% slot is where contentSave belongs, so the notice can also be shown without the offer
 * to save.
 */
export const PaymentAdd = {
  // The pickers stand outside the form, so that Enter in a search does not start the allocation.
  contentAll: `
    <section id="paymentadd-pay" class="card stack pane">
      <h2>%stringz_payment_paymentcapture%</h2>
      <div class="payment-fields">
        <div id="paymentadd-payscheme"></div>
        <div id="paymentadd-payaccount"></div>
      </div>
      ${form('PaymentAdd.handleDoAutoAllocateUi', details)}
    </section>
    <div id="paymentadd-allocate"></div>`,
  contentBack: `
    <div id="paymentadd-back" class="notice">
      <h2>%stringz_pay_youwanttodiscardthispay%</h2>
      ${draftWarning}
      <div class="controls">
        %save%
        ${button('%stringz_app_disgardandexit%', { kind: 'danger', tip: '%stringz_btn_disgard%', click: 'PaymentAdd.handleSaveForLaterBack' })}
        ${goBackButton()}
      </div>
    </div>`,
  contentSave: button('%stringz_app_saveforlater%', {
    tip: '%stringz_btn_save%',
    click: 'PaymentAdd.handleSaveForLater',
  }),
};

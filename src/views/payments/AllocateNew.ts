/*
 * Gives the form in which a payment is allocated, with its details, totals, buttons and grid,
 * along with the facts that head it and a view for finding outstanding items. Everything in the
 * step lies inside one form, so its submit button and the Enter key both call
 * `handleDoSaveAllocateInputUi`.
 */
import { actionBar, button, facts, form, formFoot, goBackButton } from '../core/parts';
import { allocationWithoutPayment } from './allocationWithoutPayment';

/**
 * Used twice: alone in `formPaidFor`, and after the payment's date and method in `formReference`.
 */
const paidFor: [string, string][] = [
  ['%stringz_medicalscheme_medicalscheme%', '%tmp_medical_scheme_admin_name%'],
  ['%stringz_bill_accountref%', '%tmp_pay_accounts%'],
  ['%stringz_claims_claimref%', '%tmp_bill_id%'],
];

/**
 * Only the first button submits the form, as it has no `click`. The other two call their own
 * operations, and the last starts hidden.
 */
const foot = formFoot(
  'allocatenew-validation',
  button('%stringz_paynew_publishpayment%', { id: 'button-receipt-payment' }),
  button('%stringz_app_saveforlater%', { kind: 'secondary', click: 'AllocateNew.handleDoSaveLaterUi' }),
  button('%stringz_allocatenew_addoutstanding%', {
    id: 'allocatenew-search-outstanding',
    kind: 'secondary',
    hidden: true,
    click: 'AllocateNew.handleDoSearchOutstandingItemsUi',
  }),
);

// Tab comes to the buttons before the grid: it would fill every empty cell on its way to them.
const step = `
  <section class="card payment-heading" aria-label="%stringz_paytype_paymentdetails%">
    <div id="allocatenew-reference"></div>
    <div id="allocatenew-details"></div>
  </section>
  <section class="card stack" aria-label="%stringz_allocatenew_paymentallocations%">
    <div id="allocatenew-totals"></div>
    ${actionBar(foot)}
    <div id="allocatenew-allocate" class="scrolls"></div>
  </section>`;

/**
 * The shared templates are spread first, so a template of the same name below would replace the
 * shared one. `goBackButton` gets no operation here and falls back to closing the lightbox.
 */
export const AllocateNew = {
  ...allocationWithoutPayment,
  contentInput: form('AllocateNew.handleDoSaveAllocateInputUi', step, 'allocatenew-wrapper'),
  contentNoLines: '<p class="empty">. . .</p>',
  formPaidFor: facts(paidFor),
  formReference: facts([
    ['%stringz_payment_paymentdate%', '%tmp_pay_meta_dos%'],
    ['%stringz_payment_paymentmethod%', '%tmp_pay_meta_method%'],
    ...paidFor,
  ]),
  contentSearchOutstanding: `
    <div class="stack">
      <h2>%stringz_allocatenew_addoutstanding%</h2>
      <div id="allocatenew-edinew"></div>
      <div id="allocatenew-patientnew"></div>
      <div class="controls">${goBackButton()}</div>
    </div>`,
};

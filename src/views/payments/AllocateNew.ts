import { button, facts, form, goBackButton, message } from '../core/parts';
import { plainLists } from './plainLists';

const paidFor: [string, string][] = [
  ['%stringz_medicalscheme_medicalscheme%', '%tmp_medical_scheme_admin_name%'],
  ['%stringz_bill_accountref%', '%tmp_account_uuid%'],
  ['%stringz_claims_claimref%', '%tmp_bill_id%'],
];

// The buttons come before the grid: Tab would fill every empty cell on its way to them.
const step = `
  <section class="card payment-heading" aria-label="%stringz_paytype_paymentdetails%">
    <div id="allocatenew-reference"></div>
    <div id="allocatenew-details"></div>
  </section>
  <section class="card stack" aria-label="%stringz_allocatenew_paymentallocations%">
    <div class="toolbar">
      <div id="allocatenew-totals"></div>
      <div class="controls">
        ${button('%stringz_allocatenew_addoutstanding%', {
          id: 'allocatenew-search-outstanding',
          kind: 'secondary',
          hidden: true,
          click: 'AllocateNew.handleDoSearchOutstandingItemsUi',
        })}
        ${button('%stringz_app_saveforlater%', { kind: 'secondary', click: 'AllocateNew.handleDoSaveLaterUi' })}
        ${button('%stringz_paynew_publishpayment%', { id: 'button-receipt-payment' })}
      </div>
    </div>
    ${message('allocatenew-validation')}
    <div id="allocatenew-allocate" class="scrolls"></div>
  </section>`;

export const AllocateNew = {
  ...plainLists,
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

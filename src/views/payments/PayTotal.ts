/*
 * Markup for entering a payment's total, filling it from an outstanding balance, and changing it
 * later. The icon beside the input leads to a notice with balance queries, offered in four
 * combinations. Once a total stands, formReferenceEdit shows it with the unallocated rest and a
 * button towards the form that changes it.
 */
import { notice } from '../core/dialogs';
import { type Attributes, button, form, formFoot, goBackButton, iconButton, message, textField } from '../core/parts';

/**
 * Extra attributes are spread last, so they can override the decimal input mode.
 */
const total = (extra: Attributes = {}) =>
  textField('pay_total_total', '%stringz_payment_paymenttotal%', { inputmode: 'decimal', ...extra });

const balanceIcon = iconButton('%paytotal-search%', '%stringz_paytotal_outstandingbalance%', {
  click: 'PayTotal.handleDoAddBalanceUi',
});

/**
 * The level is all the handler receives from the button.
 */
const query = (label: string, level: string) =>
  button(label, { kind: 'secondary', click: 'PayTotal.handleDoQueryBalance', args: [level] });

const claim = query('%stringz_paytotal_claimoutstanding%', 'claim');
/**
 * This and accountPatient both send account and differ only in label, so whether scheme or patient
 * is meant must come from the handler's own state.
 */
const accountScheme = query('%stringz_paytotal_accountschemeoutstanding%', 'account');
const accountPatient = query('%stringz_paytotal_accountpatientoutstanding%', 'account');

const balances = (...queries: string[]) => notice('%stringz_paytotal_outstandingbalance%', '', queries);

/**
 * The id doubles as placeholder name: pay_total gives an output with id pay_total that shows
 * %tmp_pay_total%.
 */
const figure = (id: string, label: string) =>
  `<label><span class="field-label">${label}</span><output id="${id}" class="payment-figure">%tmp_${id}%</output></label>`;

export const PayTotal = {
  form: `
    <div class="payment-total">
      ${total({ 'data-input': 'PayTotal.handleCallbackUi', 'aria-description': '%tmp_patient%' })}
      <span class="block-icon">${balanceIcon}</span>
      ${message('paytotal-validation')}
    </div>`,
  contentClaimScheme: balances(claim, accountScheme),
  contentClaimPatient: balances(claim, accountPatient),
  contentAccountScheme: balances(accountScheme),
  contentAccountPatient: balances(accountPatient),

  formReferenceEdit: `
    ${figure('pay_total', '%stringz_payment_paymenttotal%')}
    ${figure('pay_unallocated', '%stringz_pay_unallocated%')}
    ${button('%stringz_paytotal_changetotal%', { kind: 'secondary', click: 'PayTotal.handleDoUpdatePayTotalUi' })}`,
  contentTotalUpdate: form(
    'PayTotal.handleDoUpdatePayTotal',
    `<h2>%stringz_paytotal_changetotal%</h2>
    ${total()}
    ${formFoot('paytotal-validation', button('%stringz_paytotal_savetotalpayment%'), goBackButton())}`,
  ),
};

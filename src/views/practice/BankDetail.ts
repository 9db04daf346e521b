/*
 * Bank details as a clickable block, as one line of text, and as form fields.
 */
import { facts, textField } from '../core/parts';

/**
 * Each key is both the form field's name and the placeholder for its value, as in
 * %bank_detail_bank_name%. The order here is the order on screen in all three.
 */
const labels = Object.entries({
  bank_detail_account_name: '%stringz_bankdetail_accountname%',
  bank_detail_account_number: '%stringz_bankdetail_accountnumber%',
  bank_detail_bank_name: '%stringz_bankdetail_bankname%',
  bank_detail_branch_code: '%stringz_bankdetail_branchcode%',
  bank_detail_branch_name: '%stringz_bankdetail_branchname%',
});

export const BankDetail = {
  content: `
    <div class="bankdetail stack" data-click="%function%">
      ${facts(labels.map(([name, label]) => [label, `%${name}%`]))}%bankdetail-hint%
    </div>`,
  /** Shows that the block can be clicked. */
  hint: '<div><span class="button button-secondary">%stringz_app_edit%</span></div>',
  contentInLine: `<p data-click="%function%">${labels.map(([name, label]) => `${label}: %${name}%`).join(' · ')}</p>`,
  form: labels.map(([name, label]) => textField(name, label)).join(''),
};

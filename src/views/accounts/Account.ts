/*
 * Builds the markup of the account screen as strings, once, when the module loads: a region for
 * each tab, and the inputs and facts that go with an account. What differs from one account to the
 * next stands in the strings as a `%tmp_...%` mark.
 */
import { facts, field, option, plainSelect, textField } from '../core/parts';

/** The tabs that are drawn inside the screen, each with the id of its region. */
export const accountSteps = {
  AccountInfo: 'account-info',
  AccountDependent: 'account-dependent',
  AccountHistory: 'account-history',
  FamilyCheck: 'account-familycheck',
  ReportAccountStatement: 'account-statement',
  Document: 'account-document',
  AccountNote: 'account-accountnote',
  AccountQuote: 'account-accountquote',
  AccountEmployer: 'account-accountemployer',
  AccountSms: 'account-accountsms',
} as const;

/**
 * A tab added to `accountSteps` gets its region here without further change. Each starts empty and
 * hidden.
 */
const regions = Object.values(accountSteps).map(
  (id) => `<div id="${id}" class="account-form-step display-none"></div>`,
);

/**
 * One input for two uses: `formInput` gives it an empty value, `contentRefFilingInput` a mark in
 * place of the value.
 */
const filingRef = (value: string) =>
  textField('account_file_ref', '%stringz_patient_accountfilingref%', { value, placeholder: '%stringz_app_optional%' });

const accountType = plainSelect(
  'account_type',
  option('1', '%stringz_account_schemeaccount%') + option('2', '%stringz_account_privateaccount%'),
  { 'data-change': '%function%' },
);

export const Account = {
  wrapperQov: '<div id="account-content">%account-content%</div>',
  contentQov: `<div id="account">${regions.join('')}</div>`,
  formInput:
    field('%stringz_account_accounttype%', accountType) +
    textField('account_uuid', '%stringz_account_accountref%', { value: '' }) +
    filingRef(''),
  contentRefFilingInput: filingRef('%tmp_account_file_ref%'),
  contentRefAccountLocInput: facts([
    ['%stringz_account_accountref%', '%tmp_account_uuid%'],
    ['%stringz_pos_location%', '%tmp_account_location%'],
    ['%stringz_app_age%', '<span id="accountinfo-age"></span>'],
  ]),
};

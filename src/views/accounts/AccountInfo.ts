/*
 * Builds the account page as one form of cards, followed by hosts for bills and analysis outside
 * that form. The cards are joined into one string as the module loads; the tokens between percent
 * signs stay in it for later replacement. One of the two control sets goes into
 * %accountinfo-controls%, so the same cards serve a new and an existing account.
 */
import { actionBar, button, form, formFoot, message, type Operation } from '../core/parts';

/**
 * Ids are derived from the name: 'phone' gives accountinfo-phoneedit for the field host and
 * accountinfo-phonevalidation for the message. The patient card passes its own message id,
 * accountinfo-patienteditvalidation, which doesn't follow that pattern.
 */
const block = (name: string, title: string, messageId = `accountinfo-${name}validation`, hint = '') => `
  <section id="accountinfo-${name}" class="card stack" aria-label="${title}">
    <h2>${title}</h2>
    <div id="accountinfo-${name}edit" class="field-place"></div>
    ${hint}
    ${message(messageId)}
  </section>`;

/**
 * Each control starts with display-none, so it has to be revealed through its span, for example
 * accountinfo-controlsinactive. A danger control leaves out the apart class.
 */
const statusControl = (name: string, label: string, tip: string, click: Operation, kind: 'secondary' | 'danger') =>
  `<span id="accountinfo-controls${name}" class="display-none${kind === 'danger' ? '' : ' apart'}">${button(label, { kind, tip, click })}</span>`;

/**
 * Hidden at first, and kept under its own id so that it can be shown without rebuilding the
 * patient card.
 */
const dependantHint = '<p id="accountinfo-dependant" class="note display-none">%tmp_dependant_hint%</p>';

const details = `
  <section id="accountinfo-content" class="card stack" aria-label="%stringz_account_account%">
    <div class="toolbar"><h2>%stringz_account_account%</h2>%accountinfo-content-acc%</div>
    <p id="accountinfo-accountstatus" class="note note-warning display-none" role="status"></p>
    <div class="fields">
      <div id="accountinfo-patientchange" class="field-place"></div>
      %accountinfo-content-file%
      <div id="account-location"></div>
      <div id="account-doctor" class="field-place"></div>
    </div>
    ${message('accountinfo-accountvalidation')}
  </section>
  ${block('patient', '%stringz_patient_patient%', 'accountinfo-patienteditvalidation', dependantHint)}
  ${block('scheme', '%stringz_medicalscheme_medicalscheme%')}
  <div class="columns">
    ${block('phone', '%stringz_contact_phones%')}
    ${block('email', '%stringz_contact_emails%')}
  </div>
  ${block('address', '%stringz_contact_addresses%')}
  ${actionBar('%accountinfo-controls%', 'accountinfo-controls')}`;

/**
 * The submit handler is itself a token, %accountinfo-save%, because adding and updating share this
 * form. Both control sets use the message id accountinfo-validation, so only one of them may be on
 * the page at a time.
 */
export const AccountInfo = {
  wrapper: `
    <div id="accountinfo" class="stack">
      ${form('%accountinfo-save%', details)}
      <div id="accountinfo-bills"></div>
      <div id="accountinfo-reportageanalysisaccount"></div>
    </div>`,
  contentControlsAdd: formFoot(
    'accountinfo-validation',
    button('%stringz_accountnew_savepatientaccount%', { tip: '%stringz_btn_save%' }),
  ),
  contentControlsUpdate: formFoot(
    'accountinfo-validation',
    button('%stringz_accountinfo_update%', { tip: '%stringz_btn_update%' }),
    statusControl(
      'inactive',
      '%stringz_accountinfo_inactivate%',
      '%stringz_btn_inactive%',
      'AccountInfo.handleDoInactiveUi',
      'secondary',
    ),
    statusControl(
      'reactive',
      '%stringz_accountinfo_reactivate%',
      '%stringz_btn_reactive%',
      'AccountInfo.handleDoReactiveUi',
      'secondary',
    ),
    statusControl(
      'delete',
      '%stringz_accountinfo_remove%',
      '%stringz_btn_remove%',
      'AccountInfo.handleDoRemoveUi',
      'danger',
    ),
  ),
};

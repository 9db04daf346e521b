/*
 * Shows one bill and the actions on it. The screen template has an empty host for the bill and a
 * row of claim buttons; the content template gives the heading, the facts and a host for the
 * bill's items. A third template is a shorter summary with the copy actions.
 */
import { claimButtons } from '../claims/claimButtons';
import { badge, button, facts, goBackButton, type Operation } from '../core/parts';

/**
 * The kind is left undefined for the full claim, which leaves the look to the button's default,
 * while copying the header is marked as secondary.
 */
const copy = (label: string, click: Operation, kind?: 'secondary') =>
  button(label, { kind, click, tip: '%stringz_btn_copy%' });

/**
 * Some facts carry a third entry, such as %tmp_bill_showacute% for the service, so that the row's
 * display can be set along with its value; patient and bill total have none. The amounts stand in
 * a second facts list with its own bill-figures class, so they can be styled apart from the
 * details. The same tokens, such as %tmp_bill_uuid%, recur in the options summary, so a renamed
 * token has to change in both templates.
 */
export const Bill = {
  contentScreen: `
    <div class="stack">
      <div id="bill-screen"></div>
      <div id="bill-controls" class="controls below-lines">
        ${claimButtons('bill', {
          resubmit: 'Bill.handleDoResubmitUi',
          statement: 'Bill.handleDoPrintUi',
          sicknote: 'Bill.handleDoPrintSickNoteUi',
          delete: 'Bill.handleDoDeleteUi',
        })}
        ${goBackButton('Bill.handleGoBack')}
      </div>
    </div>`,
  wrapper: '<div id="bill-wrapper" class="stack">%bill-content%</div>',
  content: `
    <section id="bill-heading" class="card stack">
      <div class="toolbar">
        <div class="controls">
          <h2>%stringz_bill_billref% %tmp_bill_uuid%</h2>
          ${badge('%tmp_bill_status_type_description%')}
          <span class="color-dark-red">%tmp_bill_claim_status%</span>
          <span id="bill_status_description" class="color-dark-red">%tmp_bill_status%</span>
        </div>
        <span class="color-grey">%tmp_att_doc% %tmp_bill_meta_pos%</span>
      </div>
      ${facts([
        ['%stringz_patient_patient%', '%tmp_bill_full_name%'],
        ['%stringz_billnew_identity%', '%tmp_bill_id_or_dob%'],
        ['%stringz_bill_accountref%', '%tmp_account_uuid%'],
        ['%stringz_bill_dos%', '%tmp_bill_timestamp%'],
        ['%stringz_bill_service%', '%tmp_bill_isacute%', '%tmp_bill_showacute%'],
        ['%stringz_billnew_scheme%', '%tmp_bill_scheme%', '%tmp_bill_show_scheme%'],
      ])}
      ${facts(
        [
          ['%stringz_bill_billtotal%', '%tmp_bill_total%'],
          ['%stringz_bill_totalpaid%', '%tmp_bill_paid_total%', '%tmp_show_bill_paid_total%'],
          ['%stringz_bill_totalcredit%', '%tmp_bill_credit_total%', '%tmp_show_bill_credit_total%'],
          ['%stringz_bill_totalschemeliable%', '%tmp_bill_scheme_liable%', '%tmp_show_bill_scheme_liable%'],
          ['%stringz_bill_totalpatientliable%', '%tmp_bill_patient_liable%', '%tmp_show_bill_patient_liable%'],
        ],
        'facts bill-figures',
      )}
    </section>
    <div id="bill-billitem"></div>`,
  contentOptions: `
    <div id="bill-options" class="stack">
      <h2>%stringz_bill_billref% %tmp_bill_uuid%</h2>
      ${facts([
        ['%stringz_patient_patient%', '%tmp_bill_full_name%'],
        ['%stringz_bill_dos%', '%tmp_bill_timestamp%'],
        ['%stringz_bill_billtotal%', '%tmp_bill_total%'],
      ])}
      <div class="controls">
        ${copy('%stringz_app_copyfullcaim%', 'Bill.handleDoCopyFullClaimUi')}
        ${copy('%stringz_bill_copyheader%', 'Bill.handleDoCopyHeaderUi', 'secondary')}
        ${goBackButton('Bill.handleDoGoBackUi')}
      </div>
    </div>`,
};

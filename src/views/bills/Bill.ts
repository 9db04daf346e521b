import { claimButtons } from '../claims/claimButtons';
import { badge, button, facts, goBackButton } from '../core/parts';

const figure = (label: string, name: string) =>
  `<div class="%tmp_show_bill_${name}%"><dt>${label}</dt><dd>%tmp_bill_${name}%</dd></div>`;

const copy = (label: string, click: string, kind?: 'secondary') =>
  button(label, { kind, click, tip: '%stringz_btn_copy%' });

export const Bill = {
  contentScreen: `
    <div class="stack">
      <div id="bill-screen"></div>
      <div id="bill-controls" class="controls">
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
      <dl class="facts">
        <div><dt>%stringz_patient_patient%</dt><dd>%tmp_bill_full_name%</dd></div>
        <div><dt>%stringz_billnew_identity%</dt><dd>%tmp_bill_id_or_dob%</dd></div>
        <div><dt>%stringz_bill_accountref%</dt><dd>%tmp_account_uuid%</dd></div>
        <div><dt>%stringz_bill_dos%</dt><dd>%tmp_bill_timestamp%</dd></div>
        <div class="%tmp_bill_showacute%"><dt>%stringz_bill_service%</dt><dd>%tmp_bill_isacute%</dd></div>
        <div class="%tmp_bill_show_scheme%"><dt>%stringz_billnew_scheme%</dt><dd>%tmp_bill_scheme%</dd></div>
      </dl>
      <dl class="facts bill-figures">
        <div><dt>%stringz_bill_billtotal%</dt><dd>%tmp_bill_total%</dd></div>
        ${figure('%stringz_bill_totalpaid%', 'paid_total')}
        ${figure('%stringz_bill_totalcredit%', 'credit_total')}
        ${figure('%stringz_bill_totalschemeliable%', 'scheme_liable')}
        ${figure('%stringz_bill_totalpatientliable%', 'patient_liable')}
      </dl>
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

/*
 * Shows a claim in full: its number and status, a warning, the facts of patient, scheme and
 * service, the totals and a host for the response items. `contentScreen` surrounds such a view
 * with the buttons for editing, reversing and printing. The totals can also be rendered without
 * the rest.
 */
import { facts } from '../core/parts';
import { claimButtons } from './claimButtons';

/**
 * `shown` is the class of the pair's container. Left empty, the sum is shown whatever its amount.
 */
const sum = (label: string, name: string, shown = '') =>
  `<div class="${shown}"><dt>${label}</dt><dd>%tmp_${name}%</dd></div>`;

/**
 * One name yields two placeholders: 'bill_paid_total' needs `%tmp_bill_paid_total%` for the amount
 * and `%tmp_show_bill_paid_total%` for the class that shows or hides it. Whoever fills the
 * template must supply both.
 */
const sumIfAny = (label: string, name: string) => sum(label, name, `%tmp_show_${name}%`);

/**
 * The claimed and processed amounts have no class to hide them; the other four do.
 */
const totals = `
  ${sum('%stringz_bill_amountclaimed%', 'claims_claim_amount')}
  ${sum('%stringz_bill_totalschemeliable%', 'claims_processed_amount')}
  ${sumIfAny('%stringz_bill_totalpatientliable%', 'claims_patient_amount')}
  ${sumIfAny('%stringz_bill_totalera%', 'claims_era_amount')}
  ${sumIfAny('%stringz_bill_totalpaid%', 'bill_paid_total')}
  ${sumIfAny('%stringz_bill_totalcredit%', 'bill_credit_total')}`;

/**
 * `totals` is exported as well as set into `content`, so the figures in `claims-totals` can be
 * replaced alone when payments change. Placeholders such as `%Scheme_name%` keep their capital and
 * have no `tmp_` prefix, so the bound data must use just these names.
 */
export const Claims = {
  totals,
  wrapper: '<div id="claims-wrapper" class="stack">%claims-content%</div>',
  content: `
    <section id="claims" class="card stack">
      <div class="controls">
        <h2>%stringz_claim_claim% %tmp_claim_number%</h2>
        <p id="claims-status" class="badge %tmp_claim_status_color%">%tmp_claim_status_type_description%</p>
      </div>
      <p id="claims-warning" class="note note-warning">%tmp_claim_warning%</p>
      ${facts([
        ['%stringz_patient_patient%', '%tmp_claims_full_name% <small>%tmp_claims_id_or_dob%</small>'],
        ['%stringz_bill_accountref%', '%tmp_account_uuid%'],
        ['%stringz_medicalscheme_medicalscheme%', '%Scheme_name% <small>%Plan_name% %Member_medaid_code%</small>'],
        [
          '%stringz_bill_dos%',
          '%tmp_claims_date_of_service% <small><span class="%tmp_bill_showacute%">%tmp_bill_isacute%</span> %tmp_bill_meta_pos%</small>',
        ],
        ['%stringz_doctor_doctor%', '%tmp_att_doc%'],
      ])}
      <dl id="claims-totals" class="facts bill-figures">${totals}</dl>
    </section>
    <div id="claims-responseitemslist"></div>`,
  contentScreen: `
    <div class="stack">
      <div id="claims-view"></div>
      <div id="claims-controls" class="controls below-lines">
        ${claimButtons('claims', {
          edit: 'Claims.handleDoEditClaimUi',
          reverse: 'Claims.handleDoReverseClaimUi',
          statement: 'Claims.handleDoPrintUi',
          sicknote: 'Claims.handleDoPrintSickNoteUi',
        })}
      </div>
    </div>`,
  billStatus: '<span id="bill_status_description" class="color-dark-red">( %status% )</span>',
};

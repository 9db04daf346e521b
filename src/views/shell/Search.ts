/*
 * Builds the search form, the sets of fields that can go in it, and a palette that shows results
 * beside a selection. The form itself holds an empty search-form container, and the entries whose
 * names start with form are the fields for it, one set for each kind of search. The palette
 * likewise starts with empty containers for the input, the results and the selection. Its buttons
 * and the form name handlers on Search, so the one set of handlers serves the different kinds.
 */
import { pageButton } from '../core/List';
import { button, form, iconButton, message, textField } from '../core/parts';
import { Image } from './Image';

/**
 * The hint labels the Enter key of an on-screen keyboard as a search key.
 */
const input = (name: string, label: string) => textField(name, label, { enterkeyhint: 'search' });
/**
 * The prefix keeps field names apart between searches: 'practice' gives practice_search_criteria.
 */
const criteria = (prefix: string) => input(`${prefix}_search_criteria`, '%stringz_search_searchcriteria%');
/**
 * Names the field by the same pattern as criteria and differs only in its label, which asks for a
 * code or description.
 */
const codeCriteria = (prefix: string) => input(`${prefix}_search_criteria`, '%stringz_search_codeordescription%');

/**
 * The heading goes inside the form, above the search line. The info button starts hidden and
 * carries %search-more-info% as its argument, so that token needs filling before the button is of
 * use.
 */
const content = (heading: string) =>
  form(
    'Search.handleDoSearchUi',
    `${heading}
    <div class="search-line">
      <div id="search-form" class="fields"></div>
      <div class="controls">
        ${button('%stringz_search_search%', { tip: '%stringz_btn_search%' })}
        ${iconButton(Image.iconInfoPng, '%stringz_btn_moreinfo%', {
          id: 'search-info',
          hidden: true,
          click: 'Search.handleDoOpenMoreInfo',
          args: ['%search-more-info%'],
        })}
      </div>
    </div>
    ${message('search-validation')}`,
    'search',
  );

/**
 * Stands in the palette's results toolbar and not in the form, so it names its own click handler.
 */
const clearButton = button('%stringz_search_clearsearch%', {
  kind: 'quiet',
  tip: '%stringz_btn_clear%',
  click: 'Search.handleDoClearSearchUi',
});

/**
 * Two tokens share the name %search_label%: the heading in contentFull and the label of the
 * general form. In the palette, the paging controls and the action bar start with display-none.
 * The button in that bar is hidden on its own account as well, so showing the bar alone does not
 * bring it up. The empty palette-count span is a live region, so a count written into it is read
 * out.
 */
export const Search = {
  wrapper: '<div id="search-wrapper" role="search">%search-content%</div>',
  content: content(''),
  contentFull: content('<h2>%search_label%</h2>'),

  form: input('search_criteria', '%search_label%'),
  formDiagnosis: codeCriteria('diagnosis'),
  formProcedure: codeCriteria('procedure'),
  formLabCode: codeCriteria('lab_code'),
  formMaterial: codeCriteria('material'),
  formMedicine: codeCriteria('medicine'),
  formPatient:
    input('patient_search_person_last_name', '%stringz_person_last_name%') +
    input('patient_search_person_full_name', '%stringz_person_full_name%') +
    input('patient_search_person_id_number', '%stringz_person_id_number%') +
    input('patient_search_account_uuid', '%stringz_account_accountref%') +
    input('patient_search_account_file_ref', '%stringz_patient_accountfilingref%') +
    input('patient_search_dependent_membership_code', '%stringz_medicalscheme_membershipnumber%'),
  formPractice:
    criteria('practice') +
    input('practice_search_doctor_name', '%stringz_search_doctorname%') +
    input('practice_search_practice_number', '%stringz_practice_practicenumber%'),
  formEdi:
    input('edi_search_claim_number', '%stringz_bill_claimnumber%') +
    input('edi_search_account_ref', '%stringz_account_accountref%'),
  formJournal:
    criteria('journal') +
    input('journal_search_account_uuid', '%stringz_account_accountref%') +
    input('journal_search_claim_number', '%stringz_bill_claimnumber%'),
  formPayment:
    criteria('payment') +
    input('payment_search_payment_ref', '%stringz_payment_paymentref%') +
    input('payment_search_account_ref', '%stringz_account_accountref%') +
    input('payment_search_bill_ref', '%stringz_bill_billref%'),

  contentMore: '<p class="empty">%stringz_search_narrowdown%</p>',

  contentPallet: `
    <div class="palette wide">
      <div id="search-input"></div>
      <section class="palette-results" aria-label="%stringz_search_results%">
        <div class="toolbar">
          <h3>%stringz_search_results%</h3>
          ${clearButton}
          <div id="search-toggle" class="controls display-none">
            ${pageButton('Search', 'previous')}
            ${pageButton('Search', 'next')}
          </div>
        </div>
        <div id="search-result" data-hint="%stringz_search_resultshint%"></div>
      </section>
      <section class="palette-selection" aria-label="%stringz_search_selection%">
        <div class="toolbar"><h3>%stringz_search_selection%</h3></div>
        <div id="search-pallet" data-hint="%stringz_search_selectionhint%"></div>
      </section>
      <div id="search-border" class="action-bar display-none">
        <div class="controls">
          ${button('%stringz_search_usesearch% <span class="palette-count" aria-live="polite"></span>', {
            id: 'search-controls-return',
            tip: '%stringz_btn_use%',
            click: 'Search.handleDoUseSearchUi',
            hidden: true,
          })}
        </div>
      </div>
    </div>`,
};

/*
 * Gives the input block for one dependant, with or without an icon button for its options, and two
 * views around it: a form that updates dependants' codes, and a notice with what can be done to
 * one person. The choices in that notice share one operation and differ by the word they pass.
 */
import { Person } from '../accounts/Person';
import { notice } from '../core/dialogs';
import { badge, button, type Click, field, form, formFoot, goBackButton, iconButton } from '../core/parts';
import { CODE_LABEL, codeSelect, MAIN_LABEL, yesNoSwitch } from './dependantControls';

/**
 * The operation belongs to `MedicalSchemeDependentNew`, so this switch depends on that controller
 * although the block is defined here.
 */
const mainSwitch = yesNoSwitch('medical_scheme_dependent_main', {
  'data-change': 'MedicalSchemeDependentNew.handleDoUpdateMainMeta',
});

/**
 * The block is marked by classes and not by ids, because it may be repeated. Its first span is
 * empty and red, and comes before the optional button.
 */
const block = (options = '') => `
  <div class="medicalschemedependent">
    <div class="medicalschemedependent-dependent-details">
      ${field(CODE_LABEL, codeSelect())}
      ${field(MAIN_LABEL, mainSwitch)}
    </div>
    ${Person.formInput}
    <div class="medicalschemedependent-options">
      <span class="color-dark-red"></span>${options}
    </div>
  </div>`;

/**
 * Spread into a button, `action('delete')` becomes `data-click` with the operation and
 * `data-arg="delete"`.
 */
const action = (word: string): Click => ({ click: 'MedicalSchemeDependent.handleDoActionItemUi', args: [word] });

/**
 * In `contentCodeUpdate` the save button has no `click`, so it submits the form. The back button
 * is written out because `goBackButton` cannot set an id.
 */
export const MedicalSchemeDependent = {
  formInputMain: block(),
  formInputMainRemove: block(
    iconButton('%icon%', '%stringz_dependent_optionsfor% %tmp_name%', { click: '%function%' }),
  ),
  mainMemberText: badge(MAIN_LABEL, 'color-grey'),
  contentCodeUpdate: `
    <div class="stack wide">
      <h2>%stringz_dependent_codestitle%</h2>
      <p>%tmp_hint%</p>
      ${form(
        'MedicalSchemeDependent.handleDoUpdateCodeUi',
        `<div id="medicalschemedependent-list"></div>
        ${formFoot(
          'medicalschemedependent-validation',
          button('%stringz_dependent_savedependents%', { tip: '%stringz_btn_save%' }),
          button('%stringz_app_goback%', {
            id: 'button-back',
            kind: 'secondary',
            tip: '%stringz_btn_back%',
            click: 'MedicalSchemeDependent.handleDoGoBackUi',
          }),
        )}`,
      )}
    </div>`,
  contentOptions: notice('%tmp_name%', '<p>%person_id_number%</p>', [
    button('%stringz_dependent_removeperson%', { kind: 'danger', tip: '%stringz_btn_remove%', ...action('delete') }),
    button('%stringz_personinactive_title%', {
      id: 'medicalschemedependent-btn-inactive',
      kind: 'secondary',
      tip: '%stringz_btn_inactive%',
      ...action('inactive'),
    }),
    button('%stringz_personreactive_title%', {
      id: 'medicalschemedependent-btn-reactive',
      kind: 'secondary',
      tip: '%stringz_btn_reactive%',
      ...action('reactive'),
    }),
    goBackButton('MedicalSchemeDependent.handleDoGoBackUi'),
  ]),
};

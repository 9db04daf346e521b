/*
 * Gives the slots for choosing a scheme and its plan, and the membership number's input.
 */
import { textField } from '../core/parts';

const membershipNumber = '%stringz_medicalscheme_membershipnumber%';

/**
 * `value` replaces the `%medical_scheme_membership_code%` that `input` would set, because extras
 * are spread last.
 */
export const MedicalScheme = {
  contentSelecter: `
    <div id="medicalschemenew-input" class="fields scheme-picker">
      <div id="medicalscheme-admin"></div>
      <div id="medicalscheme-plan" class="display-none"></div>
    </div>`,
  formInput: `
    <div id="medicalscheme-membership">
      ${textField('medical_scheme_membership_code', membershipNumber, { value: '%tmp_number%', placeholder: membershipNumber })}
    </div>`,
};

/*
 * Form fields for a practice's doctor and its two registration numbers.
 */
import { textField } from '../core/parts';

/**
 * The practice number asks for a numeric keypad but sets no length limit, unlike the other three.
 */
export const Practice = {
  form: `
    <div class="fields">
      ${textField('practice_doctor_first_name', '%stringz_assdoc_firstname%', { maxlength: '100' })}
      ${textField('practice_doctor_last_name', '%stringz_assdoc_surname%', { maxlength: '100' })}
      ${textField('practice_number', '%stringz_assdoc_practice_number%', { inputmode: 'numeric' })}
      ${textField('practice_hpcsa_number', '%stringz_assdoc_mp_number%', { maxlength: '100' })}
    </div>`,
};

/*
 * Builds the input block for one phone number.
 */
import { textField } from '../core/parts';
import { choiceField } from './contacts';

const descriptions = ['%stringz_contact_cell%', '%stringz_contact_home%', '%stringz_contact_work%'];

/**
 * The tel type brings up a phone keypad on touch devices but doesn't check the number's format.
 */
export const Phone = {
  formInput: `
    <div class="phone fields">
      ${choiceField('phone_description', '%stringz_contact_description%', descriptions)}
      ${textField('phone_number', '%stringz_number_number%', { type: 'tel' })}
    </div>`,
};

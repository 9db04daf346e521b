/*
 * Builds the input block for one address, mixing free text fields with two fixed choices.
 */
import { textField } from '../core/parts';
import { choiceField } from './contacts';

const descriptions = ['%stringz_contact_residential%', '%stringz_contact_postal%', '%stringz_contact_work%'];

/**
 * The text shown is also the value stored, so renaming an entry leaves addresses saved under the
 * old name without a matching option.
 */
const provinces = [
  'Eastern Cape',
  'Free State',
  'Gauteng',
  'KwaZulu-Natal',
  'Limpopo',
  'Mpumalanga',
  'North West',
  'Northern Cape',
  'Western Cape',
  'Other',
];

/**
 * Only supplies the placeholder; it doesn't itself make a field optional.
 */
const optional = { placeholder: '%stringz_app_optional%' };

export const Address = {
  formInput: `
    <div class="address fields">
      ${choiceField('address_description', '%stringz_contact_description%', descriptions)}
      ${textField('address_line_1', '%stringz_address_line_1%')}
      ${textField('address_line_2', '%stringz_address_line_2%', optional)}
      ${textField('address_city', '%stringz_address_city%')}
      ${textField('address_post_code', '%stringz_address_post_code%')}
      ${choiceField('address_province', '%stringz_address_province%', provinces)}
      ${textField('address_country', '%stringz_address_country%', optional)}
    </div>`,
};

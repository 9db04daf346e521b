import { textField } from '../core/parts';
import { choiceField, contactRow, inputFrame } from './contacts';

const descriptions = ['%stringz_contact_primary%', '%stringz_contact_secondary%'];

export const Email = {
  formInput: `
    <div class="email fields">
      ${choiceField('email_description', '%stringz_contact_description%', descriptions)}
      ${textField('email_address', '%stringz_address_address%', { inputmode: 'email', autocapitalize: 'none' })}
    </div>`,
};

export const EmailNew = inputFrame('EmailNew', '%stringz_emailnew_addemail%');

export const EmailList = { listItem: contactRow('%email_description%', ['%email_address%']) };

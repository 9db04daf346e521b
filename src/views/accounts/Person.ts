import { dateField, field, option, select, textField } from '../core/parts';

/** Titles are stored in capitals. */
const titles = ['Mr', 'Mrs', 'Ms', 'Miss', 'Master', 'Dr', 'Prof', 'Rev', 'Adv']
  .map((title) => option(title.toUpperCase(), title))
  .join('');

export const Person = {
  formInput: `
    <div class="person fields">
      ${field('%stringz_person_title%', select('person_title', titles))}
      ${textField('person_first_name', '%stringz_person_first_name%')}
      ${textField('person_middle_names', '%stringz_person_middle_names%', { placeholder: '%stringz_app_optional%' })}
      ${textField('person_last_name', '%stringz_person_last_name%')}
      ${textField('person_id_number', '%stringz_person_id_number%', { 'data-input': 'Person.handleDoUpdateRsaId' })}
      ${dateField('person_dob', '%stringz_person_dob%')}
    </div>`,
};

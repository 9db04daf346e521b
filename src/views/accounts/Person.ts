/*
 * Builds the person form from one input for each PersonDetail; the Record type makes a missing
 * input a compile error. Title options show "Mr" but carry "MR" as their value. Typing in the ID
 * number calls Person.handleDoUpdateRsaId on each input event.
 */
import type { PersonDetail } from '../../models/accounts/person';
import { dateField, field, option, select, textField } from '../core/parts';

/** Titles are stored in capitals. */
const titles = ['Mr', 'Mrs', 'Ms', 'Miss', 'Master', 'Dr', 'Prof', 'Rev', 'Adv']
  .map((title) => option(title.toUpperCase(), title))
  .join('');

/** One for every detail: a save empties those that its form does not hold. */
const inputs: Record<PersonDetail, string> = {
  person_title: field('%stringz_person_title%', select('person_title', titles)),
  person_first_name: textField('person_first_name', '%stringz_person_first_name%'),
  person_middle_names: textField('person_middle_names', '%stringz_person_middle_names%', {
    placeholder: '%stringz_app_optional%',
  }),
  person_last_name: textField('person_last_name', '%stringz_person_last_name%'),
  person_id_number: textField('person_id_number', '%stringz_person_id_number%', {
    'data-input': 'Person.handleDoUpdateRsaId',
  }),
  person_dob: dateField('person_dob', '%stringz_person_dob%'),
};

/**
 * Object.values keeps the order in which the inputs are declared, so moving an entry there moves
 * the field on screen.
 */
export const Person = {
  formInput: `
    <div class="person fields">
      ${Object.values(inputs).join('\n      ')}
    </div>`,
};

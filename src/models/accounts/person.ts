import { flag, id, nested, text } from '../fields';

export const Person = {
  person_id: id,
  person_title: text,
  person_first_name: text,
  person_middle_names: text,
  person_last_name: text,
  person_id_number: text,
  person_dob: text,
  person_active: flag,
  person_status: nested({ person_status_name: text, person_status_stringz_key: text }),
};

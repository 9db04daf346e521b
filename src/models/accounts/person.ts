import { flag, id, nested, text } from '../fields';

/** What a form holds of a person. Whatever carries, converts or stores a person takes its fields from this list. */
export const PersonDetails = {
  person_title: text,
  person_first_name: text,
  person_middle_names: text,
  person_last_name: text,
  person_id_number: text,
  person_dob: text,
};

export type PersonDetail = keyof typeof PersonDetails;

export const PERSON_DETAIL_NAMES = Object.keys(PersonDetails) as PersonDetail[];

export const Person = {
  person_id: id,
  ...PersonDetails,
  person_active: flag,
  person_status: nested({ person_status_name: text, person_status_stringz_key: text }),
};

/** What a dependant carries of its person, under a prefix of its own. */
export const DependantDetails = { person_id: id, ...PersonDetails };

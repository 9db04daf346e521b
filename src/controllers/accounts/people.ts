/** What is read from a person, and how a dependant becomes one. Data in, data out. */

import type { Data, Rec } from '../../models';
import type { DependantPerson, DependantRow } from '../../models/membership/records';
import { Store, utils } from '../../utils';

type Details = Data<'Person'>;

/** A dependant carries the fields of its person under its own prefix. */
type Dependant<Prefix extends string> = { [K in keyof Details as `${Prefix}_${K}`]?: Details[K] };

const CONVERTED = [
  'person_id',
  'person_middle_names',
  'person_title',
  'person_first_name',
  'person_last_name',
  'person_dob',
  'person_id_number',
];

const AGE_OF_ID_NUMBER = 16;

/** Two digits of a year name the 2000s if the 1900s would make the person this old. */
const UNLIKELY_AGE = 90;

const isYoungerThan = (age: number, dob?: string) => (utils.datetime.calculateAge(dob) ?? age) < age;

/** Nothing unless the number begins with a date, YYMMDD. */
export function dateOfBirthIn(idNumber: string): string | undefined {
  const [, year, month, day] = /^(\d\d)(\d\d)(\d\d)/.exec(idNumber) ?? [];
  const [earlier, later] = [`19${year}-${month}-${day}`, `20${year}-${month}-${day}`];
  if (!utils.datetime.isReadableDate(later)) return undefined;
  return later > utils.datetime.today() || isYoungerThan(UNLIKELY_AGE, earlier) ? earlier : later;
}

function detailsOf(dependant: object, prefix: string): Details {
  return Object.fromEntries(CONVERTED.map((name) => [name, Reflect.get(dependant, `${prefix}_${name}`)]));
}

export const needsIdNumber = (dob: string): boolean => !isYoungerThan(AGE_OF_ID_NUMBER, dob);

/** For a child who has none yet. */
export const idNumberFrom = (dob: string): string => `${dob.slice(2).replaceAll('-', '')}0000000`;

export function fullNameOf(person?: Details | null): string | undefined {
  if (!person) return undefined;
  return [person.person_first_name, person.person_middle_names, person.person_last_name].filter(Boolean).join(' ');
}

/** What tells two people of one name apart in a list. */
export function idOrDobOf(person: Details): string {
  return person.person_id_number?.trim() || utils.datetime.setFriendlyDob(person.person_dob);
}

/** Without the middle names, for where room is short. */
export const shortNameOf = (person?: Details): string =>
  `${person?.person_first_name ?? ''} ${person?.person_last_name ?? ''}`;

export function convertAccountDependentToPerson(dependant: Dependant<'account_dependent'>): Rec<'Person'> {
  return Store.Person(detailsOf(dependant, 'account_dependent'));
}

export function convertMedicalSchemeDependentToPerson(dependant: Dependant<'medical_scheme_dependent'>): Rec<'Person'> {
  const person_status = dependant.medical_scheme_dependent_person_status;
  return Store.Person({ ...detailsOf(dependant, 'medical_scheme_dependent'), person_status });
}

export function convertMedicalDependentToPerson(row: DependantRow): DependantPerson {
  return {
    medical_scheme_dependent_code: row.medical_scheme_dependent_code,
    medical_scheme_dependent_id: row.medical_scheme_dependent_id,
    medical_scheme_dependent_main: row.medical_scheme_dependent_main,
    medical_scheme_dependent_membership_code: row.medical_scheme_dependent_membership_code,
    medical_scheme_dependent_patient_employer: row.medical_scheme_dependent_patient_employer,
    ...Store.removeTmpsProps(convertMedicalSchemeDependentToPerson(row)),
  };
}

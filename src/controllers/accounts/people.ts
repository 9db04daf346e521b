/** What is read from a person, and how a dependant becomes one. Data in, data out. */

import type { Data, Rec } from '../../models';
import { DependantDetails } from '../../models/accounts/person';
import type { DependantPerson, DependantRow } from '../../models/membership/records';
import { asShown } from '../../models/revive';
import { Store, utils } from '../../utils';

type Details = Data<'Person'>;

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

/** Id and details of the person whom a dependant carries under its prefix. Without a prefix, `carrier` is a person. */
export function detailsOf(carrier: object, prefix = ''): Details {
  return Object.fromEntries(Object.keys(DependantDetails).map((name) => [name, Reflect.get(carrier, prefix + name)]));
}

export const needsIdNumber = (dob: string): boolean => !isYoungerThan(AGE_OF_ID_NUMBER, dob);

/** For a child who has none yet. */
export const idNumberFrom = (dob: string): string => `${dob.slice(2).replaceAll('-', '')}0000000`;

/** Whether it is one of those. */
export const isMadeUp = (idNumber = ''): boolean => /^\d{6}0{7}$/.test(idNumber);

export function fullNameOf(person?: Details | null): string | undefined {
  if (!person) return undefined;
  return [person.person_first_name, person.person_middle_names, person.person_last_name].filter(Boolean).join(' ');
}

/** What tells two people of one name apart in a list. */
export function idOrDobOf(person: Details): string {
  return person.person_id_number?.trim() || utils.datetime.setFriendlyDob(person.person_dob);
}

/**
 * The texts by which an account's people are offered or named. Those who would read the same also have their ID number, or
 * their date of birth if the number is made up or another's too.
 */
export function toldApart(labels: readonly (string | undefined)[], people: readonly Details[]): string[] {
  const texts = labels.map((label = '') => asShown(label));
  return people.map((person, i) => {
    const { person_id_number: idNumber, person_dob } = person;
    const namesakes = people.filter((other, j) => other !== person && texts[i] === texts[j]);
    const isOwn = !isMadeUp(idNumber) && !namesakes.some((other) => other.person_id_number === idNumber);
    const detail = idOrDobOf(isOwn ? person : { person_dob });
    return [texts[i], namesakes.length && detail].filter(Boolean).join(', ');
  });
}

/** Without the middle names, for where room is short. */
export const shortNameOf = (person?: Details): string =>
  `${person?.person_first_name ?? ''} ${person?.person_last_name ?? ''}`;

export function convertAccountDependentToPerson(dependant: Data<'AccountDependent'>): Rec<'Person'> {
  return Store.Person(detailsOf(dependant, 'account_dependent_'));
}

export function convertMedicalSchemeDependentToPerson(dependant: Data<'MedicalSchemeDependent'>): Rec<'Person'> {
  const person_status = dependant.medical_scheme_dependent_person_status;
  return Store.Person({ ...detailsOf(dependant, 'medical_scheme_dependent_'), person_status });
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

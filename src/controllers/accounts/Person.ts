import type { Data, Rec } from '../../models';
import { find, setSelectKeeping } from '../../toolkit';
import { Controller, getDataFromUi, Store, utils } from '../../utils';

type Details = Data<'Person'>;

/** A dependant carries the fields of its person under its own prefix. */
type Dependant<Prefix extends string> = { [K in keyof Details as `${Prefix}_${K}`]?: Details[K] };

const REQUIRED = ['person_title', 'person_first_name', 'person_last_name', 'person_dob'] as const;
const DOB = ['person_dob'] as const;
const ID_NUMBER = ['person_id_number'] as const;
const CONVERTED = ['person_id', 'person_middle_names', ...REQUIRED, ...ID_NUMBER] as const;

const AGE_OF_ID_NUMBER = 16;
/** Two digits of a year name the 2000s if the 1900s would make the person this old. */
const UNLIKELY_AGE = 90;

const isYoungerThan = (age: number, dob?: string) => (utils.datetime.calculateAge(dob) ?? age) < age;

/** Nothing unless the number begins with a date, YYMMDD. */
function dateOfBirthIn(idNumber: string): string | undefined {
  const [, year, month, day] = /^(\d\d)(\d\d)(\d\d)/.exec(idNumber) ?? [];
  const [earlier, later] = [`19${year}-${month}-${day}`, `20${year}-${month}-${day}`];
  if (!utils.datetime.isReadableDate(later)) return undefined;
  return later > utils.datetime.today() || isYoungerThan(UNLIKELY_AGE, earlier) ? earlier : later;
}

function detailsOf(dependant: object, prefix: string): Details {
  return Object.fromEntries(CONVERTED.map((name) => [name, Reflect.get(dependant, `${prefix}_${name}`)]));
}

/** What a valid person is, for every form that captures one. A `block` holds the inputs of one person. */
export class Person extends Controller {
  /** Nothing when a check fails. A child without an identity number gets one made from the date of birth. */
  getDataFromUi(block: Element, message: Element | null): Rec<'Person'> | undefined {
    const { validation } = utils;
    const person = getDataFromUi(block, Store.Person());
    const dob = utils.datetime.setFriendly(person.person_dob);
    const passes = validation.passesChecks(block, message, [
      validation.requiredCheck(person, REQUIRED),
      validation.dateCheck(person, DOB),
      {
        fails: () => dob > utils.datetime.today(),
        fields: DOB,
        key: '%stringz_validation_invalidinputpreviousdaterequired%',
      },
      {
        fails: () =>
          person.person_id_number
            ? validation.isAnythingNotRsaId(person, ID_NUMBER)
            : !isYoungerThan(AGE_OF_ID_NUMBER, dob),
        fields: ID_NUMBER,
        key: '%stringz_validation_invalidinputrsaidrequired%',
      },
    ]);
    if (!passes) return undefined;
    person.person_dob = dob;
    person.person_id_number ||= `${dob.slice(2).replaceAll('-', '')}0000000`;
    return person;
  }

  /** For an added block that gave no person: one that is wholly blank loses its marks. */
  getDataFromUiValPass(block: Element, message: Element | null): void {
    const { validation } = utils;
    if (validation.isAnythingThere(getDataFromUi(block, Store.Person()), REQUIRED)) {
      validation.setUiFailed(block, REQUIRED, message, '%stringz_validation_inputsrequired%');
    } else {
      validation.setUiPassed(block, [...REQUIRED, ...ID_NUMBER], message);
    }
  }

  /** Completes a freshly drawn block. */
  setViewWidgets(block: Element, { person_title: title }: Details): void {
    setSelectKeeping(find(block, '[id="person_title"]'), title);
    utils.datetime.initDatetime(null, null, find(block, '[id="person_dob"]'));
  }

  handleDoUpdateRsaId(input: HTMLInputElement): void {
    const dob = dateOfBirthIn(input.value.trim());
    const block = input.closest('.person');
    if (dob && block) utils.datetime.initDatetime(dob, null, find(block, '[id="person_dob"]'));
  }

  handleSetViewDuplicateRsaIdCode(block: Element, message: Element | null): void {
    utils.validation.setUiFailed(block, ID_NUMBER, message, '%stringz_validation_duplicatersaid%');
  }

  handleSetViewDuplicateDetails(block: Element, message: Element | null): void {
    utils.validation.setUiFailed(block, REQUIRED, message, '%stringz_validation_duplicateperson%');
  }

  getPersonFullName(person?: Details | null): string | undefined {
    if (!person) return undefined;
    return [person.person_first_name, person.person_middle_names, person.person_last_name].filter(Boolean).join(' ');
  }

  /** What tells two people of one name apart in a list. */
  getIdNumberOrDob(person: Details): string {
    return person.person_id_number?.trim() || utils.datetime.setFriendlyMcDob(person.person_dob);
  }

  convertAccountDependentToPerson(dependant: Dependant<'account_dependent'>): Rec<'Person'> {
    return Store.Person(detailsOf(dependant, 'account_dependent'));
  }

  convertMedicalSchemeDependentToPerson(dependant: Dependant<'medical_scheme_dependent'>): Rec<'Person'> {
    const person_status = dependant.medical_scheme_dependent_person_status;
    return Store.Person({ ...detailsOf(dependant, 'medical_scheme_dependent'), person_status });
  }
}

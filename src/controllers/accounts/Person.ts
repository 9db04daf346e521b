import type { Data, Rec } from '../../models';
import { find, setSelectKeeping } from '../../toolkit';
import { Controller, getDataFromUi, Store, utils } from '../../utils';
import {
  convertAccountDependentToPerson,
  convertMedicalSchemeDependentToPerson,
  dateOfBirthIn,
  fullNameOf,
  idNumberFrom,
  isMadeUp,
  needsIdNumber,
} from './people';

type Details = Data<'Person'>;

const REQUIRED = ['person_title', 'person_first_name', 'person_last_name', 'person_dob'] as const;
const DOB = ['person_dob'] as const;
const ID_NUMBER = ['person_id_number'] as const;

/** What a valid person is, for every form that captures one. A `block` holds the inputs of one person. */
export class Person extends Controller {
  /** Nothing when a check fails. A child without an identity number gets one made from the date of birth. */
  getDataFromUi(block: Element, message: Element | null): Rec<'Person'> | undefined {
    const { validation } = utils;
    const person = getDataFromUi(block, Store.Person());
    const dob = utils.datetime.setFriendly(person.person_dob);
    // Made anew for a corrected date of birth. One that matches it stays good when the child grows up.
    if (isMadeUp(person.person_id_number) && person.person_id_number !== idNumberFrom(dob)) {
      person.person_id_number = undefined;
    }
    const passes = validation.passesChecks(block, message, [
      validation.requiredCheck(person, REQUIRED),
      validation.dateCheck(person, DOB),
      {
        fails: () => dob > utils.datetime.today(),
        fields: DOB,
        key: '%stringz_validation_invalidinputpreviousdaterequired%',
      },
      {
        fails: () => (person.person_id_number ? validation.isAnythingNotRsaId(person, ID_NUMBER) : needsIdNumber(dob)),
        fields: ID_NUMBER,
        key: '%stringz_validation_invalidinputrsaidrequired%',
      },
    ]);
    if (!passes) return undefined;
    person.person_id_number ||= idNumberFrom(dob);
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

  readonly getPersonFullName = fullNameOf;

  readonly convertAccountDependentToPerson = convertAccountDependentToPerson;

  readonly convertMedicalSchemeDependentToPerson = convertMedicalSchemeDependentToPerson;
}

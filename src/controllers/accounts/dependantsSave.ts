/** What a save of an account's people comes to. */

import type { Data } from '../../models';
import { withPrefix } from '../../models/fields';
import { isSameId } from '../../utils';
import { isCodeMissing, isCodeRepeated, isMain } from '../membership/cover';
import { detailsOf } from './people';

type Dependant = Data<'MedicalSchemeDependent'>;
type AccountDependant = Data<'AccountDependent'>;

export const PLEASE_REFRESH = '%stringz_validation_pleaserefresh%';

export interface DependantsSave {
  schemeCreate: Dependant[];
  schemeUpdate: Dependant[];
  accountCreate: AccountDependant[];
  accountUpdate: AccountDependant[];
  /** Those who were on the account already, as they are saved. */
  existing: Dependant[];
  /** Those whom a colleague has added since the form was drawn, and those whom one has removed. */
  unseen: Dependant[];
  gone: Dependant[];
}

/** Without the code, the main flag and the status. */
export const asAccountDependant = (dependant: Dependant): AccountDependant =>
  withPrefix('account_dependent_', detailsOf(dependant, 'medical_scheme_dependent_'));

const isPersonOf = (row: Dependant) => (other: Dependant) =>
  isSameId(row.medical_scheme_dependent_person_id, other.medical_scheme_dependent_person_id);

/** `entered` are the people of the form, of whom the new ones have no person id; `stored` those of the account now. */
export function planSave(entered: Dependant[], stored: Dependant[], hasScheme: boolean): DependantsSave {
  const people = entered.map((entry): Dependant => {
    const before = stored.find(isPersonOf(entry));
    return {
      ...entry,
      medical_scheme_dependent_id: before?.medical_scheme_dependent_id,
      medical_scheme_dependent_main: isMain(entry),
    };
  });
  const existing = people.filter((person) => person.medical_scheme_dependent_person_id);
  const unseen = stored.filter((row) => !existing.some(isPersonOf(row)));
  const gone = existing.filter((person) => !stored.some(isPersonOf(person)));
  if (!hasScheme) {
    const accountCreate = people.filter((person) => !existing.includes(person)).map(asAccountDependant);
    return {
      schemeCreate: [],
      schemeUpdate: [],
      accountCreate,
      accountUpdate: existing.map(asAccountDependant),
      existing,
      unseen,
      gone,
    };
  }

  const schemeCreate = people.filter((person) => !person.medical_scheme_dependent_id);
  const movedToScheme = existing.filter((person) => schemeCreate.includes(person));
  return {
    schemeCreate,
    schemeUpdate: people.filter((person) => person.medical_scheme_dependent_id),
    accountCreate: [],
    accountUpdate: movedToScheme.map((person) => ({ ...asAccountDependant(person), account_dependent_active: false })),
    existing,
    unseen,
    gone,
  };
}

/** The key of the first reason for which the people cannot be saved. */
export function faultOf({ schemeCreate, schemeUpdate, unseen, gone }: DependantsSave): string | undefined {
  // To save them would bring them back.
  if (gone.length) return PLEASE_REFRESH;
  const covered = [...schemeCreate, ...schemeUpdate];
  if (covered.length && isCodeRepeated([...covered, ...unseen])) return '%stringz_validation_multipledepcodes%';
  if (schemeUpdate.length && !covered.some(isMain)) return '%stringz_validation_mainmemberrequired%';
  if (isCodeMissing(covered)) return '%stringz_validation_dependentsmissingcodes%';
  return undefined;
}

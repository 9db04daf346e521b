/** What a save of an account's people comes to. */

import type { Data } from '../../models';
import { withPrefix } from '../../models/fields';
import { isSameId } from '../../utils';
import { isCodeMissing, isCodeRepeated, isMain } from '../membership/cover';
import { detailsOf } from './people';

type Dependant = Data<'MedicalSchemeDependent'>;
type AccountDependant = Data<'AccountDependent'>;

export interface DependantsSave {
  schemeCreate: Dependant[];
  schemeUpdate: Dependant[];
  accountCreate: AccountDependant[];
  accountUpdate: AccountDependant[];
  /** Those who were on the account already, as they are saved. */
  existing: Dependant[];
}

/** Without the code, the main flag and the status. */
export const asAccountDependant = (dependant: Dependant): AccountDependant =>
  withPrefix('account_dependent_', detailsOf(dependant, 'medical_scheme_dependent_'));

/** `entered` are the people of the form, of whom the new ones have no person id; `stored` those it was drawn from. */
export function planSave(entered: Dependant[], stored: Dependant[], hasScheme: boolean): DependantsSave {
  const people = entered.map((entry): Dependant => {
    const before = stored.find((row) =>
      isSameId(row.medical_scheme_dependent_person_id, entry.medical_scheme_dependent_person_id),
    );
    return {
      ...entry,
      medical_scheme_dependent_id: before?.medical_scheme_dependent_id,
      medical_scheme_dependent_main: isMain(entry),
    };
  });
  const existing = people.filter((person) => person.medical_scheme_dependent_person_id);
  if (!hasScheme) {
    const accountCreate = people.filter((person) => !existing.includes(person)).map(asAccountDependant);
    return {
      schemeCreate: [],
      schemeUpdate: [],
      accountCreate,
      accountUpdate: existing.map(asAccountDependant),
      existing,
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
  };
}

/** The key of the first reason for which the scheme's people cannot be saved. */
export function faultOf({ schemeCreate, schemeUpdate }: DependantsSave): string | undefined {
  const covered = [...schemeCreate, ...schemeUpdate];
  if (isCodeRepeated(covered)) return '%stringz_validation_multipledepcodes%';
  if (schemeUpdate.length && !covered.some(isMain)) return '%stringz_validation_mainmemberrequired%';
  if (isCodeMissing(covered)) return '%stringz_validation_dependentsmissingcodes%';
  return undefined;
}

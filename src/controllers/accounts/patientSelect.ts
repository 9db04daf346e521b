import type { Id } from '../../models';
import type { Composite } from '../../models/accounts/account';
import type { DependantPerson, DependantRow, FlatMembership } from '../../models/membership/records';
import { find, setSelect } from '../../toolkit';
import { controller } from '../../utils';
import { referenceOf, viewedPatient } from './composite';
import { setViewPatientOf } from './openAccount';
import { convertMedicalDependentToPerson } from './people';

export interface Patient {
  person: DependantPerson;
  membership?: FlatMembership;
}

interface Options {
  el: HTMLElement;
  account: Composite;
  /** Who is chosen first, if not the account's viewed patient. */
  personId?: Id;
  activeOnly?: boolean;
}

/** Whom a screen of the account is about from now on. The page's header follows, and so do the account's other screens. */
export function choosePatient(account: Composite, row: DependantRow): DependantPerson {
  const person = convertMedicalDependentToPerson(row);
  setViewPatientOf({ ...account, account_dependent: [person] });
  controller('Account').handleViewFor(account, person);
  return person;
}

/**
 * The select of whom a screen is about. `onPatient` is called once the account's people are read, and for every other
 * choice. "Please Select" returns to the last patient.
 */
export function drawPatientSelect(options: Options, onPatient: (patient: Patient) => void): void {
  const { el, account, personId = viewedPatient(account)?.person_id, activeOnly } = options;
  const medicalSchemeDependentEdit = {
    medical_scheme_dependent_edit_account_uuid: referenceOf(account),
    medical_scheme_dependent_edit_person_id: personId,
  };
  let chosen: string | undefined;
  setViewPatientOf(account);
  controller('MedicalSchemeDependentEdit').handleSetViewSelect(
    { el, activeOnly, showLabel: true, medicalSchemeDependentEdit },
    (_, row) => {
      const select = find<HTMLSelectElement>(el, 'select');
      if (!row) return setSelect(select, chosen);
      chosen = select.value;
      onPatient({ person: choosePatient(account, row), membership: row.medical_scheme_dependent_medical_scheme });
    },
  );
}

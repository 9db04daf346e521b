/** How changes reach the open account. Each gives a new composite and leaves its arguments as they were. */

import type { Composite } from '../../models/accounts/account';
import { atLocation } from '../../models/accounts/reference';
import type { DependantPerson, DependantRow } from '../../models/membership/records';
import { isSameId } from '../../utils';
import { isStoredMain } from '../membership/cover';
import { referenceOf, viewedPatient } from './composite';
import { convertMedicalDependentToPerson, detailsOf } from './people';

const isRowOf = (patient: DependantPerson | undefined) => (row: DependantRow) =>
  isSameId(row.medical_scheme_dependent_person_id, patient?.person_id);

/** The account as this person sees it: the membership carries their dependant code and main flag, or none. */
export function viewedFor(account: Composite, person: DependantPerson): Composite {
  const membership = account.account_medical_scheme;
  const cover = {
    medical_scheme_dependent_code: (membership && person.medical_scheme_dependent_code) || undefined,
    medical_scheme_dependent_main: !!membership && isStoredMain(person),
  };
  return {
    ...account,
    account_dependent: [{ ...person, ...cover }],
    account_medical_scheme: membership ? { ...membership, ...cover } : undefined,
  };
}

/** A composite may tell its patient's cover only through its membership and its scheme dependants. */
export function withOwnCover(account: Composite): Composite {
  const patient = viewedPatient(account) ?? {};
  if (patient.medical_scheme_dependent_main !== undefined) return viewedFor(account, patient);
  const own = account.account_medical_dependent?.find(isRowOf(patient));
  const membership = account.account_medical_scheme;
  return viewedFor(account, {
    ...patient,
    medical_scheme_dependent_code: own?.medical_scheme_dependent_code ?? membership?.medical_scheme_dependent_code,
    medical_scheme_dependent_main: membership?.medical_scheme_dependent_main || own?.medical_scheme_dependent_main,
  });
}

export const hasViewedPatient = (account: Composite, people: readonly DependantRow[]): boolean =>
  people.some(isRowOf(viewedPatient(account)));

/** The account viewed for one of its people, as the server lists them. */
export function withPerson(account: Composite, row: DependantRow, people: readonly DependantRow[]): Composite {
  const covered = [row, ...people.filter((other) => other !== row)].filter((one) => one.medical_scheme_dependent_code);
  return viewedFor(
    { ...account, account_medical_dependent: covered.length ? covered : undefined },
    convertMedicalDependentToPerson(row),
  );
}

/** After the people were read from the server, whose rows hold all there is to know of them. */
export function withPeople(account: Composite, people: readonly DependantRow[]): Composite {
  const own = people.findLast(isRowOf(viewedPatient(account)));
  return own ? withPerson(account, own, people) : account;
}

/** What a form holds of a person replaces what was held, emptied values included. Ids, status and employer stay. */
function edited(patient: DependantPerson | undefined, saved: DependantPerson): DependantPerson {
  return {
    ...patient,
    ...detailsOf(saved),
    person_id: patient?.person_id,
    medical_scheme_dependent_code: saved.medical_scheme_dependent_code,
    medical_scheme_dependent_main: saved.medical_scheme_dependent_main,
  };
}

/** After the people were saved. */
export function withSavedPeople(account: Composite, saved: readonly DependantRow[]): Composite {
  const patient = viewedPatient(account);
  const own = saved.findLast(isRowOf(patient));
  return own ? viewedFor(account, edited(patient, convertMedicalDependentToPerson(own))) : account;
}

/** After the details were saved. `saved` is the composite made of the update request. */
export function withDetails(account: Composite, saved: Composite): Composite {
  const account_uuid = atLocation(referenceOf(account), saved.account_location?.pos_id);
  const membership = saved.account_medical_scheme && {
    ...account.account_medical_scheme,
    ...saved.account_medical_scheme,
    medical_scheme_account_uuid: account_uuid,
  };
  const [viewed, own = {}] = [viewedPatient(account), viewedPatient(saved)];
  // Another may have been chosen since.
  const patient = isSameId(viewed?.person_id, own.person_id) ? edited(viewed, own) : viewed;
  return viewedFor(
    {
      ...account,
      account_account: { ...account.account_account, ...saved.account_account, account_uuid },
      account_medical_scheme: membership,
      account_medical_dependent: membership && saved.account_medical_dependent,
      account_address: saved.account_address,
      account_phone: saved.account_phone,
      account_email: saved.account_email,
      account_location: saved.account_location ?? account.account_location,
      account_doctor: saved.account_doctor,
    },
    {
      ...patient,
      medical_scheme_dependent_id: membership && patient?.medical_scheme_dependent_id,
      medical_scheme_dependent_membership_code: membership?.medical_scheme_membership_code,
    },
  );
}

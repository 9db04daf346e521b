/** From what the details form holds to the create and update requests, and from those to the account as saved. */

import type { Data, Id } from '../../models';
import type { AccountHeader, Composite } from '../../models/accounts/account';
import { atLocation } from '../../models/accounts/reference';
import { withPrefix } from '../../models/fields';
import type { DependantRow, NestedMembership } from '../../models/membership/records';
import { isSameId, utils } from '../../utils';
import { CODE, isCodeMissing, isCodeRepeated, MAIN } from '../membership/cover';
import { viewedFor } from './accountMerges';
import { convertMedicalSchemeFlattenCache, viewedPatient } from './composite';
import { asAccountDependant } from './dependantsSave';
import { convertAccountDependentToPerson, detailsOf } from './people';

type Create = Data<'PatientNew'>;
type Update = Data<'PatientEdit'>;

export interface Contacts {
  phones?: Data<'Phone'>[];
  emails?: Data<'Email'>[];
  addresses?: Data<'Address'>[];
}

/** What the form holds, once each of its blocks has passed its own checks. */
export interface Details extends Contacts {
  header: AccountHeader;
  scheme?: NestedMembership;
  people: DependantRow[];
  locationId?: number;
  doctorId?: Id;
}

const isSamePerson = (a: DependantRow, b: DependantRow) =>
  isSameId(a.medical_scheme_dependent_person_id, b.medical_scheme_dependent_person_id);

const withCodes = (people: DependantRow[]) => people.filter((person) => person.medical_scheme_dependent_code);

/** The key of the message, if the people and the scheme of a new account do not go together. */
export function faultOfNew({ scheme, people }: Pick<Details, 'scheme' | 'people'>): string | undefined {
  if (scheme && isCodeMissing(people)) return '%stringz_validation_dependentsmissingcodes%';
  if (isCodeRepeated(people)) return '%stringz_validation_multipledepcodes%';
  return !scheme && withCodes(people).length ? '%stringz_validation_depsbutnoscheme%' : undefined;
}

export function faultOfUpdate({ scheme, people }: Pick<Details, 'scheme' | 'people'>): string | undefined {
  const covered = withCodes(people).length > 0;
  if (scheme) return covered ? undefined : '%stringz_validation_schemebutnotdep%';
  return covered ? '%stringz_validation_depsbutnoscheme%' : undefined;
}

/** `people` are all those of the account, as they are stored. */
export function isCodeOfAnother({ people: [edited = {}] }: Pick<Details, 'people'>, people: DependantRow[]): boolean {
  return people.some((row) => !isSamePerson(row, edited) && isCodeRepeated([row, edited]));
}

export function createRequest({ header, people, locationId, ...details }: Details): Create {
  return {
    patient_new_account: { ...header, account_uuid: atLocation(header.account_uuid, locationId) },
    patient_new_account_dependent: people.map(asAccountDependant),
    patient_new_medical_scheme: details.scheme,
    patient_new_medical_dependent: withCodes(people),
    patient_new_address: details.addresses,
    patient_new_phone: details.phones,
    patient_new_email: details.emails,
    patient_new_pos_id: locationId,
    patient_new_practice_contact_id: details.doctorId,
  };
}

/** `drawn` is the account, and `stored` its contact details, as the form showed them. */
export function updateRequest(details: Details, drawn: Composite, stored: Contacts): Update {
  const patient = viewedPatient(drawn);
  const people = details.people.map((one) => ({ ...one, medical_scheme_dependent_person_id: patient?.person_id }));
  return {
    patient_edit_account: { ...drawn.account_account, ...details.header },
    patient_edit_account_dependent: people.map(asAccountDependant),
    patient_edit_account_dependent_orrig: [
      { ...patient, person_dob: utils.datetime.setFriendlyMcDob(patient?.person_dob) },
    ],
    patient_edit_medical_scheme: drawn.account_medical_scheme,
    patient_edit_medical_scheme_new: details.scheme,
    patient_edit_medical_dependent: withCodes(people),
    patient_edit_address: stored.addresses,
    patient_edit_address_new: details.addresses,
    patient_edit_phone: stored.phones,
    patient_edit_phone_new: details.phones,
    patient_edit_email: stored.emails,
    patient_edit_email_new: details.emails,
    patient_edit_pos_id: details.locationId,
    patient_edit_practice_contact_id: details.doctorId,
  };
}

/**
 * When an account of several people gets a scheme, each needs a code. The one on the form shows as typed there. If `people`
 * have been given codes before, while the form had the code `before`, their cover stays but for what it has since.
 */
export function peopleNeedingCodes(
  request: Update,
  people: readonly DependantRow[],
  before?: string,
): DependantRow[] | undefined {
  const [edited] = request.patient_edit_medical_dependent ?? [];
  if (request.patient_edit_medical_scheme || !edited || people.length < 2) return undefined;
  return people.map((row) => {
    if (!isSamePerson(row, edited)) return { ...row };
    return {
      ...row,
      ...withPrefix('medical_scheme_dependent_', detailsOf(edited, 'medical_scheme_dependent_')),
      [CODE]: edited[CODE] === before ? row[CODE] : edited[CODE],
      [MAIN]: before ? row[MAIN] : edited[MAIN],
    };
  });
}

interface Saved extends Contacts {
  header?: AccountHeader;
  person?: Data<'AccountDependent'>;
  scheme?: NestedMembership;
  dependants?: DependantRow[];
  /** The person's own entry among the dependants. */
  cover?: DependantRow;
  locationId?: Id;
  doctorId?: Id;
}

function compositeOf({ scheme, cover, locationId, doctorId, ...saved }: Saved): Composite {
  const account = {
    account_account: saved.header,
    account_medical_scheme: scheme && convertMedicalSchemeFlattenCache(scheme),
    account_medical_dependent: saved.dependants,
    account_address: saved.addresses,
    account_phone: saved.phones,
    account_email: saved.emails,
    account_location: locationId ? { pos_id: locationId } : undefined,
    account_doctor: doctorId ? { practice_contact_id: doctorId } : undefined,
  };
  return viewedFor(account, {
    ...utils.store.sterilize('Person', convertAccountDependentToPerson(saved.person ?? {})),
    medical_scheme_dependent_code: cover?.medical_scheme_dependent_code,
    medical_scheme_dependent_main: cover?.medical_scheme_dependent_main,
    medical_scheme_dependent_membership_code: scheme?.medical_scheme_membership_code,
  });
}

/** Viewed for the first person. The ids that the server gives are not in it. */
export function compositeOfCreate(request: Create): Composite {
  return compositeOf({
    header: request.patient_new_account,
    person: request.patient_new_account_dependent?.[0],
    scheme: request.patient_new_medical_scheme,
    dependants: request.patient_new_medical_dependent,
    cover: request.patient_new_medical_dependent?.[0],
    addresses: request.patient_new_address,
    phones: request.patient_new_phone,
    emails: request.patient_new_email,
    locationId: request.patient_new_pos_id,
    doctorId: request.patient_new_practice_contact_id,
  });
}

/** The account as it was sent, with the ids that the server gave it. Without them it is read again when it opens. */
export function createdAccount(request: Create, answer: Create | null): Composite {
  const sent = compositeOfCreate(request);
  return {
    ...sent,
    account_account: {
      ...sent.account_account,
      account_id: answer?.patient_new_account?.account_id,
      account_active: true,
    },
    account_dependent: [{ ...viewedPatient(sent), person_id: answer?.patient_new_account_dependent?.[0]?.person_id }],
    account_status: { account_status_name: 'active', account_status_stringz_key: '%stringz_accountstatus_active%' },
  };
}

export function compositeOfUpdate(request: Update): Composite {
  const person = request.patient_edit_account_dependent?.[0];
  const dependants = request.patient_edit_medical_dependent;
  return compositeOf({
    header: request.patient_edit_account,
    person,
    scheme: request.patient_edit_medical_scheme_new,
    dependants,
    cover: dependants?.find((row) =>
      isSameId(row.medical_scheme_dependent_person_id, person?.account_dependent_person_id),
    ),
    addresses: request.patient_edit_address_new,
    phones: request.patient_edit_phone_new,
    emails: request.patient_edit_email_new,
    locationId: request.patient_edit_pos_id,
    doctorId: request.patient_edit_practice_contact_id,
  });
}

const REFUSALS = ['person id', 'person details', 'account code', 'membership code'] as const;
const REFUSAL_POSITION = 78;

/** What the system already has, if that is why a new account was refused. */
export const refusalIn = (error: string): (typeof REFUSALS)[number] | undefined =>
  REFUSALS.find((reason) => error.startsWith(reason, REFUSAL_POSITION));

/** What to offer in place of a reference that is taken. */
export function nextReference(taken: string): string {
  const number = /^[+-]?\d+/.exec(taken.trim())?.[0];
  return number ? String(BigInt(number) + 1n) : utils.uuid.generateTenDigUuid();
}

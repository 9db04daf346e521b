/** Who a bill goes to: its type, and what follows from the type and the patient. Data in, data out. */
import type { Data } from '../../models';
import type { DependantPerson, DependantRow, FlatMembership } from '../../models/membership/records';
import { isSameId } from '../../utils';
import { isWholeDate, today } from '../../utils/Datetime';
import type { Patient } from '../accounts/patientSelect';
import { convertMedicalDependentToPerson } from '../accounts/people';
import type { BillData } from './billInProgress';

type Type = Data<'BillType'>;

export const billTypeMedical = (): Type => ({ bill_type_id: 1, bill_type_name: 'medical' });
export const billTypePrivate = (): Type => ({ bill_type_id: 2, bill_type_name: 'account' });
export const billTypeWca = (): Type => ({ bill_type_id: 1, bill_type_name: 'wca' });

export function billTypeNamed(name: string): Type {
  if (name === 'wca') return billTypeWca();
  return name === 'medical' ? billTypeMedical() : billTypePrivate();
}

/** The id decides between a claim and a private bill, whatever the name says. */
export function nameOfType(type?: Type): 'medical' | 'wca' | 'account' {
  if (Number(type?.bill_type_id) !== 1) return 'account';
  return type?.bill_type_name === 'wca' ? 'wca' : 'medical';
}

export const isClaim = (bill: BillData): boolean => nameOfType(bill.bill_new_type) !== 'account';

export const patientOf = (bill: BillData): DependantPerson | undefined =>
  bill.bill_new_account_dependent ?? bill.bill_new_medical_dependent;

export const isCovered = ({ membership }: Patient): boolean => !!membership?.medical_scheme_plan_id;

/**
 * Without cover a bill is private, which is nobody's choice. Whoever has cover takes the type of the last such patient's
 * bill, `before`, but for an injury on duty: that is one person's.
 */
export function typeFor(before: BillData, patient: Patient): Type {
  if (!isCovered(patient)) return billTypePrivate();
  const name = before.bill_new_type ? nameOfType(before.bill_new_type) : 'medical';
  const samePerson = Number(patientOf(before)?.person_id) === Number(patient.person.person_id);
  return name === 'wca' && !samePerson ? billTypeMedical() : billTypeNamed(name);
}

/** What a stored bill keeps of its type. Its patient had no cover without a code, and then "private" was no choice. */
export function chosenType(bill: BillData): Type | undefined {
  const patient = patientOf(bill);
  return isClaim(bill) || !patient || patient.medical_scheme_dependent_code ? bill.bill_new_type : undefined;
}

/** The membership with the patient's own numbers. */
export const ownMembership = ({ person, membership }: Patient): FlatMembership => ({
  ...membership,
  medical_scheme_membership_code: person.medical_scheme_dependent_membership_code,
  medical_scheme_dependent_code: person.medical_scheme_dependent_code,
});

/** Every field that depends on patient and type, so that none is left of the ones before. */
export function payerFields(patient: Patient, type: Type): BillData {
  const { person } = patient;
  const name = nameOfType(type);
  const claimed = name !== 'account';
  return {
    bill_new_type: type,
    bill_new_account_dependent: person,
    bill_new_medical_dependent: claimed ? person : undefined,
    bill_new_medical_scheme: claimed ? ownMembership(patient) : undefined,
    bill_new_patient_employer: name === 'wca' ? person.medical_scheme_dependent_patient_employer : undefined,
  };
}

/** A stored bill with its patient's cover of today, if the patient is still among the account's people. */
export function withCoverOfToday(bill: BillData, people: readonly DependantRow[]): BillData {
  const personId = patientOf(bill)?.person_id;
  const row = people.find((one) => isSameId(one.medical_scheme_dependent_person_id, personId));
  if (!row) return bill;
  const membership = row.medical_scheme_dependent_medical_scheme;
  const patient = { person: convertMedicalDependentToPerson(row), membership };
  return { ...bill, ...payerFields(patient, typeFor(bill, patient)) };
}

/** What every search for a price is made with. */
export interface Tariff {
  medicalSchemeMedNumber?: string;
  /** The date of service lies in an earlier year. */
  oldValue?: true;
}

/** The scheme and the year whose tariff prices the bill's codes. */
export function tariffOf(bill: BillData): Tariff {
  // Of several dates the first counts. What is no date yet, as 27-12-2026, lies in no year.
  const [day = ''] = (bill.bill_new_bill_meta?.bill_meta_dos ?? '').split(',');
  return {
    medicalSchemeMedNumber: bill.bill_new_medical_scheme?.medical_scheme_med_number || undefined,
    oldValue: (isWholeDate(day) && day.slice(0, 4) < today().slice(0, 4)) || undefined,
  };
}

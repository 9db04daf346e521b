/*
 * Checks how a bill's type, payer fields and price year follow from its patient and date of
 * service. Bills are built with payerFields and then handed to typeFor or spread under a second
 * patient's fields, so the functions are tested together on plain data.
 */
import { expect, test, vi } from 'vitest';
import type { Patient } from '../accounts/patientSelect';
import { billTypeNamed, payerFields, tariffOf, typeFor } from './payer';

const employer = { patient_employer_employer: { employer_company_name: 'Mine' } };
const membership = { medical_scheme_plan_id: 3, medical_scheme_med_number: '33', medical_scheme_dependent_code: '00' };
const worker: Patient = { person: { person_id: 1, medical_scheme_dependent_patient_employer: employer }, membership };
/**
 * The person's own code 02 must win over the 00 of the shared membership.
 */
const child: Patient = { person: { person_id: 2, medical_scheme_dependent_code: '02' }, membership };
const uncovered: Patient = { person: { person_id: 3 }, membership: {} };

test.each([
  ['medical', child, 'medical'],
  ['medical', uncovered, 'account'],
  ['account', child, 'account'],
  ['wca', worker, 'wca'],
  ['wca', child, 'medical'],
  ['wca', uncovered, 'account'],
])("the worker's %s bill follows the patient who is chosen (%#)", (before, patient, after) => {
  const bill = payerFields(worker, billTypeNamed(before));
  expect(typeFor(bill, patient).bill_type_name).toBe(after);
});

test('nothing is left of the patient before', () => {
  const injury = payerFields(worker, billTypeNamed('wca'));
  expect(injury.bill_new_patient_employer).toEqual(employer);
  // Spreading works as a reset only because payerFields returns every key, with undefined where a
  // field no longer applies.
  expect({ ...injury, ...payerFields(child, billTypeNamed('medical')) }).toMatchObject({
    bill_new_patient_employer: undefined,
    bill_new_medical_scheme: { medical_scheme_dependent_code: '02' },
  });
  // toEqual ignores keys that are undefined, so the emptied claim fields need no mention.
  expect({ ...injury, ...payerFields(uncovered, billTypeNamed('account')) }).toEqual({
    bill_new_type: { bill_type_id: 2, bill_type_name: 'account' },
    bill_new_account_dependent: uncovered.person,
  });
});

test.each([
  ['2025-12-27', true],
  ['2025-12-27,2025-12-28', true],
  ['2026-01-02', undefined],
  ['27-12-2026', undefined],
  ['2025-12', undefined],
  ['', undefined],
])('the date of service "%s" asks for an earlier year\'s prices: %s', (bill_meta_dos, oldValue) => {
  // The clock is fixed in 2026, or the expected results would change with the year.
  vi.setSystemTime(new Date(2026, 5, 15));
  expect(tariffOf({ bill_new_bill_meta: { bill_meta_dos } }).oldValue).toBe(oldValue);
});

/** What the tests of accounts and memberships share. */
import type { Data } from '../../src/models';
import type { Composite } from '../../src/models/accounts/account';
import { withPrefix } from '../../src/models/fields';
import { demoPatient } from '../accounts/accounts';
import type { TestClient } from './client';
import { startTestServer } from './server';

export const NDLOVUS = '1@000101';
export const MABENAS = '2@000103';
/** A private account of three, without bills. */
export const THANDEKAS = '1@000111';
/** A scheme account of four, without bills. */
export const MANDLAS = '1@000109';

export async function startAsAdmin() {
  const server = await startTestServer();
  return { server, admin: await server.as('admin'), idOf: (name: string) => demoPatient(server.db, name).person_id };
}

export function child(person_first_name: string, more: Data<'Person'> = {}): Data<'Person'> {
  const born = { person_id_number: '2001050000000', person_dob: '2020-01-05' };
  return { person_title: 'MISS', person_first_name, person_last_name: 'Tau', ...born, ...more };
}

export const accountRow = (person: Data<'Person'>): Data<'AccountDependent'> =>
  withPrefix('account_dependent_', person);

export function schemeRow(person: Data<'Person'>, code: string, main?: boolean): Data<'MedicalSchemeDependent'> {
  return {
    ...withPrefix('medical_scheme_dependent_', person),
    medical_scheme_dependent_code: code,
    medical_scheme_dependent_main: main,
  };
}

export async function composites(client: TestClient, reference: string) {
  return (await client.get('AccountFull', { account_full_account_uuid: reference })).account_full_res ?? [];
}

/** The contact details with which the client posts a save: those that its form showed. */
export const shownContacts = (account: Composite): Data<'PatientEdit'> => ({
  patient_edit_phone: account.account_phone,
  patient_edit_email: account.account_email,
  patient_edit_address: account.account_address,
});

export async function peopleList(client: TestClient, reference: string, activeOnly?: boolean) {
  const answer = await client.get('MedicalSchemeDependentList', {
    medical_scheme_dependent_list_account_uuid: reference,
    medical_scheme_dependent_list_include_all: true,
    medical_scheme_dependent_list_active_only: activeOnly,
  });
  return answer.medical_scheme_dependent_list_result ?? [];
}

/** The account's people in a line, as "Themba 00*, Nokuthula 01, Dorah": the star marks the main member. */
export async function family(client: TestClient, reference: string): Promise<string> {
  const rows = (await peopleList(client, reference)).map((row) => {
    const name = [row.medical_scheme_dependent_person_first_name, row.medical_scheme_dependent_code].join(' ').trim();
    return row.medical_scheme_dependent_main ? `${name}*` : name;
  });
  return rows.join(', ');
}

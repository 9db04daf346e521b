/*
 * Runs the searches on the demo practice and compares the first names found, in order, so that
 * both the matches and their sorting are checked. Two tests change a row first, to get an accented
 * capital and a short account reference. The last one looks into the composites themselves.
 */
import { expect, test } from 'vitest';
import type { Data } from '../../src/models';
import type { Composite } from '../../src/models/accounts/account';
import { composites, MABENAS, startAsAdmin } from '../test/accounts';

/**
 * Gives one string such as 'Lerato,Kabelo', and an empty one if nobody was found.
 */
const names = (found: Composite[] = []) => found.map((one) => one.account_dependent?.[0]?.person_first_name).join();

test('every criterion matches parts, without case, within the practice', async () => {
  const { admin, server } = await startAsAdmin();
  // SQLite's built-in `lower` folds ASCII letters only, so the Ü shows that the search uses a
  // wider folding.
  server.db.exec("UPDATE persons SET person_last_name = 'MÜLLER' WHERE person_first_name = 'Kavitha'");
  // Each query stands with the names it must find. The one with 10 as its offset gets the tail of
  // a longer result. A lone % finds nobody, since typed words are looked up as plain text and not
  // as a pattern.
  const cases: [Data<'PatientSearch'>, string][] = [
    [{ patient_search_person_last_name: 'müller' }, 'Kavitha'],
    [{ patient_search_person_last_name: "o'CON" }, 'Megan'],
    [{ patient_search_person_full_name: 'nokuthula ndlovu' }, 'Nokuthula'],
    [{ patient_search_person_id_number: '710519' }, 'Gerhard'],
    [{ patient_search_account_file_ref: 'n-007', patient_search_person_full_name: 'aya' }, 'Ayanda'],
    [{ patient_search_dependent_membership_code: 'tw448' }, 'Solomon'],
    [{ patient_search_account_uuid: '0102' }, 'Annelie,Jacobus'],
    [{ patient_search_account_uuid: 'essop' }, 'Imraan'],
    // Two accounts have no location, and are found at each.
    [{ patient_search_location_id: 3 }, 'Imraan,Gerhard,Kavitha'],
    [{ patient_search_person_last_name: 'Sithole', patient_search_current_ctx: 10 }, 'Amahle,Ephraim,Gladys'],
    [{ patient_search_person_last_name: '%' }, ''],
    [{ patient_search_person_last_name: 'Daniels' }, ''],
  ];
  for (const [query, expected] of cases) {
    const answer = await admin.get('PatientSearch', query);
    // The query serves as the message, so that a failure tells which case it was.
    expect(names(answer.patient_search_results), JSON.stringify(query)).toBe(expected);
    // The answer repeats the fields of the query beside the results.
    expect(answer).toMatchObject(query);
  }
});

test('an equal reference comes before those that only contain it', async () => {
  const { admin, server } = await startAsAdmin();
  // A code such as 000106 contains '10' too, but only this account has it as its whole reference.
  server.db.exec("UPDATE accounts SET account_uuid = '10' WHERE account_uuid = '000107'");
  const { patient_search_results } = await admin.get('PatientSearch', { patient_search_account_uuid: '10' });
  expect(names(patient_search_results)).toMatch(/^Gerhard,Themba/);
});

test('the free search offers only covered people for a claim', async () => {
  const { admin } = await startAsAdmin();
  const search = async (account_search_type_id: number) =>
    names(
      (await admin.get('AccountSearch', { account_search_criteria: 'mabena', account_search_type_id }))
        .account_search_results,
    );
  // Dorah has no scheme entry, so the search for a claim leaves her out.
  expect(await search(1)).toBe('Lerato,Kabelo');
  expect(await search(2)).toBe('Lerato,Kabelo,Dorah');
});

test("each composite has its own person's code and main flag", async () => {
  const { admin } = await startAsAdmin();
  const all = await composites(admin, MABENAS);
  // The code and the flag stand in two places of a composite, on its first dependant and on its
  // scheme, and must agree. The third person has no code, but still a flag that is false and not
  // undefined.
  for (const part of [all.map((one) => one.account_dependent?.[0]), all.map((one) => one.account_medical_scheme)]) {
    expect(part.map((own) => [own?.medical_scheme_dependent_code, own?.medical_scheme_dependent_main])).toEqual([
      ['00', true],
      ['01', false],
      [undefined, false],
    ]);
  }
  // Even the person without cover gets the scheme, phone, location and status of the account.
  expect(all[2]).toMatchObject({
    account_account: { account_uuid: MABENAS, account_active: true },
    account_medical_scheme: { medical_scheme_admin: 'Marula Medical Aid', medical_scheme_med_number: '1504' },
    account_phone: [{ phone_number: '0725550333' }],
    account_location: { pos_location: 'Mamelodi Clinic' },
    account_status: { account_status_name: 'active' },
  });
});

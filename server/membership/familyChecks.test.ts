/*
 * Follows a family check from its request to the moment its merged list goes back onto the
 * account. Time is faked, so a test can stand one second before an answer falls due and then
 * exactly at that point. The setUp function makes one check and returns two closures over it:
 * resultAfter moves the clock and reads the check, and publish sends dependants back under its id.
 */
import { expect, onTestFinished, test, vi } from 'vitest';
import type { MergedDependant } from '../../src/models/membership/familyCheck';
import { family, MABENAS, NDLOVUS, peopleList, startAsAdmin } from '../test/accounts';

async function setUp(account_uuid: string) {
  const { admin, idOf } = await startAsAdmin();
  // Only Date is faked. Timers stay real, so whatever a request waits for can still finish while
  // the clock stands still.
  vi.useFakeTimers({ toFake: ['Date'] });
  onTestFinished(() => void vi.useRealTimers());
  const account = { account_account: { account_uuid } };
  const check = await admin.post('FamilyCheckNew', { family_check_new_account: account });
  return {
    admin,
    idOf,
    resultAfter(seconds: number) {
      // The steps add up, because the faked Date.now() returns the time set last: 2 seconds and
      // then 1 reach the due time of 3.
      vi.setSystemTime(Date.now() + seconds * 1000);
      return admin.get('FamilyCheck', { family_check_uuid: check.family_check_new_res_uuid });
    },
    publish: (family_check_edit_dependent: MergedDependant[]) =>
      admin.post('FamilyCheckEdit', {
        family_check_edit_account: account,
        family_check_edit_family_check_id: check.family_check_new_id,
        family_check_edit_dependent,
      }),
  };
}

test.each([
  [NDLOVUS, 3, 'Processed', 4, 0],
  [MABENAS, 3, 'Rejected', 0, 1],
  ['1@000102', 60, 'Processed', 2, 0],
])('%s is answered after %i seconds: %s', async (reference, seconds, result, found, warnings) => {
  const { admin, resultAfter } = await setUp(reference);
  expect(await resultAfter(seconds - 1)).toMatchObject({ Claim_result: '', family_check_deps: [] });
  const answer = await resultAfter(1);
  expect([answer.Claim_result, answer.family_check_deps?.length, answer.Warning?.length]).toEqual([
    result,
    found,
    warnings,
  ]);
  const history = await admin.get('FamilyCheckList', { family_check_list_account_uuid: reference });
  expect(history.family_check_list_result).toMatchObject([
    { Claim_result: result, response_items: answer.family_check_deps },
  ]);
});

test('publishing adds, replaces under the same id and moves the main member, or else changes nothing', async () => {
  const { admin, idOf, resultAfter, publish } = await setUp(NDLOVUS);
  const [, , foundAyanda, sibusiso] = (await resultAfter(3)).family_check_deps ?? [];
  const [themba, nokuthula] = await peopleList(admin, NDLOVUS);
  const ayandaId = idOf('Ayanda');
  const imported = { ...sibusiso, family_check_import: true };
  const replacing = { ...foundAyanda, medical_scheme_dependent_person_first_name: 'Aya', family_check_import: true };

  // Ayanda already holds 02, so the two would share a code.
  await expect(publish([{ ...imported, medical_scheme_dependent_code: '02' }])).rejects.toThrow('same dependant code');
  // The first row is sound and comes before the refused one, so the unchanged family below shows
  // that a refusal undoes the earlier rows too.
  await expect(publish([imported, { ...replacing, family_check_update_person_id: idOf('Imraan') }])).rejects.toThrow(
    '404',
  );
  expect(await family(admin, NDLOVUS)).toBe('Themba 00*, Nokuthula 01, Ayanda 02');

  // Themba takes 01 while Nokuthula still holds it. The swap passes only because the codes are
  // judged after the last row.
  await publish([
    { ...themba, medical_scheme_dependent_main: false, medical_scheme_dependent_code: '01' },
    { ...nokuthula, medical_scheme_dependent_main: true, medical_scheme_dependent_code: '00' },
    imported,
    { ...replacing, family_check_update_person_id: ayandaId },
  ]);
  expect(await family(admin, NDLOVUS)).toBe('Themba 01, Nokuthula 00*, Aya 02, Sibusiso 03');
  expect(idOf('Aya')).toBe(ayandaId);
});

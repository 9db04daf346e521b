/*
 * These tests send requests as an administrator and then read the people back, so they check the
 * handlers together with the rules for cover and for removing people. The family helper sums an
 * account up in one string, with each covered person's code and a star at the main member. Within
 * a test the order of steps matters, since later expectations build on what earlier requests
 * changed.
 */
import { expect, test } from 'vitest';
import {
  accountRow,
  child,
  family,
  MABENAS,
  MANDLAS,
  NDLOVUS,
  peopleList,
  schemeRow,
  startAsAdmin,
  THANDEKAS,
} from '../test/accounts';

test("only a covered person's row has the membership, with the person's own code", async () => {
  const { admin } = await startAsAdmin();
  const rows = await peopleList(admin, MABENAS);
  expect(rows[1]?.medical_scheme_dependent_medical_scheme).toMatchObject({
    medical_scheme_plan: 'Marula Classic',
    medical_scheme_dependent_code: '01',
  });
  // Looks at the keys, not the values: an uncovered person's row must not even carry these fields
  // empty.
  expect(Object.keys(rows[2] ?? {}).join()).not.toMatch(/dependent_(id|code|medical_scheme|membership_code)/);
});

test.each(['forwards', 'backwards'])('the requests of one save may arrive %s', async (order) => {
  const { admin, idOf } = await startAsAdmin();
  const [lerato, kabelo] = await peopleList(admin, MABENAS);
  // Dorah already exists, so her row carries a person_id and updates her. Ann's row has none and
  // adds a person.
  const dorah = child('Dorah', { person_id: idOf('Dorah') });
  // Returns a function, so that nothing is sent until the loop below has settled the order.
  const add = (row: ReturnType<typeof schemeRow>) => () =>
    admin.post('MedicalSchemeDependentNew', {
      medical_scheme_dependent_new_account_uuid: MABENAS,
      medical_scheme_dependent_new_medical_scheme_dependent: [row],
    });
  // Forwards, Ann asks for 01 while Kabelo still has it. Backwards, Lerato's row gives up the main
  // member's flag before Dorah's claims it, and Lerato must keep it until then.
  const requests = [
    add(schemeRow(dorah, '00', true)),
    add(schemeRow(child('Ann'), '01')),
    () =>
      admin.post('MedicalSchemeDependentEdit', {
        medical_scheme_dependent_edit_account_uuid: MABENAS,
        medical_scheme_dependent_edit_medical_scheme_dependent: [
          { ...lerato, medical_scheme_dependent_code: '02', medical_scheme_dependent_main: false },
          { ...kabelo, medical_scheme_dependent_code: '03', medical_scheme_dependent_person_first_name: 'Kabza' },
        ],
      }),
    () =>
      admin.post('AccountDependentEdit', {
        account_dependent_edit_account_uuid: MABENAS,
        account_dependent_edit_account_dependent: [{ ...accountRow(dorah), account_dependent_active: false }],
      }),
  ];
  for (const request of order === 'forwards' ? requests : requests.reverse()) {
    await request();
    // Checked after every request, not just at the end: there must be one main member at each step
    // between.
    expect((await family(admin, MABENAS)).match(/\*/g)).toHaveLength(1);
  }
  expect(await family(admin, MABENAS)).toBe('Lerato 02, Kabza 03, Dorah 00*, Ann 01');
});

test('a person is added to a private account once', async () => {
  const { admin } = await startAsAdmin();
  const add = () =>
    admin.post('AccountDependentNew', {
      account_dependent_new_account_uuid: THANDEKAS,
      account_dependent_new_account_dependent: [accountRow(child('Ann'))],
    });
  await add();
  await expect(add()).rejects.toThrow('409');
  const { account_dependent_list_result: rows } = await admin.get('AccountDependentList', {
    account_dependent_list_account_uuid: THANDEKAS,
  });
  expect(rows?.map((row) => row.account_dependent_person_first_name)).toEqual(['Thandeka', 'Lwazi', 'Amahle', 'Ann']);
});

test('a removal takes a person off, but not the main member, the last one or one with bills', async () => {
  const { admin, idOf } = await startAsAdmin();
  // Reads the list afresh for each call, so a position means the row as it stands after earlier
  // removals.
  const removeDependant = async (reference: string, position: number) =>
    admin.post('MedicalSchemeDependentEdit', {
      medical_scheme_dependent_edit_id: (await peopleList(admin, reference))[position]?.medical_scheme_dependent_id,
      medical_scheme_dependent_edit_active: false,
    });
  const removePerson = (name: string) =>
    admin.post('AccountDependentEdit', {
      account_dependent_edit_id: idOf(name),
      account_dependent_edit_active: false,
    });

  await expect(removeDependant(MANDLAS, 0)).rejects.toThrow('main member');
  await expect(removeDependant(NDLOVUS, 1)).rejects.toThrow('has bills');
  // The codes of those who stay are not closed up: 01 is gone, and 02 and 03 remain.
  await removeDependant(MANDLAS, 1);
  expect(await family(admin, MANDLAS)).toBe('Mandla 00*, Sizwe 02, Nandi 03');
  // Has to succeed first: it leaves Gladys alone on the account, which is why her own removal is
  // then refused.
  await removePerson('Ephraim');
  await expect(removePerson('Gladys')).rejects.toThrow('only person');
});

/*
 * Creates and edits accounts as an administrator through the same requests that the details form
 * sends, then reads the result back. Most edits go through one helper, which first fetches the
 * account and posts it as shown, so a test names just what it changes. That matters because the
 * server compares the shown values with the stored ones and refuses the update if they differ. The
 * tests each start their own server, so changes do not carry over between them.
 */
import { expect, test } from 'vitest';
import type { Data } from '../../src/models';
import {
  accountRow,
  child,
  composites,
  family,
  NDLOVUS,
  schemeRow,
  shownContacts,
  startAsAdmin,
  THANDEKAS,
} from '../test/accounts';
import type { TestClient } from '../test/client';

/**
 * The nested shape in which a new membership is posted. Plan 1 is the default, and a test passes
 * another plan to have it refused.
 */
const scheme = (medical_scheme_membership_code: string, medical_scheme_plan_id = 1) => ({
  medical_scheme_admin: { medical_scheme_admin_id: 1 },
  medical_scheme_plan: { medical_scheme_plan_id },
  medical_scheme_membership_code,
});

const twins = [child('Ann'), child('Bea')] as const;

/**
 * The scheme rows are in the opposite order to the people, so the server has to pair them by their
 * details and not by position. It should give Ann 01 and Bea 00 as main member.
 */
const newAccount: Data<'PatientNew'> = {
  patient_new_account: { account_uuid: '1@000200' },
  patient_new_pos_id: 1,
  patient_new_account_dependent: twins.map(accountRow),
  patient_new_medical_scheme: scheme('777'),
  patient_new_medical_dependent: [schemeRow(twins[1], '00', true), schemeRow(twins[0], '01')],
  patient_new_phone: [{ phone_description: 'Cell', phone_number: '0825550000' }],
};

/** Saves the details form of the account's first person as it stands, but for the changes. */
async function edit(client: TestClient, reference: string, changes: Data<'PatientEdit'>) {
  // Fetched anew on each call, so the shown values agree with the stored ones unless the changes
  // say otherwise. The changes are spread last and therefore win.
  const [account = {}] = await composites(client, reference);
  return client.post('PatientEdit', {
    patient_edit_account: account.account_account,
    patient_edit_account_dependent: account.account_dependent?.map(accountRow),
    patient_edit_account_dependent_orrig: account.account_dependent,
    ...shownContacts(account),
    ...changes,
  });
}

// Besides the stored data, the ids in the answer are compared with those read back.
test('a new account is stored whole, twins and all, and the next reference follows it', async () => {
  const { admin } = await startAsAdmin();
  const answer = await admin.post('PatientNew', newAccount);
  expect(await family(admin, '1@000200')).toBe('Ann 01, Bea 00*');
  expect((await composites(admin, '1@000200'))[0]).toMatchObject({
    account_account: { account_id: answer.patient_new_account?.account_id },
    account_dependent: [{ person_id: answer.patient_new_account_dependent?.[0]?.person_id }],
    account_medical_scheme: { medical_scheme_plan: 'Baobab Core', medical_scheme_membership_code: '777' },
    account_phone: [{ phone_number: '0825550000' }],
  });
  // The code of 1@000200 without its location is 200, so the next is 201, padded to six digits.
  expect((await admin.get('AccountRef')).account_ref_id).toBe('000201');
});

test('a refused account leaves nothing behind, and a duplicate has its reason at position 61', async () => {
  const { admin, server } = await startAsAdmin();
  // Replaces both twins by one person, so that the refusal can come from that person alone.
  const only = (person: Data<'Person'>) => ({ patient_new_account_dependent: [accountRow(person)] });
  // The first name is in small letters, yet the person must still count as the Ayanda who is
  // stored.
  const ayanda = child('ayanda', { person_last_name: 'Ndlovu', person_dob: '2015-02-17' });
  // Exactly 61 characters have to stand between the status with its space and the reason, which
  // ends the message with a full stop. Rewording the start of the refusal breaks this.
  const duplicate = (reason: string) => new RegExp(`^409 .{61}${reason}\\.$`);
  // Each change is laid over the valid new account, so a case has one thing wrong. Setting the
  // scheme to undefined leaves its dependants in place, which is what makes that case fail.
  const cases: [Data<'PatientNew'>, string | RegExp][] = [
    [{ patient_new_account: { account_uuid: NDLOVUS } }, duplicate('account code')],
    [only(child('Ann', { person_id_number: '1502170211084' })), duplicate('person id')],
    [only(ayanda), duplicate('person details')],
    [{ patient_new_medical_scheme: scheme('902114736') }, duplicate('membership code')],
    [{ patient_new_medical_scheme: scheme('777', 4) }, 'no such plan'],
    [{ patient_new_medical_scheme: undefined }, 'no scheme membership'],
    [{ patient_new_medical_dependent: [schemeRow(twins[0], '00')] }, 'needs a main member'],
    [{ patient_new_medical_dependent: twins.map((twin) => schemeRow(twin, '00', true)) }, 'same dependant code'],
    [{ patient_new_pos_id: 4 }, 'no such location'],
    [{ patient_new_practice_contact_id: 2 }, 'no such doctor'],
    [{ patient_new_email: [{ email_description: 'Primary' }] }, 'incomplete'],
  ];
  // One after another on the same server, so anything left by a refused request would be there for
  // the next.
  for (const [change, refusal] of cases)
    await expect(admin.post('PatientNew', { ...newAccount, ...change })).rejects.toThrow(refusal);
  // The incomplete e-mail is refused after the people have been added, so finding nobody here
  // shows that the earlier steps were undone too.
  expect(server.db.prepare("SELECT * FROM persons WHERE person_last_name = 'Tau'").all()).toEqual([]);
});

test("neither staff nor another practice's patient is a duplicate", async () => {
  const { admin } = await startAsAdmin();
  // Each id number serves as the first name as well, which keeps the two people apart.
  const people = ['8609220456081', '8902110581088'].map((id) => accountRow(child(id, { person_id_number: id })));
  // No location is given, so the reference is stored as plain A1, with no number and @ in front.
  await admin.post('PatientNew', {
    patient_new_account: { account_uuid: 'A1' },
    patient_new_account_dependent: people,
  });
  expect(await composites(admin, 'A1')).toHaveLength(2);
});

test('an update replaces the lists, empties those it lacks, and renames the reference by the location', async () => {
  const { admin } = await startAsAdmin();
  // The helper posts the contacts as shown, but just the phones have a new list. The e-mail
  // addresses have none, so they must end up empty, while the membership, which is not mentioned,
  // stays.
  await edit(admin, NDLOVUS, {
    patient_edit_pos_id: 2,
    patient_edit_practice_contact_id: 1,
    patient_edit_phone_new: [{ phone_description: 'Work', phone_number: '0115550000' }],
  });
  expect((await composites(admin, '2@000101'))[0]).toMatchObject({
    account_phone: [{ phone_number: '0115550000' }],
    account_email: [],
    account_doctor: { practice_contact_id: 1 },
    account_medical_scheme: { medical_scheme_membership_code: '902114736' },
  });
  // The account moved from 1@000101 to 2@000101, so the old reference finds nothing.
  await expect(composites(admin, NDLOVUS)).rejects.toThrow('404');

  // The old reference is free again and a new account takes it. Moving that one to location 2
  // would make it 2@000101 as well, which is refused.
  await admin.post('PatientNew', { ...newAccount, patient_new_account: { account_uuid: NDLOVUS } });
  await expect(edit(admin, NDLOVUS, { patient_edit_pos_id: 2 })).rejects.toThrow('the same account code.');
});

test('a scheme is added with the codes of the dialog and the name of the form, and removed again', async () => {
  const { admin, idOf } = await startAsAdmin();
  const row = (name: string, code: string, main?: boolean) =>
    schemeRow(child(name, { person_id: idOf(name) }), code, main);
  // These rows carry the name Thandeka while the form renames her to Thandi. The result must have
  // the code from here and the name from the form.
  const dependants = [row('Thandeka', '01'), row('Lwazi', '00', true), row('Amahle', '02')];
  await edit(admin, THANDEKAS, {
    patient_edit_account_dependent: [accountRow(child('Thandi', { person_id: idOf('Thandeka') }))],
    patient_edit_medical_scheme_new: scheme('777'),
    patient_edit_medical_dependent: dependants,
  });
  expect(await family(admin, THANDEKAS)).toBe('Thandi 01, Lwazi 00*, Amahle 02');
  expect(await admin.get('MedicalScheme', { medical_scheme_account_uuid: THANDEKAS })).toMatchObject(scheme('777'));

  // Amahle has 02 already, so the clash is with stored cover and not within the posted rows.
  await expect(edit(admin, THANDEKAS, { patient_edit_medical_dependent: [row('Thandi', '02')] })).rejects.toThrow(
    'same dependant code',
  );
  // The membership as the form showed it, in the flat shape. Posting it without a new one tells
  // the server to remove it, and the codes of all three people go with it.
  const drawn = { medical_scheme_plan_id: 1, medical_scheme_membership_code: '777' };
  await edit(admin, THANDEKAS, { patient_edit_medical_scheme: drawn });
  expect(await family(admin, THANDEKAS)).toBe('Thandi, Lwazi, Amahle');
});

// Each case falsifies one part of what the form claims to have shown, as if it had been opened
// before a colleague's change. The first column is the word by which the refusal names that part.
test.each<[string, Data<'PatientEdit'>]>([
  ['phone numbers', { patient_edit_phone: [] }],
  ['e-mail addresses', { patient_edit_email: [{ email_description: 'Primary', email_address: 'old@example.com' }] }],
  ['addresses', { patient_edit_address: [] }],
  [
    'medical scheme',
    { patient_edit_medical_scheme: { medical_scheme_plan_id: 1, medical_scheme_membership_code: '1' } },
  ],
  ['person', { patient_edit_account_dependent_orrig: [child('Themba')] }],
  ['location', { patient_edit_account: { account_id: 1, account_uuid: '2@000101' } }],
])('an update of an account whose %s had changed before is refused', async (part, earlier) => {
  const { admin } = await startAsAdmin();
  await expect(edit(admin, NDLOVUS, earlier)).rejects.toThrow(`account's ${part} since`);
});

test("an update does not undo a colleague's new dependant code", async () => {
  const { admin } = await startAsAdmin();
  const [account = {}] = await composites(admin, NDLOVUS);
  // The form claims to have shown code 07, which is not what is stored, though the person's own
  // details agree.
  const earlier = { ...account.account_dependent?.[0], medical_scheme_dependent_code: '07' };
  await expect(edit(admin, NDLOVUS, { patient_edit_account_dependent_orrig: [earlier] })).rejects.toThrow(
    'person since',
  );
});

test("an update does not reach another account's person", async () => {
  const { admin, idOf } = await startAsAdmin();
  // Lwazi belongs to the other account. His id is tried in the list of people and in the scheme
  // rows, since the server handles these by separate paths.
  const stranger = child('Ann', { person_id: idOf('Lwazi') });
  await expect(edit(admin, NDLOVUS, { patient_edit_account_dependent: [accountRow(stranger)] })).rejects.toThrow('404');
  await expect(edit(admin, NDLOVUS, { patient_edit_medical_dependent: [schemeRow(stranger, '07')] })).rejects.toThrow(
    '404',
  );
});

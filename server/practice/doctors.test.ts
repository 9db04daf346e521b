/*
 * Checks a practice's doctor contacts and the search of the doctor register. The helpers go
 * through the same requests as the dashboard, and each test that needs a server starts its own.
 * Contacts are told apart by their numbers, so several tests vary the number, the surname or the
 * type of one made-up doctor.
 */
import { expect, test } from 'vitest';
import type { Data } from '../../src/models';
import { doctorRegister } from '../seed/doctorRegister';
import type { TestClient } from '../test/client';
import { startTestServer } from '../test/server';

const zulu = {
  practice_doctor_first_name: 'Nandi',
  practice_doctor_last_name: 'Zulu',
  practice_number: '0012345',
  practice_hpcsa_number: 'MP1',
};

/**
 * Without a type this gives all contacts in the form of a practice; with one it gives contact
 * records, whose fields have other names.
 */
const contactsOf = async (client: TestClient, practice_contact_type?: string) =>
  (await client.get('PracticeContact', { practice_contact_type })).practice_contact_result ?? [];
const attendingOf = async (client: TestClient) =>
  (await contactsOf(client, 'attending')).map((contact) => contact.practice_contact_doctor_last_name);
const add = (client: TestClient, doctor: Data<'Practice'>, practice_contact_new_type?: string) =>
  client.post('PracticeContactNew', { practice_contact_new_practice_new: doctor, practice_contact_new_type });
/**
 * The practice_id in a listed doctor is the id of the contact, so it can be posted back as such.
 */
const remove = (client: TestClient, contact?: Data<'Practice'>) =>
  client.post('PracticeContact', { practice_contact_id: contact?.practice_id, practice_contact_active: false });

test('a doctor posted several times is one contact, which stays attending once it is', async () => {
  const client = await (await startTestServer()).as('reception');
  await add(client, zulu);
  expect(await attendingOf(client)).not.toContain('Zulu');
  // Without its leading zeros the number still means the same doctor, who now becomes attending.
  await add(client, { ...zulu, practice_number: '12345' }, 'attending');
  // Posted under the other field and without a type, which must not take the attending mark away.
  await client.post('PracticeContactNew', { practice_contact_new_practice: zulu });

  expect(await attendingOf(client)).toEqual(['Mokoena', 'van der Merwe', 'Moosa', 'Zulu']);
  expect((await contactsOf(client)).filter((doctor) => doctor.practice_name === 'Dr Nandi Zulu')).toHaveLength(1);
  // The same numbers with another surname are a conflict, not a new contact or a renaming.
  await expect(add(client, { ...zulu, practice_doctor_last_name: 'Cele' })).rejects.toThrow('belong to Dr Nandi Zulu');
});

test("the practice's own doctor stays; others can be removed", async () => {
  const client = await (await startTestServer()).as('admin');
  // The practice's own doctor is seeded ahead of the colleagues and so comes first.
  const [own, colleague] = await contactsOf(client);

  await expect(remove(client, own)).rejects.toThrow('422');
  await expect(remove(client, { practice_id: '0999' })).rejects.toThrow('404');
  expect(await attendingOf(client)).toEqual(['Mokoena', 'van der Merwe', 'Moosa']);
  await remove(client, colleague);
  expect(await attendingOf(client)).toEqual(['Mokoena', 'Moosa']);
});

test('a doctor who is incomplete, or has a wrong number or type, is refused', async () => {
  const client = await (await startTestServer()).as('admin');
  // A blank MP number, eight digits where seven are the limit, and a letter among the digits.
  for (const fault of [{ practice_hpcsa_number: ' ' }, { practice_number: '12345678' }, { practice_number: '0a1' }]) {
    await expect(add(client, { ...zulu, ...fault })).rejects.toThrow('422');
  }
  await expect(add(client, zulu, 'other')).rejects.toThrow('422');
});

test('the search finds the doctors that meet all its criteria', async () => {
  const client = await (await startTestServer()).as('reception');
  // Words match in any order, whatever their case, accents or punctuation; several criteria must
  // all hold; and a percent sign is an ordinary character that no doctor's text contains.
  const cases: [Data<'PracticeSearch'>, string[]][] = [
    [{ practice_search_doctor_name: 'Dr. roux, RENEE' }, ['Dr Renée le Roux']],
    [{ practice_search_criteria: 'mp0398264' }, ['Dr Bongani Sithole']],
    [{ practice_search_doctor_name: 'mokoena', practice_search_practice_number: '142857' }, ['Dr Thandiwe Mokoena']],
    [{ practice_search_criteria: '%' }, []],
  ];
  for (const [search, names] of cases) {
    const { practice_search_results } = await client.get('PracticeSearch', search);
    expect(practice_search_results?.map((doctor) => doctor.practice_name)).toEqual(names);
  }
});

test('no two doctors of the register share a practice number, by which the picker tells them apart', () => {
  // A set drops duplicates, so equal sizes mean that every number is unique.
  expect(new Set(doctorRegister.map((doctor) => doctor.practice_number)).size).toBe(doctorRegister.length);
});

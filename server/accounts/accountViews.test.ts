/*
 * Tests the list of recent openings by posting some as one practice and reading the lists back.
 * Both tests call `setUp` for a server and its clients, and give people by first name, which
 * `demoPatient` turns into ids from that server's database.
 */
import { expect, test } from 'vitest';
import type { TestClient } from '../test/client';
import { startTestServer } from '../test/server';
import { demoPatient } from './accounts';

const recent = async (client: TestClient) => (await client.get('AccountViewList')).account_view_list_result ?? [];

async function setUp() {
  const server = await startTestServer();
  const open = (client: TestClient, reference: string, name: string) =>
    client.post('AccountViewNew', {
      account_view_new_account_uuid: reference,
      account_view_new_person_id: demoPatient(server.db, name).person_id,
    });
  return { open, admin: await server.as('admin'), dentist: await server.as('otherPractice') };
}

test("the latest opening comes first, once for each person, in the practice's own list", async () => {
  const { open, admin, dentist } = await setUp();
  for (const name of ['Nokuthula', 'Ayanda', 'Nokuthula']) await open(admin, '1@000101', name);
  const rows = await recent(admin);
  // Nokuthula's second opening moves her up instead of adding a row. Ayanda's replaces her seeded
  // one, so the next seeded opening, Megan's, is third.
  expect(rows.slice(0, 3).map((row) => row.person_first_name)).toEqual(['Nokuthula', 'Ayanda', 'Megan']);
  expect(rows[0]).toMatchObject({ account_uuid: '1@000101', account_view_name: 'T Ndlovu', account_active: true });
  expect((await recent(dentist)).map((row) => row.person_first_name)).toEqual(['Shireen', 'Luca']);
});

test("another account's person is not recorded", async () => {
  const { open, admin } = await setUp();
  // The account itself exists, so it is `placeOf` that refuses: Imraan belongs to a different one.
  await expect(open(admin, '1@000101', 'Imraan')).rejects.toThrow('404 There is no such person');
});

/*
 * Checks that locations can be added and removed but not renamed, and which names are refused.
 */
import { expect, test } from 'vitest';
import type { TestClient } from '../test/client';
import { startTestServer } from '../test/server';

const namesOf = async (client: TestClient) => (await client.get('Pos')).pos_result?.map((pos) => pos.pos_location);
const add = (client: TestClient, pos_location: string) => client.post('PosNew', { pos_new_pos: { pos_location } });

test('a location is added and removed, never renamed, and its name is then free again', async () => {
  const own = await (await startTestServer()).as('reception');
  const pos_id = (await add(own, ' annex ')).pos_new_pos?.pos_id;

  // The post lacks pos_active, the only change it can make, so the new name is refused rather than
  // ignored.
  await expect(own.post('Pos', { pos_id, pos_location: 'Renamed' })).rejects.toThrow('422');
  // The stored name has lost its spaces, and 'annex' sorts first because case is ignored; by
  // character code it would come last.
  expect(await namesOf(own)).toEqual(['annex', 'Brooklyn Rooms', 'Mamelodi Clinic', 'Moreleta Day Hospital']);

  await own.post('Pos', { pos_id, pos_active: false });
  expect(await namesOf(own)).not.toContain('annex');
  // Differs from the removed name only in case, so it would be refused if removed locations still
  // counted.
  await add(own, 'Annex');
});

test('a name that is empty, too long or taken is refused', async () => {
  const client = await (await startTestServer()).as('admin');
  await expect(add(client, '  ')).rejects.toThrow("422 The location's name is required.");
  await expect(add(client, 'x'.repeat(101))).rejects.toThrow('422');
  await expect(add(client, 'brooklyn ROOMS')).rejects.toThrow('409');
  expect(await namesOf(client)).toHaveLength(3);
});

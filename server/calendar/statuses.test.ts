/*
 * Tests the list of appointment statuses through requests: what is added shows up in both lists,
 * what is removed goes, and bad input is refused.
 */
import { expect, test } from 'vitest';
import type { TestClient } from '../test/client';
import { startTestServer } from '../test/server';

const add = (client: TestClient, schedule_status_name: string, schedule_status_colour?: string) =>
  client.post('ScheduleStatusNew', {
    schedule_status_new_schedule_status: { schedule_status_name, schedule_status_colour },
  });

test('a status is in both lists until it is removed', async () => {
  const own = await (await startTestServer()).as('reception');
  const status = (await add(own, 'Late', '#fdba74')).schedule_status_new_schedule_status;
  const removal = { schedule_status_id: status?.schedule_status_id, schedule_status_active: false };

  // The status is compared whole, so the answer to adding it must have the same fields as an entry
  // of the lists.
  expect((await own.get('ScheduleStatusList')).schedule_status_list_result).toContainEqual(status);
  expect((await own.get('ScheduleStatus')).schedule_status_result).toContainEqual(status);
  await own.post('ScheduleStatus', removal);
  expect((await own.get('ScheduleStatus')).schedule_status_result).not.toContainEqual(status);
});

test('a status without a real colour or a name of its own is refused', async () => {
  const client = await (await startTestServer()).as('admin');
  await expect(add(client, 'Late')).rejects.toThrow('422');
  // The colour must be refused as a whole if anything follows it, and not be cut down to its valid
  // start.
  await expect(add(client, 'Late', '#fff; position: fixed')).rejects.toThrow('422');
  await expect(add(client, ' ', '#ffffff')).rejects.toThrow('422');
  // The practice already has 'Arrived' from the seed, so this shows that upper and lower case do
  // not make names differ.
  await expect(add(client, 'arrived', '#ffffff')).rejects.toThrow('409');
});

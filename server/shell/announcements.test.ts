/*
 * Checks over HTTP which announcement a user is given, and when. Rows go straight into the
 * database, and the answers are read through signed-in browsers.
 */
import { expect, test } from 'vitest';
import { day, daysAgo } from '../frame/clock';
import { insert } from '../frame/database';
import { startTestServer } from '../test/server';
import { demoUserId } from './users';

/**
 * Each row is spread last, so it overrides the defaults: the administrator's, starting today,
 * titled 'Not due'. That title would show up if a row that should stay hidden were delivered.
 */
async function withAnnouncements(...rows: Parameters<typeof insert>[2][]) {
  const server = await startTestServer();
  const user_id = demoUserId(server.db, 'admin');
  for (const row of rows) insert(server.db, 'announcements', { user_id, title: 'Not due', start_date: day(), ...row });
  return { server, user_id, admin: await server.as('admin') };
}

test('a one-off comes once, before a repeating one; what is not due never comes', async () => {
  const { admin } = await withAnnouncements(
    { title: 'Once', end_date: day() },
    { title: 'Again', repeats: true },
    { start_date: day(daysAgo(-2)) },
    { start_date: day(daysAgo(9)), end_date: day(daysAgo(2)) },
    { active: false },
    { pop_up_type: 'schedule' },
  );
  // Each call changes state, since delivering a one-off spends it. Hence 'Once' comes first and
  // 'Again' from then on.
  const next = async () => (await admin.get('Notification')).notification_title;
  expect([await next(), await next(), await next()]).toEqual(['Once', 'Again', 'Again']);
});

test('a pop-up goes to its own user, for its own type', async () => {
  const { server, user_id, admin } = await withAnnouncements({ title: 'Mine', pop_up_type: 'schedule' }, {});
  const reception = await server.as('reception');
  const query = { pop_up_type: 'schedule' };
  await expect(reception.get('PopUp', { ...query, pop_up_user_id: user_id })).rejects.toThrow(/^403/);
  expect(await reception.get('PopUp', query)).toEqual({});
  // With no type given, the handler looks for an empty one, which matches neither 'schedule' nor
  // the second row's null.
  expect(await admin.get('PopUp')).toEqual({});
  expect(await admin.get('PopUp', query)).toMatchObject({ pop_up_title: 'Mine' });
});

/*
 * Reports one error as a visitor and one as a logged-in user, then looks for both in the table
 * itself, since the server offers no way to read them.
 */
import { expect, test } from 'vitest';
import { demoUserId } from '../shell/users';
import { startTestServer } from '../test/server';

test('errors are kept with or without a login, and are not handed out', async () => {
  const server = await startTestServer();
  const admin = await server.as('admin');
  await server.visitor().post('Error', { error_error: 'before' });
  await admin.post('Error', { error_error: 'after' });
  expect(server.db.prepare('SELECT error_error, user_id FROM error_reports').raw().all()).toEqual([
    ['before', null],
    ['after', demoUserId(server.db, 'admin')],
  ]);
  await expect(admin.get('Error')).rejects.toThrow(/^405/);
});

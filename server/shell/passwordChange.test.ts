/*
 * Changes a password through the server and looks at the effect on logins and sessions. The first
 * test follows an accepted password, the second a row of rejected ones that must leave the old
 * password working.
 */
import { expect, test } from 'vitest';
import { startTestServer } from '../test/server';

test("a new password replaces the old one, and ends that user's other sessions and nobody else's", async () => {
  const server = await startTestServer();
  const [here, elsewhere, colleague] = [
    await server.as('reception'),
    await server.as('reception'),
    await server.as('admin'),
  ];

  expect(await here.post('PasswordEdit', { password_edit_password: 'fynbos42' })).toEqual({});

  await expect(elsewhere.get('Employee')).rejects.toThrow('401');
  await here.get('Employee');
  await colleague.get('Employee');
  expect(await server.visitor().login('reception')).toEqual({});
  expect(await server.visitor().login('reception', 'fynbos42')).toHaveProperty('user_id');
  expect(await server.visitor().login('admin')).toHaveProperty('user_id');
  // Searches the bytes of the whole database, so the plain password may not stand in any table.
  expect(server.db.serialize().includes('fynbos42')).toBe(false);
});

test('a password that breaks the rule changes nothing', async () => {
  const server = await startTestServer();
  const user = await server.as('reception');
  // "ab12" followed by four blanks is long enough as typed, but has only four characters once
  // trimmed.
  for (const password_edit_password of [undefined, 'ab12', 'ab12    ', 'fynbosss', '12345678']) {
    await expect(user.post('PasswordEdit', { password_edit_password })).rejects.toThrow('400 A password needs');
  }
  expect(await server.visitor().login('reception')).toHaveProperty('user_id');
});

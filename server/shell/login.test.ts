/*
 * Follows a session through its whole life against a real test server: login, the requests that
 * complete it, log-out, replacement and expiry. Browsers made by the helper carry their own
 * cookie, so several sessions can be compared side by side, while direct database access serves to
 * inspect what was stored or to force a state.
 */
import { expect, test } from 'vitest';
import { controllersToCheckView, isGranted } from '../../src/models/shell/privileges';
import { demoLogins } from '../seed/logins';
import { GENERAL_PRACTICE } from '../seed/practices';
import { startTestServer } from '../test/server';
import { demoUserId } from './users';

test('a login answers the user, sets a guarded cookie, is logged, and stores no secret in the clear', async () => {
  const { visitor, db } = await startTestServer({ demoPassword: 'open sesame 1' });
  const browser = visitor();
  const body = new URLSearchParams({ login_practice_number: demoLogins.admin, login_password: 'open sesame 1' });
  // Uses the plain fetch because the response's headers are examined further down, not just its
  // body.
  const response = await browser.fetch('api/Login', { method: 'POST', body });

  const user_id = demoUserId(db, 'admin');
  expect(await response.json()).toEqual({
    user_id,
    user_practice_number: demoLogins.admin,
    user_timestamp: expect.stringMatching(/^\d{4}-\d\d-\d\dT\d\d:\d\d:\d\d$/),
    user_active: true,
    user_admin: true,
  });
  expect(response.headers.get('set-cookie')).toMatch(/=[\w-]{43}; Path=\/; HttpOnly; SameSite=Strict$/);
  expect(db.prepare('SELECT practice_id FROM login_log ORDER BY login_log_id DESC').pluck().get()).toBe(
    GENERAL_PRACTICE,
  );

  // The whole database as bytes, so the searches below cover every table at once. The cookie's
  // last 43 characters are the token matched above.
  const stored = db.serialize();
  expect(stored.includes('open sesame 1')).toBe(false);
  expect(stored.includes(browser.cookie.slice(-43))).toBe(false);
  // The demonstration users share one password, so equal hashes would mean that it was hashed
  // without a salt of each user's own. A null hash would also make the difference more than 0,
  // because DISTINCT counts leave nulls out.
  expect(db.prepare('SELECT count(*) - count(DISTINCT password_hash) FROM users').pluck().get()).toBe(0);
});

test('a wrong login answers no user and sets no cookie', async () => {
  const { visitor, db } = await startTestServer();
  const browser = visitor();
  // Leaves reception with the right password but an inactive account, which must be answered just
  // like a wrong password.
  db.prepare('UPDATE users SET user_active = 0 WHERE user_id = ?').run(demoUserId(db, 'reception'));
  expect(await browser.login('admin', 'wrong')).toEqual({});
  expect(await browser.login('reception')).toEqual({});
  expect(await browser.post('Login', { login_practice_number: "' OR 1=1 --" })).toEqual({});
  expect(browser.cookie).toBe('');
});

test("a session holds until its log-out, its browser's next login, or its expiry", async () => {
  const server = await startTestServer();
  const { practiceNumber, password } = server.settings.logout;
  // Three sessions of the same user, to show that ending one leaves the others alone.
  const [leaving, replaced, staying] = [await server.as('admin'), await server.as('admin'), await server.as('admin')];
  // Copied now, because the log-out and the new login below can change what the browsers hold. The
  // last value was not issued by the server.
  const ended = [leaving.cookie, replaced.cookie, 'orbenta_session=guessed'];

  await leaving.post('Login', { login_practice_number: practiceNumber, login_password: password });
  await replaced.login('reception');
  for (const cookie of ended) {
    // A fresh visitor presents the old cookie, which proves that the session ended on the server
    // and was not merely dropped by the browser.
    await expect(Object.assign(server.visitor(), { cookie }).post('Session', {})).rejects.toThrow(/^401/);
  }

  expect(await staying.post('Session', {})).toEqual({ session_active: true });
  // Moves every session's end to this moment, so the next request arrives at or after it, without
  // any waiting.
  server.db.prepare('UPDATE sessions SET expires_ms = ?').run(Date.now());
  await expect(staying.post('Session', {})).rejects.toThrow(/^401/);
});

test('the three requests of a login give a session that the server confirms', async () => {
  const browser = (await startTestServer()).visitor();
  const user = await browser.login('otherPractice');
  const session_employee = await browser.get('Employee', { employee_user_id: user.user_id });
  const { user_privilege_privilege } = await browser.get('UserPrivilege', { user_privilege_user_id: user.user_id });

  expect(session_employee.employee_employer).toMatchObject({
    employer_practice: { practice_name: 'Table Bay Dental Studio', practice_discipline_code: '054' },
    employer_practice_number: '0541236',
    employer_practice_last_name: 'Naidoo',
    employer_address: [{ address_city: 'Cape Town' }],
    employer_email: [{ email_address: 'smile@tablebaydental.example' }],
    employer_app_permission: { app_permission_is_qov_king: false, app_permission_is_qov_admin: true },
  });
  expect(user_privilege_privilege).toHaveLength(59);
  // Filters for what is missing, so that a failure lists the controllers without the privilege.
  expect(controllersToCheckView.filter((name) => !isGranted(user_privilege_privilege, name, 'VIEW'))).toEqual([]);

  // Put together from the three earlier answers, the way the server expects to have it confirmed.
  const session = { session_user: { ...user, user_privilege: user_privilege_privilege }, session_employee };
  expect(await browser.post('Session', session, { session_session: session })).toEqual({ session_active: true });
});

test('a user without privileges gets an empty list, and may not ask about another user', async () => {
  const server = await startTestServer();
  const browser = await server.as('noPrivileges');
  const user_id = demoUserId(server.db, 'admin');
  // Without an id the question is about the signed-in user, and an empty list is a proper answer,
  // not a refusal.
  expect(await browser.get('UserPrivilege')).toMatchObject({ user_privilege_privilege: [] });
  await expect(browser.get('UserPrivilege', { user_privilege_user_id: user_id })).rejects.toThrow(/^403/);
  await expect(browser.get('Employee', { employee_user_id: user_id })).rejects.toThrow(/^403/);
  // The user named inside a posted session is checked too, not just ids in a query.
  await expect(browser.post('Session', { session_user: { user_id } })).rejects.toThrow(/^403/);
});

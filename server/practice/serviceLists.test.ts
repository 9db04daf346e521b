/*
 * Checks the two service-wide lists as the top user: their order, their reach across practices and
 * their paging.
 */
import { expect, test } from 'vitest';
import { demoLogins } from '../seed/logins';
import { startTestServer } from '../test/server';

test('the login log spans the practices, newest first', async () => {
  const server = await startTestServer();
  const top = await server.as('top');
  // This login comes after the top user's own, so it must head the log. The top user's practice
  // has the admin login as its number, hence the second row.
  await server.as('otherPractice');
  const { login_log_list_results: logins = [] } = await top.get('LoginLogList');
  expect(logins).toHaveLength(10);
  expect(logins.slice(0, 2)).toMatchObject([
    { login_log_practice_number: demoLogins.otherPractice, login_log_practice_region: 'Western Cape' },
    { login_log_practice_number: demoLogins.admin, login_log_practice_name: 'Jacaranda Family Practice' },
  ]);
  await expect(top.get('LoginLogList', { login_log_list_current_ctx: -1 })).rejects.toThrow('400');
});

test('the pages of edition users hold every practice once, the newest first', async () => {
  const top = await (await startTestServer()).as('top');
  // Pages hold ten rows, so the 26 practices come as 10, 10 and 6. A practice repeated or skipped
  // between pages would make the set smaller than 26.
  const pages = await Promise.all(
    [0, 10, 20].map((offset) => top.get('UserQovList', { user_qov_list_current_ctx: offset })),
  );
  const users = pages.flatMap((page) => page.user_qov_list_results ?? []);
  expect(new Set(users.map((user) => user.Practice_number)).size).toBe(26);
  expect(users.at(-1)).toMatchObject({ Practice_number: demoLogins.admin, Email: 'reception@jacaranda.example' });
});

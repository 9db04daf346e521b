/*
 * Runs the user list and the user save against a started test server, logged in under demo roles.
 * Accounts are read back through the list, so a save is judged by what a later read shows and not
 * by the answer to the post. The cases cover what a save takes, what it passes over, and what it
 * refuses without leaving a trace.
 */
import { expect, test } from 'vitest';
import type { Data } from '../../src/models';
import { type DemoRole, demoLogins } from '../seed/logins';
import type { TestClient } from '../test/client';
import { startTestServer } from '../test/server';

type Account = NonNullable<Data<'PracticeUser'>['practice_user_user']>;

const accounts = async (client: TestClient) => (await client.get('PracticeUserList')).practice_user_list_result ?? [];

/**
 * A role that is not in the list gives an empty account, so callers can spread or destructure the
 * result without a check.
 */
async function accountOf(client: TestClient, role: DemoRole): Promise<Account> {
  return (await accounts(client)).find((user) => user.user_practice_number === demoLogins[role]) ?? {};
}

const save = (client: TestClient, practice_user_user: Account) => client.post('PracticeUser', { practice_user_user });

const person = {
  person_title: 'MS',
  person_first_name: 'Lerato',
  person_last_name: 'Sithole',
  person_id_number: '9001010123084',
  person_dob: '1990-01-01',
};

test("the list holds the practice's own users, and nothing of their passwords", async () => {
  const list = await accounts(await (await startTestServer()).as('reception'));
  expect(list.map((user) => user.user_practice_number)).toEqual(['0142857', '0142857-2', '0142857-3', '0142857-9']);
  // The third user has no person, and the undefined field drops out of the JSON answer.
  expect(list[2]).not.toHaveProperty('user_person');
  expect(JSON.stringify(list)).not.toMatch(/password|hash/i);
});

test("a save takes the person's details and the privileges' ids, and nothing else that is posted", async () => {
  const server = await startTestServer();
  const [admin, other] = [await server.as('admin'), await server.as('otherPractice')];
  const [before, foreign] = [await accountOf(admin, 'reception'), await accountOf(other, 'otherPractice')];
  const [first] = (await admin.get('PrivilegeList')).privilege_list_result ?? [];

  // Apart from the names and the privilege's id, everything here is bait: a password, a new login,
  // a person_id of another practice, and one privilege twice, once under a false name.
  await save(admin, {
    ...before,
    user_admin: true,
    user_active: false,
    user_password: 'taken123',
    user_practice_number: 'renamed',
    user_person: { ...person, person_id: foreign.user_person?.person_id, person_active: false },
    user_privilege: [{ ...first, privilege_name: 'ClaimDelete', privilege_action: 'DO' }, { ...first }],
  });

  // The person keeps its own person_id, and the privilege sent twice comes back once with its
  // stored name.
  expect(await accountOf(admin, 'reception')).toEqual({
    ...before,
    user_person: { ...before.user_person, ...person },
    user_privilege: [{ ...first, privilege_active: true }],
  });
  expect(await accountOf(other, 'otherPractice')).toEqual(foreign);
  // The login still works, so neither the password, the login name nor user_active was taken.
  expect(await server.visitor().login('reception')).toHaveProperty('user_id');
});

test('a user without a person gets one, once; and a post without privileges leaves none', async () => {
  const admin = await (await startTestServer()).as('admin');
  const { user_id } = await accountOf(admin, 'noPrivileges');
  await save(admin, {
    user_id,
    user_person: { ...person, person_middle_names: 'Ann' },
    user_privilege: [{ privilege_id: 1 }],
  });
  const { person_id } = (await accountOf(admin, 'noPrivileges')).user_person ?? {};
  // This post leaves out the middle name and the privileges, and both are gone afterwards. The
  // person_id stays, so the first post added the person and this one updated it.
  await save(admin, { user_id, user_person: person });
  const { user_person, user_privilege } = await accountOf(admin, 'noPrivileges');
  expect([user_person, user_privilege]).toEqual([{ ...person, person_id, person_active: true }, []]);
});

// Each case overlays one change on a post that is otherwise valid, so the refusal can come only
// from that change. The last identity number opens with 900230, which would be 30 February.
test.each<[string, Account, string]>([
  ['without a user', { user_id: undefined }, '404'],
  ['with an unknown privilege', { user_privilege: [{ privilege_id: 999 }] }, '400'],
  ['without a person', { user_person: undefined }, '400'],
  ['with a blank name', { user_person: { ...person, person_last_name: ' ' } }, '400'],
  ['born on 30 February', { user_person: { ...person, person_dob: '1990-02-30' } }, '400'],
  ['born in the future', { user_person: { ...person, person_dob: '2999-01-01' } }, '400'],
  ['with no date in the identity number', { user_person: { ...person, person_id_number: '9002300123084' } }, '400'],
])('a save %s is refused and changes nothing', async (_case, changes, status) => {
  const server = await startTestServer();
  const admin = await server.as('admin');
  const before = await accountOf(admin, 'reception');
  const posted = { ...before, user_person: person, user_privilege: [], ...changes };
  await expect(save(admin, posted)).rejects.toThrow(status);
  // The unknown privilege is met after the person has been written, so here an equal account also
  // shows that the person's update was undone.
  expect(await accountOf(admin, 'reception')).toEqual(before);
});

/*
 * Tests the pane of user accounts through the page: an account is picked in the table, edited and
 * saved, while the test answers as the server. Each test starts from a table of two accounts.
 * Opening and saving both read the list again, so `pick` and `save` each pair a click with the
 * answer to that read. Handing them a different account plays a change that a colleague made in
 * between.
 */
import { beforeEach, expect, test } from 'vitest';
import { click, consoleLines, enter, host, texts } from '../../test/page';
import { answer, lastRequest, requestsFor } from '../../test/server';
import { find, findAll } from '../../toolkit';
import { controller } from '../../utils';

const catalogue = {
  privilege_list_result: [
    { privilege_id: 11, privilege_string_key: '%stringz_privilege_claimadd%' },
    { privilege_id: 12, privilege_string_key: '%stringz_privilege_claimedit%' },
  ],
};

/**
 * The markup in the first name has to show as plain text in the table, and unchanged in the form's
 * field.
 */
const details = {
  person_title: 'MS',
  person_first_name: '<b>Ann</b>',
  person_last_name: 'Smith',
  person_id_number: '9001010123084',
  person_dob: '1990-01-01',
};

/**
 * The privilege id is the text '12' here and the number 12 in the catalogue, so the switches must
 * match across both types.
 */
const ann = {
  user_id: 1,
  user_practice_number: 'first',
  user_admin: true,
  user_person: { person_id: 5, ...details },
  user_privilege: [{ privilege_id: '12' }],
};
/**
 * An account without a person or rights, as it stands before its first save.
 */
const newcomer = { user_id: 2, user_practice_number: 'second', user_admin: false, user_privilege: [] };

const switchedOn = () => findAll(document, '[role="switch"]:checked').map(({ id }) => id);

/** The posted values whose names end in the member. */
const posted = (member: string) =>
  Object.entries(lastRequest('PracticeUser').fields).flatMap(([name, value]) =>
    name.endsWith(`[${member}]`) ? value : [],
  );

/** The list is read again before the editor opens. */
function pick(name: string, ...accounts: object[]): void {
  click(name);
  answer('PracticeUserList', { practice_user_list_result: accounts.length ? accounts : [ann, newcomer] });
}

/** The account is read again before it is saved: by default, as it was picked. */
function save(stored: object = ann): void {
  // The click must pass the form's checks, or no read is sent that this answer could meet.
  click('Update User');
  answer('PracticeUserList', { practice_user_list_result: [stored, newcomer] });
}

beforeEach(() => {
  controller('PracticeUser').handleSetView({ el: host() });
  answer('PracticeUserList', { practice_user_list_result: [ann, newcomer] });
});

test('the table tells what each account is and has', () => {
  // Each row has five cells: account type, full name, user name, privileges and status. The second
  // account lacks a person and has an empty privilege list, hence its two 'Not Set'.
  expect(texts('[data-click] > .cell')).toEqual([
    ...['Practice Admin Account', '<b>Ann</b> Smith', 'first', 'Active', 'Active'],
    ...['Practice User Account', 'Not Set', 'second', 'Not Set', 'Active'],
  ]);
});

test.each([
  ['has not arrived', () => {}],
  ['has failed', () => lastRequest('PrivilegeList').refuse()],
  ['is empty', () => answer('PrivilegeList', { privilege_list_result: [] })],
])("a save while the catalogue %s keeps the user's own privileges", (_case, outcome) => {
  // Another account is opened first with its catalogue, so the editor has already held switches
  // that are not Ann's. Her 12 must then be sent although no switch could be drawn for it.
  pick('second');
  answer('PrivilegeList', catalogue);
  pick('first');
  outcome();
  save();
  expect([posted('user_id'), posted('person_id'), posted('privilege_id')]).toEqual([['1'], ['5'], ['12']]);
});

test('a right that the catalogue does not list goes back as it came', () => {
  // The catalogue knows 11 and 12 but not 99. Turning 12 off and 11 on must post 11 and 99, with
  // the name that 99 came with.
  const stored = { ...ann, user_privilege: [{ privilege_id: 99, privilege_name: 'Vault' }, ...ann.user_privilege] };
  pick('first', stored);
  answer('PrivilegeList', catalogue);
  find(document, '#privilege_active_12').click();
  find(document, '#privilege_active_11').click();
  save(stored);
  expect([posted('privilege_id'), posted('privilege_name')]).toEqual([['11', '99'], ['Vault']]);
});

test("a late catalogue for the previous user does not set the next one's switches", () => {
  pick('first');
  // The request is held on to, since `lastRequest` will mean the second user's once that account
  // is opened.
  const late = lastRequest('PrivilegeList');
  pick('second');
  answer('PrivilegeList', catalogue);
  find(document, '#privilege_active_11').click();
  late.answer(catalogue);
  expect(switchedOn()).toEqual(['privilege_active_11']);
});

test('a refused save is told, and leaves the account as it was', () => {
  pick('first');
  answer('PrivilegeList', catalogue);
  enter({ person_first_name: 'Anne' });
  find(document, '#privilege_active_12').click();
  save();
  // With 12, her one right, switched off, no privilege is posted at all.
  expect(posted('privilege_id')).toEqual([]);
  lastRequest('PracticeUser').refuse('Not you.');
  expect(consoleLines().join()).toContain('Not you.');
  expect(texts('#popup')).toEqual([]);

  // Opening the account again shows the first name and the switch as the server has them, so the
  // refused edits have not leaked into it.
  pick('first');
  answer('PrivilegeList', catalogue);
  expect(find(document, '#person_first_name')).toHaveProperty('value', '<b>Ann</b>');
  expect(switchedOn()).toEqual(['privilege_active_12']);
});

test('what a colleague has changed since the table was drawn is neither undone nor hidden', () => {
  // The table was drawn with an administrator who had 12. Both the editor and the posted account
  // must follow the newer read, with 11 and no admin right.
  const changed = { ...ann, user_admin: false, user_privilege: [{ privilege_id: '11' }] };
  pick('first', changed);
  answer('PrivilegeList', catalogue);
  expect(switchedOn()).toEqual(['privilege_active_11']);
  save(changed);
  expect([posted('user_admin'), posted('privilege_id')]).toEqual([['false'], ['11']]);
});

test.each<[string, () => void, RegExp]>([
  ['cannot be read', () => lastRequest('PracticeUserList').refuse(), /Refused/],
  ['takes too long', () => lastRequest('PracticeUserList').ontimeout?.(), /Not everything could be loaded/],
  ['is gone', () => answer('PracticeUserList', { practice_user_list_result: [newcomer] }), /no longer there/],
])('an account that %s is not edited as it was', (_case, outcome, told) => {
  // The other editor is opened first, so the empty text also shows that it was put away when the
  // next row was clicked.
  pick('second');
  click('first');
  outcome();
  expect(texts('#practiceuser-user')).toEqual([]);
  expect(consoleLines().join()).toMatch(told);
});

test("a failed check sends nothing, and its message does not stay on the next user's form", () => {
  // The second account has no person, so its empty form fails the check before anything is sent.
  pick('second');
  click('Update User');
  expect([texts('#practiceuser-validation'), requestsFor('PracticeUser')]).toEqual([['All inputs are required.'], []]);
  pick('first');
  expect(texts('#practiceuser-validation')).toEqual([]);
});

test('a first save sends a person without an id, and the next one the id that it was given', () => {
  pick('second');
  answer('PrivilegeList', catalogue);
  enter(details);
  find(document, '#privilege_active_11').click();
  save();
  expect([posted('person_id'), posted('privilege_active'), posted('user_admin')]).toEqual([[], ['true'], ['false']]);
  // Names that serve the templates or the store must not reach the server.
  expect(Object.keys(lastRequest('PracticeUser').fields).join()).not.toMatch(/tmp_|meta/);

  answer('PracticeUser', {});
  // The answer now carries the new person id, and lists the accounts in the other order: the mark
  // has to follow the user, not the row's position.
  answer('PracticeUserList', {
    practice_user_list_result: [{ ...newcomer, user_person: { ...details, person_id: 6 } }, ann],
  });
  expect(texts('[aria-current="true"]').join()).toContain('second');
  click('Update User');
  // These are the rights as just saved. With the empty list that the account began with, the read
  // would count as a change by somebody else, and nothing would be posted.
  const user_privilege = [{ privilege_id: '11' }];
  answer('PracticeUserList', {
    practice_user_list_result: [ann, { ...newcomer, user_person: { ...details, person_id: 6 }, user_privilege }],
  });
  expect([posted('user_id'), posted('person_id')]).toEqual([['2'], ['6']]);
});

test('a right that was withdrawn since the editor opened is shown before a save, and does not come back', () => {
  pick('first');
  answer('PrivilegeList', catalogue);
  enter({ person_first_name: 'Anne' });
  const withdrawn = { ...ann, user_privilege: [] };
  // Ann was shown with 12 and the server now has none, so this save stops before posting. Only the
  // privileges are drawn again, which asks for the catalogue once more and keeps the typed 'Anne'.
  save(withdrawn);
  answer('PrivilegeList', catalogue);
  expect([switchedOn(), texts('#practiceuser-validation'), requestsFor('PracticeUser').length]).toEqual([
    [],
    ['Somebody else has changed these rights. Please check them, and save again.'],
    0,
  ]);
  // The rights on screen now equal the stored ones, so the same save goes through.
  save(withdrawn);
  expect([posted('person_first_name'), posted('privilege_id')]).toEqual([['Anne'], []]);
});

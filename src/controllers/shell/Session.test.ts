/*
 * Checks how a session is built, confirmed, changed and ended, with a fake server that answers,
 * refuses or loses one request at a time. Building it asks for the employee first and for the
 * privileges only once an employer has come back, so the tests must answer in that order. Results
 * are read from the tab's storage, the error console and the session controller.
 */
import { expect, test, vi } from 'vitest';
import { click, consoleLines, enter, storeSession, texts } from '../../test/page';
import { answer, type FakeRequest, lastRequest } from '../../test/server';
import { controller, orReport, Store, utils } from '../../utils';

const employee = { employee_employer: { employer_id: 3 } };

/**
 * Starts a login and leaves it waiting for the employee. The callback returned is called on
 * success only, so a test of a failure expects no calls.
 */
function startBuilding() {
  const cb = vi.fn();
  controller('Session').handleInitSession(Store.User({ user_id: 7, user_password: 'secret1' }), cb);
  return cb;
}

test('a session is built without the password; with no privilege list it opens nothing', () => {
  const cb = startBuilding();
  answer('Employee', employee);
  answer('UserPrivilege', null);
  expect(cb).toHaveBeenCalledOnce();
  expect(sessionStorage.getItem('Session')).not.toContain('secret1');
  expect(controller('Session').getEmployer()).toEqual({ employer_id: 3 });
  expect(controller('UserPrivilege').holds('Settings', 'VIEW')).toBe(false);
});

test.each([
  ['Error - Your Account Is Not Linked To A Practice.', () => answer('Employee', null)],
  [
    'error - server : No. - error',
    () => {
      answer('Employee', employee);
      lastRequest('UserPrivilege').refuse('No.');
    },
  ],
  ['error - server : error - network related', () => lastRequest('Employee').onerror?.()],
  [
    'Not everything could be loaded. Please try again.',
    () => {
      answer('Employee', employee);
      lastRequest('UserPrivilege').ontimeout?.();
    },
  ],
])('a login ends with "%s"', (line, fail) => {
  const cb = startBuilding();
  // One dialog covers the page while the session is being built. A failure at either request has
  // to remove it, report one line and leave nothing in storage.
  expect(texts('dialog')).toHaveLength(1);
  fail();
  expect(texts('dialog')).toEqual([]);
  expect([consoleLines(), cb.mock.calls, sessionStorage.length]).toEqual([[line], [], 0]);
});

/**
 * Moves to another screen before the request ends, so the validation finds that its user is no
 * longer where it began.
 */
const goOnAnd = (end: (request: FakeRequest) => void) => (request: FakeRequest) => {
  controller('App').init('LogOut');
  end(request);
};

// An empty answer or a refusal is the server's verdict and ends the session wherever the user is.
// A lost answer, which includes the 502, ends it only while the user is still on the same screen.
test.each<[string, boolean, (request: FakeRequest) => void]>([
  ['confirmed', true, (request) => request.answer({})],
  ['answered with nothing', false, (request) => request.answer(null)],
  ['refused', false, (request) => request.refuse()],
  ['not reached', false, (request) => request.onerror?.()],
  ['lost after its user has gone on', true, goOnAnd((request) => request.onerror?.())],
  ['lost by a gateway after that', true, goOnAnd((request) => request.respond(502, ''))],
  ['refused after that', false, goOnAnd((request) => request.refuse())],
])('a validation that is %s keeps the session: %s', (_name, kept, end) => {
  storeSession();
  controller('App').init();
  end(lastRequest('Session'));
  expect([controller('Session').getUser()?.user_id === 7, consoleLines()]).toEqual([kept, []]);
});

test('one member is replaced and the others stay', () => {
  storeSession();
  const session = controller('Session');
  const cb = vi.fn();
  session.setCurrentSession({ sessionProperty: 'session_employee', sessionData: employee });
  session.getCurrentSession({ sessionProperty: 'session_employee' }, cb);
  expect([cb.mock.calls, session.getUser()?.user_id]).toEqual([[[null, employee]], 7]);
});

function submitLogin(): void {
  enter({ login_practice_number: '1', login_password: 'secret1' });
  click('Login');
}

test('the next user reads no failure of the last one, but every one of the login itself', () => {
  storeSession();
  controller('App').init('Patient');
  utils.error.setViewError('Ayanda Ndlovu: There is such a claim already.');
  const late = orReport(() => {});
  Store.killSession();
  controller('App').init();
  // Wrapped while the last user was logged in, so its error must not be shown to the next one.
  late('Mrs Smith has no account.', null);
  expect(consoleLines()).toEqual([]);

  submitLogin();
  lastRequest('Login').refuse('Closed for the night.');
  expect(consoleLines()).toEqual([expect.stringContaining('Closed for the night.')]);
  // The second try gets through, and the line left by the refused one must be gone before the
  // employee is answered.
  submitLogin();
  lastRequest('Login').answer({ user_id: 8 });
  expect(consoleLines()).toEqual([]);
  answer('Employee', null);
  expect(consoleLines()).toEqual(['Error - Your Account Is Not Linked To A Practice.']);
});

// Each case sends its request and returns a function that ends it, so that a whole login of user 8
// fits in between.
test.each<[string, () => () => void]>([
  [
    'a refused try',
    () => {
      submitLogin();
      const request = lastRequest('Login');
      return () => request.answer({});
    },
  ],
  [
    "another user's privileges",
    () => {
      startBuilding();
      answer('Employee', employee);
      const request = lastRequest('UserPrivilege');
      return () => request.answer({});
    },
  ],
  [
    'a failed validation',
    () => {
      controller('Session').validateSession();
      const request = lastRequest('Session');
      return () => request.refuse();
    },
  ],
])('%s, answered late, leaves the session of a later login alone', (_name, begin) => {
  controller('App').init();
  const answerLate = begin();
  submitLogin();
  lastRequest('Login').answer({ user_id: 8 });
  answer('Employee', employee);
  answer('UserPrivilege', { user_privilege_privilege: [] });
  // By now a newer login has begun. Heeding this answer would end or replace the session of user
  // 8.
  answerLate();
  expect(controller('Session').getUser()?.user_id).toBe(8);
});

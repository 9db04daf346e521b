/*
 * Plays a log-out whose request is still open when the waiting time runs out.
 */
import { expect, test, vi } from 'vitest';
import { click, consoleLines, storeSession, texts } from '../../test/page';
import { lastRequest } from '../../test/server';
import { controller, utils } from '../../utils';

test('a log-out that the server does not answer leaves nothing behind, and its late answer spares the next user', () => {
  vi.useFakeTimers();
  storeSession();
  controller('App').init('LogOut');
  utils.error.setViewError('Mrs Smith has no account');
  const screen = controller('Account');
  click('Log Out');
  // Exactly the limit in `LogOut`, after which it stops waiting for the server.
  vi.advanceTimersByTime(3000);
  expect([sessionStorage.length, consoleLines(), texts('#login-controls, dialog')]).toEqual([0, [], ['Login']]);
  expect(controller('Account')).not.toBe(screen);

  storeSession();
  // If `LogOut` finished a second time here, it would delete the session that has just been
  // stored.
  lastRequest('Login').answer({});
  expect(controller('Session').getUser()).toBeDefined();
});
